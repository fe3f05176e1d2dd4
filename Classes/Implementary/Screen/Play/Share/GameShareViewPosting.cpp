// Posts what the player shares, and reports the attempt and its result to the growth engine.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Widget.h"

namespace {

// A second answer to the same share must not pay again.
std::function<void(bool)> FirstAnswer(std::function<void(bool)> answered) {
    // Copies of a std::function copy what they hold, so the callback sits behind a shared_ptr: the
    // first call through one copy empties the slot for all of them. The slot is cleared before
    // `run` starts, so an answer that arrives from inside it finds nothing.
    return [held = std::make_shared<decltype(answered)>(std::move(answered))](bool shared) {
        if (const auto run = std::exchange(*held, {})) run(shared);
    };
}

std::string StreakText() {
    constexpr EStringId kWinsInARow = 600005;
    return Texts().sign_str(kWinsInARow, std::to_string(PlayerLists::GetLevelList()->mainline_win_streak));
}

}  // namespace

// --- Without a menu

bool GameShareView::SharesToWeibo() {
    return User().IsCnAreaUser() || Channel().IsChinaChannel() || Channel().IsChinaIOSChannel();
}

bool GameShareView::IsRewardShareOffered() {
    if (Channel().IsGooglePCChannel() || Channel().IsWin32GooglePlayChannel()) return false;
    // The player's flag matters on the Chinese channels alone: with it off there, the result is
    // false, while elsewhere the result is true whatever the flag says.
    return !(Channel().IsChinaChannel() || Channel().IsChinaIOSChannel()) || User().is_enable_share_to_weibo_;
}

bool GameShareView::ShareDirectly(ESharedHandleType target, const ShareRequest& request) {
    // The range test relies on the order of the enumerators: whatever lies between
    // kShareToWeixinMoments and kShareToWeibo counts as a network.
    if (target != kShareToFacebook && (target < kShareToWeixinMoments || target > kShareToWeibo))
        return false;
    // Reported before the post, so an attempt counts even if the table then has nothing to post.
    CollectFeatureStreakShare(target, request.scene, request.by_player);
    // Captures by value, which copies the whole request: the caller's may be gone when the network
    // answers.
    const auto answered = [=](bool shared) {
        // Comes before on_result: this report marks the day's reward as taken.
        CollectFeatureShareResult(target, request.scene, shared);
        if (request.on_result) request.on_result(shared);
    };
    return SocialShares().ShareSocialItemWithType(request.kind, request.value, target, FirstAnswer(answered));
}

void GameShareView::CollectFeatureStreakShare(ESharedHandleType target, ShareScene scene, bool by_player) {
    // kOpenedBy is the reverse of `by_player`: 0 for the player, 1 for the game itself.
    Growth().Report(FeatureId::kStreakShare,
                    {{ParamId::kShareTarget, SocialSharedItemList::GetSharedHandleParamIndex(target)},
                     {ParamId::kShareScene, static_cast<int>(scene)},
                     {ParamId::kOpenedBy, by_player ? 0 : 1}});
}

void GameShareView::CollectFeatureShareResult(ESharedHandleType target, ShareScene scene, bool shared,
                                              bool by_player) {
    // A success is sent as 0 and a failure as 1.
    SocialSharedItemList::CollectFeatureShareResult(target, static_cast<int>(scene), -1, shared ? 0 : 1,
                                                    by_player);
}

// --- From a menu

void GameShareView::Share(const VisitRef& visit, ESharedHandleType target) {
    CollectFeatureStreakShare(target, visit->request.scene, visit->request.by_player);
    // Keeps a second press from starting another post while this one waits. Answered turns the
    // buttons on again, or Post does if no answer will come.
    EnableSharing(visit->menu, false);
    // This menu posts the table's row, so it needs no file. The others go on once theirs is
    // written, and the lambda keeps the visit alive until then.
    if (visit->menu == kChina) return Post(visit, target, "");
    SavePicture(visit->menu, [visit, target](const std::string& file) {
        // A picture that couldn't be written counts as a failed share, so `on_result` still hears
        // of it and the buttons come back.
        file.empty() ? Answered(visit, target, false) : Post(visit, target, file);
    });
}

// The order of the branches matters. Facebook from kScreenshot posts the file, but from kStreak it
// falls through to the third branch, which posts the table's row and leaves the file unused. Weibo
// from kPhoto reaches the fourth and posts the file with the request's words.
void GameShareView::Post(const VisitRef& visit, ESharedHandleType target, const std::string& file) {
    constexpr int kPicturePost = 2;
    const auto answered = FirstAnswer([=](bool shared) { Answered(visit, target, shared); });
    const Id menu = visit->menu;
    bool will_answer = true;
    if (target == kShareToSheet) {
        Platform().ShareImageFile(file);
        // The sheet is given no callback, so the buttons must come back right away.
        will_answer = false;
    } else if (target == kShareToFacebook && menu == kScreenshot) {
        Platform().ShareToFacebookWithData(kPicturePost, file, "Larderfell",
                                           [answered](bool shared, const std::string&) {
                                               User().UpdateReferralCount();
                                               answered(shared);
                                           });
    } else if (target == kShareToFacebook || menu == kChina) {
        will_answer = SocialShares().ShareSocialItemWithType(visit->request.kind, visit->request.value,
                                                             target, answered);
    } else if (target == kShareToWeibo) {
        Platform().ShareImageToWeibo(file, menu == kStreak ? StreakText() : visit->request.words, true,
                                     answered);
    } else {
        Platform().ShareImageToWeixin(file, target == kShareToWeixinMoments ? 1 : 0, true, answered);
    }
    if (!will_answer && visit->view) visit->view->EnableSharing(menu, true);
}

void GameShareView::Answered(const VisitRef& visit, ESharedHandleType target, bool shared) {
    const ShareRequest& request = visit->request;
    if (request.on_result) request.on_result(shared);
    // Only a success clears `pays`, since the exchange is skipped after a failure. With `pays`
    // set, a failed try followed by a success still pays, and a further success in the same visit
    // doesn't.
    if (shared && std::exchange(visit->pays, false))
        PayAndClose(visit);
    else if (visit->view && shared && visit->menu == kStreak)
        visit->view->ExitStreakShareMenu();
    else if (visit->view)
        visit->view->EnableSharing(visit->menu, true);
    if (visit->menu != kScreenshot || target != kShareToFacebook)
        CollectFeatureShareResult(target, request.scene, shared, visit->menu == kStreak && request.by_player);
}

// Pays even if the menu was closed before the network answered.
void GameShareView::PayAndClose(const VisitRef& visit) {
    int gems = 0;
    // The callback writes to a local by reference, so it has to run before this call returns. If
    // it doesn't run, `gems` stays 0.
    SocialShares().GetShareSocialItemReward(visit->request.kind, visit->request.value, [&gems](int reward) {
        gems = PlayerLists::GetRewardList()->reward(reward)->GetRewardGem();
    });
    if (!visit->view) return Economy().RefreshUIEconomy();
    // Takes the panel of kChina, so a visit that pays must belong to that menu.
    Node* from = GetChild<Node>(visit->view->panel(kChina), "Node_fly");
    Economy().GetGameRewardProgress({.gems = gems, .from = from}, [visit] {
        // Checked again because the menu may close before this callback runs.
        if (visit->view) visit->view->ExitCNShareMenu();
    });
}

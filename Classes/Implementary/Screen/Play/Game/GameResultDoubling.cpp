// A won level pays once more for a video, and in the stores of China once more for a share.
#include "Implementary/Screen/Play/Game/GameResult.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

bool GameResult::IsShowShareReward() {
    const SocialSharedItemList& shares = SocialShares();
    return Channel().IsChinaChannel() && !shares.IsCurDayOpenShareForDoubleCoin() &&
           shares.IsOpenChinaShare();
}

void GameResult::OfferDoubling(Button* offer) {
    Node* flag = Find(offer, "Image_double");
    SetText(Find<Text>(flag, "Text_double"), "+" + std::to_string(Level().GetTotalReward()));
    RefreshImageRes(Find<ImageView>(flag, "Image_icon"), Level().GetLevelCoinRes());
    if (offer == double_) Animations().UIBtnIdle(Find(offer, "Image_icon"));
    offer->SetEnabled(true);
    offer->Show();
    continue_->SetX(continue_x_);
}

void GameResult::EndDoubling() {
    double_->Hide();
    share_->Hide();
    continue_->SetX(panel(kWon)->Size().x / 2);
    continue_->Show();
    buttons_.Unlock();
}

// The returned callback runs `run` only while the player still sees this board: they may be on their way to
// the map, or in the next level.
Callback GameResult::WhileOnBoard(Callback run) {
    return LevelFlow::WhileAlive(this, Level().WhileThisPlay([this, run = std::move(run)] {
        if (!is_leaving_) Run(run);
    }));
}

void GameResult::DoubleReward() {
    const Callback show = WhileOnBoard([this] {
        sums_.ShowDoubling(Level().GetTotalReward());
        EndDoubling();
        if (IsShowShareReward() && User().is_enable_share_to_weibo_) OfferDoubling(share_);
    });
    const Callback unlock = WhileOnBoard([this] { buttons_.Unlock(); });
    LevelFlow::AfterClick(double_, [=, pay = Level().Doubling(false)] {
        const auto give = [=] {  // also runs for a video that starts after `unlock` has run
            pay();
            show();
        };
        Economy().ForVideo(kDoublingVideo, give, {}, unlock);
    });
}

// The share may never be answered, so only the share button waits for the answer.
void GameResult::ShareReward() {
    const Callback paid = WhileOnBoard([this] {
        sums_.ShowDoubling(Level().GetTotalReward());
        EndDoubling();
    });
    const Callback unpaid = WhileOnBoard([this] { share_->SetEnabled(true); });
    const auto answered = [=, pay = Level().Doubling(true)](bool shared) {
        if (shared) pay();
        shared ? paid() : unpaid();
    };
    LevelFlow::AfterClick(share_, WhileOnBoard([=, this] {
                              buttons_.Unlock();
                              share_->SetEnabled(false);
                              if (!ShareForCoins(answered)) answered(false);
                          }));
}

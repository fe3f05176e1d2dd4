/*
 * Offers a gem reward for following the game on Weibo or Facebook. UsesWeibo picks the network for
 * both the sign and the link, so the two agree. Going ahead leaves the popup open until the
 * reward's callback closes it, while Button_later closes it at once; either choice is reported.
 */
#include "Implementary/Screen/Menu/Social/FacebookMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(FacebookMenuView)

namespace {

// Takes both a user in the Chinese area and a store outside the four listed. A Chinese user on
// Google Play therefore gets Facebook.
bool UsesWeibo() {
    const ChannelInterface& store = Channel();
    return !store.IsGooglePlayChannel() && !store.IsGlobalHuaweiChannel() && !store.IsGooglePCChannel() &&
           !store.IsAmazonChannel() && User().IsCnAreaUser();
}

void ReportChoice(bool follows) {
    // The choice is sent inverted: following is 0, putting it off is 1.
    Growth().Report(FeatureId::kSocialConnect, {{ParamId::kSocialConnectChoice, !follows}});
}

}  // namespace

void FacebookMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_facebook", .back_keys = {"Button_later"}});
    Bind(panel(), {{"Button_go", go_}, {"Button_later", later_}, {"Panel_info/Image_tips", tips_}});
}

void FacebookMenuView::RefreshTexts() {
    enum { kCooks = 20320, kCooksInChina = 20321, kFacebookSign = 20322, kWeiboSign = 20323 };
    // This picture goes by the channel alone and the sign below by UsesWeibo, so they needn't
    // change together.
    RefreshImageResId(GetChild<ImageView>(panel(), "Panel_info/Image_add"),
                      Channel().IsChinaChannel() ? kCooksInChina : kCooks);
    RefreshImageResId(GetChild<ImageView>(tips_, "Image_icon"), UsesWeibo() ? kWeiboSign : kFacebookSign);
}

bool FacebookMenuView::EnterFacebookMenu(Callback on_close) {
    if (!ShowPopup("EnterFacebookMenu", std::move(on_close))) return false;
    RefreshFacebookMenu();
    OnClick(go_, [this] { Follow(); });
    OnClick(later_, [this] {
        ExitFacebookMenu();
        ReportChoice(false);
    });
    PopIn({go_, later_});
    return true;
}

void FacebookMenuView::RefreshFacebookMenu() {
    // Read from the economy data at each opening, so the text follows the configured reward.
    const int gems = Wallet().GetEconomyProducePackage(EconomyManager::kFollowReward).gems;
    SetText(GetChild<Text>(tips_, "Text_reward"), "X " + std::to_string(gems));
}

void FacebookMenuView::Follow() {
    // Weak, since the answer may come when the view no longer exists.
    const Callback paid = [view = Weak(this)] {
        if (view) view->ExitFacebookMenu();
    };
    Node* gem = GetChild<Node>(tips_, "Image_gem");
    UsesWeibo() ? Economy().LinkWeiboGetReward(paid, gem) : Economy().LinkFBGetReward(paid, gem);
    // Reports the choice itself, without waiting to hear whether the reward was paid.
    ReportChoice(true);
}

void FacebookMenuView::ExitFacebookMenu() {
    // The reward's callback may arrive after the player has closed the popup, and then there is
    // nothing left to hide.
    if (IsPopupShown()) HidePopup();
}

bool OpenFollow(Callback closed) {
    FacebookMenuView* view = Views().GetFacebookMenuView();
    return view && view->EnterFacebookMenu(std::move(closed));
}

/*
 * Shows a chest the player has won and, once the player answers, pays it. A gold chest may have to
 * wait: the menu then counts down and may offer a video that shortens the wait. The buttons only
 * record the answer and hide the popup; the payment starts in the callback that runs when the
 * popup is gone. video_ follows the offer through one opening, and RefreshSurpriseChestMenu
 * derives the buttons from it and from the chests.
 */
#include "Implementary/Screen/Menu/Gift/SurpriseChestMenuView.h"

#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/ChestVideo.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(SurpriseChestMenuView)

namespace {

enum : EStringId { kOpen = 30346, kContinue = 30363 };

// Pays the chests that are due. If a gold chest still has to wait, the shop opens and shows it.
void HandOver(const Callback& done) {
    SurpriseChestInfo &ordinary = *Chests().ordinary_chest(), &gold = *Chests().gold_chest();
    const Callback show_what_waits = [&gold, done] {
        ShopView* shop = gold.IsChestGot() && !gold.IsTimeOut() ? Views().GetShopView() : nullptr;
        // Only this page of the shop shows the chest.
        if (!shop || !shop->EnterShop({.page = ShopPage::DoubleGems, .on_close = done})) Run(done);
    };
    if (ordinary.IsChestGot())
        ordinary.GetReward(show_what_waits);
    else if (gold.IsChestGot() && gold.IsTimeOut())
        gold.GetReward(done);
    else
        show_what_waits();
}

}  // namespace

void SurpriseChestMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_surprise_chest"});
    Bind(panel(), {{"Image_icon", icon_},
                   {"Image_light", light_},
                   {"Image_close", close_},
                   {"Button_open", open_},
                   {"Button_continue", continue_},
                   {"Button_ad", ad_},
                   {"Text_words_tip", tip_},
                   {"Text_words_tip/Text_words", time_}});
}

bool SurpriseChestMenuView::EnterSurpriseChestMenu(Callback done) {
    // If anything but the player closes the menu, the chest isn't handed over yet.
    const auto gone = [this, done = Once(std::move(done))] { was_answered_ ? HandOver(done) : Run(done); };
    // The members are set only after this succeeds, so a refused call leaves the state of a menu
    // on show alone.
    if (!ShowPopup("EnterSurpriseChestMenu", gone)) return false;
    // Decided once for the whole opening; if both chests were won, the menu shows the ordinary
    // one.
    shows_ordinary_ = Chests().ordinary_chest()->IsChestGot();
    was_answered_ = false;
    video_ = Video::Unasked;
    RefreshImageRes(icon_, Chests().GetChestIcon(false, shows_ordinary_ ? ESurpriseChestType_Ordinary
                                                                        : ESurpriseChestType_Gold));
    // Ends the rotation of an earlier opening, so that two don't run on the same image.
    light_->StopAllActions();
    Animations().NodeRotate(light_, 5);

    const Callback answer = [this] {
        was_answered_ = true;
        HidePopup();
    };
    // Leaving is ignored while the video runs. If a video was available but never asked for, it is
    // reported as passed over before the menu closes.
    const Callback leave = [this, answer] {
        if (video_ == Video::Runs) return;
        if (video_ == Video::Unasked && User().CheckFreeGemVideo(false)) ReportChestVideoPassedOver();
        answer();
    };
    OnPress(close_, leave);
    OnClick(open_, answer);
    // While the video button shows, continuing means declining the video, so it takes the same way
    // as the close button. Otherwise there is nothing to decline.
    OnClick(continue_, [this, leave, answer] { ad_->Visible() ? leave() : answer(); });
    OnClick(ad_, [this] { DecreaseChestTime(); });
    RefreshSurpriseChestMenu();
    // Only a gold chest has a time to count down.
    if (!shows_ordinary_) Countdown(time_, [this] { return RefreshChestOpenTime(); });
    PopIn({}, close_);
    return true;
}

// Brings all buttons in line with the chest shown and the state of the video. An ordinary chest
// shows only open_; a gold one shows continue_, with the tip, the time and perhaps ad_ while it
// waits.
void SurpriseChestMenuView::RefreshSurpriseChestMenu() {
    constexpr float kAside = 150;
    const SurpriseChestInfo& gold = *Chests().gold_chest();
    const bool waits = !shows_ordinary_ && !gold.IsTimeOut();
    // A second video wouldn't shorten the wait.
    const bool offers_video =
        waits && video_ == Video::Unasked && !gold.TriggerDecreaseTime() && User().CheckFreeGemVideo(false);
    open_->SetVisible(shows_ordinary_);
    continue_->SetVisible(!shows_ordinary_);
    ad_->SetVisible(offers_video);
    tip_->SetVisible(waits);
    time_->SetString(gold.GetCurLeftTimeStr());
    SetTexts(continue_, {{"Text_words", waits ? kContinue : kOpen}});
    // With a panel 800 wide, continue_ stands at 400, or at 250 when ad_ needs room beside it.
    continue_->SetX(panel()->Size().x / 2 - (offers_video ? kAside : 0));
    // The click handler of continue_ doesn't check for a running video once ad_ is hidden, so the
    // button itself is made unusable.
    SetUsable(continue_, video_ != Video::Runs);
}

// The step of the countdown. While the chest waits, it asks to be called again after the chest's
// own interval. When the time is up, it refreshes the whole menu, so that the tip goes and the
// button offers to open the chest, and ends the countdown.
float SurpriseChestMenuView::RefreshChestOpenTime() {
    const SurpriseChestInfo& gold = *Chests().gold_chest();
    time_->SetString(gold.GetCurLeftTimeStr());
    if (!gold.IsTimeOut()) return SurpriseChestInfo::GetTimeUpdateDelta();
    RefreshSurpriseChestMenu();
    return kCountdownOver;
}

void SurpriseChestMenuView::DecreaseChestTime() {
    // Builds a callback that sets the state and refreshes the menu, but does nothing if the view
    // is gone by then, as may happen during a video.
    const auto turn_to = [this](Video state) {
        return WhileAlive(this, [this, state] {
            video_ = state;
            RefreshSurpriseChestMenu();
        });
    };
    // Runs at once, before the video is requested, so that the player can't leave in between.
    turn_to(Video::Runs)();
    // Both outcomes lead to Over: whether or not the video shortened the wait, it isn't offered
    // again until the menu is opened anew.
    LevelFlow::AfterClick(ad_, [over = turn_to(Video::Over)] { WatchChestVideo(over, over); });
}

// Returns false if there is no view or its popup is refused.
bool OpenSurpriseChest(Callback closed) {
    SurpriseChestMenuView* view = Views().GetSurpriseChestMenuView();
    return view && view->EnterSurpriseChestMenu(std::move(closed));
}

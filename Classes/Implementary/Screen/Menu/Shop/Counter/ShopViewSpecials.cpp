// The shop's special items: the gold chest, gems for a video, the piggy bank. And what the strip of daily
// sign-in gifts needs from the shop.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/AdShows.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/ChestVideo.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/Menu/Shop/SignIn/DaySignMenuView.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/widgets/Values.h"

namespace {

// Fills the special items and links the shop to the sign-in strip. Each item's method reads the
// current state, sets the item's tag, shows one of its two buttons through ShowButton and adds a
// listener that acts on that state. When the action is over, the item or the whole page is filled
// anew, which also brings back a button disabled by the tap. The chest and the piggy bank also
// refresh their times by themselves. The strip's methods only pass on to its own view, after the
// shop's lists have been hidden.
void Shine(Widget* item, bool shines) {
    constexpr float kTurnSecs = 5;
    Node* rays = Find(item, "Image_base/Image_shadow");
    SetShown(rays, shines);
    if (shines) Animations().NodeRotate(rays, kTurnSecs);
}

// Shows one of the item's two buttons: "Button_play" has the sign of a video.
Button* ShowButton(Widget* item, bool is_video, EStringId words, bool usable) {
    // Sets both buttons each time, because an item can change from one to the other between two
    // refreshes. The caller gets the one that shows and puts its listener there.
    SetShown(item, {"Button_play"}, is_video);
    SetShown(item, {"Button_get"}, !is_video);
    auto* button = Find<Button>(item, is_video ? "Button_play" : "Button_get");
    ViewTexts::SetText(button, "Text_words", words);
    SetUsable(button, usable);
    return button;
}

}  // namespace

// --- The gold chest

void ShopView::RefreshChestItem(Widget* item) {
    constexpr EStringId kShorten = 30342;
    if (!item) return;
    SurpriseChestInfo* chest = Chests().gold_chest();
    const bool is_ready = chest->IsTimeOut(), is_free = User().is_economy_free_;
    // The wait can be shortened once, or again and again if the economy is free. A chest that is
    // ready has nothing left to shorten.
    const bool may_shorten = !is_ready && (is_free || !chest->TriggerDecreaseTime());
    is_chest_placed_ = true;
    // The callbacks below find the chest by this tag after a video, when the item passed in may
    // have been replaced.
    item->SetTag(kChestItem);
    RefreshImageRes(Find<ImageView>(item, "Image_base/Image_icon"), chest->GetChestIcon(false));
    Shine(item, is_ready);

    auto* time = Find<Text>(item, "Text_get");
    SetShown(time, !is_ready);
    SetText(time, chest->GetCurLeftTimeStr2());
    // A tap or a video can refresh the item before its timer does; stopping the old timer keeps
    // two from running side by side.
    StopCountdown(time);
    // Comes back when the text is due to change. At the refresh where the chest is ready, no new
    // timer starts.
    if (!is_ready)
        RefreshAfter(time, Utils::SecondsUntilTextChanges(chest->GetLifeLeftSecs()),
                     [this, item] { RefreshChestItem(item); });

    // Three cases: a ready chest shows "Button_get", usable. A waiting one that may be shortened
    // shows "Button_play", usable if the economy is free or a video is there. A waiting one that
    // was already shortened shows "Button_get", but it can't be used.
    Button* button = ShowButton(item, may_shorten, may_shorten ? kShorten : TextId::kCollectGift,
                                is_ready || (may_shorten && (is_free || User().CheckFreeGemVideo(false))));
    AddClickListener(button, [=, this] {
        // Stays disabled until a refill decides anew, so a second tap can't start the same action
        // twice.
        button->SetEnabled(false);
        if (is_ready) {
            // The whole page is refreshed, not just this item, since RefreshGemShop decides
            // whether the chest still has a place.
            chest->GetReward(WhileAlive(this, [this] { RefreshShop(page_); }));
        } else if (is_free) {
            // With a free economy no video is needed: the time is shortened at once and the item
            // refilled on the spot.
            chest->AdDecreaseTime();
            RefreshChestItem(item);
        } else {
            const Callback refill = WhileAlive(this, [this] { RefreshChestItem(GetGemItem(kChestItem)); });
            // Only this callback notes that the video was seen. Both callbacks refill the item, so
            // the button doesn't stay disabled if the video comes to nothing.
            const Callback hurried = WhileAlive(this, [this, refill] {
                was_chest_video_seen_ = true;
                refill();
            });
            WatchChestVideo(hurried, refill);
        }
    });
}

// --- Gems for a video

void ShopView::RefreshFreeGemItem(Widget* item) {
    constexpr int kPicture = 20139, kFreeGemVideo = 1, kAfterVideo = 1;
    if (!item) return;
    item->SetTag(kFreeGemItem);
    RefreshImageResId(Find<ImageView>(item, "Image_base/Image_icon"), kPicture);
    ShowAll(item, {"Text_get"});
    SetText(Find<Text>(item, "Text_get"), Wallet().GetFreeGemsRewardStr());
    // The button has the sign of a video in any case; if no video is there, it shows but can't be
    // used.
    Button* button = ShowButton(item, true, TextId::kFree, User().CheckFreeGemVideo(false));
    // The wallet is refreshed along with the item, as the gems change its amount. The item is
    // looked up by tag, since the page may have been rebuilt during the video.
    const Callback refill = WhileAlive(this, [this] {
        RefreshFreeGemItem(GetGemItem(kFreeGemItem));
        RefreshWallet();
    });
    AddClickListener(button, [button, refill] {
        button->SetEnabled(false);
        // Refills first, so the shop is up to date before another menu may open over it.
        const Callback paid = [refill] {
            refill();
            User().CheckShowAttMenuView(kAfterVideo, {});
        };
        WatchVideo(
            kFreeGemVideo,
            [paid] {
                // GetFreeGems takes `paid` to run it later. If it returns false, `paid` is run
                // here, so the item is refilled either way.
                if (!Economy().GetFreeGems(paid)) paid();
            },
            refill);
    });
}

// --- The piggy bank

void ShopView::RefreshPiggyGemItem(Widget* item) {
    constexpr int kPicture = 20138;
    constexpr EStringId kPiggyBank = 30146;
    if (!item) return;
    const PlayerInfo& player = Player();
    // An inactive piggy bank isn't due, however full it is, so its rays and the words for
    // collecting need both conditions.
    const bool is_active = PlayerInfo::CheckPiggyActive(),
               is_due = is_active && player.IsCurPiggyProgressFulfil();
    item->SetTag(kPiggyItem);
    RefreshImageResId(Find<ImageView>(item, "Image_base/Image_icon"), kPicture);
    ShowAll(item, {"Text_get", "Image_base/Image_progress"});
    SetText(Find<Text>(item, "Text_get"), player.GetCurPiggyProgressCurStr());
    SetText(Find<Text>(item, "Image_base/Image_progress/Text_progress"), player.GetCurPiggyProgressStr());
    if (auto* bar = Find<LoadingBar>(item, "Image_base/Image_progress/LoadingBar_progress"))
        bar->SetPercent(static_cast<float>(player.GetCurPiggyProgressPercent()));
    Shine(item, is_due);
    // The button is "Button_get" in each state: its words tell whether the bank is due, and it can
    // be used only while the bank is active. The callback is tied to the item and not to the view,
    // because it is the item that it refills.
    AddClickListener(
        ShowButton(item, false, is_due ? TextId::kCollectGift : kPiggyBank, is_active),
        [this, item] { OpenPiggyBank(true, WhileAlive(item, [this, item] { RefreshPiggyGemItem(item); })); });

    auto* time = Find<Text>(item, "Text_time");
    // The countdown calls this again after the returned time. While the bank is active the text
    // shows the time of the active phase, otherwise that of the interval. Without a strategy tag
    // the text is hidden and the countdown ends.
    RunCountdown(time, [time] {
        const StrategyTag* tag = PlayerInfo::GetPiggyStrategyTag();
        time->SetVisible(tag != nullptr);
        if (!tag) return kCountdownOver;
        const bool runs = PlayerInfo::CheckPiggyActive();
        SetText(time, runs ? tag->GetActiveTimeStr() : tag->GetIntervalTimeStr());
        return runs ? tag->GetActiveTimeUpdateDelta() : tag->GetIntervalTimeUpdateDelta();
    });
}

// --- The sign-in strip

void ShopView::RefreshGiftShop() {
    // Without both lists there is no page to hide yet, so the strip is left alone too.
    if (!props_ || !gems_) return;
    ShowList(nullptr);
    // Removed before RefreshDaySignItem may add it again, so the strip is built afresh and stays
    // away if it can't be shown now.
    if (DaySignMenuView* strip = Views().GetDaySignMenuView()) strip->RemoveDaysSign();
    RefreshDaySignItem();
}

// Needs no open shop. It only adds to the strip; removing the old one first is up to the caller.
void ShopView::RefreshDaySignItem() {
    if (!RuntimeManagers::SharedMenuPopManager()->CanShowDaySign(false)) return;
    if (DaySignMenuView* strip = Views().GetDaySignMenuView()) strip->AddDaysSign();
}

void ShopView::AddDaySign(Node* strip) {
    constexpr int kDaySignTag = 5394552;
    if (strip) strip->SetTag(kDaySignTag);
}

bool ShopView::CheckSubsState() { return PlayerLists::GetVipDaySignInfo()->GetCurSubActive(); }

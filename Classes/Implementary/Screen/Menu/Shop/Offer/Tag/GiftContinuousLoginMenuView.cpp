/*
 * Feeds DailyOfferView with the login gift's state: how many days are taken, whether a reward is
 * due, and how to claim one. The progress is read from the gift list on each call and not kept in
 * the view.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftContinuousLoginMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftContinuousLoginMenuView)

bool GiftContinuousLoginMenuView::EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player) {
    // With no rewards left, OpenDays isn't called and `on_close` doesn't run.
    return Gifts().GetContinuousLoginRewardAvailableNum() > 0 &&
           OpenDays("EnterActivityGiftMenu", {nullptr, gift, on_close, by_player}, {StrategyId::kLoginGift});
}

bool GiftContinuousLoginMenuView::CheckGiftCanGetReward(const GiftInfo* gift) {
    // The null test must stay first, since both the view and HasLoginGiftReward pass on a gift
    // unchecked.
    return gift && gift->GetGiftPurchase() && gift->IsGiftsAllPurchased() &&
           Gifts().CanGetContinuousLoginGiftReward();
}

int GiftContinuousLoginMenuView::DaysTaken() const { return Gifts().GetContinuousLoginGotNum(); }

void GiftContinuousLoginMenuView::CountDay(int day) {
    // Claims the reward first, then reports the day as taken.
    Gifts().GetContinuousLoginGiftReward();
    TriggerFeatureGiftClose(by_player(), 0, gift()->id(), offer().kind, day);
}

// --- Doors

bool OpenLoginGift(GiftInfo* gift, Callback closed) {
    GiftContinuousLoginMenuView* view = Views().GetGiftContinuousLoginMenuView();
    return view && view->EnterGiftMenu(gift, std::move(closed), true);
}

bool HasLoginGiftReward(GiftInfo* gift) { return GiftContinuousLoginMenuView::CheckGiftCanGetReward(gift); }

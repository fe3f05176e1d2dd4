// A week of gems, which can be bought anew when it is over.
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Offer/DailyOfferView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftDayGotMenuView final : public DailyOfferView {
public:
    using DailyOfferView::DailyOfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        // When no reward is left, the old purchase is forgotten before the offer opens, so that
        // the pack is on sale again.
        if (!Gifts().ExistDayGotGiftReward()) call.gift->ClearPurchaseGiftIds();
        return OpenDays("EnterActivityGiftMenu", call);
    }

private:
    int DaysTaken() const override { return Gifts().GetDayGotGiftGotNum(); }
    bool IsRewardDue() const override { return Gifts().IsDayGotGiftRewardDue(); }
    // The day's number isn't needed, as the gift list keeps the count. The last reward also clears
    // the purchase, which ends the week.
    void CountDay(int) override {
        Gifts().GetDayGotGiftReward();
        if (!Gifts().ExistDayGotGiftReward()) gift()->ClearPurchaseGiftIds();
    }
};

REGISTER_EVENT_OFFER(GiftDayGotMenuView, kDayGot)

// Sells a gift for each of seven days, once, while the offer's strategy lasts.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/DailyOfferView.h"

class GiftContinuousLoginMenuView final : public DailyOfferView {
public:
    using DailyOfferView::DailyOfferView;

    bool EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player);
    static bool CheckGiftCanGetReward(const GiftInfo* gift);  // true: it is bought, and today's reward waits

private:
    int DaysTaken() const override;
    bool IsRewardDue() const override { return CheckGiftCanGetReward(gift()); }
    void CountDay(int day) override;
    GrowthParamIndexPackage Sources() const override { return RewardSource::kLoginOffer; }
};

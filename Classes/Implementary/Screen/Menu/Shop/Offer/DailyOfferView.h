// An offer that is bought once and then pays a reward on each of seven days, by itself, a moment after it
// opens. A day that is missed isn't lost: its reward waits for the next opening.
#pragma once

#include "Core/Names/RewardSources.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class DailyOfferView : public OfferView {
public:
    using OfferView::OfferView;

    void EnterActivityGiftHelpMenu();
    void ExitGiftHelpMenu(Callback then = {}) { HidePopup(std::move(then), kHelp); }

    void InitView(Node* root) override;
    void ViewResume() override;

protected:
    enum : Id { kOffer, kHelp };

    bool OpenDays(const char* operation, const GiftCall& call, std::vector<int> strategies = {});

    virtual int DaysTaken() const = 0;
    virtual bool IsRewardDue() const = 0;
    virtual void CountDay(int day) = 0;  // runs in the same write as the day's reward
    virtual GrowthParamIndexPackage Sources() const { return {}; }

private:
    void Dress() override;
    void Delivered(int slot) override;
    void ShowDays(int taken);
    void RunRewardClock();
    void GetDayReward();
    Node* Day(int index) const;

    int days_ = 0;
};

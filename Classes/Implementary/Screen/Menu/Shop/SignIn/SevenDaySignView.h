// The sign-in: a gift on each of seven days in a row, over a bar with four milestones for all days signed in.
// While a gift waits, the player can only leave by collecting it; otherwise the view counts down to midnight.
#pragma once

#include "Implementary/Screen/PopupView.h"

class DaySignInfo;
class LoadingBar;

class SevenDaySignView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterDaysSign(Callback on_close = {});  // false, and no `on_close`, if the view shows already

    void InitView(Node* root) override;

private:
    void ExitDaysSign();
    void RefreshDaysSign();
    void RefreshDay(Node* item, const DaySignInfo& day);
    void PlayEntry();
    void CountDownToMidnight();
    void OfferGift();
    void SetLocked(bool locked);
    Node* Day(int index) const;  // from 0
    Widget* Target(int index) const;

    // --- SevenDaySignViewRewards.cpp
    void Collect(bool by_video);
    void ShowCollection(int day, int factor);
    void FlyToBar(int day, Callback done);
    void RefreshLongTermSignView(bool is_entry);
    void PayMilestoneAndLeave();

    bool is_tappable_ = false;  // a tap anywhere closes the view

    // Owned by the layout.
    Button *collect_ = nullptr, *double_ = nullptr;
    Widget* close_ = nullptr;
    Text* time_ = nullptr;
    Node* track_ = nullptr;
    LoadingBar* bar_ = nullptr;
};

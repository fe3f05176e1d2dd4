// The week of the sign-in as one strip, made for a page that the shop doesn't have. Players meet
// SevenDaySignView instead.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class DaySignMenuView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    static bool EnterDaysSign(Callback on_close);  // opens the shop
    void AddDaysSign();
    void RemoveDaysSign();
    void RefreshDaysSign();

    void InitView(Node* root) override { Bind(root, {{"Panel_day_sign", strip_}}); }
    void RefreshData() override;

private:
    void Collect();

    Node* strip_ = nullptr;  // owned by the layout
};

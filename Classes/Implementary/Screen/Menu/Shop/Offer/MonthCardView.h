// The gold and the silver month card side by side: what each gives, its days left, and today's gift.
#pragma once

#include "Implementary/Screen/PopupView.h"

class MonthCardView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterMonthCardView(Callback on_close = {});  // false: another pop-up shows
    void ExitMonthCardView(Callback then = {}) { HidePopup(std::move(then)); }
    void RefreshMonthCardView();

    // `type` is an EMonthCardType.
    void GetMonthCardGift(int type);  // asks a server for the time first
    void PayMonthCard(int type);

    void InitView(Node* root) override;
    void ViewResume() override {
        if (IsPopupShown()) RefreshMonthCardView();  // the clock may have been set back
    }

private:
    Callback Refresher();  // safe after the view has gone
};

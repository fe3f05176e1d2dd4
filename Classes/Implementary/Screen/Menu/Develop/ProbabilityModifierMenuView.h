// The weights by which the voucher machines draw, for developers to change. They last until the machines are
// set up again.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ListView;

class ProbabilityModifierMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    void EnterView(Callback recover);  // `recover` brings the configured weights back

    void InitView(Node* root) override;

private:
    void UpdateView();

    ListView* list_ = nullptr;
    Widget *row_ = nullptr, *recover_ = nullptr, *close_ = nullptr;
};

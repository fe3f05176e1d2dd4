// Presents the subscription with its free trial. It sells nothing itself, and nothing opens it so far.
#pragma once

#include "Implementary/Screen/PopupView.h"

class Skeleton;

class SubTrialView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterTrialMenu(bool by_player, Callback on_close);  // false: it shows already

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    void RefreshPolicy();

    Skeleton* cook_ = nullptr;  // owned by the layout
};

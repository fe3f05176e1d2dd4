// Asks before gems are spent on finishing the cake at once. It closes by itself when the cake is ready.
#pragma once

#include "Implementary/Screen/PopupView.h"

class QuickSureView final : public PopupView {
public:
    using PopupView::PopupView;

    // Events of the application: the gems were paid, or they were too few.
    static constexpr char kSucceeded[] = "SKIP_CAKETIME_SUCCEED", kFailed[] = "SKIP_CAKETIME_FAIL";

    bool EnterSureView();

    void InitView(Node* root) override;
};

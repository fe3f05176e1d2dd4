// A read-out over a running level, for developers: how orders arrive, what the play has earned, and how the
// player taps. Figures are read anew in each frame; arrivals are shown as they happen.
#pragma once

#include <string_view>

#include "Implementary/Screen/ViewLogic.h"

class DeveloperGameView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // Shows `value` as the figure `what`, such as "orders". Does nothing unless the debug switch is on.
    void ShowArrival(std::string_view what, int value);

    void InitView(Node* root) override;
    void RefreshData() override;
    void Tick(float dt) override;

private:
    Node *debug_ = nullptr, *operations_ = nullptr, *result_ = nullptr;  // owned by the layout
};

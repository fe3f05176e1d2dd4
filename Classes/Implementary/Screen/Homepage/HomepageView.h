// The title screen. Until its start-up steps are built it opens every box of the game, and leads through the
// loading screen back to itself.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class HomepageView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void Open() override;
};

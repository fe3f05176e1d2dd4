// The overlay above all menus, on which rewards fly.
#pragma once

#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/ViewLogic.h"

class TutorView final : public ViewLogic, public RewardFlights {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    bool CloseAllUI() override { return false; }
};

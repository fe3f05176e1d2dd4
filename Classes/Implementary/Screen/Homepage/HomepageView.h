// The title screen.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class HomepageView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void Open() override;
};

// The home screen's signs: money, energy, the ways to every menu.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/ViewLogic.h"

class FrameMenuView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // Blocks by bit.
    void MenuUIHideAction(int blocks, int layer, bool animate, Callback done = {});
    void MenuUIShowAction(int blocks, int layer, bool animate, Callback done = {});
    void RefreshCoin(bool animate);
};

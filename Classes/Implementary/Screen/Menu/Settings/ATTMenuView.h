// Explains why the game asks for the permission to track, before the system does.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/ViewLogic.h"

class ATTMenuView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void EnterAttMenu(int kind, Callback done);  // `done` once it has closed
};

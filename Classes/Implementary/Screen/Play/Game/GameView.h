// What every view of a running level has: it starts anew with Reset, and closing it ends the play's counters.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class GameView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    virtual void Reset();
    void Close() override;
};

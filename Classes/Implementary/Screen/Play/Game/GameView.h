// The base of the views of a running level: Reset starts a view anew, and closing it ends the play's
// counters.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class GameView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    virtual void Reset();
    void Close() override;
};

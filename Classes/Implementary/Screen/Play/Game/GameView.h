// The base of the views of a running level: Reset shows a view anew, with fresh texts and data.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class GameView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    virtual void Reset();
    void Close() override;
};

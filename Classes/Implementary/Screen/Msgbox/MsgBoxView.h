// Tells or asks the player.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/ViewLogic.h"

class MsgBoxView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // One button. `closes`: it closes the box before its callback runs; then a touch outside does the same.
    void EnterMsgWithOk(EStringId text, Callback on_ok, Callback on_close, bool picture, bool other_picture,
                        bool closes, bool outside_is_ok, EStringId caption);
};

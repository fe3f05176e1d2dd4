// What the account views ask of the remote configuration.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class OnlineParamList : public RuntimeList {
public:
    static bool FacebookLoginBtnIsShow();
};

// Values of the remote configuration for the account views.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class OnlineParamList : public RuntimeList {
public:
    static bool FacebookLoginBtnIsShow();
};

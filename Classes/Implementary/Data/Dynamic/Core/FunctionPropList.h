// Boosters owned.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class FunctionPropList : public RuntimeList {
public:
    void CheckCurLeftAttachKeepTime();
};

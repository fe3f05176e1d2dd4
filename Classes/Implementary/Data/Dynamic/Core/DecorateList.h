// Restaurant decorations and their timers.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DecorateList : public RuntimeList {
public:
    void ReadDecorationInfo();
};

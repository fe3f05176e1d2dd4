// The props that stand in levels. There are none yet.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PropInfo;

class PropList : public RuntimeList {
public:
    PropInfo* item(int) const { return nullptr; }
};

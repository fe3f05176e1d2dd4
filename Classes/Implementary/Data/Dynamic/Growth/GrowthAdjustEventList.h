// Attribution events.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GrowthAdjustEventList : public RuntimeList {
public:
    void CheckUsedInfos();
};

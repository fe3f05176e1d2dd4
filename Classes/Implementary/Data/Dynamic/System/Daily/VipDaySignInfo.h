// The subscriber daily gift.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class VipDaySignInfo : public RuntimeList {
public:
    void ReadDaySubInfo();
    void SaveDaySubInfo();
};

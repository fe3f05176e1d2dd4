// The daily work.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DayWorkList : public RuntimeList {
public:
    void ReadDayWordInfo();
    bool UpdateDayWorkInfo(int kind, int key, int amount);
};

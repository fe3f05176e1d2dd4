// The weekly sign-in.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DaySignList : public RuntimeList {
public:
    void SaveDaySignInfo();
};

// Map (city) progress.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MapList : public RuntimeList {
public:
    void CheckMapKeys();
    void ReadMapInfo();
};

// The chef road pass.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ChefRoadList : public RuntimeList {
public:
    void SaveChefRoadInfo();
};

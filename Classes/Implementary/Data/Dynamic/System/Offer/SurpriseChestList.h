// The surprise chests.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SurpriseChestList : public RuntimeList {
public:
    void SaveSurpriseChestList();
};

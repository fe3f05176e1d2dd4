// Energy, level and experience, cake, piggy bank.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PlayerInfo : public RuntimeList {
public:
    void ReadPlayerInfo(bool in_level);
};

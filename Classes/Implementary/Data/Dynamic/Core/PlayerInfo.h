// Energy, level and experience, cake, piggy bank.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PlayerInfo : public RuntimeList {
public:
    void ReadPlayerInfo(bool in_level);
    void SavePlayerInfo();
    bool CheckPlayerNeedDiscover(const std::string& cloud) const;
};

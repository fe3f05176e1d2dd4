// Energy, level and experience, cake, piggy bank.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PlayerInfo : public RuntimeList {
public:
    void ReadPlayerInfo(bool in_level);
    void SavePlayerInfo();
    bool CheckPlayerNeedDiscover(const std::string& cloud) const;
    bool IsFullEnergy() const;
    float GetFullEnergyRecoverTime() const;
    void ForceUpdatePlayerTotalExp(int exp);

    int energy_ = 0;
    float cake_reward_time_ = 0;  // seconds until the free cake
    bool AddPlayerExp(int exp);
    void AddNoLimitEnergy(int seconds);
    int GetCurEnergyAnalytiscData() const;
};

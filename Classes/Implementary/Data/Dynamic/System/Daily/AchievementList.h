// Twelve counters with rewards. No view shows them: the player's "achievements" are the chapter works.
#pragma once

#include <array>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementInfo.h"

using EAchievementType = int;  // its row's id less 1

class AchievementList : public StoredList {
public:
    static constexpr int kAchievements = 12;

    AchievementList();
    void ReadAchievementInfo();
    void SaveAchievementInfo();

    AchievementInfo* achievement_info(EAchievementType type) const;
    bool UpdateAchievementProgress(EAchievementType type, int amount);  // whether its step is met now
    int GetAchievementReward(EAchievementType type);                    // 0: none is due

private:
    void Load() override;
    void Forget() override { achievements_ = {}; }

    std::array<Ref<AchievementInfo>, kAchievements> achievements_;
};

// Achievements: each has steps with a target and a reward.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticRes;

class StaticAchievement final : public Row<StaticAchievement> {
    COLUMN(int, id, "ID");                         // its kind, 1 to 12
    COLUMN(EStringId, describe_id, "DescribeID");  // "#" in the text stands for the target
    COLUMN(int, icon_id, "IconID");
    COLUMN(IntList, progress, "Progress");
    COLUMN(int, reward_type, "RewardType");        // 1 coins, 2 gems, 3 crystals, 4 a shop item
    COLUMN(IntList, reward_value, "RewardValue");  // amounts, or the ids of shop items

public:
    static StaticAchievement* Create(int id);
    int progress_size() const { return static_cast<int>(progress_.size()); }
    int progress(int step) const;
    int reward(int step) const;
    const StaticRes* GetIconRes() const;
};

class StaticAchievementTbl final : public RowTable<StaticAchievement> {
public:
    StaticAchievementTbl() : RowTable({.tag = "StaticAchievementTbl"}) {}
    static StaticAchievementTbl* SharedStaticAchievementTbl();

    const StaticAchievement* static_achievement(int id) const { return Find(id); }
    const Rows& static_achievements() const { return rows(); }
};

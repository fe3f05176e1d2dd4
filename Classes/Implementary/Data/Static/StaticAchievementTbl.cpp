/*
 * Reads an achievement's targets and rewards by step. Both lists are read at the same place, so
 * they must be equally long and in the same order.
 */
#include "Implementary/Data/Static/StaticAchievementTbl.h"

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticAchievementTbl)

StaticAchievement* StaticAchievement::Create(int id) {
    // `Row::` is needed because this class's own Create hides the one it inherits.
    StaticAchievement* achievement = Row::Create();
    achievement->id_ = id;
    return achievement;
}

int StaticAchievement::progress(int step) const {
    return EntryAt(progress_, step, "StaticAchievement progress");
}
int StaticAchievement::reward(int step) const {
    return EntryAt(reward_value_, step, "StaticAchievement reward");
}
const StaticRes* StaticAchievement::GetIconRes() const { return FindRes(icon_id_); }

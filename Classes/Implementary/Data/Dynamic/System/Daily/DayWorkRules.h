// Rules for the rows of the table that the daily tasks and the daily work share.
#pragma once

#include <string>

#include "Core/Names/WorkKinds.h"

class LevelInfo;
class RewardInfo;
class StaticDayWork;

namespace DayWorkRules {

bool IsAchievable(const StaticDayWork& work);  // the player can do it with what they have reached
// Whether the row is of exactly this kind and key. A dish must also have all its foods at their top level.
bool IsExactly(const StaticDayWork& work, EDayWorkLogicType kind, int key);
std::string Describe(const StaticDayWork& work);
RewardInfo* DrawReward(const StaticDayWork& work);

// --- The level in which to work on a task; null: there is none
LevelInfo* KeyLevel();
LevelInfo* LevelOfDish(int dish);
LevelInfo* LevelWhereFoodBurns();  // of an earlier restaurant if nothing burns in the latest
// A level of an earlier restaurant if the latest has no upgrades left.
LevelInfo* LevelToUpgradeFor(EDayWorkLogicType upgrade);
// Sets the page on which the chapter screen opens for an upgrade; other works leave it as it is.
void ChoosePage(const StaticDayWork& work, int& page);

}  // namespace DayWorkRules

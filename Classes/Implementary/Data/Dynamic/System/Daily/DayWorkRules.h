// What daily tasks and the daily work ask of a row of their table.
#pragma once

#include <string>

#include "Core/Names/WorkKinds.h"

class LevelInfo;
class RewardInfo;
class StaticDayWork;

namespace DayWorkRules {

bool IsAchievable(const StaticDayWork& work);  // with what the player has reached
// Whether the event is exactly the row's; a dish also needs all its foods at their top level.
bool IsExactly(const StaticDayWork& work, EDayWorkLogicType kind, int key);
std::string Describe(const StaticDayWork& work);
RewardInfo* DrawReward(const StaticDayWork& work);

// --- Where to work on it; none: there is no such level
LevelInfo* KeyLevel();
LevelInfo* LevelOfDish(int dish);
LevelInfo* LevelWhereFoodBurns();  // in an earlier restaurant, where nothing burns in the one reached
LevelInfo* LevelToUpgradeFor(EDayWorkLogicType upgrade);  // the same, where all is upgraded there
// For upgrades, the page on which the chapter screen opens; others leave it as it is.
void ChoosePage(const StaticDayWork& work, int& page);

}  // namespace DayWorkRules

// The opponents of the chef race.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

// Adapts RankPlayerList to the chef race: the rank group is kChefRace while there is a current
// activity, and -1 otherwise.
class ChefRaceRankPlayerList : public RankPlayerList {
public:
    ChefRaceRankPlayerList();
    int GetRankGroup() const override { return GetCurActivity() ? RivalGroup::kChefRace : -1; }

private:
    int GetLevelAbilityScore() const override { return LevelScoreByGoods(80); }
};

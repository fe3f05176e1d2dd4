// The opponents of the rank chef contest: each rank level has its own.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class ChefRankPlayerList : public RankPlayerList {
public:
    ChefRankPlayerList();

private:
    int GetLevelAbilityScore() const override { return LevelScoreByGoods(36); }
};

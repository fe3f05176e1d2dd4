// The opponents of the drink master contest: each rank level has its own.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class DrinkMasterRankPlayerList : public RankPlayerList {
public:
    DrinkMasterRankPlayerList();

private:
    int GetLevelAbilityScore() const override { return LevelScoreByGoods(20); }
};

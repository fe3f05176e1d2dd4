// Drink-master opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class DrinkMasterRankPlayerList : public RankPlayerList {};

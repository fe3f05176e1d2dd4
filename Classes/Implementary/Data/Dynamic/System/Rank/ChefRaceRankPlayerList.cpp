#include "Implementary/Data/Dynamic/System/Rank/ChefRaceRankPlayerList.h"

#include "Core/Built.h"

REGISTER_BUILT(ChefRaceRankPlayerList)

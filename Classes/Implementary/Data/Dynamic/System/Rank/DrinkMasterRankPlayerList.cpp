#include "Implementary/Data/Dynamic/System/Rank/DrinkMasterRankPlayerList.h"

#include "Core/Built.h"

REGISTER_BUILT(DrinkMasterRankPlayerList)

#include "Implementary/Data/Dynamic/System/Rank/ChefRankPlayerList.h"

#include "Core/Built.h"

REGISTER_BUILT(ChefRankPlayerList)

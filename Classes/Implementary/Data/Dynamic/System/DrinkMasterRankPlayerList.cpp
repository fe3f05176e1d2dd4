/*
 * Registers DrinkMasterRankPlayerList, whose behaviour comes entirely from its base class
 * RankPlayerList.
 */
#include "Implementary/Data/Dynamic/System/DrinkMasterRankPlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DrinkMasterRankPlayerList)

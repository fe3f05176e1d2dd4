/*
 * Registers the list of chef-race opponents with the builder.
 */
#include "Implementary/Data/Dynamic/System/ChefRaceRankPlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ChefRaceRankPlayerList)

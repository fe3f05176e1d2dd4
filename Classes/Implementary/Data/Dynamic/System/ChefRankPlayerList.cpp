/*
 * Registers the list of chef-rank opponents with the builder.
 */
#include "Implementary/Data/Dynamic/System/ChefRankPlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ChefRankPlayerList)

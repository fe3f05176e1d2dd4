/*
 * Registers SinglePlayerList, whose behaviour comes wholly from RankPlayerList.
 */
#include "Implementary/Data/Dynamic/System/SinglePlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SinglePlayerList)

/*
 * Registers LotteryList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/LotteryList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(LotteryList)

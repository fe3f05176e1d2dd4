#include "Implementary/Data/Dynamic/Growth/StrategyList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(StrategyList)

#include "Implementary/Data/Dynamic/Growth/StrategyList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(StrategyList)

void StrategyList::LevelPass() { NOT_BUILT("strategies"); }

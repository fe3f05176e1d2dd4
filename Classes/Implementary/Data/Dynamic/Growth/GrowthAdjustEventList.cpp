#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GrowthAdjustEventList)

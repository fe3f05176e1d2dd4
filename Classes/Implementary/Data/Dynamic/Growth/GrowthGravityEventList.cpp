#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GrowthGravityEventList)

#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"

#include "Core/Built.h"

REGISTER_BUILT(GrowthGravityEventList)

#include "Implementary/Data/Dynamic/System/SurpriseChestList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SurpriseChestList)

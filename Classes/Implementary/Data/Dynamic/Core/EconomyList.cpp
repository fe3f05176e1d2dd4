#include "Implementary/Data/Dynamic/Core/EconomyList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(EconomyList)

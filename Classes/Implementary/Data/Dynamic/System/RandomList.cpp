#include "Implementary/Data/Dynamic/System/RandomList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RandomList)

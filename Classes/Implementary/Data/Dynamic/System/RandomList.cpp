#include "Implementary/Data/Dynamic/System/RandomList.h"

#include "Core/Built.h"

REGISTER_BUILT(RandomList)

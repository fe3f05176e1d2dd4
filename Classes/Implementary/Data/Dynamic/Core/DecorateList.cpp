#include "Implementary/Data/Dynamic/Core/DecorateList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DecorateList)

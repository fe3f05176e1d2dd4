#include "Implementary/Data/Dynamic/Core/BaseFoodList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(BaseFoodList)

#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(FunctionPropList)

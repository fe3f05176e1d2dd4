#include "Implementary/Data/Dynamic/Growth/ParamList.h"

#include "Core/Built.h"

REGISTER_BUILT(ParamList)

#include "Implementary/Data/Dynamic/Growth/ParamList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ParamList)

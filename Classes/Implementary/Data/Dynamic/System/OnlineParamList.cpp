#include "Implementary/Data/Dynamic/System/OnlineParamList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(OnlineParamList)

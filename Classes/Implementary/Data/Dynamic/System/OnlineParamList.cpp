#include "Implementary/Data/Dynamic/System/OnlineParamList.h"

#include "Core/Built.h"

REGISTER_BUILT(OnlineParamList)

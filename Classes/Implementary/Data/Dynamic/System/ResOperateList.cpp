#include "Implementary/Data/Dynamic/System/ResOperateList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ResOperateList)

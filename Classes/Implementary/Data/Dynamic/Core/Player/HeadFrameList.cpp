#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"

#include "Core/Built.h"

REGISTER_BUILT(HeadFrameList)

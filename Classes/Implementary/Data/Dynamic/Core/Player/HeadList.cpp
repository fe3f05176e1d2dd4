#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"

#include "Core/Built.h"

REGISTER_BUILT(HeadList)

#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"

#include "Core/Built.h"

REGISTER_BUILT(HotUpdateList)

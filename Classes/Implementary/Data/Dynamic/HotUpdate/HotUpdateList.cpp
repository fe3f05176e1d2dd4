#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(HotUpdateList)

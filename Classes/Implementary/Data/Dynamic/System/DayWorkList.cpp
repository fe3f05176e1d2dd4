#include "Implementary/Data/Dynamic/System/DayWorkList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DayWorkList)

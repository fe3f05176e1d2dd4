#include "Implementary/Data/Dynamic/System/DaySignList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DaySignList)

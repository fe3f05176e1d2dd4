#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DaySignList)

void DaySignList::SaveDaySignInfo() { NOT_BUILT("the list's records"); }

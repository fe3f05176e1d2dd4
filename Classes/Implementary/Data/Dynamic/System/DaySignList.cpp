/*
 * Registers DaySignList and supplies the body of its SaveDaySignInfo.
 */
#include "Implementary/Data/Dynamic/System/DaySignList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DaySignList)

void DaySignList::SaveDaySignInfo() { NOT_BUILT("the list's records"); }

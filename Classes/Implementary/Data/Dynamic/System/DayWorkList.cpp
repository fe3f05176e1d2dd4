/*
 * Registers DayWorkList and supplies two of its methods; UpdateDayWorkInfo answers false for
 * whatever kind, key and amount.
 */
#include "Implementary/Data/Dynamic/System/DayWorkList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DayWorkList)

void DayWorkList::ReadDayWordInfo() { NOT_BUILT("daily works"); }

bool DayWorkList::UpdateDayWorkInfo(int kind, int key, int amount) {
    NOT_BUILT("the daily work");
    return false;
}

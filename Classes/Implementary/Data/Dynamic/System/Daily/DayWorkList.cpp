#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DayWorkList)

void DayWorkList::ReadDayWordInfo() { NOT_BUILT("daily works"); }

bool DayWorkList::UpdateDayWorkInfo(int kind, int key, int amount) {
    NOT_BUILT("the daily work");
    return false;
}

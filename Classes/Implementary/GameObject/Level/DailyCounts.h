// Adds to the progress of the daily tasks. CountDaily also informs the daily work, which counts nothing at
// present.
#pragma once

#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

inline void CountDaily(EDayWorkLogicType kind, int key = 0) {
    PlayerLists::GetDayWorkList()->UpdateDayWorkInfo(kind, key, 1);
    PlayerLists::GetDailyTaskList()->UpdateDailyTaskInfo(kind, key, 1);
}

inline void CountDailyTask(EDayWorkLogicType kind, int key = 0, int amount = 1) {
    PlayerLists::GetDailyTaskList()->UpdateDailyTaskInfo(kind, key, amount);
}

#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DailyTaskList)

bool DailyTaskList::UpdateDailyTaskInfo(int kind, int key, int amount) {
    NOT_BUILT("daily tasks");
    return false;
}

void DailyTaskList::HandleTaskInfoTemporaryProgress() { NOT_BUILT("daily tasks"); }

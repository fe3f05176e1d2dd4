// The daily tasks.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DailyTaskList : public RuntimeList {
public:
    bool UpdateDailyTaskInfo(int kind, int key, int amount);
    void HandleTaskInfoTemporaryProgress();
};

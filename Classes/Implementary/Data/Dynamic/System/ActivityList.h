// Activities.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// A runtime list for activities, with calls to read, check and save them.
class ActivityList : public RuntimeList {
public:
    void ReadActivities();
    void CheckActivityLife();
    void CheckActivityResourcePath();
    void SaveActivities();
    void SavePlayedMainLineSingleParty();
};

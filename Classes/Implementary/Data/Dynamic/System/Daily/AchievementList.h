// The achievements.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class AchievementList : public RuntimeList {
public:
    void ReadAchievementInfo();
    void SaveAchievementInfo();
};

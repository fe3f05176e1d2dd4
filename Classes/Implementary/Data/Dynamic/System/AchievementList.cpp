#include "Implementary/Data/Dynamic/System/AchievementList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(AchievementList)

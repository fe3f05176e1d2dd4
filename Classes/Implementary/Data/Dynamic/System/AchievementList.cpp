#include "Implementary/Data/Dynamic/System/AchievementList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AchievementList)

void AchievementList::ReadAchievementInfo() { NOT_BUILT("achievements"); }

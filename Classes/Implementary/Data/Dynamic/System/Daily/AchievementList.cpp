#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AchievementList)

void AchievementList::ReadAchievementInfo() { NOT_BUILT("achievements"); }

void AchievementList::SaveAchievementInfo() { NOT_BUILT("the list's records"); }

/*
 * Registers the achievement list and answers requests to read or save its records with NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/AchievementList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AchievementList)

void AchievementList::ReadAchievementInfo() { NOT_BUILT("achievements"); }

void AchievementList::SaveAchievementInfo() { NOT_BUILT("the list's records"); }

/*
 * Registers DailyTaskList, which adds nothing of its own to RuntimeList.
 */
#include "Implementary/Data/Dynamic/System/DailyTaskList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DailyTaskList)

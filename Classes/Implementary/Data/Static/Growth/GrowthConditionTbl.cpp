/*
 * Sets up the shared table of conditions on players' past actions.
 */
#include "Implementary/Data/Static/Growth/GrowthConditionTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthConditionTbl)

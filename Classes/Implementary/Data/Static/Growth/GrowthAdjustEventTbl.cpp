/*
 * Sets up the shared table of the attribution service's events.
 */
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthAdjustEventTbl)

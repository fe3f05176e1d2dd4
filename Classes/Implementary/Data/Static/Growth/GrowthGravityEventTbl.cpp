/*
 * Sets up the shared table of the second attribution service's events.
 */
#include "Implementary/Data/Static/Growth/GrowthGravityEventTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthGravityEventTbl)

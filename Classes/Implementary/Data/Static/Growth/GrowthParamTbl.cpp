/*
 * Sets up the shared table of the parameters of events.
 */
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthParamTbl)

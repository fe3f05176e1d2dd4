/*
 * Sets up the shared table of events for the growth engine.
 */
#include "Implementary/Data/Static/Growth/GrowthFeatureTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthFeatureTbl)

/*
 * Defines the shared instance accessor that the table's class declares, through SHARED_TABLE.
 */
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticHeadFrameTbl)

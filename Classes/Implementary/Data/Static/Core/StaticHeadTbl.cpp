/*
 * Defines the accessor for the one shared table of heads, through SHARED_TABLE.
 */
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticHeadTbl)

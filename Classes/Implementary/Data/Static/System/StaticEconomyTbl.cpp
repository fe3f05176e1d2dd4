/*
 * Provides the shared table of costs and yields, declared in its header.
 */
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticEconomyTbl)

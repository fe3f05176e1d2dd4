/*
 * Sets up the shared table; loading and lookup come from RowTable.
 */
#include "Implementary/Data/Static/System/StaticMsgTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticMsgTbl)

/*
 * Provides the shared table of player rewards; its lookups stand in the header.
 */
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(RedeemGiftTbl)

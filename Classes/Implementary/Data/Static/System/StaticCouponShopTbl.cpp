/*
 * Provides the shared table of boosters on offer, declared in its header.
 */
#include "Implementary/Data/Static/System/StaticCouponShopTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticCouponShopTbl)

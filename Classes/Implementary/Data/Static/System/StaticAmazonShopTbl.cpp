/*
 * Provides the shared table of campaign goods, declared in full in its header.
 */
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticAmazonShopTbl)

/*
 * Provides the shared table of simulated opponents, which needs no code beyond its header.
 */
#include "Implementary/Data/Static/System/RankPlayersTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(RankPlayersTbl)

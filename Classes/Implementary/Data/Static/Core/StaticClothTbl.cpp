/*
 * Defines the shared clothes table by the macro from TableRegistry.h.
 */
#include "Implementary/Data/Static/Core/StaticClothTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticClothTbl)

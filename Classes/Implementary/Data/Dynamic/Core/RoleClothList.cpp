/*
 * Registers RoleClothList, which adds nothing to RuntimeList, with the builder.
 */
#include "Implementary/Data/Dynamic/Core/RoleClothList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RoleClothList)

/*
 * Registers MainFoodList, which adds no members to RuntimeList.
 */
#include "Implementary/Data/Dynamic/Core/MainFoodList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MainFoodList)

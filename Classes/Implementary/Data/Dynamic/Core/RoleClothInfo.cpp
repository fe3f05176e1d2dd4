/*
 * Gives RoleClothInfo the out-of-line body of its chip-adding method.
 */
#include "Implementary/Data/Dynamic/Core/RoleClothInfo.h"

#include "engine/base/Log.h"

void RoleClothInfo::AddClothChips(int chips) { NOT_BUILT("the player's clothes"); }

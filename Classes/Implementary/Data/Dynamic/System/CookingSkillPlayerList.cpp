/*
 * Registers the list of cooking-skill players with the builder.
 */
#include "Implementary/Data/Dynamic/System/CookingSkillPlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(CookingSkillPlayerList)

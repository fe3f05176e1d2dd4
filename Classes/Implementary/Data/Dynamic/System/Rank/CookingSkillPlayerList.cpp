#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"

#include "Core/Built.h"

REGISTER_BUILT(CookingSkillPlayerList)

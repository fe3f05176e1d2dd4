// Cooking-skill ranking opponents.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class CookingSkillPlayerList : public RuntimeList {};

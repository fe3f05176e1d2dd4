#include "Implementary/GameObject/Level/GameLevel.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GameLevel)

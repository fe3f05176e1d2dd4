#include "Implementary/Data/Dynamic/System/LevelsEndlessList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(LevelsEndlessList)

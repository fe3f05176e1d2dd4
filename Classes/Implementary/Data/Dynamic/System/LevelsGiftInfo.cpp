#include "Implementary/Data/Dynamic/System/LevelsGiftInfo.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(LevelsGiftInfo)

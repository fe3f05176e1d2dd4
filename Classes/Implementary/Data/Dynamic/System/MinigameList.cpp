#include "Implementary/Data/Dynamic/System/MinigameList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MinigameList)

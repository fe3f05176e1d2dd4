#include "Implementary/Data/Dynamic/Core/PlayerInfo.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(PlayerInfo)

#include "Implementary/Data/Dynamic/Core/PlayerInfo.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PlayerInfo)

void PlayerInfo::ReadPlayerInfo(bool in_level) { NOT_BUILT("the player's energy and level"); }

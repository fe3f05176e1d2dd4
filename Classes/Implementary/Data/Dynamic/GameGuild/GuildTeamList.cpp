#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"

#include "Core/Built.h"

REGISTER_BUILT(GuildTeamList)

#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GuildTeamList)

#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GuildMessageList)

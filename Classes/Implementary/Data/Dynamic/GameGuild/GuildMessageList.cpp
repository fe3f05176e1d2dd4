#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"

#include "Core/Built.h"

REGISTER_BUILT(GuildMessageList)

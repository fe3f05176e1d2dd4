#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GuildUserList)

void GuildUserList::InitializeUserInfo() { NOT_BUILT("guilds"); }

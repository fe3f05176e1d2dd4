// The members of the player's guild, or the users to invite to it.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GuildUserList : public RuntimeList {
public:
    void InitializeUserInfo();  // only the members that were saved
};

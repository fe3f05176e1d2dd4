// The members of the player's guild, or the users to invite to it. The list of members also holds the
// player's own record, which goes with the save that it belongs to.
#pragma once

#include <optional>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"

class GuildUserList : public StoredList {
public:
    GuildUserList();
    void Initialize() override;
    void InitializeUserInfo() { StoredList::Initialize(); }  // only the own record

    GuildUserInfo& GetUserSelfInfo();  // a new player's, if none is stored
    void SaveUserSelfInfo();

private:
    void Load() override;
    void Forget() override { own_.reset(); }

    std::optional<GuildUserInfo> own_;
};

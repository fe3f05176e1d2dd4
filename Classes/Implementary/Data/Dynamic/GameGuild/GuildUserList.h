// A list of guild users. The game has two: the members of the player's guild, and the users to invite to it.
// The list of members also holds the player's own record, which is part of the player's save.
// Pointers are valid only until the guild service's next answer, so views keep copies.
#pragma once

#include <optional>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"

class GuildUserList : public StoredList {
public:
    using Users = std::vector<GuildUserInfo>;

    GuildUserList();
    void InitializeUserInfo();  // loads only the player's own record

    // --- The player's own record
    GuildUserInfo& GetUserSelfInfo();  // a new player's, if none is stored
    void AddUserSelfInfo(const GuildUserInfo& user);
    void SaveUserSelfInfo();

    // --- Members. To drop those who left: make nobody live, add all that the service names, remove the rest.
    void AddMyTeamUser(const GuildUserInfo& user);
    void SetAllMyTeamUserLive(bool live);
    void RemoveNoLiveTeamUser();
    void RemoveMyTeamUser(const std::string& user_id);
    void ClearMyTeamUser() { members_.clear(); }
    void SaveMyTeamUser();
    bool IsTeamMember(const std::string& user_id) const;
    int GetMyTeamUserSize() const { return static_cast<int>(members_.size()); }
    Users GetSortMyTeamUser();  // the highest level first; forgets whoever isn't in the player's guild

    // --- Users to invite
    void AddInviteUser(const GuildUserInfo& user);
    void ClearInviteUserList() { invited_.clear(); }
    Users GetSortInviteUser() const { return Sorted(invited_); }

    // --- The player, members and users to invite
    GuildUserInfo* GetUserInfoWithId(const std::string& user_id);
    std::string GetUserNamwWithId(const std::string& user_id);
    int GetUserAvatarId(const std::string& user_id);  // 1 for an unknown user, or one without a chosen avatar

private:
    void Load() override;
    void Forget() override;
    static Users Sorted(Users users);

    std::optional<GuildUserInfo> own_;
    Users members_, invited_;
};

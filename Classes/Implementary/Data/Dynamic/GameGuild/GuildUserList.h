// The members of the player's guild, or the users to invite to it. The list of members also holds the
// player's own record, which goes with the save that it belongs to. Pointers are lent until the next answer
// of the guild service; views keep copies.
#pragma once

#include <optional>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"

class GuildUserList : public StoredList {
public:
    using Users = std::vector<GuildUserInfo>;

    GuildUserList();
    void InitializeUserInfo();  // only the own record

    // --- The player's own record
    GuildUserInfo& GetUserSelfInfo();  // a new player's, if none is stored
    void AddUserSelfInfo(const GuildUserInfo& user);
    void SaveUserSelfInfo();

    // --- Members. While the service names them, those that it hasn't named aren't live.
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

    // --- Anybody above
    GuildUserInfo* GetUserInfoWithId(const std::string& user_id);
    std::string GetUserNamwWithId(const std::string& user_id);
    int GetUserAvatarId(const std::string& user_id);  // 1: unknown, or has chosen none

private:
    void Load() override;
    void Forget() override;
    static Users Sorted(Users users);

    std::optional<GuildUserInfo> own_;
    Users members_, invited_;
};

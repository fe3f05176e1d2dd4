// The player's guild.
#pragma once

#include <string>

#include "engine/base/Object.h"

class GameGuildManager : public Object {
public:
    int GetTrailerGuildLevel() const;  // an ID of the level table: guilds open once it is passed
    bool CanOpenGuildByCheckLevel() const;
    std::string CurrentUserTeamId() const;  // empty: in none
    int CurrentUserRole() const;
    void InitGuildContents(int version);
    void UpdatdLevelInfo();  // tells the guild the player's level
    void UpdateTaskMessageInfo();

    // --- The player's own record
    std::string CurrentUserIcon() const;  // "avatar1"
    int CurrentUserIconFrameID() const;
    std::string CurrentUserName() const;  // the id of its text; empty: none yet
    void SaveUserName(int name);
    void SaveUserIconFrame(int frame);
    void ModifyUserInfo(const std::string& name, const std::string& avatar);
};

// The player's guild, and his profile, which he has without one too.
#pragma once

#include <functional>
#include <string>

#include "Core/Ids.h"
#include "engine/base/Object.h"

struct GuildUserInfo;

class GameGuildManager : public Object {
public:
    using Answer = std::function<void(bool ok, const std::string& message)>;

    // --- The guild service
    void InitGuildContents(int version);
    void UpdatdLevelInfo();  // tells the guild the player's level
    void UpdateTaskMessageInfo();
    const std::string& CurrentUserId() const { return current_user_id_; }  // empty until it has signed him in
    const std::string& OldUserId();  // the publisher's, as it was when first asked for

    // --- The player's own record
    GuildUserInfo& CurrenUserInfo() const;
    std::string CurrentUserName() const;  // the id of its text; empty: none yet
    std::string CurrentUserIcon() const;  // "avatar3"; empty: none yet
    int CurrentUserIconID() const;        // 3; 0: none yet
    int CurrentUserIconFrameID() const;
    std::string CurrentUserTeamId() const;  // empty: in none
    int CurrentUserRole() const;

    // Each saves it.
    void ModifyUserInfo(const std::string& name, const std::string& icon, const Answer& done = {});
    void SaveUserName(EStringId name);
    void SaveUserIconFrame(int frame);

    // --- Gates. The first two are ids of the level table.
    int GetOpenGuildLevel() const;
    int GetTrailerGuildLevel() const;  // guilds are offered once it is passed; without one, never
    int GetGuildApplyPlayerLevel() const;
    int GetEnergyMsgMaxNum() const;
    bool CanOpenGuildByCheckLevel() const;

private:
    std::string current_user_id_, old_user_id_;
};

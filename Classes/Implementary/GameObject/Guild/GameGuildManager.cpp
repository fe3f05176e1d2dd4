#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Platform/AuthManager.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameGuildManager)

// --- The guild service

void GameGuildManager::InitGuildContents(int version) { NOT_BUILT("guilds"); }
void GameGuildManager::UpdatdLevelInfo() { NOT_BUILT("guilds"); }
void GameGuildManager::UpdateTaskMessageInfo() { NOT_BUILT("guilds"); }

const std::string& GameGuildManager::OldUserId() {
    if (old_user_id_.empty()) old_user_id_ = Accounts().GetOstrelUserID();
    return old_user_id_;
}

// --- The player's own record

GuildUserInfo& GameGuildManager::CurrenUserInfo() const {
    return PlayerLists::GetGuildMyTeamUserList()->GetUserSelfInfo();
}

std::string GameGuildManager::CurrentUserName() const { return CurrenUserInfo().user_name; }
std::string GameGuildManager::CurrentUserIcon() const { return CurrenUserInfo().user_icon; }
std::string GameGuildManager::CurrentUserTeamId() const { return CurrenUserInfo().team_id; }
int GameGuildManager::CurrentUserRole() const { return CurrenUserInfo().role; }
int GameGuildManager::CurrentUserIconFrameID() const { return std::max(CurrenUserInfo().icon_frame_id, 1); }

int GameGuildManager::CurrentUserIconID() const {
    return CurrentUserIcon().empty() ? 0 : Avatars::HeadOf(CurrentUserIcon());
}

void GameGuildManager::ModifyUserInfo(const std::string& name, const std::string& icon, const Answer& done) {
    Logger::Dev("GameGuildManager", "ModifyUserInfo name = %s, icon = %s", name.c_str(), icon.c_str());
    NOT_BUILT("guilds: the service is asked first, and may refuse");
    GuildUserInfo& own = CurrenUserInfo();
    own.user_name = name;
    own.user_icon = icon;
    PlayerLists::GetGuildMyTeamUserList()->SaveUserSelfInfo();
    if (done) done(true, {});
}

void GameGuildManager::SaveUserName(EStringId name) {
    ModifyUserInfo(std::to_string(name), CurrentUserIcon());
}

void GameGuildManager::SaveUserIconFrame(int frame) {
    CurrenUserInfo().icon_frame_id = frame;
    ModifyUserInfo(CurrentUserName(), CurrentUserIcon());
}

// --- Gates

int GameGuildManager::GetOpenGuildLevel() const { return ConstantValue(ConstantId::kGuildOpenLevel); }
int GameGuildManager::GetTrailerGuildLevel() const { return ConstantValue(ConstantId::kGuildTrailerLevel); }
int GameGuildManager::GetEnergyMsgMaxNum() const { return ConstantValue(ConstantId::kEnergyMessagesMax); }
int GameGuildManager::GetGuildApplyPlayerLevel() const {
    return ConstantValue(ConstantId::kGuildApplyPlayerLevel);
}

bool GameGuildManager::CanOpenGuildByCheckLevel() const {
    const LevelInfo* level = PlayerLists::GetLevelList()->level(GetOpenGuildLevel());
    return level && level->IsLevelOncePass();
}

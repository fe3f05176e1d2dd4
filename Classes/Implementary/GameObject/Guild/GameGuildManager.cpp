#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include "Core/Built.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameGuildManager)

int GameGuildManager::GetTrailerGuildLevel() const { return ConstantValue(68); }

void GameGuildManager::InitGuildContents(int version) { NOT_BUILT("guilds"); }

void GameGuildManager::UpdatdLevelInfo() { NOT_BUILT("guilds"); }
void GameGuildManager::UpdateTaskMessageInfo() { NOT_BUILT("guilds"); }

std::string GameGuildManager::CurrentUserIcon() const {
    NOT_BUILT("guilds");
    return "avatar1";
}

int GameGuildManager::CurrentUserIconFrameID() const {
    NOT_BUILT("guilds");
    return 1;
}

bool GameGuildManager::CanOpenGuildByCheckLevel() const {
    NOT_BUILT("guilds");
    return false;
}

std::string GameGuildManager::CurrentUserTeamId() const {
    NOT_BUILT("guilds");
    return {};
}

int GameGuildManager::CurrentUserRole() const {
    NOT_BUILT("guilds");
    return 0;
}

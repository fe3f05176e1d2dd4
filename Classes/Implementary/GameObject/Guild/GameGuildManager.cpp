#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include <sstream>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameGuildManager)

int GameGuildManager::GetTrailerGuildLevel() const { return ConstantValue(68); }

void GameGuildManager::InitGuildContents(int version) { NOT_BUILT("guilds"); }

void GameGuildManager::UpdatdLevelInfo() { NOT_BUILT("guilds"); }
void GameGuildManager::UpdateTaskMessageInfo() { NOT_BUILT("guilds"); }

// --- The player's own record. The guild service will have to hear of changes.

namespace {

enum EField {
    kUserId,
    kCountry,
    kName,
    kIcon,
    kRole,
    kTeam,
    kJoinTime,
    kLevel,
    kHelps,
    kLastRequest,
    kFrame,
    kFields
};

std::vector<std::string> OwnRecord() {
    std::vector<std::string> fields{"", User().GetUserAreaCode(), "", "", "1", "", "0", "1", "0", "0", "0"};
    const std::string stored = Records().GetStringRecord(RecordId::kGuildOwnUser);
    if (stored.size() < 2) return fields;
    std::istringstream inside(stored.substr(1, stored.size() - 2));
    std::string field;
    for (int i = 0; i < kFields && std::getline(inside, field, ','); ++i) fields[i] = field;
    return fields;
}

void ChangeOwnRecord(std::initializer_list<std::pair<EField, std::string>> changes) {
    std::vector<std::string> fields = OwnRecord();
    for (const auto& [field, text] : changes) fields[field] = text;
    fields[kLevel] = std::to_string(PlayerLists::GetPlayerInfo()->level());
    std::string text;
    for (const std::string& field : fields) text += (text.empty() ? "{" : ",") + field;
    Records().SetStringRecord(RecordId::kGuildOwnUser, text + "}");
    NOT_BUILT("guilds");
}

}  // namespace

std::string GameGuildManager::CurrentUserName() const { return OwnRecord()[kName]; }

std::string GameGuildManager::CurrentUserIcon() const {
    const std::string icon = OwnRecord()[kIcon];
    return icon.empty() ? "avatar1" : icon;
}

int GameGuildManager::CurrentUserIconFrameID() const {
    return std::max(Utils::ToInt(OwnRecord()[kFrame]), 1);
}

void GameGuildManager::SaveUserName(int name) { ChangeOwnRecord({{kName, std::to_string(name)}}); }
void GameGuildManager::SaveUserIconFrame(int frame) { ChangeOwnRecord({{kFrame, std::to_string(frame)}}); }
void GameGuildManager::ModifyUserInfo(const std::string& name, const std::string& avatar) {
    ChangeOwnRecord({{kName, name}, {kIcon, avatar}});
}

// --- The team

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

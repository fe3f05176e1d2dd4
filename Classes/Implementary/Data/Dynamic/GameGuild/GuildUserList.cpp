#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GuildUserList)

GuildUserList::GuildUserList() : StoredList(RecordId::kGuildOwnUser) {}

void GuildUserList::Initialize() {
    InitializeUserInfo();
    NOT_BUILT("guilds: the stored members");
}

void GuildUserList::Load() {
    if (RecordFields fields(Stored()); fields.HasMore()) own_.emplace(GuildUserInfo{}).Fields(fields);
}

GuildUserInfo& GuildUserList::GetUserSelfInfo() {
    if (!own_)
        own_ = GuildUserInfo{.user_id = Guilds().CurrentUserId(),
                             .country_code = User().GetUserAreaCode(),
                             .user_name = Guilds().CurrentUserId(),
                             .role = QZRoleTypeFree,
                             .level = PlayerLists::GetPlayerInfo()->level(),
                             .icon_frame_id = 0};
    return *own_;
}

void GuildUserList::SaveUserSelfInfo() {
    if (own_) Store(RecordFields::Write([this](RecordFields& fields) { own_->Fields(fields); }));
}

// The player's own profile: name, avatar and frame, which exist without a guild too.
#include <algorithm>

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GuildAnswer.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/GameGuildInterface.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"

using GuildAnswer::kCommandSecs;
using GuildAnswer::Once;

namespace {

// Overwrites both fields together, so a caller who changes only one of them has to pass the
// present value of the other, as SaveUserIconFrame does.
void Apply(const std::string& name, const std::string& icon) {
    GuildUserInfo& own = GuildMembers().GetUserSelfInfo();
    own.user_name = name;
    own.user_icon = icon;
    GuildMembers().SaveUserSelfInfo();
}

}  // namespace

GuildUserInfo& GameGuildManager::CurrenUserInfo() const { return GuildMembers().GetUserSelfInfo(); }
std::string GameGuildManager::CurrentUserName() const { return CurrenUserInfo().user_name; }
std::string GameGuildManager::CurrentUserIcon() const { return CurrenUserInfo().user_icon; }
std::string GameGuildManager::CurrentUserTeamId() const { return CurrenUserInfo().team_id; }
int GameGuildManager::CurrentUserRole() const { return CurrenUserInfo().role; }
// A stored frame below 1 reads as frame 1: 0 gives 1, while 5 stays 5.
int GameGuildManager::CurrentUserIconFrameID() const { return std::max(CurrenUserInfo().icon_frame_id, 1); }

// A player without an icon gets 0, and Avatars isn't asked.
int GameGuildManager::CurrentUserIconID() const {
    return CurrentUserIcon().empty() ? 0 : Avatars::HeadOf(CurrentUserIcon());
}

// `done` may be empty. With guilds closed it is answered with false at once and no request goes
// out; otherwise the user record sent by the service replaces the stored one and is saved.
void GameGuildManager::RefreshCurrentUserInfo(const Answer& done) {
    if (User().is_close_game_guild_) return done ? done(false, {}) : void();
    GuildService().GetUserInfo(
        current_user_id_,
        [](const GuildUserInfo& user) {
            GuildMembers().AddUserSelfInfo(user);
            GuildMembers().SaveUserSelfInfo();
        },
        Once(this, done, kCommandSecs));
}

void GameGuildManager::GetCurrentUserInfo(const Answer& done) {
    if (User().is_close_game_guild_) return done ? done(false, {}) : void();
    // The empty receiver means that nothing is stored here, unlike in RefreshCurrentUserInfo: the
    // caller learns only how the request went.
    GuildService().GetUserInfo(current_user_id_, {}, Once(this, done, kCommandSecs));
}

void GameGuildManager::ModifyUserInfo(text name, text icon, const Answer& done) {
    Logger::Dev(kGuildTag, "ModifyUserInfo");
    const Answer answer = Once(this, done, kCommandSecs);
    // Copies `name`, `icon` and `answer`, because the service may answer long after this call has
    // returned. The profile is written before the caller is told, so `done` already reads the new
    // values.
    const auto apply = [=](bool ok, text message) {
        if (ok) Apply(name, icon);
        answer(ok, message);
    };
    // Without a service to ask, the change is only local and counts as a success.
    if (Platform().IsWin32() || Platform().IsWin10() || Channel().IsChinaChannel() || !User().IsEnableGuild())
        return apply(true, {});
    const int request = PlatformCallbackManager::BindCallback([=](const Value::Map& map) {
        constexpr int kKeptName = 204;  // the service has refused `name`, but taken `icon`
        const Value values(map);
        const int code = values["error_code"].AsInt();
        // On an Amazon channel every answer counts as success. Elsewhere `result` = false with
        // code 204 still gives true, so both values are stored and the caller gets an empty
        // message.
        const bool ok = values["result"].AsBool() || code == kKeptName || Channel().IsAmazonChannel();
        Logger::Dev(kGuildTag, "ModifyUserInfo SyncUserInfo error_code = %d", code);
        if (User().is_dev_)
            Platform().ShowToast(ok ? "公会: 修改用户数据成功 ✅" : "公会: 修改用户数据失败 ❌", "center", 2);
        apply(ok, ok ? "" : values["error_msg"].AsText());
    });
    // `funcId` carries the number under which the callback above was bound, so that the answer can
    // be matched to it.
    GuildService().SyncUserInfo(ZRJSONUtils::ValueMapToJSONString({{"userId", Accounts().GetGuildUserID()},
                                                                   {"level", CurrenUserInfo().level},
                                                                   {"name", name},
                                                                   {"icon", icon},
                                                                   {"funcId", request}}));
}

// The name is stored as the digits of a text id: 30281 becomes "30281". It is saved before the
// service is asked, so it stays in the local profile even if the request fails.
void GameGuildManager::SaveUserName(EStringId name) {
    CurrenUserInfo().user_name = std::to_string(name);
    GuildMembers().SaveUserSelfInfo();
    ModifyUserInfo(CurrentUserName(), CurrentUserIcon());
}

// The frame is saved here because ModifyUserInfo takes only a name and an icon, and Apply leaves
// the frame as it is.
void GameGuildManager::SaveUserIconFrame(int frame) {
    CurrenUserInfo().icon_frame_id = frame;
    GuildMembers().SaveUserSelfInfo();
    ModifyUserInfo(CurrentUserName(), CurrentUserIcon());
}

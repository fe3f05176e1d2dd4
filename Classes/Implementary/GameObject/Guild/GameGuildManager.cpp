// The sign-in, and the player's place in the guild.
#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include "Core/Built.h"
#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Guild/GuildAnswer.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/GameGuildInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"

// Signs the player in to the guild service and keeps their stored membership in step with it.
// SignInIfDue leads through InitGuildContents, Configure, perhaps TransferUser, and Initialize to
// EndSignIn, which answers the callers gathered in sign_in_callers_. Later, RefreshGuild hands the
// service's guild and role to TakeMembership, which compares them with the player's own record,
// clears the lists when the guild has changed and leaves what the player should be told in news_.
// The level and the profile can be exchanged once current_user_id_ is set. The remaining code
// looks things up in the lists and constants and sends reports.
REGISTER_BUILT(GameGuildManager)

using GuildAnswer::kCommandSecs;
using GuildAnswer::Once;

namespace {

// For the game's developers, in their language.
void Toast(const char* words) {
    if (User().is_dev_) Platform().ShowToast(words, "center", 2);
}

void RefreshHud() {
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGuildBtn();
}

}  // namespace

// The timers capture `this`, so they must not outlive the manager.
GameGuildManager::~GameGuildManager() { Scheduler::Get().CancelAll(this); }

// --- Sign-in

bool GameGuildManager::IsUser(text user_id) const {
    // Without the test for an empty id, a signed-out manager would match an account that has no id
    // yet, since both would be empty strings.
    return !user_id.empty() && user_id == Accounts().GetGuildUserID();
}
// Initialize sets current_user_id_ while the sign-in is still running, so the id alone isn't
// enough: the list of waiting callers must be empty too. Comparing with the account also makes
// this false as soon as another save is loaded.
bool GameGuildManager::IsSignedIn() const { return IsUser(current_user_id_) && sign_in_callers_.empty(); }

void GameGuildManager::SignOut() {
    // LogoutChat comes first, while the old user is still set. EndSignIn comes last, so callers
    // who were still waiting hear the refusal when the ids and the news are already cleared, and
    // may start a new sign-in at once.
    if (is_logged_in_) LogoutChat();
    is_leaving_ = false;
    news_ = News::None;
    current_user_id_.clear();
    old_user_id_.clear();
    EndSignIn(false, {});
}

void GameGuildManager::SignInIfDue(Answer done) {
    const auto refuse = [&] {
        if (done) done(false, {});
    };
    if (IsSignedIn()) return done ? done(true, {}) : void();
    if (!User().IsEnableGuild() || !Platform().IsInternetConnected()) return refuse();
    // Guilds may have been unlocked after the data was loaded; the lists must be there before the
    // sign-in writes the player's record and guild into them.
    if (!GuildTeams().is_loaded()) Common::SharedBuildersDirector()->GetDataBuilder()->InitializeGuildList();
    InitGuildContents(std::move(done), kServiceVersion);
}

void GameGuildManager::InitGuildContents(Answer done, int version) {
    // A list that isn't empty means that a sign-in is running. This is read before the push, and
    // an empty `done` is pushed too, because it marks the sign-in as running just as well. If two
    // screens ask one after the other, the second just joins the list, and one EndSignIn answers
    // both.
    const bool is_under_way = !sign_in_callers_.empty();
    sign_in_callers_.push_back(std::move(done));
    if (is_under_way) return;
    current_user_id_.clear();
    if (User().is_close_game_guild_ || Accounts().GetOstrelUserID().empty()) {
        Logger::Dev(kGuildTag, "InitGuildContents return");
        return EndSignIn(false, {});
    }
    // Limits the whole chain of requests, not each step: if the transfer takes 7 of the 10
    // seconds, 3 are left for the rest. EndSignIn cancels it.
    Scheduler::Get().Once(this, "sign-in", kCommandSecs, [this](float) { EndSignIn(false, kNoAnswer); });
    Configure(version);
    Growth().Report(FeatureId::kGuildInit, {{ParamId::kGuildVersion, version}});
    // Only a version below kServiceVersion transfers a user: with version 1 and a stored
    // transfer_user_id_, Initialize waits for the transfer; with version 2 it starts right away.
    if (version >= kServiceVersion || User().transfer_user_id_.empty()) return Initialize();
    TransferUser([this] { Initialize(); });
}

void GameGuildManager::EndSignIn(bool ok, text message) {
    Scheduler::Get().Cancel(this, "sign-in");
    // The list is emptied before the first caller runs. So IsSignedIn() can already be true inside
    // a callback, and a callback that signs in again starts a new list instead of changing the one
    // being walked.
    for (const Answer& caller : std::exchange(sign_in_callers_, {}))
        if (caller) caller(ok, message);
}

// Must run before the service is initialized. The listed channels get the settings as JSON, and
// the others get the service's default configuration; is_china_user is added just for the HX
// channel, as a number and not as a bool.
void GameGuildManager::Configure(int version) {
    Logger::Dev(kGuildTag, "InitGuildContents");
    Settings::Get().SetInt("guild_version", version);
    const ChannelInterface& channel = Channel();
    ValueMap settings{{"guild_version", version}, {"cur_channel", channel.GetCurChannel()}};
    if (channel.IsHXChannel()) settings["is_china_user"] = int{ChannelInterface::IsChinaUser()};
    if (ChannelInterface::IsIosChannel() || channel.IsGlobalHuaweiChannel() ||
        channel.IsGooglePlayChannel() || channel.IsAmazonChannel() || channel.IsHXChannel())
        GuildService().InitConfig(ZRJSONUtils::ValueMapToJSONString(settings));
    else
        GuildService().InitConfig();
}

// Takes over the guild membership of the account that the current one has replaced.
void GameGuildManager::TransferUser(const Callback& then) {
    const auto answered = [=, this](int code, text message) {
        Logger::Dev(kGuildTag, "UserTransfer error_code = %d, error_msg = %s", code, message.c_str());
        Toast(code == 0 ? "公会初始化成功 ✅" : "公会初始化成功 ❌");
        // After a failure transfer_user_id_ stays, so a later sign-in with an old version tries
        // the transfer again. It is cleared and saved before the sign-in goes on, so that a
        // transfer which succeeded isn't repeated after a restart.
        if (code != 0) return EndSignIn(false, message);
        User().transfer_user_id_.clear();
        User().SaveUsrGameInfo();
        then();
    };
    GuildService().UserTransfer(User().transfer_user_id_, Accounts().GetGuildUserID(), answered);
}

void GameGuildManager::Initialize() {
    const GuildUserInfo& own = CurrenUserInfo();
    // A copy, because the player may load another save while the service is working. The answers
    // compare it with the account's id at that time and drop what belongs to the former user.
    const std::string user = Accounts().GetGuildUserID();
    GuildService().SetGuildSelfUserInfo(ZRJSONUtils::ValueMapToJSONString(
        {{"userId", user}, {"name", own.user_name}, {"level", own.level}, {"icon", own.user_icon}}));
    GuildService().InitGuild([=, this](bool ok, text message) {
        if (!ok || user != Accounts().GetGuildUserID()) return EndSignIn(false, message);
        current_user_id_ = user;
        InitGuildListener();
        Toast(user.empty() || message.empty() ? "公会初始化成功 ❌" : "公会初始化成功 ✅");
        if (user.empty() || message.empty()) return EndSignIn(false, "user id is null");
        const auto fetch = [=, this](const GuildUserInfo& known) {
            if (IsUser(user)) FetchOwnGuild(known);
        };
        // Ends the sign-in first, then sends the level and asks for the tasks; both need
        // current_user_id_, which is set by now. Once wraps this whole function, so unlike in the
        // other requests a late answer doesn't run it a second time.
        const Answer answered = [this](bool ok, text message) {
            Logger::Dev(kGuildTag, "InitGuildContents GetUserInfo ret = %s, msg = %s", ok ? "true" : "false",
                        message.c_str());
            EndSignIn(ok, message);
            UpdatdLevelInfo();
            UpdateTaskMessageInfo();
            RefreshHud();
        };
        // `answered` sends the player's level even if the service didn't answer: nobody can join a guild
        // while it doesn't know their level.
        GuildService().GetUserInfo(user, fetch, Once(this, answered, kCommandSecs));
    });
}

void GameGuildManager::FetchOwnGuild(const GuildUserInfo& user) {
    // The stored guild must be read before AddUserSelfInfo takes in the fetched record. If "A" is
    // stored and the service says none, the player was removed and gets the news; if it says "B",
    // the lists of "A" are cleared without news.
    const std::string known = CurrentUserTeamId();
    if (user.team_id != known || user.role == QZRoleTypeFree) {
        if (!known.empty() && user.team_id.empty()) news_ = News::Removed;
        ClearInfoWhenQuitTeam();
    } else {
        TakeRole(user.role);
    }
    GuildMembers().AddUserSelfInfo(user);
    GuildMembers().SaveUserSelfInfo();
    const auto fetch_chat = [this](bool ok, text) {
        if (!ok) return;
        GetMyTeamUserList();
        GetChatMessageList();
        RefreshHud();
    };
    // Goes on to the guild's details whether or not the refresh succeeded, since the fetched
    // profile already names the guild. Members and chat follow only if the details arrive.
    RefreshGuild([=, this, team = user.team_id](bool, text) { RefreshMyTeamInfo(team, fetch_chat); });
}

const std::string& GameGuildManager::OldUserId() {
    // Kept from the first request on, so a later change of the account's id doesn't alter it;
    // SignOut empties it for the next save.
    if (old_user_id_.empty()) old_user_id_ = Accounts().GetOstrelUserID();
    return old_user_id_;
}

void GameGuildManager::UpdatdLevelInfo(const Answer& done) {
    // Read once and captured by value: the record gets the level that the service has confirmed,
    // even if the player has advanced in the meantime.
    const int level = Player().level();
    if (User().is_close_game_guild_ || current_user_id_.empty()) return done ? done(false, {}) : void();
    GuildService().UpdateLevel(level,
                               [=, this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
                                   if (ok) {
                                       CurrenUserInfo().level = level;
                                       GuildMembers().SaveUserSelfInfo();
                                       // Guilds have an entry level, so the stored offers are
                                       // dropped once the service knows another level.
                                       CleanToJoinTeamInfo();
                                   }
                                   done(ok, message);
                               });
}

// --- The player's place in the guild

bool GameGuildManager::IsJoinedTeam() const {
    // Needs both a guild id and a real role: an id together with QZRoleTypeFree or
    // QZRoleTypeUnknow doesn't count as membership.
    const GuildUserRoleType role = GuildService().GetMyGuildRole();
    return !GuildService().GetMyGuildId().empty() && role != QZRoleTypeUnknow && role != QZRoleTypeFree;
}

bool GameGuildManager::IsTeamAdmin() const {
    const std::string owner = GuildService().GetMyGuildOwnerId();
    // One of three signs is enough, as the stored record and the service may be refreshed at
    // different times. The test for an empty owner keeps a player without an id from matching a
    // guild without an owner.
    return (!owner.empty() && owner == current_user_id_) || CurrentUserRole() == QZRoleTypeAdmin ||
           GuildService().GetMyGuildRole() == QZRoleTypeAdmin;
}

bool GameGuildManager::IsTeamManager() const {
    return CurrentUserRole() == QZRoleTypeManager || GuildService().GetMyGuildRole() == QZRoleTypeManager;
}

void GameGuildManager::RefreshGuild(const Answer& done) {
    GuildService().RefreshCompletion([this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
        // Comes before `done`, so callers see the new membership. It also runs for an answer after
        // the time-out, because Once wraps only the caller's callback.
        if (ok) TakeMembership();
        done(ok, message);
    });
}

// Others may have accepted or removed the player, or made them a manager.
void GameGuildManager::TakeMembership() {
    if (is_leaving_) return;
    // Both are copies taken before Left() empties the record; `known` is still needed afterwards.
    const std::string guild = GuildService().GetMyGuildId(), known = CurrentUserTeamId();
    const GuildUserRoleType role = GuildService().GetMyGuildRole();
    if (guild == known) return TakeRole(role);
    Left();  // also drops the invitations of other guilds
    // Must follow Left(), which resets the news. If "A" was stored and the service now names no
    // guild, the player was removed, unless left_team_ is "A": then they left by their own wish
    // and get no news.
    if (guild.empty() && known != left_team_) news_ = News::Removed;
    // Left() has set the role to QZRoleTypeFree, so the service's role is written after it.
    CurrenUserInfo().role = role;
    left_team_.clear();
    if (guild.empty()) return;
    CurrenUserInfo().team_id = guild;
    RefreshAfterJoinedTeam();
}

// The player may have become the leader: leaders can hand their guild to another member.
void GameGuildManager::TakeRole(GuildUserRoleType role) {
    GuildUserInfo& own = CurrenUserInfo();
    if (own.role == role) return;
    // A removal that the player hasn't heard of yet is kept. Otherwise becoming the leader sets
    // Leads, and another role takes it back: a player who led the guild only between two looks at
    // the news is told nothing.
    if (news_ != News::Removed) news_ = role == QZRoleTypeAdmin ? News::Leads : News::None;
    own.role = role;
    GuildMembers().SaveUserSelfInfo();
}

void GameGuildManager::RefreshAfterJoinedTeam() {
    if (current_user_id_.empty()) return;
    Logger::Dev(kGuildTag, "RefreshAfterJoinedTeam");
    const auto fetch = [this](const GuildUserInfo& user) {
        GuildMembers().AddUserSelfInfo(user);
        GuildMembers().SaveUserSelfInfo();
        RefreshMyTeamInfo(user.team_id, [this](bool ok, text) {
            if (!ok) return;
            GetMyTeamUserList();
            GetChatMessageList();
            RefreshHud();
        });
    };
    // The profile arrives through `fetch`; no callback is given for the end of the request, so
    // nobody hears of a failure and the lists stay as they are.
    GuildService().GetUserInfo(current_user_id_, fetch, {});
}

void GameGuildManager::Left() {
    news_ = News::None;  // the news was about the guild that the player has left
    GuildUserInfo& own = CurrenUserInfo();
    // Cleared before ClearInfoWhenQuitTeam, which saves the player's own record along with the
    // lists.
    own.team_id.clear();
    own.role = QZRoleTypeFree;
    ClearInfoWhenQuitTeam();
}

// Empties the lists and then saves them, so that the former guild doesn't return at the next
// start. It leaves the guild and role in the player's own record alone: Left() or the caller sets
// those. The HUD is refreshed last, when everything is gone.
void GameGuildManager::ClearInfoWhenQuitTeam() {
    Logger::Dev(kGuildTag, "ClearInfoWhenQuitTeam");
    if (is_logged_in_) LogoutChat();
    GuildMembers().ClearMyTeamUser();
    GuildMembers().ClearInviteUserList();
    GuildMembers().SaveMyTeamUser();
    GuildMembers().SaveUserSelfInfo();
    GuildMessages().ClearTaskMessage();
    GuildMessages().ClearChatMessage();
    GuildMessages().SaveGuildChatMessages();
    GuildMessages().SaveGuildTaskMessages();
    Messages().ClearGuildMessages();
    GuildTeams().ClearMyTeamInfo();
    GuildTeams().SaveGuildTeamInfos(RecordId::kGuildOwnTeam);
    RefreshHud();
}

void GameGuildManager::CleanToJoinTeamInfo() {
    Logger::Dev(kGuildTag, "CleanToJoinTeamInfo");
    GuildTeams().ClearAvailableJoinTeam();
    GuildTeams().SaveGuildTeamInfos(RecordId::kGuildJoinTeams);
}

// --- What the lists hold

GuildUserInfo* GameGuildManager::GetMyTeamUserInfo(text user_id) const {
    return GuildMembers().GetUserInfoWithId(user_id);
}
GuildUserInfo* GameGuildManager::GetInviteUserInfo(text user_id) const {
    return GuildCandidates().GetUserInfoWithId(user_id);
}
GuildTeamInfo* GameGuildManager::GetTeamInfo(text team_id) const {
    return GuildTeams().GetTeamInfoWithId(team_id);
}
GuildTeamInfo& GameGuildManager::GetMyTeamInfo() const { return GuildTeams().GetMyTeamInfo(); }
GuildMessageInfo* GameGuildManager::GetUnionMsgInfo(text msg_id) const {
    GuildMessageInfo* line = GuildMessages().GetGuildChatMsgInfoWithId(msg_id);
    // Chat messages take precedence; the result is null if neither list knows the id.
    return line ? line : GuildMessages().GetGuildTaskMsgInfoWithId(msg_id);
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
    // If the level table has no such level, guilds stay closed.
    return level && level->IsLevelOncePass();
}

// An older service doesn't report the own guild's entry level and size: they come from the list of guilds.
int GameGuildManager::GetMyGuildMiniLevel() const {
    // The member count tells whether the service reports these values: a guild has at least one
    // member, so 0 means no report. The entry level can't tell, as 0 may be a real one.
    if (GuildService().GetMyGuildUserCount() > 0) return GuildService().GetMyGuildMiniLevel();
    const GuildTeamInfo* team = GetTeamInfo(GuildService().GetMyGuildId());
    return team ? team->team_min_level : 0;
}
int GameGuildManager::GetMyGuildUserCount() const {
    if (const int count = GuildService().GetMyGuildUserCount(); count > 0) return count;
    const GuildTeamInfo* team = GetTeamInfo(GuildService().GetMyGuildId());
    return team ? team->user_count : 0;
}

// --- Reports

void GameGuildManager::CollectGuildHandle(int kind, int result, int detail, text detail_text) const {
    // With the text "x", detail 5 gives "x-5" and detail 0 gives "x"; without a text the number is
    // sent, even if it is 0.
    const std::string number = std::to_string(detail);
    Growth().ReportTexts(FeatureId::kGuildAction,
                         {{ParamId::kGuildResult, std::to_string(result)},
                          {ParamId::kGuildAction, std::to_string(kind)},
                          {ParamId::kGuildTeam, GuildService().GetMyGuildId()},
                          {ParamId::kGuildMinLevel, std::to_string(GetMyGuildMiniLevel())},
                          {ParamId::kGuildMembers, std::to_string(GetMyGuildUserCount())},
                          {ParamId::kGuildDetail, detail_text.empty() ? number
                                                  : detail == 0       ? detail_text
                                                                      : detail_text + "-" + number}});
}

void GameGuildManager::CollectGuildViewHandle(bool by_player, int tab, bool acted) const {
    // The first two values are inverted: opened by the player is sent as false, and so is a visit
    // in which they acted.
    Growth().Report(
        FeatureId::kGuildView,
        {{ParamId::kOpenedBy, !by_player}, {ParamId::kGuildViewStep, !acted}, {ParamId::kGuildView, tab}});
}

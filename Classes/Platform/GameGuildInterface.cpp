/*
 * Talks to the guild service of the host application and turns its answers into records and
 * callbacks. A command fills one Slot entry and then sends; a query fills two, one that hears the
 * records and one that hears the end. Where several callers may wait on one entry, callers_ holds
 * their callbacks, and Join or AwaitHelp hands out the answers. Facts about the player's own guild
 * are asked directly and come back as return values. Members, teams and messages that a command
 * concerns are sent as text built from the game's own records.
 */
#include "Platform/GameGuildInterface.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/PlatformCallbackManager.h"

using namespace host_facts;

namespace {

using Done = GameGuildInterface::Done;
using text = GameGuildInterface::text;

// Asks for a result of kind None, so has_value serves only to log whether the call found its
// method. Callers of Send get no result.
void Send(const char* method, const Value::List& arguments = {}) {
    const bool has_method = host_call::Try(kGuilds, method, Value::Kind::None, arguments).has_value();
    Logger::Dev("GameGuildInterface", "---cpp---guild---%s isHaved = %s", method,
                has_method ? "true" : "false");
}

// The callback goes into its entry first, so an answer given during the call still finds it.
// Unlike Join, this keeps no list of callers.
template <class OnDone>
void Command(const char* method, Entry entry, OnDone done, const Value::List& arguments = {}) {
    Slot::Once(entry, std::move(done));
    Send(method, arguments);
}

// --- Records, from the values of an entry

void RecordsOf(GameGuildInterface::OnTeam hear, Entry entry) {
    // The parameters stand in the order of the entry's values, so the two must change together.
    // The entry is filled even if `hear` is empty; the records are then dropped here.
    Slot::Kept(entry, [hear = std::move(hear)](text id, text name, text badge, text owner, text description,
                                               int type, int min_level, int users, int64_t created) {
        if (!hear) return;
        hear({.team_id = id,
              .team_name = name,
              .badge = badge,
              .team_owner_id = owner,
              .description = description,
              .team_type = type,
              .team_min_level = min_level,
              .user_count = users,
              .create_time = created});
    });
}

// The type of the callback picks the overload and so the record. The role arrives as a number and
// is cast, so the values of GuildUserRoleType must match the host's numbers.
void RecordsOf(GameGuildInterface::OnUser hear, Entry entry) {
    Slot::Kept(entry, [hear = std::move(hear)](text id, text country, text name, text icon, text team,
                                               int role, int level, int helps, int64_t joined) {
        if (!hear) return;
        hear({.user_id = id,
              .country_code = country,
              .user_name = name,
              .user_icon = icon,
              .team_id = team,
              .role = GuildUserRoleType(role),
              .level = level,
              .help_count = helps,
              .join_time = joined});
    });
}

// The five numbers after the name share one type, so the compiler wouldn't notice two of them
// swapped. Keep them in the order of the entry's values.
void RecordsOf(GameGuildInterface::OnMessage hear, Entry entry) {
    Slot::Kept(entry, [hear = std::move(hear)](text id, text from, text to, text content, int64_t time,
                                               int type, int status, text name, int target, int received,
                                               int help_type, int help_count, int send_status) {
        if (!hear) return;
        hear({.msg_id = id,
              .msg_from = from,
              .msg_to = to,
              .msg_content = content,
              .timestamp = time,
              .type = type,
              .status = status,
              .msg_from_name = name,
              .target = target,
              .received = received,
              .help_type = help_type,
              .help_count = help_count,
              .send_status = send_status});
    });
}

// --- Records as the service reads them: "user_id>U7;role>1;". For an unknown id the text is empty.

using Fields = std::initializer_list<std::pair<const char*, Value>>;
std::string Written(const Fields& fields) {
    std::string words;
    for (const auto& [name, value] : fields) words += std::string(name) + ">" + value.AsText() + ";";
    return words;
}

// The role goes out as a number. User U7 with role 1 in team T3 at level 20 becomes
// "user_id>U7;role>1;user_team_id>T3;user_level>20;".
std::string Written(const GuildUserInfo* user) {
    return user ? Written({{"user_id", user->user_id},
                           {"role", int{user->role}},
                           {"user_team_id", user->team_id},
                           {"user_level", user->level}})
                : "";
}
// If GetMyTeamUserInfo finds nobody the text is empty, and the commands below still send it.
std::string MemberText(text user_id) { return Written(Guilds().GetMyTeamUserInfo(user_id)); }

// Four fields identify the team for joining. Its name, badge, description, number of users and
// time of creation aren't sent.
std::string Written(const GuildTeamInfo& team) {
    return Written({{"team_id", team.team_id},
                    {"team_owner_id", team.team_owner_id},
                    {"team_type", team.team_type},
                    {"team_min_level", team.team_min_level}});
}

// The keys are part of what the host reads, so they stay as spelled, even where they differ from
// the members: help_type goes out as "msg_helpType". The content of the message isn't sent.
std::string MessageText(text msg_id) {
    const GuildMessageInfo* message = Guilds().GetUnionMsgInfo(msg_id);
    return message ? Written({{"msg_id", message->msg_id},
                              {"msg_from", message->msg_from},
                              {"msg_to", message->msg_to},
                              {"msg_type", message->type},
                              {"msg_staus", message->status},
                              {"msg_target", message->target},
                              {"msg_received", message->received},
                              {"msg_helpType", message->help_type}})
                   : "";
}

}  // namespace

GameGuildInterface* GameGuildInterface::SharedGuildInterface() {
    return Singleton<GameGuildInterface>::Get();
}
void GameGuildInterface::PurgeGuildInterface() { Singleton<GameGuildInterface>::Purge(); }

// Lets several callers share one answer. The function in the entry reads the list only when the
// answer comes, so it also serves those who joined later: after two calls of RefreshCompletion the
// list holds two callbacks, and the first answer runs both.
void GameGuildInterface::Join(Entry entry, Done done, std::function<void()> before) {
    callers_[entry].push_back(std::move(done));
    Slot::Once(entry, [=, this, before = std::move(before)](bool ok, text message) {
        // Must run ahead of the callers. One of them may start the same query again, and emptying
        // the record entry after that would drop its new callback.
        if (before) before();
        // The list is emptied before the loop, so a caller may join the same entry again without
        // changing the list being walked; it then waits for the next answer.
        for (const Done& caller : std::exchange(callers_[entry], {}))
            if (caller) caller(ok, message);
    });
}

// Fills both entries and only then sends, since records may come during the call. `on_record` has
// an entry of its own, while `done` joins the others that wait for the end.
template <class OnRecord>
void GameGuildInterface::Query(const char* method, Entry done_entry, Entry record_entry, OnRecord on_record,
                               Done done, const Value::List& arguments) {
    RecordsOf(std::move(on_record), record_entry);
    // The record callback is a kept one, as a query may bring many records, so it has to be taken
    // out when the end is reported.
    Join(done_entry, std::move(done), [record_entry] {
        // Records of members may still arrive.
        if (record_entry != Entry::GuildGetGuildMembersRecords) Slot::Empty(record_entry);
    });
    Send(method, arguments);
}

// --- The service itself

void GameGuildInterface::InitConfig() { Send("InitConfig"); }
void GameGuildInterface::InitConfig(text json) { Send("InitConfig", {json}); }
void GameGuildInterface::SetGuildSelfUserInfo(text json) { Send("SetGuildSelfUserInfo", {json}); }
void GameGuildInterface::InitGuild(Done done) {
    Command("InitGuild", Entry::GuildInitGuild, std::move(done));
}
bool GameGuildInterface::IsInitGuildSuccess() const { return AskFlag(kGuilds, "IsInitGuildSuccess"); }

void GameGuildInterface::UserTransfer(text old_user_id, text new_user_id,
                                      std::function<void(int, text)> done) {
    // This answer doesn't come through a Slot entry. BindCallback gives a number for the callback,
    // and the number goes to the host as "funcId", which ties the answer to this request.
    const int request =
        PlatformCallbackManager::BindCallback([done = std::move(done)](const Value::Map& answer) {
            const Value values(answer);
            done(values["error_code"].AsInt(), values["error_msg"].AsText());
        });
    Send("UserTransfer",
         {ZRJSONUtils::ValueMapToJSONString(
             {{"old_user_id", old_user_id}, {"user_id_archive_id", new_user_id}, {"funcId", request}})});
}

// Each call sends a request, even while others wait, and the first answer serves all who have
// joined by then.
void GameGuildInterface::RefreshCompletion(Done done) {
    Join(Entry::GuildRefreshCompletion, std::move(done));
    Send("RefreshCompletion");
}

// Fills the five entries before the host is told to listen, so that no message comes too early.
// They are kept, since messages may arrive again and again, and no end of a query empties them.
void GameGuildInterface::SetGuildListener(OnMessage receive, OnMessage send, OnText disconnect,
                                          OnMessage send_help, OnMessage receive_help) {
    RecordsOf(std::move(receive), Entry::GuildReceiveMessageRecords);
    RecordsOf(std::move(send), Entry::GuildSendMessageRecords);
    Slot::Kept(Entry::GuildDisconnectRecords, std::move(disconnect));
    RecordsOf(std::move(send_help), Entry::GuildSendHelpRecords);
    RecordsOf(std::move(receive_help), Entry::GuildReceiveHelpRecords);
    Send("SetGuildListener");
}

// --- Facts

std::string GameGuildInterface::GetMyGuildId() const { return AskText(kGuilds, "GetMyGuildId"); }
std::string GameGuildInterface::GetMyGuildName() const { return AskText(kGuilds, "GetMyGuildName"); }
std::string GameGuildInterface::GetMyGuildBadge() const { return AskText(kGuilds, "GetMyGuildBadge"); }
std::string GameGuildInterface::GetMyGuildOwnerId() const { return AskText(kGuilds, "GetMyGuildOwnerId"); }
std::string GameGuildInterface::GetMyGuildDescription() const {
    return AskText(kGuilds, "GetMyGuildDescription");
}
// The fallback is 0, and its type keeps the time in 64 bits.
int64_t GameGuildInterface::GetMyGuildCTime() const { return AskOr(int64_t{0}, kGuilds, "GetMyGuildCTime"); }
int GameGuildInterface::GetMyGuildType() const { return AskNumber(kGuilds, "GetMyGuildType"); }
// The host's names for this number and the two below are shorter than the methods here:
// GetMyGuildCount, GetMyGuildLevel and GetMyGuildHelp. They can't be derived from the C++ names.
int GameGuildInterface::GetMyGuildUserCount() const { return AskNumber(kGuilds, "GetMyGuildCount"); }
int GameGuildInterface::GetMyGuildMiniLevel() const { return AskNumber(kGuilds, "GetMyGuildLevel"); }
int GameGuildInterface::GetMyGuildHelpCount() const { return AskNumber(kGuilds, "GetMyGuildHelp"); }
GuildUserRoleType GameGuildInterface::GetMyGuildRole() const {
    return GuildUserRoleType(AskNumber(kGuilds, "GetMyGuildRole"));
}

// Asks the host nine times, once for each field, so keep the result where it's needed more than
// once.
GuildTeamInfo GameGuildInterface::GetMyGuild() const {
    return {.team_id = GetMyGuildId(),
            .team_name = GetMyGuildName(),
            .badge = GetMyGuildBadge(),
            .team_owner_id = GetMyGuildOwnerId(),
            .description = GetMyGuildDescription(),
            .team_type = GetMyGuildType(),
            .team_min_level = GetMyGuildMiniLevel(),
            .user_count = GetMyGuildUserCount(),
            .create_time = GetMyGuildCTime()};
}

// --- Queries. A new search replaces one that waits.

#define GUILD_ENTRIES(Call) #Call, Entry::Guild##Call, Entry::Guild##Call##Records

// GUILD_ENTRIES(GetUserInfo) becomes "GetUserInfo", Entry::GuildGetUserInfo and
// Entry::GuildGetUserInfoRecords, the first three arguments of Query. A new query needs both
// entries under names of this pattern.
void GameGuildInterface::GetUserInfo(text user_id, OnUser user, Done done) {
    Query(GUILD_ENTRIES(GetUserInfo), std::move(user), std::move(done), {user_id});
}
// Through the macro the spelling is also the host's method name and part of two entry names, so it
// can't be changed here alone.
void GameGuildInterface::GetRecommondedGuilds(OnTeam team, Done done) {
    Query(GUILD_ENTRIES(GetRecommondedGuilds), std::move(team), std::move(done));
}
void GameGuildInterface::GetGuildInfo(text team_id, OnTeam team, Done done) {
    Query(GUILD_ENTRIES(GetGuildInfo), std::move(team), std::move(done), {team_id});
}
// This record callback stays in place after the end, so `user` may still run after `done` and must
// not rely on anything that `done` releases.
void GameGuildInterface::GetGuildMembers(text team_id, OnUser user, Done done) {
    Query(GUILD_ENTRIES(GetGuildMembers), std::move(user), std::move(done), {team_id});
}
void GameGuildInterface::GetRecommondedUsers(OnUser user, Done done) {
    Query(GUILD_ENTRIES(GetRecommondedUsers), std::move(user), std::move(done));
}
void GameGuildInterface::GetIncommingApplications(OnMessage message, Done done) {
    Query(GUILD_ENTRIES(GetIncommingApplications), std::move(message), std::move(done));
}
void GameGuildInterface::GetIncommingInvitations(OnMessage message, Done done) {
    Query(GUILD_ENTRIES(GetIncommingInvitations), std::move(message), std::move(done));
}
void GameGuildInterface::GetIncommingHelp(OnMessage message, Done done) {
    Query(GUILD_ENTRIES(GetIncommingHelp), std::move(message), std::move(done));
}
void GameGuildInterface::GetMessagesCompletion(OnMessage message, Done done) {
    Query(GUILD_ENTRIES(GetMessagesCompletion), std::move(message), std::move(done));
}

void GameGuildInterface::SearchGuilds(text words, OnTeam team, Done done) {
    // Drops the callbacks of a search that still waits, without calling them, so they don't take
    // the result for other words as theirs. The other queries let their callers add up.
    callers_.erase(Entry::GuildSearchGuilds);
    Query(GUILD_ENTRIES(SearchGuilds), std::move(team), std::move(done), {words});
}
void GameGuildInterface::SearchGuildsWithId(text team_id, OnTeam team, Done done) {
    // A search by id has its own entry, so it doesn't drop a waiting search by words.
    callers_.erase(Entry::GuildSearchGuildsWithId);
    Query(GUILD_ENTRIES(SearchGuildsWithId), std::move(team), std::move(done), {team_id});
}
void GameGuildInterface::SearchUsers(text words, OnUser user, Done done) {
    callers_.erase(Entry::GuildSearchUsers);
    Query(GUILD_ENTRIES(SearchUsers), std::move(user), std::move(done), {words});
}
#undef GUILD_ENTRIES

// --- Commands

#define GUILD_ENTRY(Call) #Call, Entry::Guild##Call, std::move(done)

void GameGuildInterface::SyncUserInfo(text json) { Send("SyncUserInfo", {json}); }
void GameGuildInterface::LogoutChat() { Send("LogoutChat"); }

// GUILD_ENTRY(UpdateLevel) becomes "UpdateLevel", Entry::GuildUpdateLevel and std::move(done), so
// a method that uses it must call its callback `done`.
void GameGuildInterface::UpdateLevel(int level, Done done) { Command(GUILD_ENTRY(UpdateLevel), {level}); }
void GameGuildInterface::UpdateUserInfo(text first, text second, Done done) {
    Command(GUILD_ENTRY(UpdateUserInfo), {first, second});
}
// Team T3 of owner U7, with type 1 and minimum level 10, is sent as
// "team_id>T3;team_owner_id>U7;team_type>1;team_min_level>10;".
void GameGuildInterface::JoinGuild(const GuildTeamInfo& team, Joined done) {
    Command(GUILD_ENTRY(JoinGuild), {Written(team)});
}
void GameGuildInterface::ApplyJoinGuild(const GuildTeamInfo& team, Joined done) {
    Command(GUILD_ENTRY(ApplyJoinGuild), {Written(team)});
}
void GameGuildInterface::CreateGuildWithName(text name, text badge, int type, int min_level, text description,
                                             Done done) {
    Command(GUILD_ENTRY(CreateGuildWithName), {name, badge, type, min_level, description});
}
void GameGuildInterface::ModifyGuildInfo(text team_id, text name, text badge, int type, int min_level,
                                         text description, Done done) {
    Command(GUILD_ENTRY(ModifyGuildInfo), {team_id, name, badge, type, min_level, description});
}
void GameGuildInterface::DismissGuildCompletion(Done done) { Command(GUILD_ENTRY(DismissGuildCompletion)); }
void GameGuildInterface::QuitGuild(Done done) { Command(GUILD_ENTRY(QuitGuild)); }
void GameGuildInterface::KickoffUser(text user_id, Done done) {
    Command(GUILD_ENTRY(KickoffUser), {MemberText(user_id)});
}
void GameGuildInterface::SetManager(text user_id, Done done) {
    Command(GUILD_ENTRY(SetManager), {MemberText(user_id)});
}
void GameGuildInterface::UnsetManager(text user_id, Done done) {
    Command(GUILD_ENTRY(UnsetManager), {MemberText(user_id)});
}
void GameGuildInterface::TransferGuild(text user_id, Done done) {
    Command(GUILD_ENTRY(TransferGuild), {MemberText(user_id)});
}
void GameGuildInterface::InviteUser(const std::vector<std::string>& user_ids, Done done) {
    std::string users;
    // Each user found becomes "user_info@", the fields and "#", so two users give
    // "user_info@user_id>U7;...#user_info@user_id>U9;...#". Ids that aren't found are left out,
    // and the request is sent even if none remains.
    for (const std::string& id : user_ids)
        if (const GuildUserInfo* user = Guilds().GetInviteUserInfo(id))
            users += "user_info@" + Written(user) + "#";
    Command(GUILD_ENTRY(InviteUser), {users});
}
// The id must belong to a message that Guilds() still holds, since the host gets the fields of
// that message and not the id alone.
void GameGuildInterface::HandleApplication(text msg_id, bool accepts, Done done) {
    Command(GUILD_ENTRY(HandleApplication), {MessageText(msg_id), accepts});
}
void GameGuildInterface::HandleInvitation(text msg_id, bool accepts, Done done) {
    Command(GUILD_ENTRY(HandleInvitation), {MessageText(msg_id), accepts});
}
void GameGuildInterface::LoginChatCompletion(Done done) {
    Join(Entry::GuildLoginChatCompletion, std::move(done));
    Send("LoginChatCompletion");
}
void GameGuildInterface::SendMessageWithContent(text content, Done done) {
    Command(GUILD_ENTRY(SendMessageWithContent), {content});
}
void GameGuildInterface::SendHelpRequestWithType(int help_type, int target, Done done) {
    Command(GUILD_ENTRY(SendHelpRequestWithType), {help_type, target});
}
void GameGuildInterface::HelpWithMessage(text msg_id, text asker, int help_type, int count, Done done) {
    // Here one answer serves one help, unlike in Join. An empty `done` is stored too, so that the
    // list has one place for each request. The push must come before AwaitHelp, whose callback
    // takes from the list.
    callers_[Entry::GuildHelpWithMessage].push_back(std::move(done));
    AwaitHelp();
    Send("HelpWithMessage", {msg_id, asker, help_type, count});
}
// Answers go to the waiting helps from the newest back: with A and then B waiting, the first
// answer runs B and the second runs A. The callback needs a list that isn't empty, which holds
// because the entry is set only after a push or while helps are left.
void GameGuildInterface::AwaitHelp() {
    Slot::Once(Entry::GuildHelpWithMessage, [this](bool ok, text message) {
        std::vector<Done>& helps = callers_[Entry::GuildHelpWithMessage];
        // Moved out and removed before it runs, since it may ask for another help, which adds to
        // the same list.
        const Done latest = std::move(helps.back());
        helps.pop_back();
        // The entry serves a single answer, so it is set again while others wait. Doing this
        // before `latest` runs leaves the list and the entry in step for any help that starts
        // inside it.
        if (!helps.empty()) AwaitHelp();
        if (latest) latest(ok, message);
    });
}
void GameGuildInterface::CollectHelp(text msg_id, Done done) { Command(GUILD_ENTRY(CollectHelp), {msg_id}); }
#undef GUILD_ENTRY

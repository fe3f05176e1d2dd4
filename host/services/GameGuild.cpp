/*
 * Plays the guild server for the game, working on a world of users, guilds, tasks and chat lines
 * that is loaded from the host's services and stored there again. A call that acts or searches
 * runs through Command, which loads the world, runs one operation on the player's record, stores,
 * answers and then passes on new chat lines. Facts about the player's own guild skip that cycle
 * and read the world as it stands. A profile must set my_id_ before commands work, InitGuild must
 * follow before the role is told, and LoginChatCompletion opens the chat.
 */
#include "host/services/GameGuild.h"

#include <algorithm>

#include "engine/scene/Scheduler.h"

namespace host {

namespace {

constexpr char kClass[] = "GameGuild";
// Operations return such texts as their error, and Command sends them to the game word for word.
// An empty text means success.
constexpr char kNotInGuild[] = "you are not in guild", kNoRight[] = "no right",
               kGone[] = "sql: no rows in result set";
constexpr int kFullCode = 801;

// Requests carry records as "user_id>U7;role>1;".
std::string Field(const std::string& record, const std::string& name) {
    // The name must begin the record or follow a semicolon or an @. In "user_id>U7;role>1;" the
    // name role is found at 11 and gives 1, while id is found inside user_id and gives nothing.
    const std::string key = name + ">";
    const size_t at = record.find(key);
    if (at == record.npos || (at > 0 && record[at - 1] != ';' && record[at - 1] != '@')) return {};
    const size_t start = at + key.size();
    // Without a closing semicolon the length becomes huge, and substr cuts it at the end of the
    // record, so "user_id>U7" still gives U7.
    return record.substr(start, record.find(';', start) - start);
}

std::string Joined(const std::vector<std::string>& ids) {
    std::string text;
    for (const std::string& id : ids) text += (text.empty() ? "" : ",") + id;
    return text;
}

// Compares the whole text, so it must stay the same as the words in WordsOf. Success and other
// errors alike give 0; the game tells them apart by the flag in the answer.
int CodeOf(const std::string& error) { return error == "Guild Members Full" ? kFullCode : 0; }

// The way back, for calls that the gate refuses with a code alone. A code without words of its own
// is sent as its digits.
std::string WordsOf(int code) {
    return code == Gate::kNoNetwork ? "Connection refused"
           : code == kFullCode      ? "Guild Members Full"
                                    : std::to_string(code);
}

}  // namespace

// The methods and the guild line added here hold a bare pointer to this object, so it must live as
// long as the host can call them.
GameGuild::GameGuild(Host& host) : host_(host) {
    AddAccount();
    AddFacts();
    AddCommands();
    AddQueries();
    AddChat();
    host.AddLine(
        "guild",
        "guild NAME joins | leaves | applies | withdraws | invites | asks | helps [NAME] | writes \"TEXT\", "
        "guild removes | promotes | leads | ends | accepts | declines | cut | quiet | lively",
        1, 3, [this](const Words& words) { return Act(words); });
}

// The time is taken once, so everything that one operation creates bears the same time. Loading
// each time brings in what was stored since.
void GameGuild::Open() {
    world_.now = TrueMilliseconds(host_);
    world_.Load(host_.services);
}

// For changes that need no answer between storing and telling. Command does the same two steps
// itself, with its answer between them.
void GameGuild::Close() {
    world_.Store(host_.services);
    TellChat();
}

// --- Answers

Method::Failure GameGuild::Fails(const char* entry) {
    return [entry](const Call& call, int code) { call.Answer(entry, {false, WordsOf(code), code}); };
}

// Wraps an operation into a gate method. The operation gets the call and the player's record, may
// send records of its own, and returns an error text; the closing answer under the entry follows
// from that text.
Method GameGuild::Command(const char* name, const char* entry, Operation run) {
    const auto answer = [=, this](const Call& call) {
        Open();
        // The test for an id comes first, so an operation isn't run without a player.
        const std::string error = my_id_.empty() ? "not signed in" : run(call, Me());
        // Stores after an error too, so an operation must make its checks before its changes. The
        // answer comes after storing and before the chat lines, so the game knows the result
        // before it hears of the effects.
        world_.Store(host_.services);
        call.Answer(entry, {error.empty(), error.empty() ? "success" : error, CodeOf(error)});
        TellChat();
    };
    return {name, answer, Fails(entry)};
}

// The values have no names, so their order is what the game relies on. The same holds for the
// guild below and for Message.
void GameGuild::Send(const Call& call, const char* entry, const GuildUser& user) {
    call.Answer(entry, {user.id, user.country, user.name, user.icon, user.team, user.role, user.level,
                        user.helps, user.joined});
}

void GameGuild::Send(const Call& call, const char* entry, const Guild& guild) {
    call.Answer(entry, {guild.id, guild.name, guild.badge, guild.owner, guild.text, guild.door, guild.level,
                        static_cast<int>(world_.Members(guild.id).size()), guild.founded});
}

// Builds the thirteen values of a chat record. A target above 0 marks a request for help, and the
// eleventh value is then 1. The sender's name is empty if that user is no longer in the world.
Value::List GameGuild::Message(const GuildLine& line) {
    const GuildUser* from = world_.FindUser(line.from);
    const bool is_help = line.target > 0;
    return {line.id,
            line.from,
            line.team,
            line.content,
            line.time,
            line.type,
            0,
            from ? from->name : "",
            line.target,
            static_cast<int>(line.helpers.size()),
            int{is_help},
            0,
            0};
}

// Gives a task the same thirteen places as a chat line. The receiver stands where a line has its
// team: a guild for an application, a user for an invitation.
Value::List GameGuild::Message(const GuildTask& task) {
    const GuildUser* from = world_.FindUser(task.from);
    return {task.id, task.from, task.to, "", task.time, task.type, 0, from ? from->name : "", 0, 0, 0, 0, 0};
}

// --- The player's account

void GameGuild::AddAccount() {
    const auto takes_profile = [this](const Value& profile) {
        // Set before Open and Me, so that the record changed below is that of the player named in
        // the profile.
        my_id_ = profile["userId"].AsText();
        Open();
        GuildUser& me = Me();
        me.name = profile["name"].AsText();
        me.icon = profile["icon"].AsText();
        // A profile can't lower the level: with 40 stored, a profile of 35 leaves 40. UpdateLevel
        // sets it outright.
        me.level = std::max(me.level, profile["level"].AsInt());
        Close();
    };
    const auto syncs = [=](const Call& call) {
        takes_profile(call.Request());
        call.AnswerRequest({{"result", true}, {"error_code", 0}});
    };
    const auto transfers = [this](const Call& call) {
        Open();
        // A copy, because adding the second user may move the records and because the old one is
        // erased below.
        const GuildUser old = world_.AddUser(call.Request()["old_user_id"].AsText());
        GuildUser& fresh = world_.AddUser(call.Request()["user_id_archive_id"].AsText());
        const std::string id = fresh.id;
        // Moves the membership only from a user in a guild to one without, so a new account keeps
        // a guild it already has. The answer is a success either way.
        if (!old.team.empty() && fresh.team.empty()) {
            // Takes over the whole record, which overwrites the id as well, so the saved one is
            // put back.
            fresh = old;
            fresh.id = id;
            // The guild names its leader by id and must follow the move, or it would point at the
            // erased user.
            if (Guild* guild = world_.FindGuild(old.team); guild->owner == old.id) guild->owner = id;
            // Comes last, since erasing can move the records and leave the reference to the fresh
            // one stale.
            std::erase_if(world_.users, [&](const GuildUser& user) { return user.id == old.id; });
        }
        Close();
        call.AnswerRequest({{"result", true}, {"error_code", 0}, {"error_msg", ""}});
    };
    const auto refuses = [](const Call& call, int code) {
        call.AnswerRequest({{"result", false}, {"error_code", code}, {"error_msg", WordsOf(code)}});
    };
    // Starting succeeds once a profile has given an id, and otherwise answers false with an empty
    // one.
    const auto starts = [this](const Call& call) {
        is_started_ = !my_id_.empty();
        call.Answer("onInitGuild", {is_started_, my_id_});
    };
    // The first two names have nothing to run; the second is the one under which TellChat and Cut
    // send to the game. RefreshCompletion changes nothing itself, but Command still loads the
    // world and passes on new lines.
    host_.gate.Add(kClass,
                   {{"InitConfig"},
                    {"SetGuildListener"},
                    {"SetGuildSelfUserInfo", [=](const Call& call) { takes_profile(call.Request()); }},
                    {"SyncUserInfo", syncs, refuses},
                    {"UserTransfer", transfers, refuses},
                    {"InitGuild", starts, Fails("onInitGuild")},
                    Command("RefreshCompletion", "onRefresh", [](const Call&, GuildUser&) { return ""; }),
                    Command("UpdateLevel", "onUpdateLevel",
                            [](const Call& call, GuildUser& me) {
                                me.level = call[0].AsInt();
                                return "";
                            }),
                    Command("UpdateUserInfo", "onUpdateUserInfo", [](const Call& call, GuildUser& me) {
                        me.name = call[0].AsText();
                        me.icon = call[1].AsText();
                        return "";
                    })});
}

// Answers from what Live has loaded in the last second, since the game asks for these facts often.
void GameGuild::AddFacts() {
    // Makes a method that reads one thing from the player's guild. Without a guild it answers the
    // empty value of the same type, so a name becomes empty text and a level 0.
    const auto fact = [this](const char* name, auto read) {
        using Result = decltype(read(std::declval<const Guild&>()));
        return Method{name, [=, this](const Call&) -> Value {
                          const Guild* guild = MyGuild();
                          return guild ? Value(read(*guild)) : Value(Result{});
                      }};
    };
    host_.gate.Add(
        kClass,
        {{"IsInitGuildSuccess", [this](const Call&) { return is_started_; }},
         fact("GetMyGuildId", [](const Guild& guild) { return guild.id; }),
         fact("GetMyGuildName", [](const Guild& guild) { return guild.name; }),
         fact("GetMyGuildBadge", [](const Guild& guild) { return guild.badge; }),
         fact("GetMyGuildOwnerId", [](const Guild& guild) { return guild.owner; }),
         fact("GetMyGuildDescription", [](const Guild& guild) { return guild.text; }),
         fact("GetMyGuildCTime", [](const Guild& guild) { return guild.founded; }),
         fact("GetMyGuildType", [](const Guild& guild) { return guild.door; }),
         fact("GetMyGuildLevel", [](const Guild& guild) { return guild.level; }),
         fact("GetMyGuildCount",
              [this](const Guild& guild) { return static_cast<int>(world_.Members(guild.id).size()); }),
         fact("GetMyGuildHelp", [this](const Guild& guild) { return world_.HelpsOf(guild.id); }),
         {"GetMyGuildRole", [this](const Call&) {
              // Both returns must have one type for the lambda to compile, hence the int around
              // the enumerator.
              if (!is_started_) return int{kNoRole};
              return Me().role;
          }}});
}

// --- Commands

GuildUser* GameGuild::MemberOf(const Call& call, const GuildUser& me) {
    // Null stands for nobody the player may act on: an unknown user, one of another guild, or the
    // player. The test for an empty team matters, as two users without a guild have equal teams.
    GuildUser* member = world_.FindUser(Field(call[0].AsText(), "user_id"));
    return member && !me.team.empty() && member->team == me.team && member->id != me.id ? member : nullptr;
}

void GameGuild::AddCommands() {
    const auto founds = [this](const Call& call, GuildUser& me) -> std::string {
        if (!me.team.empty()) return "already in guild, can't create guild";
        // Counts up before use, so guilds get different ids: with the counter at 12 the guild
        // becomes 7013.
        const std::string id = std::to_string(7000 + ++world_.ids);
        // The arguments come as name, badge, door, level and text, while the fields follow the
        // order of the struct. ModifyGuildInfo has the guild's id in front, which shifts them by
        // one.
        world_.guilds.push_back({.id = id,
                                 .name = call[0].AsText(),
                                 .badge = call[1].AsText(),
                                 .owner = me.id,
                                 .text = call[4].AsText(),
                                 .door = call[2].AsInt(),
                                 .level = call[3].AsInt(),
                                 .founded = world_.now});
        // Membership is kept in the user and leadership in both user and guild, so these must
        // agree with the owner set above.
        me.team = id;
        me.role = kLeader;
        me.joined = world_.now;
        // Having a guild now, the player drops the applications and invitations still open.
        std::erase_if(world_.tasks,
                      [&](const GuildTask& task) { return task.from == me.id || task.to == me.id; });
        return "";
    };
    const auto changes = [this](const Call& call, GuildUser& me) -> std::string {
        Guild* guild = world_.FindGuild(me.team);
        // A player without a guild is told the same as one who doesn't lead it or names another
        // guild.
        if (!guild || me.role != kLeader || guild->id != call[0].AsText()) return kNoRight;
        guild->name = call[1].AsText();
        guild->badge = call[2].AsText();
        guild->door = call[3].AsInt();
        guild->level = call[4].AsInt();
        guild->text = call[5].AsText();
        world_.Say(me, kChangedLine);
        return "";
    };
    const auto dismisses = [this](const Call&, GuildUser& me) -> std::string {
        if (me.role != kLeader) return kNoRight;
        // Passes a copy, since me.team is part of a record that dismissing may clear while the id
        // is still needed.
        world_.Dismiss(std::string(me.team));
        return "";
    };
    const auto quits = [this](const Call&, GuildUser& me) -> std::string {
        if (me.team.empty()) return kNotInGuild;
        // A leader has to hand the guild over or dismiss it, so quitting can't leave it without
        // one.
        if (me.role == kLeader) return kNoRight;
        world_.Leave(me, kQuitLine);
        return "";
    };
    const auto joins = [this](const Call& call, GuildUser& me) -> std::string {
        const std::string team = Field(call[0].AsText(), "team_id");
        const Guild* guild = world_.FindGuild(team);
        // Only a guild known to have another door is refused here. An unknown one goes on to
        // Enter, whose error is the answer.
        return guild && guild->door != kOpenDoor ? kNoRight : world_.Enter(me, team);
    };
    const auto applies = [this](const Call& call, GuildUser& me) -> std::string {
        const Guild* guild = world_.FindGuild(Field(call[0].AsText(), "team_id"));
        if (!guild) return kGone;
        if (!me.team.empty()) return "can't join guild because already in a guild";
        // The guild's level is the least that an applicant needs: with 20, a player at 19 is
        // refused and one at 20 may apply.
        if (me.level < guild->level) return "User Level Low";
        // A second application replaces the first, so the leader doesn't see the same player
        // twice.
        std::erase_if(world_.tasks,
                      [&](const GuildTask& task) { return task.from == me.id && task.team == guild->id; });
        world_.tasks.push_back(
            {.id = world_.NewId("a"), .from = me.id, .to = guild->id, .team = guild->id, .time = world_.now});
        return "";
    };
    const auto invites = [this](const Call& call, GuildUser& me) -> std::string {
        if (me.role != kLeader && me.role != kManager) return kNoRight;
        std::string users = call[0].AsText();
        // Each record must end in #, so "user_id>U1;#user_id>U2;#" invites U1 and U2. Erasing up
        // to and including the # brings the next record to the front.
        for (size_t end; (end = users.find('#')) != users.npos; users.erase(0, end + 1))
            world_.tasks.push_back({.id = world_.NewId("i"),
                                    .from = me.id,
                                    .to = Field(users.substr(0, end), "user_id"),
                                    .team = me.team,
                                    .time = world_.now,
                                    .type = kInvitation});
        return "";
    };
    // Answers an application, if the player leads that guild, or an invitation. After a yes, the applicant or
    // the player joins.
    const auto answers = [this](const Call& call, GuildUser& me) -> std::string {
        const std::string id = Field(call[0].AsText(), "msg_id");
        const auto found = std::ranges::find(world_.tasks, id, &GuildTask::id);
        if (found == world_.tasks.end()) return kGone;
        // A copy, since entering the guild may change the list of tasks while the team is still
        // needed.
        const GuildTask task = *found;
        const bool is_application = task.type == kApplication;
        // Read as two cases: an application needs the leader of that very guild, an invitation
        // needs the user it was sent to.
        if (is_application ? me.role != kLeader || me.team != task.team : task.to != me.id) return kNoRight;
        if (call[1].AsBool()) {
            GuildUser* joining = is_application ? world_.FindUser(task.from) : &me;
            // If entering fails, the task stays, so a yes can be tried again, for instance when
            // the guild was full. A no skips this and just removes the task.
            if (const std::string error = joining ? world_.Enter(*joining, task.team) : kGone; !error.empty())
                return error;
        }
        std::erase_if(world_.tasks, [&](const GuildTask& one) { return one.id == id; });
        return "";
    };
    const auto removes = [this](const Call& call, GuildUser& me) -> std::string {
        GuildUser* member = MemberOf(call, me);
        // A leader may remove any other member, a manager only plain members. MemberOf has already
        // ruled out the player and strangers.
        if (!member || !(me.role == kLeader || (me.role == kManager && member->role == kMember)))
            return kNoRight;
        world_.Leave(*member, kRemovedLine);
        return "";
    };
    // Makes the operation for one target role, so naming a manager, taking that back and handing
    // over the guild share their checks.
    const auto ranks = [this](int role) {
        return [=, this](const Call& call, GuildUser& me) -> std::string {
            GuildUser* member = MemberOf(call, me);
            if (!member || me.role != kLeader) return kNoRight;
            // Handing over goes through Lead and not the plain change of role below, and returns
            // before the manager line is written.
            if (role == kLeader) return world_.Lead(*member), "";
            member->role = role;
            world_.Say(*member, kManagerLine);
            return "";
        };
    };
    // Both Handle methods share one operation, because the task found by its id says which kind it
    // is.
    host_.gate.Add(kClass,
                   {Command("CreateGuildWithName", "onCreateGuildWithName", founds),
                    Command("ModifyGuildInfo", "onModifyGuildInfo", changes),
                    Command("DismissGuildCompletion", "onDismissGuildCompletion", dismisses),
                    Command("QuitGuild", "onQuitGuild", quits), Command("JoinGuild", "onJoinGuild", joins),
                    Command("ApplyJoinGuild", "onApplyJoinGuild", applies),
                    Command("InviteUser", "onInviteUser", invites),
                    Command("HandleApplication", "onHandleApplication", answers),
                    Command("HandleInvitation", "onHandleInvitation", answers),
                    Command("KickoffUser", "onKickoffUser", removes),
                    Command("SetManager", "onSetManager", ranks(kManager)),
                    Command("UnsetManager", "onUnsetManager", ranks(kMember)),
                    Command("TransferGuild", "onTransferGuild", ranks(kLeader))});
}

// --- Queries

void GameGuild::AddQueries() {
    // `guilds` and `users` make a command that sends each guild or user for which `fits` holds.
    const auto guilds = [this](const char* name, const char* records, const char* entry, auto fits) {
        // The matches go out one by one under the records entry, and Command's answer under the
        // other entry then closes the list. With no match the game gets just that closing answer.
        return Command(name, entry, [=, this](const Call& call, GuildUser& me) {
            for (const Guild& guild : world_.guilds)
                if (fits(guild, call[0].AsText(), me)) Send(call, records, guild);
            return "";
        });
    };
    const auto users = [this](const char* name, const char* records, const char* entry, auto fits) {
        return Command(name, entry, [=, this](const Call& call, GuildUser& me) {
            for (const GuildUser& user : world_.users)
                if (fits(user, call[0].AsText(), me)) Send(call, records, user);
            return "";
        });
    };
    using Words = const std::string&;
    // The player must be in some guild, but the members sent are those of the guild named in the
    // call.
    const auto members = [this](const Call& call, GuildUser& me) -> std::string {
        if (me.team.empty()) return kNotInGuild;
        for (const GuildUser* member : world_.Members(call[0].AsText()))
            Send(call, "onGetGuildMembersResponse", *member);
        return "";
    };
    host_.gate.Add(
        kClass,
        {guilds("GetRecommondedGuilds", "onGetRecommondedGuildsResponse", "onGetRecommondedGuilds",
                [](const Guild& guild, Words, const GuildUser& me) { return guild.id != me.team; }),
         guilds("SearchGuilds", "onSearchGuildsResponse", "onSearchGuilds",
                [](const Guild& guild, Words words, const GuildUser&) {
                    // Searches id, name and text as one string, so empty words find every guild.
                    return (guild.id + guild.name + guild.text).find(words) != std::string::npos;
                }),
         guilds("SearchGuildsWithId", "onSearchGuildsWithIdResponse", "onSearchGuildsWithIdCompletionHandler",
                [](const Guild& guild, Words id, const GuildUser&) { return guild.id == id; }),
         guilds("GetGuildInfo", "onGetGuildInfoResponse", "onGetGuildInfo",
                [](const Guild& guild, Words id, const GuildUser&) { return guild.id == id; }),
         users("GetRecommondedUsers", "onGetRecommondedUsersResponse", "onGetRecommondedUsers",
               [](const GuildUser& user, Words, const GuildUser& me) {
                   return user.team.empty() && user.id != me.id;
               }),
         users("GetUserInfo", "onGetUserInfoResponse", "onGetUserInfo",
               [](const GuildUser& user, Words id, const GuildUser&) { return user.id == id; }),
         users("SearchUsers", "onSearchUsersResponse", "onSearchUsers",
               [](const GuildUser& user, Words words, const GuildUser&) {
                   // Part of an id is enough, so U7 also finds U70, but a name must match whole.
                   return user.id.find(words) != std::string::npos || user.name == words;
               }),
         Command("GetGuildMembers", "onGetGuildMembers", members)});
}

// --- Chat and help

void GameGuild::AddChat() {
    const auto logs_in = [this](const Call&, GuildUser& me) -> std::string {
        // The game must log out before it logs in again, even to the same guild.
        if (!chat_team_.empty())
            return "Attempting to connect while connected or accepting connections. Disconnect first.";
        if (me.team.empty()) return kNotInGuild;
        chat_team_ = me.team;
        // Lines up to here count as heard, so the listeners get what comes later, and older lines
        // are fetched with GetMessagesCompletion.
        heard_ = world_.ids;
        return "";
    };
    const auto says = [this](int type) {
        return [=, this](const Call& call, GuildUser& me) -> std::string {
            if (me.team.empty()) return kNotInGuild;
            GuildLine& line = world_.Say(me, type, type == kText ? call[0].AsText() : "");
            // Set through the reference before Command stores and tells the chat, so the line goes
            // out with its target. A request carries no text.
            if (type == kRequest) line.target = call[1].AsInt();
            return "";
        };
    };
    const auto collects = [this](const Call& call, GuildUser& me) -> std::string {
        GuildLine* request = world_.FindRequest(call[0].AsText());
        if (!request || request->from != me.id) return kGone;
        // Empties the list of helps to collect but leaves the helpers, so GetIncommingHelp still
        // reports the request, now as collected.
        request->waiting.clear();
        return "";
    };
    // Sends the last lines. A request that the player has helped is followed by a line for that help.
    const auto messages = [this](const Call& call, GuildUser& me) -> std::string {
        constexpr int kLast = 50;
        if (me.team.empty()) return kNotInGuild;
        std::vector<const GuildLine*> lines;
        for (const GuildLine& line : world_.lines)
            if (line.team == me.team && line.type != kHelpLine) lines.push_back(&line);
        // Keeps the newest 50 in their order: of 53 lines the first three go. Without the test, a
        // shorter list would be counted back past its beginning. Help lines were left out before,
        // so they don't use up places.
        if (std::ssize(lines) > kLast) lines.erase(lines.begin(), lines.end() - kLast);
        for (const GuildLine* line : lines) {
            call.Answer("onGetMessagesCompletionResponse", Message(*line));
            if (!std::ranges::count(line->helpers, me.id)) continue;
            // Changes a copy, so the request in the world keeps its type and sender. The copy
            // shares the request's id and target.
            GuildLine help = *line;
            help.type = kHelpLine;
            help.from = me.id;
            call.Answer("onGetMessagesCompletionResponse", Message(help));
        }
        return "";
    };
    const auto received = [this](const Call& call, GuildUser& me) -> std::string {
        for (const GuildLine& line : world_.lines) {
            // Takes the player's own requests that somebody has helped.
            if (line.from != me.id || line.type != kRequest || line.helpers.empty()) continue;
            Value::List record = Message(line);
            // Reuses the places of a chat record: the sender's becomes the helps still waiting, as
            // in "U1,U2", and the seventh value is 1 once none is left to collect.
            record[1] = Joined(line.waiting);
            record[5] = int{kReceivedHelp};
            record[6] = int{line.waiting.empty()};
            call.Answer("onGetIncommingHelpResponse", record);
        }
        return "";
    };
    const auto tasks = [this](int type, const char* records) {
        // Invitations go to the user they name, applications to the leader of the guild. Other
        // players get an empty list, not an error.
        return [=, this](const Call& call, GuildUser& me) -> std::string {
            for (const GuildTask& task : world_.tasks)
                if (task.type == type &&
                    (type == kInvitation ? task.to == me.id : task.team == me.team && me.role == kLeader))
                    call.Answer(records, Message(task));
            return "";
        };
    };
    // LogoutChat is no Command: it touches nothing in the world and sends no answer.
    host_.gate.Add(
        kClass,
        {Command("LoginChatCompletion", "onLoginChatCompletion", logs_in),
         {"LogoutChat", [this](const Call&) { chat_team_.clear(); }},
         Command("SendMessageWithContent", "onSendMessageWithContent", says(kText)),
         Command("SendHelpRequestWithType", "onSendHelpRequestWithTypeHandler", says(kRequest)),
         Command("HelpWithMessage", "onHelpWithMessage",
                 [this](const Call& call, GuildUser& me) { return world_.Help(me, call[0].AsText()); }),
         Command("CollectHelp", "onCollectHelp", collects),
         Command("GetMessagesCompletion", "onGetMessagesCompletion", messages),
         Command("GetIncommingHelp", "onGetIncommingHelp", received),
         Command("GetIncommingApplications", "onGetIncommingApplications",
                 tasks(kApplication, "onGetIncommingApplicationsResponse")),
         Command("GetIncommingInvitations", "onGetIncommingInvitations",
                 tasks(kInvitation, "onGetIncommingInvitationsResponse"))});
}

// Sends the chat what is new since the last time. The player's own lines and helps go to other listeners than
// everybody else's.
void GameGuild::TellChat() {
    // Returns without moving heard_, so lines written while the network is off are sent when it is
    // back.
    if (chat_team_.empty() || !host_.gate.online) return;
    for (const GuildLine& line : world_.lines) {
        if (line.number <= heard_ || line.team != chat_team_) continue;
        // Relies on the order of the line types: a line of the player's with a type above kRequest
        // isn't taken as something they sent and goes to the receiving listener.
        const bool is_own = line.from == my_id_ && line.type <= kRequest, is_help = line.type == kHelpLine;
        const char* entry = is_help && line.from == my_id_ ? "onSendHelpListener"
                            : is_help                      ? "onReceiveHelpListener"
                            : is_own                       ? "onSendMessageListener"
                                                           : "onReceiveMessageListener";
        // No call is at hand here, so the line is sent in the name of the listener method.
        host_.gate.Answer("SetGuildListener", kClass, entry, Message(line));
    }
    heard_ = world_.ids;
    // Comes after the loop, so a player who has just left still gets the last lines of the old
    // guild. After that the chat is closed, and a new login is needed.
    if (Me().team != chat_team_) chat_team_.clear();
}

void GameGuild::Cut() {
    if (chat_team_.empty()) return;
    // Cleared before the game is told, so a login in response isn't refused as already connected.
    chat_team_.clear();
    host_.gate.Answer("SetGuildListener", kClass, "onDisconnectListenter", {"cut"});
}

void AddGuilds(Host& host) {
    // Owned by its timer, which ends with the host.
    const auto guilds = std::make_shared<GameGuild>(host);
    // Runs Live at an interval of 1. The timer's copy of the pointer is the one that remains when
    // this function returns, so removing the timer would leave the gate's methods with a dead
    // object.
    Scheduler::Get().Every(&host, "guilds", {.interval = 1}, [guilds](float) { guilds->Live(); });
}

}  // namespace host

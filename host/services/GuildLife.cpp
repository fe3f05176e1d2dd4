// Plays the other members of the guilds, by itself or as a script says.
#include <algorithm>

#include "engine/base/Files.h"
#include "host/services/GameGuild.h"

namespace host {

namespace {

constexpr int kWanted = 5;  // helpers that a request asks for

// Chatter picks one of these at random. A script's "writes" takes the first if it gives no text of
// its own.
const char* const kWords[] = {
    "///guild_face_1",         "///guild_chat_content_0", "///guild_face_4",
    "///guild_chat_content_2", "///guild_chat_content_8", "///guild_face_8",
    "///guild_chat_content_5", "///guild_face_2",         "///guild_chat_content_7"};

// Finds the number of a preset name by its English text.
std::string NumberOfName(const std::string& words) {
    const Value table = ParseJson(Files::Get().Read("data/string_en.json"));
    // Rows below 600114, where Found starts its names too, are passed over even if their text is
    // the same. The first match wins, and the result is empty if there is none.
    for (const Value& row : table.AsList())
        if (row["ID"].AsInt() >= 600114 && row["Text"].AsText() == words) return row["ID"].AsText();
    return {};
}

}  // namespace

// Each pass raises the counters in `waited_` by one, so they count seconds spent started and
// online.
void GameGuild::Live() {
    if (!is_started_ || !host_.gate.online) return;
    Open();
    if (!is_quiet_) {
        AnswerApplications();
        // Fetched only now, because an answered application may just have put the player into a
        // guild.
        GuildUser& me = Me();
        if (me.team.empty()) {
            Approach(me);
        } else {
            HelpMe(me);
            Chatter(me);
        }
    }
    // Runs in quiet mode too, so that the chat still gets what script lines and other devices have
    // done.
    Close();
}

// Picks at random among the members whom the host plays. Null if there are none, also for an empty
// `team`.
GuildUser* GameGuild::AnyMember(const std::string& team) {
    std::vector<GuildUser*> members = world_.Members(team);
    std::erase_if(members, [](const GuildUser* member) { return !member->is_played; });
    return members.empty() ? nullptr : members[chance_() % members.size()];
}

// Answers the player's applications and the invitations to played users on the tenth pass that
// sees them. Applications by others are left for the player to answer.
void GameGuild::AnswerApplications() {
    constexpr int kSecs = 10;
    // A copy, because both Enter and the end of this loop erase tasks. If two applications of the
    // player are due together, the second still comes up here, and Enter refuses it since the
    // player has a guild by then.
    const std::vector<GuildTask> tasks = world_.tasks;
    for (const GuildTask& task : tasks) {
        const bool is_mine = task.type == kApplication && task.from == my_id_;
        GuildUser* asked = task.type == kInvitation ? world_.FindUser(task.to) : nullptr;
        if ((!is_mine && !(asked && asked->is_played)) || ++waited_[task.id] < kSecs) continue;
        const Guild* guild = world_.FindGuild(task.team);
        // `declines` only concerns the player's applications; an invited user enters regardless.
        // The result of Enter is ignored, as the task goes away either way.
        if (guild && !(is_mine && guild->declines)) world_.Enter(is_mine ? Me() : *asked, task.team);
        std::erase_if(world_.tasks, [&](const GuildTask& one) { return one.id == task.id; });
    }
}

// Sends helpers to the player's open requests one by one. A request for 5 is filled after 5 + 4 *
// 20 = 85 seconds at best.
void GameGuild::HelpMe(GuildUser& me) {
    constexpr int kFirstSecs = 5, kNextSecs = 20;
    for (size_t at = 0; at < world_.lines.size(); ++at) {
        // A copy, because Help adds a line through Say and may drop an old one, which moves the
        // elements. The loop goes by index for the same reason.
        const GuildLine request = world_.lines[at];
        if (request.type != kRequest || request.from != me.id || request.team != me.team ||
            std::ssize(request.helpers) >= request.target)
            continue;
        int& waited = waited_[request.id];
        if (++waited < (request.helpers.empty() ? kFirstSecs : kNextSecs)) continue;
        // If the member drawn has helped already, Help refuses and `waited` stays up, so the next
        // second draws again.
        if (GuildUser* helper = AnyMember(me.team); helper && world_.Help(*helper, request.id).empty())
            waited = 0;
    }
}

void GameGuild::Chatter(GuildUser& me) {
    constexpr int kTalkSecs = 30, kAskSecs = 120, kApplicantSecs = 15, kMostRequests = 2;
    // One counter drives both the talk and the requests: at 120 it is a multiple of 30 as well, so
    // both can come in the same second.
    if (++waited_["talk"] % kTalkSecs == 0)
        if (const GuildUser* speaker = AnyMember(me.team))
            world_.Say(*speaker, kText, kWords[chance_() % std::size(kWords)]);
    // Counts as open only what the player could still help with: somebody else's request in the
    // same guild that isn't full and lacks the player's help.
    const auto is_open = [&](const GuildLine& line) {
        return line.type == kRequest && line.team == me.team && line.from != me.id &&
               std::ssize(line.helpers) < line.target && !std::ranges::count(line.helpers, me.id);
    };
    // The target must be set on the new line, since Say leaves it at 0 and such a request would
    // count as full.
    if (waited_["talk"] % kAskSecs == 0 && std::ranges::count_if(world_.lines, is_open) < kMostRequests)
        if (const GuildUser* asker = AnyMember(me.team)) world_.Say(*asker, kRequest).target = kWanted;
    // A new guild is empty, so somebody applies.
    if (me.role == kLeader && world_.Members(me.team).size() == 1 && ++waited_[me.team] == kApplicantSecs)
        for (const GuildUser& user : world_.users)
            if (user.is_played && user.team.empty()) {
                // The counter only runs while the leader is alone, and it equals kApplicantSecs
                // just once, so a guild gets one such applicant. The type stays at its default,
                // kApplication.
                world_.tasks.push_back({.id = world_.NewId("a"),
                                        .from = user.id,
                                        .to = me.team,
                                        .team = me.team,
                                        .time = world_.now});
                break;
            }
}

// Invites the player once, after 60 seconds without a guild. The counter runs on past kSecs, so
// the test doesn't hit again.
void GameGuild::Approach(GuildUser& me) {
    constexpr int kSecs = 60;
    if (++waited_["alone"] != kSecs) return;
    // Level and free places are what Enter will check, so that the player can accept. Of the
    // founded guilds, a player of level 5 gets 5102, the first in the list.
    for (const Guild& guild : world_.guilds)
        if (guild.level <= me.level && world_.Members(guild.id).size() < GuildWorld::kPlaces) {
            world_.tasks.push_back({.id = world_.NewId("i"),
                                    .from = guild.owner,
                                    .to = me.id,
                                    .team = guild.id,
                                    .time = world_.now,
                                    .type = kInvitation});
            return;
        }
}

// --- Script lines

// The member of the player's guild called `name`, or somebody new if there is none.
GuildUser& GameGuild::Named(const std::string& name) {
    const std::string number = NumberOfName(name);
    // Users carry the number of their name, not its text, so the comparison is by number.
    for (GuildUser* member : world_.Members(Me().team))
        if (member->is_played && member->name == number) return *member;
    // The English name serves as the id, so a later script line finds the same user even outside
    // the guild.
    GuildUser& user = world_.AddUser(name);
    if (user.name.empty()) {
        user.name = number;
        // Gives avatar2 to avatar10 by the first letter: B is 66, 66 % 9 = 3, hence avatar5.
        user.icon = "avatar" + std::to_string(2 + name.front() % 9);
        // Enough for founded guilds of level 5, but Enter refuses this user in the one of level
        // 40.
        user.level = 20;
        user.is_played = true;
    }
    return user;
}

// Runs one script line and returns what is wrong, or an empty text. A single word concerns the
// player or the whole service; with two or more, the first names a member and the second says what
// they do.
std::string GameGuild::Act(const Words& words) {
    const std::string &first = words[0], act = words.size() > 1 ? words[1] : "";
    Open();
    std::string error;
    if (act.empty()) {
        if (first == "quiet" || first == "lively") {
            is_quiet_ = first == "quiet";
        } else if (first == "cut") {
            Cut();
        } else if (first == "removes") {
            world_.Leave(Me(), kRemovedLine);
        } else if (first == "promotes") {
            Me().role = kManager;
            world_.Say(Me(), kManagerLine);
        } else if (first == "leads") {
            world_.Lead(Me());
        } else if (first == "ends") {
            // Needs its own copy: Dismiss clears the team of each member, and a reference to the
            // player's would turn empty halfway.
            world_.Dismiss(std::string(Me().team));
        } else if (first == "accepts" || first == "declines") {
            const auto mine = std::ranges::find(world_.tasks, my_id_, &GuildTask::from);
            if (mine == world_.tasks.end()) return "the player hasn't applied anywhere";
            // Copied, because Enter erases the player's tasks and `mine` would then point nowhere.
            // The erasing below still matters for "declines" and for a refused entry.
            const std::string id = mine->id, team = mine->team;
            if (first == "accepts") error = world_.Enter(Me(), team);
            std::erase_if(world_.tasks, [&](const GuildTask& task) { return task.id == id; });
        } else {
            return Host::kMiswritten;
        }
        Close();
        return error;
    }
    // Keeps ids rather than references, because each Named may add a user and thereby move all the
    // others. The asker is the player unless "helps" is followed by a name.
    const std::string id = Named(first).id, team = Me().team,
                      asker = words.size() > 2 && act == "helps" ? Named(words[2]).id : my_id_;
    // Me() adds nobody here, since the line above has already called it, so `user` stays valid.
    GuildUser &user = *world_.FindUser(id), &me = Me();
    const auto task = [&](int type, const std::string& from, const std::string& to,
                          const std::string& guild) {
        world_.tasks.push_back({.id = world_.NewId(type == kInvitation ? "i" : "a"),
                                .from = from,
                                .to = to,
                                .team = guild,
                                .time = world_.now,
                                .type = type});
    };
    if (act == "joins") {
        error = world_.Enter(user, team);
    } else if (act == "leaves") {
        world_.Leave(user, kQuitLine);
    } else if (act == "applies") {
        // An application goes to a guild, so `to` holds the guild's id and not a user's.
        task(kApplication, id, team, team);
    } else if (act == "withdraws") {
        std::erase_if(world_.tasks, [&](const GuildTask& one) { return one.from == id; });
    } else if (act == "invites") {
        // Somebody without a guild invites to the first one in the world.
        task(kInvitation, id, me.id, user.team.empty() ? world_.guilds.front().id : user.team);
    } else if (act == "asks") {
        world_.Say(user, kRequest).target = kWanted;
    } else if (act == "writes") {
        world_.Say(user, kText, words.size() > 2 ? words[2] : kWords[0]);
    } else if (act == "helps") {
        error = "nobody has asked for it";
        // Goes through a copy, because Help changes `lines`. It helps with each request of the
        // asker, and the last one decides the result.
        for (const GuildLine& line : std::vector(world_.lines))
            if (line.type == kRequest && line.from == asker)
                error = world_.Help(*world_.FindUser(id), line.id);
    } else {
        return Host::kMiswritten;
    }
    Close();
    return error;
}

}  // namespace host

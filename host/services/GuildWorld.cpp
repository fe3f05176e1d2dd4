/*
 * Holds the state of all guilds and carries out the changes to it. Load fills the vectors from the
 * stored file or founds a first set, the operations change them in place, and Store writes them
 * back if they differ. Loading and storing walk the same Fields lists, once with a Reader and once
 * with a Writer, so the names in the file agree. Pointers and references handed out point into the
 * vectors and last only until that vector grows or loses an element. The operations take the time
 * from `now`, which the caller has to set.
 */
#include "host/services/GuildWorld.h"

#include <algorithm>
#include <utility>

namespace host {

namespace {

constexpr char kFile[] = "guilds";

// Has one overload for each kind of field. Lists are appended to, so the target must be empty
// before.
struct Reader {
    const Value& from;

    void operator()(const char* name, std::string& text) const { text = from[name].AsText(); }
    void operator()(const char* name, int& number) const { number = from[name].AsInt(); }
    void operator()(const char* name, int64_t& number) const { number = from[name].AsLong(); }
    void operator()(const char* name, bool& flag) const { flag = from[name].AsBool(); }
    void operator()(const char* name, std::vector<std::string>& texts) const {
        for (const Value& item : from[name].AsList()) texts.push_back(item.AsText());
    }
    template <class Item>
    void operator()(const char* name, std::vector<Item>& items) const {
        // Each item reads itself through its own Fields, with a Reader on its part of the value.
        for (const Value& item : from[name].AsList()) items.emplace_back().Fields(Reader{item});
    }
};

struct Writer {
    Value::Map& to;

    // Takes texts, ints and flags; 64-bit numbers and vectors go to the overloads below, which
    // match them better.
    template <class Plain>
    void operator()(const char* name, const Plain& plain) const {
        to[name] = plain;
    }
    // Writes an int if the number fits into one, as ParseJson reads it. Otherwise the world would always seem
    // changed, and each Store would overwrite what another game has done since Load.
    void operator()(const char* name, int64_t number) const {
        // A `joined` of 0 is written as an int, while a present time in milliseconds exceeds
        // 2147483647 and stays long.
        to[name] = std::in_range<int>(number) ? Value(static_cast<int>(number)) : Value(number);
    }
    void operator()(const char* name, std::vector<std::string>& texts) const {
        to[name] = Value::List(texts.begin(), texts.end());
    }
    template <class Item>
    void operator()(const char* name, std::vector<Item>& items) const {
        Value::List list;
        for (Item& item : items) {
            Value::Map members;
            item.Fields(Writer{members});
            list.push_back(members);
        }
        to[name] = list;
    }
};

// Lists what is stored. `now` is left out, or each Store would find a change. `ids` is in, so that
// new ids don't repeat old ones after loading.
template <class Visit>
void Fields(GuildWorld& world, Visit&& field) {
    field("guilds", world.guilds), field("users", world.users), field("lines", world.lines);
    field("tasks", world.tasks), field("ids", world.ids);
}

template <class Items>
auto* Find(Items& items, const std::string& id) {
    const auto found = std::ranges::find_if(items, [&](const auto& item) { return item.id == id; });
    return found == items.end() ? nullptr : &*found;
}

}  // namespace

void GuildWorld::Load(const StateFolder& folder) {
    // The reset below empties the vectors, as Reader needs, but would also lose the time.
    const int64_t time = now;
    *this = {};
    now = time;
    stored_ = folder.Read(kFile);
    // After Found, `stored_` is still none, so the next Store sees a difference and writes the new
    // guilds.
    stored_.IsNone() ? Found() : Fields(*this, Reader{stored_});
}

void GuildWorld::Store(StateFolder& folder) {
    Value::Map members;
    Fields(*this, Writer{members});
    if (!(stored_ == Value(members))) folder.Write(kFile, members);
    // Becomes the new measure, so that a second Store without changes writes nothing.
    stored_ = members;
}

// Founds six guilds: two open, a full one, one for high levels, and two to apply to, of which one declines.
void GuildWorld::Found() {
    constexpr int kNames = 235, kFirstName = 600114, kHeads = 11;
    constexpr struct {
        const char* id;
        int badge, members, level, door;
        bool declines;
    } kGuilds[] = {{"5102", 12, 18, 5, kOpenDoor, false},      {"3310", 2, 9, 5, kOpenDoor, false},
                   {"2764", 16, kPlaces, 5, kOpenDoor, false}, {"8045", 9, 21, 40, kOpenDoor, false},
                   {"1946", 5, 24, 5, kKnockFirst, false},     {"6618", 7, 12, 5, kKnockFirst, true}};
    int people = 0;
    // The reference lasts only until the next person is added. The 114 members and 8 loners are
    // fewer than kNames, so no two of them share a name.
    const auto add_person = [&]() -> GuildUser& {
        GuildUser& user = AddUser("cook" + std::to_string(++people));
        user.is_played = true;
        // The steps 52 and 7 share no factor with kNames and kHeads, so that every name and head is used.
        user.name = std::to_string(kFirstName + people * 52 % kNames);
        user.icon = "avatar" + std::to_string(1 + people * 7 % kHeads);
        // Gives levels 8 to 48: cook1 gets 8 + 13 = 21.
        user.level = 8 + people * 13 % 41;
        user.helps = people * 29 % 160;
        return user;
    };
    for (const auto& row : kGuilds) {
        // The owner is the person added next, who takes place 0 below. The first guild has 18
        // members, so the second belongs to cook19.
        guilds.push_back({.id = row.id,
                          .badge = "badge" + std::to_string(row.badge),
                          .owner = "cook" + std::to_string(people + 1),
                          .door = row.door,
                          .level = row.level,
                          .founded = now,
                          .declines = row.declines});
        for (int place = 0; place < row.members; ++place) {
            GuildUser& member = add_person();
            member.team = row.id;
            // Nobody may be below the level that their own guild asks for; in 8045 everybody has
            // at least 40.
            member.level = std::max(member.level, row.level);
            member.role = place == 0 ? kLeader : place < 3 ? kManager : kMember;
            member.joined = now;
        }
    }
    // These stay without a guild, so that Chatter finds somebody to apply to a new one.
    for (int loner = 0; loner < 8; ++loner) add_person();
}

Guild* GuildWorld::FindGuild(const std::string& id) { return Find(guilds, id); }
GuildUser* GuildWorld::FindUser(const std::string& id) { return Find(users, id); }
// The type matters, because a kHelpLine carries the id of the request that it answers.
GuildLine* GuildWorld::FindRequest(const std::string& id) {
    const auto found = std::ranges::find_if(
        lines, [&](const GuildLine& line) { return line.id == id && line.type == kRequest; });
    return found == lines.end() ? nullptr : &*found;
}

// Returns the known user or adds one with nothing but the id and the defaults. Adding may move all
// users, so fetch other pointers to them afterwards.
GuildUser& GuildWorld::AddUser(const std::string& id) {
    if (GuildUser* known = FindUser(id)) return *known;
    return users.emplace_back(GuildUser{.id = id});
}

// An empty `team` gives nobody; otherwise all users without a guild would pass for one.
std::vector<GuildUser*> GuildWorld::Members(const std::string& team) {
    std::vector<GuildUser*> members;
    for (GuildUser& user : users)
        if (!team.empty() && user.team == team) members.push_back(&user);
    return members;
}

// Adds up the present members only: whoever leaves takes their helps along.
int GuildWorld::HelpsOf(const std::string& team) {
    int helps = 0;
    for (const GuildUser* member : Members(team)) helps += member->helps;
    return helps;
}

// Adds a line to the chat of the guild that `from` is in at this moment. The result is valid until
// the next Say.
GuildLine& GuildWorld::Say(const GuildUser& from, int type, const std::string& content) {
    constexpr int kKept = 120;
    const std::string team = from.team;
    // At 120 lines, the guild's oldest one goes before the new one comes. Lines with uncollected
    // help are passed over, or that help would be lost.
    if (std::ranges::count(lines, team, &GuildLine::team) >= kKept)
        lines.erase(std::ranges::find_if(
            lines, [&](const GuildLine& line) { return line.team == team && line.waiting.empty(); }));
    // Raises `ids` first, so line m57 has the number 57. Other kinds of ids share the counter, so
    // the numbers rise but may have gaps.
    const std::string id = NewId("m");
    return lines.emplace_back(GuildLine{.id = id,
                                        .team = team,
                                        .from = from.id,
                                        .content = content,
                                        .time = now,
                                        .type = type,
                                        .number = ids});
}

std::string GuildWorld::Enter(GuildUser& user, const std::string& team) {
    const Guild* guild = FindGuild(team);
    if (!guild) return "sql: no rows in result set";
    if (!user.team.empty()) return "can't join guild because already in a guild";
    // The 30th member still gets in; the next is refused.
    if (Members(team).size() >= kPlaces) return "Guild Members Full";
    if (user.level < guild->level) return "User Level Low";
    user.team = team;
    user.role = kMember;
    user.joined = now;
    // Settles everything else that was open for this user, so references into `tasks` don't
    // survive this call.
    std::erase_if(tasks, [&](const GuildTask& task) { return task.from == user.id || task.to == user.id; });
    Say(user, kJoinedLine);
    return kDone;
}

// The line must come first, since Say reads the team that is cleared next.
void GuildWorld::Leave(GuildUser& user, int line) {
    Say(user, line);
    user.team.clear();
    user.role = kFree;
}

void GuildWorld::Lead(GuildUser& member) {
    Guild* guild = FindGuild(member.team);
    if (!guild) return;
    // Done before the promotion, so that somebody who already leads ends up as leader and not as a
    // plain member.
    if (GuildUser* leader = FindUser(guild->owner)) leader->role = kMember;
    guild->owner = member.id;
    member.role = kLeader;
    Say(member, kLeaderLine);
}

// `id` mustn't refer to a text inside `lines`, because it is used again after Say has changed
// them.
std::string GuildWorld::Help(GuildUser& helper, const std::string& id) {
    GuildLine* request = FindRequest(id);
    if (!request) return "sql: no rows in result set";
    if (request->team != helper.team || request->from == helper.id) return "you are not in guild";
    // Each member helps once, and only until the target is reached.
    if (std::ranges::count(request->helpers, helper.id) || std::ssize(request->helpers) >= request->target)
        return "1028";
    request->helpers.push_back(helper.id);
    // A cook whom the host plays collects the help at once.
    if (const GuildUser* asker = FindUser(request->from); asker && !asker->is_played)
        request->waiting.push_back(helper.id);
    // Say may move or even drop the request, so `request` can't be used after it.
    const GuildLine asked = *request;
    ++helper.helps;
    GuildLine& help = Say(helper, kHelpLine);
    // The line takes over the request's id and its state right now: the second helper of five
    // leaves a line with target 5 and two helpers.
    help.id = id;
    help.target = asked.target;
    help.helpers = asked.helpers;
    return kDone;
}

// `team` must be the caller's own copy, because the loop clears the members' texts while later
// steps still compare with it.
void GuildWorld::Dismiss(const std::string& team) {
    for (GuildUser* member : Members(team)) {
        member->team.clear();
        member->role = kFree;
    }
    std::erase_if(tasks, [&](const GuildTask& task) { return task.team == team; });
    std::erase_if(guilds, [&](const Guild& guild) { return guild.id == team; });
}

}  // namespace host

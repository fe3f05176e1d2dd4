// All guilds that the service knows, with their members, their chats and what waits for an answer. Stored in
// the services' folder, so every device sees the same.
#pragma once

#include <string>
#include <vector>

#include "host/core/StateFolder.h"

namespace host {

enum GuildRole { kNoRole, kFree, kLeader, kManager, kMember };
enum GuildDoor { kOpenDoor = 1, kKnockFirst = 2 };
enum GuildLineType {
    kText = 1,
    kRequest = 2,
    kJoinedLine = 101,
    kRemovedLine = 102,
    kQuitLine = 103,
    kLeaderLine = 105,
    kChangedLine = 106,
    kManagerLine = 107,
    kApplication = 108,
    kInvitation = 109,
    kHelpLine = 110,
    kReceivedHelp = 111
};

struct GuildUser {
    std::string id, name, icon, country = "us", team;
    int role = kFree, level = 1, helps = 0;
    int64_t joined = 0;
    bool is_played = false;  // true: the host acts for this user

    template <class Visit>
    void Fields(Visit&& field) {
        field("id", id), field("name", name), field("icon", icon), field("country", country);
        field("team", team), field("role", role), field("level", level), field("helps", helps);
        field("joined", joined), field("played", is_played);
    }
};

struct Guild {
    std::string id, name, badge, owner, text;
    int door = kOpenDoor, level = 1;
    int64_t founded = 0;
    bool declines = false;

    template <class Visit>
    void Fields(Visit&& field) {
        field("id", id), field("name", name), field("badge", badge), field("owner", owner);
        field("text", text), field("door", door), field("level", level), field("founded", founded);
        field("declines", declines);
    }
};

// A line of a chat. A kHelpLine has the id of the request that it answers.
struct GuildLine {
    std::string id, team, from, content;
    int64_t time = 0;
    int type = kText, number = 0, target = 0;
    std::vector<std::string> helpers, waiting;  // `waiting`: whose help isn't collected yet

    template <class Visit>
    void Fields(Visit&& field) {
        field("id", id), field("team", team), field("from", from), field("content", content);
        field("time", time), field("type", type), field("number", number), field("target", target);
        field("helpers", helpers), field("waiting", waiting);
    }
};

// An application or an invitation, until it is answered.
struct GuildTask {
    std::string id, from, to, team;
    int64_t time = 0;
    int type = kApplication;

    template <class Visit>
    void Fields(Visit&& field) {
        field("id", id), field("from", from), field("to", to), field("team", team), field("time", time);
        field("type", type);
    }
};

struct GuildWorld {
    static constexpr int kPlaces = 30;
    // The answer of an operation that succeeded; any other says what is wrong.
    static constexpr char kDone[] = "";

    std::vector<Guild> guilds;
    std::vector<GuildUser> users;
    std::vector<GuildLine> lines;
    std::vector<GuildTask> tasks;
    int ids = 0;
    int64_t now = 0;  // the true time in milliseconds

    void Load(const StateFolder& folder);  // if there's no file yet, founds six guilds
    void Store(StateFolder& folder);       // if anything has changed

    Guild* FindGuild(const std::string& id);
    GuildUser* FindUser(const std::string& id);
    GuildLine* FindRequest(const std::string& id);
    GuildUser& AddUser(const std::string& id);
    std::vector<GuildUser*> Members(const std::string& team);
    int HelpsOf(const std::string& team);
    std::string NewId(const char* kind) { return kind + std::to_string(++ids); }

    GuildLine& Say(const GuildUser& from, int type, const std::string& content = {});
    std::string Enter(GuildUser& user, const std::string& team);  // checks everything but the guild's `door`
    void Leave(GuildUser& user, int line);
    void Lead(GuildUser& member);  // replaces the present leader
    std::string Help(GuildUser& helper, const std::string& request);
    void Dismiss(const std::string& team);

private:
    void Found();
    Value stored_;
};

}  // namespace host

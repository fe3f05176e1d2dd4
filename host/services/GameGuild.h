// The guild service: checks every right, and tells whoever is in the chat what happens in their guild. On a
// desktop it also plays the other members.
#pragma once

#include <map>
#include <random>

#include "host/core/Host.h"
#include "host/services/GuildWorld.h"

namespace host {

class GameGuild {
public:
    explicit GameGuild(Host& host);
    void Live();  // runs once a second

private:
    using Operation = std::function<std::string(const Call&, GuildUser& me)>;  // returns what is wrong

    void AddAccount();
    void AddCommands();
    void AddQueries();
    void AddFacts();
    void AddChat();
    Method Command(const char* name, const char* entry, Operation run);
    static Method::Failure Fails(const char* entry);

    void Open();   // loads what other devices have done
    void Close();  // stores the changes, and sends the game's chat what is new
    GuildUser& Me() { return world_.AddUser(my_id_); }
    Guild* MyGuild() { return is_started_ ? world_.FindGuild(Me().team) : nullptr; }
    // The other member of the player's guild whom `call` names; null if there is none.
    GuildUser* MemberOf(const Call& call, const GuildUser& me);

    static void Send(const Call& call, const char* entry, const GuildUser& user);
    void Send(const Call& call, const char* entry, const Guild& guild);
    Value::List Message(const GuildLine& line);
    Value::List Message(const GuildTask& task);
    void TellChat();
    void Cut();

    // --- The other members
    void AnswerApplications();
    void HelpMe(GuildUser& me);
    void Chatter(GuildUser& me);
    void Approach(GuildUser& me);
    GuildUser* AnyMember(const std::string& team);
    GuildUser& Named(const std::string& name);
    std::string Act(const Words& words);

    Host& host_;
    GuildWorld world_;
    std::string my_id_, chat_team_;  // chat_team_: the guild whose chat is open
    bool is_started_ = false, is_quiet_ = false;
    int heard_ = 0;  // number of the last line that the game's chat has got
    std::map<std::string, int> waited_;
    std::mt19937 chance_{1};  // its own, so that the game's random numbers stay the same
};

}  // namespace host

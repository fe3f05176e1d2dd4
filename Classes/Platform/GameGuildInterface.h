// The guild service of the application around the game. Every call returns at once; the answer comes later,
// on the main thread, and runs the callbacks that wait for its operation.
//
// A new command or search replaces the callback of an earlier one of its kind. Queries of one kind wait
// together, as do refreshes and logins to the chat: the newest caller gets the records, and the first
// completion runs the `done` of each. HelpWithMessage is paid for, so each of its calls gets an answer.
// Answers don't say which call they belong to: the newest caller gets the first.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/GameGuild/GuildMessageInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"
#include "Platform/Bridge/Entry.h"
#include "engine/base/Object.h"
#include "engine/base/Value.h"

class GameGuildInterface : public Object {
public:
    using text = const std::string&;
    using Done = std::function<void(bool ok, text message)>;
    using Joined = std::function<void(bool ok, text message, int code)>;
    using OnTeam = std::function<void(const GuildTeamInfo&)>;
    using OnUser = std::function<void(const GuildUserInfo&)>;
    using OnMessage = std::function<void(const GuildMessageInfo&)>;
    using OnText = std::function<void(text)>;

    static GameGuildInterface* SharedGuildInterface();
    static void PurgeGuildInterface();

    // --- The service itself
    void InitConfig();
    void InitConfig(text json);
    void SetGuildSelfUserInfo(text json);
    void InitGuild(Done done);
    bool IsInitGuildSuccess() const;
    void UserTransfer(text old_user_id, text new_user_id, std::function<void(int code, text message)> done);
    void RefreshCompletion(Done done);  // updates the facts below
    void SetGuildListener(OnMessage receive, OnMessage send, OnText disconnect, OnMessage send_help,
                          OnMessage receive_help);

    // --- Facts of the player's guild; 0 or empty without one
    std::string GetMyGuildId() const;
    std::string GetMyGuildName() const;
    std::string GetMyGuildBadge() const;
    std::string GetMyGuildOwnerId() const;
    std::string GetMyGuildDescription() const;
    int64_t GetMyGuildCTime() const;
    int GetMyGuildType() const;
    int GetMyGuildUserCount() const;
    int GetMyGuildMiniLevel() const;
    int GetMyGuildHelpCount() const;
    GuildUserRoleType GetMyGuildRole() const;
    GuildTeamInfo GetMyGuild() const;  // all these facts

    // --- The player
    void SyncUserInfo(text json);
    void UpdateLevel(int level, Done done);
    void UpdateUserInfo(text first, text second, Done done);
    void GetUserInfo(text user_id, OnUser user, Done done);
    void SearchUsers(text words, OnUser user, Done done);

    // --- Guilds. Ids of users and messages must be in GameGuildManager's lists.
    void GetRecommondedGuilds(OnTeam team, Done done);
    void SearchGuilds(text words, OnTeam team, Done done);
    void SearchGuildsWithId(text team_id, OnTeam team, Done done);
    void GetGuildInfo(text team_id, OnTeam team, Done done);
    void JoinGuild(const GuildTeamInfo& team, Joined done);
    void ApplyJoinGuild(const GuildTeamInfo& team, Joined done);
    void CreateGuildWithName(text name, text badge, int type, int min_level, text description, Done done);
    void ModifyGuildInfo(text team_id, text name, text badge, int type, int min_level, text description,
                         Done done);
    void DismissGuildCompletion(Done done);
    void QuitGuild(Done done);

    // --- Members
    void GetGuildMembers(text team_id, OnUser user, Done done);
    void KickoffUser(text user_id, Done done);
    void SetManager(text user_id, Done done);
    void UnsetManager(text user_id, Done done);
    void TransferGuild(text user_id, Done done);
    void GetRecommondedUsers(OnUser user, Done done);
    void InviteUser(const std::vector<std::string>& user_ids, Done done);
    void GetIncommingApplications(OnMessage message, Done done);
    void GetIncommingInvitations(OnMessage message, Done done);
    void HandleApplication(text msg_id, bool accepts, Done done);
    void HandleInvitation(text msg_id, bool accepts, Done done);

    // --- Chat and help
    void LoginChatCompletion(Done done);
    void LogoutChat();
    void GetMessagesCompletion(OnMessage message, Done done);
    void SendMessageWithContent(text content, Done done);
    void SendHelpRequestWithType(int help_type, int target, Done done);
    void HelpWithMessage(text msg_id, text asker, int help_type, int count, Done done);
    void GetIncommingHelp(OnMessage message, Done done);
    void CollectHelp(text msg_id, Done done);

private:
    // The host's answers to the calls, see Platform/Bridge/Entry.h.
    using Answers = enum Entry;

    template <class OnRecord>
    void Query(const char* method, Answers done_entry, Answers record_entry, OnRecord on_record, Done done,
               const Value::List& arguments = {});
    void Join(Answers entry, Done done, std::function<void()> before = {});
    void AwaitHelp();

    std::map<Answers, std::vector<Done>> callers_;
};

inline GameGuildInterface& GuildService() { return *GameGuildInterface::SharedGuildInterface(); }

// The player's guild, and their profile, which exists without a guild too.
//
// Each request answers its caller exactly once: with what the service says, or with kNoAnswer when it keeps
// silent. A later answer still changes the lists, and pays what the player earned.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"
#include "engine/base/Object.h"

struct GuildMessageInfo;
struct GuildTeamInfo;

// Rows of the reward table.
namespace GuildRewards {
inline constexpr int kFirstGuild = 536, kHelp = 537;
}

class GameGuildManager : public Object {
public:
    using Answer = std::function<void(bool ok, const std::string& message)>;
    using JoinAnswer = std::function<void(bool ok, const std::string& message, int code)>;
    using text = const std::string&;

    static constexpr int kServiceVersion = 2;

    // --- Refusals that the game knows. Most come because others have acted before the request.
    static constexpr char kNoAnswer[] = "NetConnectError";
    static constexpr char kNoMember[] = "you are not in guild";
    static constexpr char kNoRight[] = "no right";
    static constexpr char kGone[] = "sql: no rows in result set";  // the thing asked for or its guild is gone
    static constexpr char kHasGuild[] = "can't join guild because already in a guild";
    static constexpr char kLevelTooLow[] = "User Level Low";
    static constexpr char kNoHelpNeeded[] = "1028";       // the player or others have already helped
    static constexpr char kOthersHelped[] = "1028 full";  // set by the game if only others have helped

    ~GameGuildManager() override;

    // --- Events of the application
    static constexpr char kDisconnected[] = "GUILD_DISCONNECTED";

    // --- What others have done to the player's membership, until the player is told
    enum class News { None, Removed, Leads };  // the player is out of the guild, or leads it now
    News TakeNews() { return std::exchange(news_, News::None); }

    // --- Sign-in
    void InitGuildContents(Answer done, int version);
    void SignInIfDue(Answer done = {});  // also loads the guild lists, if guilds have just been unlocked
    bool IsSignedIn() const;             // as the player of this save
    void SignOut();                      // for a change of the save: each save is a user of its own
    // Empty until the service knows the player.
    const std::string& CurrentUserId() const { return current_user_id_; }
    const std::string& OldUserId();  // the publisher's id, as it was when first asked for
    bool IsCurrentUser(text user_id) { return user_id == CurrentUserId() || user_id == OldUserId(); }
    void UpdatdLevelInfo(const Answer& done = {});  // tells the service the player's level

    // --- The player's own record
    GuildUserInfo& CurrenUserInfo() const;
    std::string CurrentUserName() const;  // the id of the name's text; empty: none yet
    std::string CurrentUserIcon() const;  // "avatar3"; empty: none yet
    int CurrentUserIconID() const;        // 3; 0: none yet
    int CurrentUserIconFrameID() const;
    std::string CurrentUserTeamId() const;  // empty: in no guild
    int CurrentUserRole() const;
    void RefreshCurrentUserInfo(const Answer& done = {});
    void GetCurrentUserInfo(const Answer& done);  // asks whether the service knows the player

    // These also save the record.
    void ModifyUserInfo(text name, text icon, const Answer& done = {});
    void SaveUserName(EStringId name);
    void SaveUserIconFrame(int frame);

    // --- The player's place in the guild, as the service sees it
    bool IsJoinedTeam() const;
    bool IsTeamAdmin() const;  // the player leads it
    bool IsTeamManager() const;
    void RefreshGuild(const Answer& done = {});  // also notices if others accepted or removed the player
    void RefreshAfterJoinedTeam();
    void ClearInfoWhenQuitTeam();

    // --- What the lists hold, or null
    GuildUserInfo* GetMyTeamUserInfo(text user_id) const;
    GuildUserInfo* GetInviteUserInfo(text user_id) const;
    GuildTeamInfo* GetTeamInfo(text team_id) const;
    GuildMessageInfo* GetUnionMsgInfo(text msg_id) const;  // a chat message or a task
    GuildTeamInfo& GetMyTeamInfo() const;

    // --- Guilds
    void GetJoinTeamList(const Answer& done);
    void SearchTeam(text words, const Answer& done);
    void SearchTeamWithId(text team_id, const Answer& done);
    void RefreshMyTeamInfo(text team_id, const Answer& done = {});  // empty `team_id`: the player's own guild
    void JoinTeam(const GuildTeamInfo& team, const JoinAnswer& done);
    void ApplyJoinTeam(const GuildTeamInfo& team, const JoinAnswer& done);
    void CreatMyTeam(text name, text badge, int type, int min_level, text description, const Answer& done);
    void ChangeMyTeamInfo(const GuildTeamInfo& team, const Answer& done);
    void CleanToJoinTeamInfo();

    // --- Leaving
    void QuitTeam(const Answer& done);     // if the leader quits, the guild ends
    void DismissTeam(const Answer& done);  // only for the leader
    void TransferTeamAndQuitTeam(text user_id, const Answer& done);

    // --- Members
    void GetMyTeamUserList(const Answer& done = {});
    void GetInviteUserList(const Answer& done);
    void InviteUserJoinMyTeam(const std::vector<std::string>& user_ids, const Answer& done);
    void RemoveMyTeamUser(text user_id, const Answer& done);
    void SetManagerWithMyTeamUser(text user_id, const Answer& done);
    void UnsetManagerWithMyTeamUser(text user_id, const Answer& done);
    void TransferTeam(text user_id, const Answer& done);

    // --- Chat and help
    bool is_chat_message_updated_ = false;  // since the chat was drawn
    bool IsLoggedIn() const { return is_logged_in_; }
    void LoginChat(const Answer& done = {});
    void LogoutChat(const Answer& done = {});
    void GetChatMessageList(const Answer& done = {});
    void SendChatTextMessage(text content, const Answer& done);
    int64_t SecondsToNextRequest() const;  // until the player may ask for energy again
    void SendRequestEnergyMessage(int count, const Answer& done);
    void HelpTeamUser(const GuildMessageInfo& request, int count, const Answer& done);
    void CollectEnergyFromHelp(text msg_id, const Answer& done);

    // --- Tasks, which go into the inbox
    void UpdateTaskMessageInfo();
    void QueryApplyToTeamMessageList(const Answer& done = {});
    void QueryIncomingHelpMessageList(const Answer& done = {});
    void QueryIncomingInviteMessageList(const Answer& done = {});
    void HandleInvitation(text msg_id, bool accepts, const Answer& done);
    void HandleApplyToMyTeam(text msg_id, bool accepts, const Answer& done);

    // --- Gates. The two guild levels are ids of the level table.
    int GetOpenGuildLevel() const;
    int GetTrailerGuildLevel() const;  // guilds are offered once this level is won; never if it doesn't exist
    int GetGuildApplyPlayerLevel() const;
    int GetEnergyMsgMaxNum() const;
    bool CanOpenGuildByCheckLevel() const;
    int GetMyGuildMiniLevel() const;
    int GetMyGuildUserCount() const;

    // --- Reports. The kinds are the analysts' numbers.
    void CollectGuildHandle(int kind, int result = 1, int detail = 0, text detail_text = {}) const;
    void CollectGuildViewHandle(bool by_player, int tab, bool acted) const;

private:
    void Configure(int version);
    void TransferUser(const Callback& then);
    void Initialize();
    void FetchOwnGuild(const GuildUserInfo& user);
    bool IsUser(text user_id) const;  // whether `user_id` is the user of this save
    void EndSignIn(bool ok, text message);
    void InitGuildListener();
    void HearChat(GuildMessageInfo message, bool is_own);
    void HearHelp(const GuildMessageInfo& message);
    void TakeMembership();
    void TakeRole(GuildUserRoleType role);
    void Left();  // clears the player's membership, and the lists of members and messages
    Answer Leaving(const Answer& done);

    std::string current_user_id_, old_user_id_;
    std::string left_team_;                // the guild that the player asked to leave, even without an answer
    std::vector<Answer> sign_in_callers_;  // they wait for the sign-in's end
    bool is_logged_in_ = false, is_leaving_ = false;
    News news_ = News::None;
};

// The guild's conversation, the help that its members give each other, and the tasks of the inbox.
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Guild/GuildAnswer.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Platform/GameGuildInterface.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/base/Clock.h"

using GuildAnswer::kCommandSecs;
using GuildAnswer::kListSecs;
using GuildAnswer::Once;

namespace {

using text = GameGuildManager::text;

// Keeps the chat, the energy help and the inbox tasks in step with the guild service. What the
// service pushes arrives through the listeners of InitGuildListener; what it is asked for arrives
// through two callbacks, one that puts each item into GuildMessages() and one that saves and
// answers the caller at the end. Changes to the chat set is_chat_message_updated_.
// UpdateTaskMessageInfo refreshes the guild before it asks for tasks, because the player's place
// there decides which ones apply. Once wraps the caller's callback, so a late answer still changes
// the lists. The numbers are kinds for CollectGuildHandle.
enum ChatReport { kHelpArrived = 11, kWrote = 26, kAskedForEnergy = 27, kHelped = 28 };

// The chat shows only what known members say, so newcomers are fetched.
void FetchNewcomers(GameGuildManager& guilds) {
    // The flag is set when the members have been answered for, whatever the result, so that lines
    // of newcomers which were held back can appear.
    guilds.GetMyTeamUserList([&guilds](bool, text) { guilds.is_chat_message_updated_ = true; });
}

void StoreTasks() {
    GuildMessages().SaveGuildTaskMessages();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshMessageBtn();
}

}  // namespace

// --- The chat room

void GameGuildManager::LoginChat(const Answer& done) {
    GuildService().LoginChatCompletion([this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
        Logger::Dev(kGuildTag, "LoginChatCompletion ret = %s", ok ? "true" : "false");
        // Set by a late answer too: the caller may have heard kNoAnswer after 10 seconds and
        // IsLoggedIn() still become true.
        is_logged_in_ = ok;
        if (ok) RefreshGuild();
        done(ok, message);
    });
}

void GameGuildManager::LogoutChat(const Answer& done) {
    GuildService().LogoutChat();
    is_logged_in_ = false;
    // Doesn't wait for the service: `done` runs before this method returns.
    if (done) done(true, "success");
}

void GameGuildManager::InitGuildListener() {
    GuildService().SetGuildListener([this](const GuildMessageInfo& message) { HearChat(message, false); },
                                    [this](const GuildMessageInfo& message) { HearChat(message, true); },
                                    [this](text) {
                                        // Cleared before the event goes out, so a receiver that
                                        // checks IsLoggedIn() sees the lost connection.
                                        is_logged_in_ = false;
                                        ZREventDispatcher::DispatchEvent(kDisconnected);
                                    },
                                    [this](const GuildMessageInfo& message) { HearHelp(message); },
                                    [this](const GuildMessageInfo& message) {
                                        HearHelp(message);
                                        // HearHelp changes just the chat line; the query puts the
                                        // help into the inbox.
                                        QueryIncomingHelpMessageList();
                                    });
}

void GameGuildManager::HearChat(GuildMessageInfo message, bool is_own) {
    message.msg_team_id = CurrentUserTeamId();
    // Both are read before the message is moved into the list.
    const bool is_event = message.IsTeamEvent(), is_newcomer = !GuildMembers().IsTeamMember(message.msg_from);
    GuildMessages().AddChatMsg(std::move(message));
    GuildMessages().SaveGuildChatMessages();
    is_chat_message_updated_ = true;
    // An event of the guild may concern the player's own membership or role, which RefreshGuild
    // compares with the record.
    if (is_event) RefreshGuild();
    if (!is_own && (is_event || is_newcomer)) FetchNewcomers(*this);
}

void GameGuildManager::HearHelp(const GuildMessageInfo& message) {
    // Changes a line instead of adding one: help belongs to a request that the chat already holds.
    GuildMessages().ChangeChatMsg(message);
    GuildMessages().SaveGuildChatMessages();
    is_chat_message_updated_ = true;
}

void GameGuildManager::GetChatMessageList(const Answer& done) {
    // Shared by the two callbacks, which run after this method has returned. It gathers the result
    // over all messages: 30 messages with 3 unknown senders lead to one request for the members,
    // not three.
    const auto newcomers = std::make_shared<bool>(false);
    const auto hear = [this, newcomers](GuildMessageInfo message) {
        message.msg_team_id = CurrentUserTeamId();
        *newcomers |= !GuildMembers().IsTeamMember(message.msg_from);
        GuildMessages().AddChatMsg(std::move(message));
    };
    GuildService().GetMessagesCompletion(
        hear, [=, this, done = Once(this, done, kListSecs)](bool ok, text message) {
            if (ok) {
                // Needs the complete list, so it runs after the last message and before the save.
                GuildMessages().CheckHelpedMessages();
                GuildMessages().SaveGuildChatMessages();
                is_chat_message_updated_ = true;
                if (*newcomers) FetchNewcomers(*this);
            }
            done(ok, message);
        });
}

void GameGuildManager::SendChatTextMessage(text content, const Answer& done) {
    GuildService().SendMessageWithContent(content, Once(this, done, kCommandSecs));
    // Reports the attempt, without waiting for the answer; a help, by contrast, is reported only
    // when it succeeds.
    CollectGuildHandle(kWrote);
}

// --- Help

int64_t GameGuildManager::SecondsToNextRequest() const {
    // In seconds: a constant of 30 minutes gives 1800, while a user with is_debug_ waits 60.
    const int64_t pause = User().is_debug_ ? 60 : 60 * ConstantValue(ConstantId::kGuildRequestMinutes);
    return Utils::SecondsLeft(CurrenUserInfo().last_request_time, pause);
}

void GameGuildManager::SendRequestEnergyMessage(int count, const Answer& done) {
    const auto answered = [this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
        if (ok) {
            // The pause starts when the service accepts the request, so a refused one costs the
            // player no waiting. A late acceptance starts it as well, though the caller has
            // already heard kNoAnswer.
            CurrenUserInfo().last_request_time = Clock::Get().Seconds();
            GuildMembers().SaveUserSelfInfo();
            if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGuildBtn();
        }
        done(ok, message);
    };
    GuildService().SendHelpRequestWithType(kHelpEnergy, count, answered);
    CollectGuildHandle(kAskedForEnergy);
}

void GameGuildManager::HelpTeamUser(const GuildMessageInfo& request, int count, const Answer& done) {
    constexpr int kHelpSource = 59;
    // Copies the id, since `request` may be gone when the answer comes. The reward doesn't depend
    // on `done`: help confirmed after the time-out is still paid.
    const auto answered = [this, id = request.msg_id, done = Once(this, done, kCommandSecs)](bool ok,
                                                                                             text message) {
        const auto mark = [this, id] {
            // Looked up again by id, because the chat may have been cleared since, for example
            // when the player left the guild.
            GuildMessageInfo* helped = GuildMessages().GetGuildChatMsgInfoWithId(id);
            if (!helped) return;
            helped->is_helped = true;
            GuildMessages().SaveGuildChatMessages();
            is_chat_message_updated_ = true;  // if the answer came late, no tab waits for it
        };
        if (ok) {
            // The mark travels with the reward instead of being set here, as it is in the branches
            // that pay nothing.
            Pay(FindReward(GuildRewards::kHelp),
                {.sources = {.coin = kHelpSource}, .way = Payout::Silent, .mark = mark});
            Economy().RefreshUIEconomy();
            CollectGuildHandle(kHelped);
        } else if (message == kGone) {
            // The request no longer exists, so it is marked as done with, without a reward.
            mark();
        } else if (message == kNoHelpNeeded) {
            mark();
            // The service gives the same code whoever has helped, so the refreshed chat decides:
            // "1028" if the player's help is in it, "1028 full" if not. `done` still has its first
            // limit of 10 seconds: if the refusal took 8, the list has 2 left before the caller
            // hears kNoAnswer.
            return GetChatMessageList([=](bool, text) {  // fetches the player's own help, too
                done(false, GuildMessages().IsMessageHelped(id) ? kNoHelpNeeded : kOthersHelped);
            });
        }
        done(ok, message);
    };
    GuildService().HelpWithMessage(request.msg_id, request.msg_from, request.help_type, count, answered);
}

// Collecting ticks off everybody who has helped so far, so the game fetches the list of helpers first.
void GameGuildManager::CollectEnergyFromHelp(text msg_id, const Answer& done) {
    if (msg_id.empty()) return done ? done(false, {}) : void();
    // The two requests have a limit of 10 seconds each, so the caller may wait up to 20. If the
    // first fails, nothing is collected and the help stays for another try.
    QueryIncomingHelpMessageList([=, this, id = msg_id](bool ok, text message) {
        if (ok) return GuildService().CollectHelp(id, Once(this, done, kCommandSecs));
        if (done) done(false, message);
    });
}

// --- Tasks

void GameGuildManager::UpdateTaskMessageInfo() {
    if (User().is_close_game_guild_ || current_user_id_.empty()) return;
    // IsJoinedTeam() and IsTeamAdmin() below rely on what the service last reported, so the
    // refresh must be answered first. Members get help, players without a guild get invitations,
    // and a leader also gets applications.
    RefreshGuild([this](bool ok, text) {
        if (!ok) return;
        IsJoinedTeam() ? QueryIncomingHelpMessageList() : QueryIncomingInviteMessageList();
        if (IsTeamAdmin()) QueryApplyToTeamMessageList();
    });
}

void GameGuildManager::QueryApplyToTeamMessageList(const Answer& done) {
    // Made before the checks, because Once turns an empty `done` into a function that can be
    // called; the refusals then need no test.
    const Answer answer = Once(this, done, kCommandSecs);
    if (User().is_close_game_guild_ || !IsTeamAdmin()) return answer(false, {});
    const auto hear = [this](GuildMessageInfo task) {
        task.msg_team_id = CurrentUserTeamId();
        // An application gets an inbox message only if AddTaskMsg accepts it and its status is
        // still 0.
        if (GuildMessages().AddTaskMsg(task) && task.status == 0)
            Messages().GenerateMsg(kMsgGuildApplication, task.msg_id);
    };
    GuildService().GetIncommingApplications(hear, [answer](bool ok, text message) {
        if (ok) StoreTasks();
        answer(ok, message);
    });
}

// Puts one message into the inbox for each request whose help waits to be collected.
void GameGuildManager::QueryIncomingHelpMessageList(const Answer& done) {
    const Answer answer = Once(this, done, kCommandSecs);
    if (User().is_close_game_guild_) return answer(false, {});
    const auto hear = [this](GuildMessageInfo task) {
        task.msg_team_id = GuildService().GetMyGuildId();
        if (task.status != 0) task.msg_from.clear();  // collected already, perhaps on another device
        GuildMessages().AddTaskMsg(task);
        // Checks the stored task and not the one just received, as the stored one may already be
        // marked as helped. IsExistMsg keeps a second helper of the same request from adding a
        // second inbox message or report.
        const GuildMessageInfo* kept = GuildMessages().GetGuildTaskMsgInfoWithId(task.msg_id);
        if (!kept || kept->is_helped || kept->msg_from.empty() || Messages().IsExistMsg(task.msg_id)) return;
        Messages().GenerateMsg(kMsgGuildHelp, task.msg_id);
        CollectGuildHandle(kHelpArrived);
    };
    GuildService().GetIncommingHelp(hear, [answer](bool ok, text message) {
        if (ok) StoreTasks();
        answer(ok, message);
    });
}

// A player who can't open guilds yet isn't bothered with invitations.
void GameGuildManager::QueryIncomingInviteMessageList(const Answer& done) {
    const Answer answer = Once(this, done, kCommandSecs);
    if (User().is_close_game_guild_ || IsJoinedTeam() || current_user_id_.empty() ||
        !CanOpenGuildByCheckLevel())
        return answer(false, {});
    // Unlike the other tasks, an invitation keeps the guild id it came with: it is about another
    // guild, and the player has none.
    const auto hear = [](const GuildMessageInfo& task) {
        if (GuildMessages().AddTaskMsg(task) && task.status == 0)
            Messages().GenerateMsg(kMsgGuildInvitation, task.msg_id);
    };
    GuildService().GetIncommingInvitations(hear, [answer](bool ok, text message) {
        if (ok) StoreTasks();
        answer(ok, message);
    });
}

void GameGuildManager::HandleInvitation(text msg_id, bool accepts, const Answer& done) {
    // Changes no membership here: an accepted invitation reaches the record when RefreshGuild next
    // finds the new guild.
    GuildService().HandleInvitation(msg_id, accepts, Once(this, done, kCommandSecs));
}
void GameGuildManager::HandleApplyToMyTeam(text msg_id, bool accepts, const Answer& done) {
    GuildService().HandleApplication(msg_id, accepts, Once(this, done, kCommandSecs));
}

// Finding, joining, founding, running and leaving a guild.
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Guild/GuildAnswer.h"
#include "Platform/GameGuildInterface.h"

using GuildAnswer::kCommandSecs;
using GuildAnswer::kListSecs;
using GuildAnswer::Once;

namespace {

using text = GameGuildManager::text;

// Kinds of reports; the others are in GuildChat.cpp.
enum TeamReport {
    // These numbers go to CollectGuildHandle as they stand, so renumbering them would change the
    // meaning of the reports.
    kFounded = 0,
    kInvited = 1,
    kApplied = 2,
    kJoined = 3,
    kSearchedWords = 13,
    kSearchedNumber = 14,
    kRemovedMember = 15,
    kLeaderLeft = 16,
    kQuit = 21
};

void Log(const char* what, bool ok, text message) {
    Logger::Dev(kGuildTag, "%s ret = %s, msg = %s", what, ok ? "true" : "false", message.c_str());
}

// The exchange sets the flag and returns its old value, so the user info is saved only by the call
// that really changes it.
void MarkFirstGuild() {
    if (std::exchange(User().is_guild_joined_, true)) return;
    User().SaveUsrGameInfo();
}

// Pays only while the flag is unset, and hands MarkFirstGuild to the payout instead of setting the
// flag here. A player who joins a second guild with the flag set gets nothing.
void PayForFirstGuild() {
    if (User().is_guild_joined_) return;
    Pay(FindReward(GuildRewards::kFirstGuild),
        {.sources = RewardSource::kSystem, .way = Payout::Silent, .mark = MarkFirstGuild});
    Economy().RefreshUIEconomy();
}

}  // namespace

// --- Finding

void GameGuildManager::GetJoinTeamList(const Answer& done) {
    // The first callback takes one team at a time; the second ends the request. The list is saved
    // only when the whole request has succeeded.
    GuildService().GetRecommondedGuilds(
        [](const GuildTeamInfo& team) { GuildTeams().AddAvailableJoinTeam(team); },
        [done = Once(this, done, kCommandSecs)](bool ok, text message) {
            if (ok) GuildTeams().SaveGuildTeamInfos(RecordId::kGuildJoinTeams);
            done(ok, message);
        });
}

// The former results go before the request is sent, so two searches never mix, and a failed one
// doesn't leave the old hits on show.
void GameGuildManager::SearchTeam(text words, const Answer& done) {
    GuildTeams().ClearSearchedTeam();
    GuildService().SearchGuilds(
        words, [](const GuildTeamInfo& team) { GuildTeams().AddSearchedTeam(team); },
        [this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
            if (ok) CollectGuildHandle(kSearchedWords);
            done(ok, message);
        });
}

// Shares the result list with SearchTeam, so either search replaces the results of the other. Only
// the kind of report differs.
void GameGuildManager::SearchTeamWithId(text team_id, const Answer& done) {
    GuildTeams().ClearSearchedTeam();
    GuildService().SearchGuildsWithId(
        team_id, [](const GuildTeamInfo& team) { GuildTeams().AddSearchedTeam(team); },
        [this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
            if (ok) CollectGuildHandle(kSearchedNumber);
            done(ok, message);
        });
}

void GameGuildManager::RefreshMyTeamInfo(text team_id, const Answer& done) {
    // An empty `team_id` means the player's own guild. If the player has none either, there is
    // nothing to ask for and `done` gets false at once.
    const std::string id = team_id.empty() ? CurrentUserTeamId() : team_id;
    if (id.empty()) return done ? done(false, "joined_team_id null") : void();
    GuildService().GetGuildInfo(
        id, [](const GuildTeamInfo& team) { GuildTeams().AddMyTeamInfo(team); },
        [done = Once(this, done, kCommandSecs)](bool ok, text message) {
            Log("RefreshMyTeamInfo", ok, message);
            if (ok) GuildTeams().SaveGuildTeamInfos(RecordId::kGuildOwnTeam);
            done(ok, message);
        });
}

// --- Joining and founding

void GameGuildManager::JoinTeam(const GuildTeamInfo& team, const JoinAnswer& done) {
    // `team` and `done` are copied, as the answer comes after the caller's objects may be gone.
    const auto answered = [=, this, done = Once(this, done, kCommandSecs)](bool ok, text message, int code) {
        Log("JoinTeam", ok, message);
        if (ok) {
            // What is left of the former guild is cleared first; done after the next lines, the
            // clearing could take the new guild's records with it. The id is in the profile and
            // both records are saved before the members are fetched and the reward is paid.
            left_team_.clear();
            ClearInfoWhenQuitTeam();
            GuildTeams().AddMyTeamInfo(team);
            CurrenUserInfo().team_id = team.team_id;
            GuildMembers().SaveUserSelfInfo();
            GuildTeams().SaveGuildTeamInfos(RecordId::kGuildOwnTeam);
            GetMyTeamUserList();
            PayForFirstGuild();
        }
        // A success is reported with code 0 and no message, whatever the service sent along. The
        // caller below still gets the service's own code and message.
        CollectGuildHandle(kJoined, ok, ok ? 0 : code, ok ? "" : message);
        // Runs after a failure too, so the guild is read anew whichever way the request went.
        RefreshGuild();
        done(ok, message, code);
    };
    GuildService().JoinGuild(team, answered);
}

// Applying doesn't make the player a member, so neither the profile nor the stored guild changes
// here. Both outcomes are reported, a success with code 0.
void GameGuildManager::ApplyJoinTeam(const GuildTeamInfo& team, const JoinAnswer& done) {
    GuildService().ApplyJoinGuild(
        team, [this, done = Once(this, done, kCommandSecs)](bool ok, text message, int code) {
            Log("ApplyJoinTeam", ok, message);
            CollectGuildHandle(kApplied, ok, ok ? 0 : code, ok ? "" : message);
            done(ok, message, code);
        });
}

// On purpose: a founder whose gems are gone when the service answers pays nothing.
void GameGuildManager::CreatMyTeam(text name, text badge, int type, int min_level, text description,
                                   const Answer& done) {
    // Runs only after the service has confirmed the new guild. It copies the arguments, which are
    // needed again to build the local record.
    const auto founded = [=, this] {
        constexpr EGameEconomyId kPrice = 13007;
        constexpr int kSource = 23;
        GuildUserInfo& own = CurrenUserInfo();
        // The answer carries only a result and a message, so the new guild's id is asked from the
        // service here, and its creation time below. The profile is filled first because the guild
        // record takes its id and owner from it.
        own.team_id = GuildService().GetMyGuildId();
        own.role = QZRoleTypeAdmin;
        GuildMembers().SaveUserSelfInfo();
        GuildTeams().AddMyTeamInfo({.team_id = own.team_id,
                                    .team_name = name,
                                    .badge = badge,
                                    .team_owner_id = own.user_id,
                                    .description = description,
                                    .team_type = type,
                                    .team_min_level = min_level,
                                    .user_count = 1,
                                    .create_time = GuildService().GetMyGuildCTime()});
        GuildTeams().SaveGuildTeamInfos(RecordId::kGuildOwnTeam);
        EconomyList& wallet = Wallet();
        // The guild stands whether or not the gems can be taken; only the refreshed display and
        // the spending report depend on the payment.
        if (WealthPackage taken; wallet.EconomyConsumeForGem(kPrice, 1, taken)) {
            Economy().RefreshUIEconomy();
            EconomyList::CollectGemConsumeFeature(kSource,
                                                  wallet.GetEconomyInfo(kPrice)->GetConsume(kWealthGem));
        }
        // The flag is set without paying, unlike in JoinTeam. A founder who later joins another
        // guild therefore finds it set and gets no first guild reward.
        MarkFirstGuild();
        GetMyTeamUserList();
        CollectGuildHandle(kFounded);
    };
    GuildService().CreateGuildWithName(
        name, badge, type, min_level, description,
        [founded, done = Once(this, done, kCommandSecs)](bool ok, text message) {
            Log("CreateGuildWithName", ok, message);
            // The local records are written before `done` is called, so the caller already finds
            // the new guild in them.
            if (ok) founded();
            done(ok, message);
        });
}

// Changes no local record itself: after a success the new data comes in through RefreshGuild.
// `done` isn't handed to that refresh, so it tells only that the service took the change.
void GameGuildManager::ChangeMyTeamInfo(const GuildTeamInfo& team, const Answer& done) {
    GuildService().ModifyGuildInfo(team.team_id, team.team_name, team.badge, team.team_type,
                                   team.team_min_level, team.description,
                                   [this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
                                       Log("ChangeMyTeamInfo", ok, message);
                                       if (ok) RefreshGuild();
                                       done(ok, message);
                                   });
}

// --- Leaving. Until the service answers, a refresh doesn't take the missing guild for a removal.

GameGuildManager::Answer GameGuildManager::Leaving(const Answer& done) {
    // Leaving is called while the arguments of the request are built, so both marks are set before
    // the request goes out. The id has to be noted now, as the profile may lose it once the player
    // has left.
    is_leaving_ = true;
    left_team_ = CurrentUserTeamId();
    // Wrapped apart from `done`, so that the end of leaving doesn't depend on whether the caller
    // passed a callback.
    const Answer over = Once(this, Answer([this](bool, text) { is_leaving_ = false; }), kCommandSecs);
    return [=, this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
        Log("Leaving", ok, message);
        over(ok, message);
        // Only a confirmed exit clears the guild and reads the profile anew. After a failure the
        // player is still a member, so the noted id is dropped.
        if (ok) {
            Left();
            RefreshCurrentUserInfo();
        } else {
            left_team_.clear();
        }
        done(ok, message);
    };
}

void GameGuildManager::QuitTeam(const Answer& done) {
    // An admin can't take the plain way out: the call turns into a dismissal, which reports
    // kLeaderLeft instead of kQuit.
    if (IsTeamAdmin()) return DismissTeam(done);
    GuildService().QuitGuild(Leaving(done));
    // Reported when the request is sent, so it counts attempts, including those that fail.
    CollectGuildHandle(kQuit);
}

void GameGuildManager::DismissTeam(const Answer& done) {
    if (!IsTeamAdmin()) return done ? done(false, {}) : void();
    GuildService().DismissGuildCompletion(Leaving(done));
    CollectGuildHandle(kLeaderLeft);
}

// The refresh in between tells the game that the player no longer leads: if quitting fails, they can still
// quit later.
void GameGuildManager::TransferTeamAndQuitTeam(text user_id, const Answer& done) {
    if (!IsTeamAdmin()) return done ? done(false, {}) : void();
    // One answer serves all three steps: transfer, refresh and quit. The first step that fails
    // answers false and stops the chain; if all go well, it is answered through Leaving.
    const Answer answer = Once(this, done, kCommandSecs);
    GuildService().TransferGuild(user_id, [=, this](bool ok, text message) {
        Log("TransferTeamAndQuitTeam TransferGuild", ok, message);
        if (!ok) return answer(false, message);
        RefreshGuild([=, this](bool ok, text message) {
            if (!ok) return answer(false, message);
            // Leaving starts only here, so is_leaving_ isn't set by the transfer or the refresh,
            // and a failure in either has no such mark to undo.
            GuildService().QuitGuild(Leaving(answer));
        });
    });
    CollectGuildHandle(kLeaderLeft);
}

// --- Members

// If the request fails, all members are kept.
void GameGuildManager::GetMyTeamUserList(const Answer& done) {
    // Marks all stored members as gone, then relies on AddMyTeamUser to mark those sent by the
    // service as live. With A, B and C stored and only A and C sent, B stays unmarked and is
    // removed.
    GuildMembers().SetAllMyTeamUserLive(false);
    GuildService().GetGuildMembers(
        GuildService().GetMyGuildId(), [](const GuildUserInfo& user) { GuildMembers().AddMyTeamUser(user); },
        [done = Once(this, done, kListSecs)](bool ok, text message) {
            if (ok) {
                GuildMembers().RemoveNoLiveTeamUser();
                GuildMembers().SaveMyTeamUser();
            } else {
                // The list may be incomplete after a failure, so the marks are taken back instead
                // of removing those who weren't sent.
                GuildMembers().SetAllMyTeamUserLive(true);
            }
            done(ok, message);
        });
}

void GameGuildManager::GetInviteUserList(const Answer& done) {
    GuildService().GetRecommondedUsers(
        [](const GuildUserInfo& user) { GuildCandidates().AddInviteUser(user); },
        Once(this, done, kCommandSecs));
}

void GameGuildManager::InviteUserJoinMyTeam(const std::vector<std::string>& user_ids, const Answer& done) {
    // One report covers the whole request: inviting three users at once counts once.
    GuildService().InviteUser(user_ids, [this, done = Once(this, done, kCommandSecs)](bool ok, text message) {
        if (ok) CollectGuildHandle(kInvited);
        done(ok, message);
    });
}

void GameGuildManager::RemoveMyTeamUser(text user_id, const Answer& done) {
    // The id is copied because it is needed again when the answer comes. The member stays in the
    // local list until the service has confirmed the removal.
    GuildService().KickoffUser(
        user_id, [this, id = user_id, done = Once(this, done, kCommandSecs)](bool ok, text message) {
            Log("RemoveMyTeamUser", ok, message);
            if (ok) {
                GuildMembers().RemoveMyTeamUser(id);
                GuildMembers().SaveMyTeamUser();
                CollectGuildHandle(kRemovedMember);
            }
            done(ok, message);
        });
}

// The role is changed only at the service; the stored member keeps the old one until it is updated
// elsewhere. The same holds for UnsetManagerWithMyTeamUser.
void GameGuildManager::SetManagerWithMyTeamUser(text user_id, const Answer& done) {
    GuildService().SetManager(user_id, Once(this, done, kCommandSecs));
}
void GameGuildManager::UnsetManagerWithMyTeamUser(text user_id, const Answer& done) {
    GuildService().UnsetManager(user_id, Once(this, done, kCommandSecs));
}
// Doesn't check for an admin, refresh or quit, unlike TransferTeamAndQuitTeam; the caller gets the
// bare result.
void GameGuildManager::TransferTeam(text user_id, const Answer& done) {
    GuildService().TransferGuild(user_id, Once(this, done, kCommandSecs));
}

// The whole game, past the level that opens guilds, with the host's guilds. The other players do nothing
// until a test has them act.
#pragma once

#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Platform/GameGuildInterface.h"
#include "tests/game/Screen/System/SystemMenus.h"

class InGuilds : public SystemMenus {
protected:
    void SetUp() override { ASSERT_TRUE(StartOnDevice("first")); }
    bool StartOnDevice(const std::string& device) {
        if (!OnChannel::StartOn("GooglePlay", device)) return false;
        Tell("guild quiet");
        return Script("skip to 1 15\ncook level 12\nledger\nwait 1") && Guilds().IsSignedIn();
    }

    // Starts `operation` and returns its answers of the next 11 seconds, each "yes " or "no:MESSAGE ".
    template <class... Arguments>
    std::string Answer(void (GameGuildManager::*operation)(Arguments...), auto... arguments) {
        std::string answers;
        const auto note = [&answers](bool ok, const std::string& message, auto...) {
            answers += ok ? "yes " : "no:" + message + " ";
        };
        (Guilds().*operation)(arguments..., note);
        Play(11);
        return answers;
    }
    // Joins a guild, by default the open one with the most room.
    std::string Join(const std::string& guild = "3310") {
        Answer(&GameGuildManager::GetJoinTeamList);
        return Answer(&GameGuildManager::JoinTeam, *Guilds().GetTeamInfo(guild));
    }
    static std::string Stored(ERecordId record) { return Records().GetStringRecord(record); }
    static GuildUserList& Members() { return *PlayerLists::GetGuildMyTeamUserList(); }
    static GuildMessageList& Messages() { return *PlayerLists::GetGuildMessageList(); }
    static MsgList& Inbox() { return *PlayerLists::GetMsgList(); }
};

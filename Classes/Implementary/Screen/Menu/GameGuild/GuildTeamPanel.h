// One guild's banner unrolled: its figures, and what the player may do with his own.
#pragma once

#include <functional>
#include <string>

#include "Implementary/Data/Dynamic/GameGuild/GuildTeamInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Implementary/Screen/Msgbox/MsgText.h"

class GuildTeamPanel final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* board) override { board_ = board; }
    void EnterTeamInfoMenu(const GuildTeamInfo& team);
    void UpdatePanelTeamInfo(const std::string& team_id);  // it may have changed

private:
    // The way out that fits the player's place in his guild.
    struct Exit {
        MsgText question;
        std::function<void(const GameGuildManager::Answer& done)> go;
    };
    static Exit FindExit();
    void Leave(const std::string& agreed);  // the question that he has said yes to; empty: none yet
    void Show(GuildTeamInfo team);

    Node* board_ = nullptr;
};

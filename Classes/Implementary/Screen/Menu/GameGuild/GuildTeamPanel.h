// An unrolled banner with a guild's figures and, for the player's own guild, the ways to change or leave it.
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
    void UpdatePanelTeamInfo(const std::string& team_id);  // shows the latest figures

private:
    // The way out that fits the player's role in the guild.
    struct Exit {
        MsgText question;
        std::function<void(const GameGuildManager::Answer& done)> go;
    };
    static Exit FindExit();
    void Leave(const std::string& agreed);  // the question that the player has said yes to; empty: none yet
    void Show(GuildTeamInfo team);

    Node* board_ = nullptr;
};

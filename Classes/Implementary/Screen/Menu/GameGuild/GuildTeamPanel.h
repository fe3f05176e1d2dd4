// One guild's banner unrolled: its figures, and what the player may do with his own.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/GameGuild/GuildTeamInfo.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class GuildTeamPanel final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* board) override { board_ = board; }
    void EnterTeamInfoMenu(const GuildTeamInfo& team);
    void UpdatePanelTeamInfo(const std::string& team_id);  // it may have changed

private:
    void Show(GuildTeamInfo team);
    void Leave();

    Node* board_ = nullptr;
};

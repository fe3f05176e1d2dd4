// The panel in which a guild's leader changes the guild's rules.
#pragma once

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Implementary/Screen/Menu/GameGuild/GuildRules.h"

class GuildEditPanel final : public GuildPart {
public:
    explicit GuildEditPanel(GuildView& view) : GuildPart(view), rules_(view) {}
    void Bind(Node* board) override;
    void EnterEditTeamInfoMenu();

private:
    void Save();

    Node* board_ = nullptr;
    GuildRules rules_;
};

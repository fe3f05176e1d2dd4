// What guilds are good for, and the level from which the player may have one.
#pragma once

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class GuildAboutTab final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* node) override { node_ = node; }
    void Refresh() override;

private:
    Node* node_ = nullptr;
};

// Founding a guild, for gems.
#pragma once

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Implementary/Screen/Menu/GameGuild/GuildRules.h"

class GuildCreateTab final : public GuildPart {
public:
    explicit GuildCreateTab(GuildView& view) : GuildPart(view), rules_(view) {}
    void Bind(Node* node) override;
    void Refresh() override;

private:
    void Create();
    void RefreshGem();

    Node* node_ = nullptr;
    GuildRules rules_;
    // The count drawn last, from which RefreshGem works out how many gems were spent. It starts at
    // 0, so the first refresh animates no loss.
    int shown_gems_ = 0;
};

// Offers the sixteen badges. The choice goes to the GuildRules that opened the panel.
#pragma once

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Implementary/Screen/Menu/Social/PickGrid.h"

class GuildRules;

class GuildBadgePanel final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* board) override;
    void EnterChangebadgeMenu(GuildRules& rules);

private:
    void Pick(int badge);

    Node* board_ = nullptr;
    PickGrid grid_;
    int picked_ = 0;
};

// The row at the lower right of the home HUD, from right to left: cities, guild, parties, invitations.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class HudCorner : public HudPart {
public:
    explicit HudCorner(HudParts& hud);

    void RefreshData();
    void Open();
    void RefreshGuildBtn();

    // --- Parties: buttons for running ones, tips for coming ones
    void Add(Ref<Widget> party);
    std::vector<Node*> Parties() const;  // from the right
    int GetRightDownActivetyBtnNums() const { return static_cast<int>(Parties().size()); }
    void Place();
    void FollowWorld(float y);  // the parties slide with the cities' button

private:
    void RefreshInviteBtn();
    void RefreshPlayBtn();

    Node* row_ = nullptr;
    Widget *world_ = nullptr, *guild_ = nullptr, *invite_ = nullptr, *vip_ = nullptr, *play_ = nullptr;
};

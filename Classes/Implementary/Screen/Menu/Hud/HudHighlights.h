// Copies of the left list's entries that stay in sight while the list is slid out: tutorials point at them,
// and what an event collects flies to them.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class HudHighlights : public HudPart {
public:
    using HudPart::HudPart;

    Node* GetActionNode(int tag);  // highlights the entry if it isn't highlighted yet
    void HighlightOffActivityBtn(int tag);
    bool IsActivityNeedAni(int tag) const;
    bool IsFlyActionNode() const { return !copies_.empty(); }
    void ClearActionNode();
    void ShowHudAfterwards() { shows_hud_ = true; }

private:
    Node* HighlightOnActivityBtn(int tag);

    std::vector<int> tags_;
    std::vector<Ref<Node>> copies_;  // until the last highlight ends
    bool shows_hud_ = false;
};

// The level editor's signs for objective, limit and condition, each with a panel that opens at a tap and
// offers its kinds.
#pragma once

#include "Implementary/Screen/Editor/LevelParams.h"

class Node;

class LevelRules {
public:
    LevelRules(Node* info, LevelDraft& draft, LevelChanged changed);  // `info`: the layout's "Node_info"
    void Hide();                                                      // hides the panels, not the signs
    void Refresh();

private:
    void RefreshObjective();
    void ToggleCondition(int condition);

    Node* info_;  // owned by the layout
    LevelDraft& draft_;
    LevelChanged changed_;
};

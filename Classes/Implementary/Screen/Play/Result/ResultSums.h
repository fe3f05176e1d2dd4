// What a won level has earned, line by line, and the total that counts up as the bonuses fly into it.
#pragma once

#include <vector>

#include "Core/Callback.h"

class Node;
class Text;

class ResultSums {
public:
    void Bind(Node* panel);
    void Begin();        // shows the coins without bonuses
    void ShowBonuses();  // of combos and boosters
    void ShowDoubling(int coins);

    void playTurnoverChangeAction(int coins);  // counts the total up by `coins`
    void Skip() { skips_ = true; }             // a running count ends at its next step

private:
    Node* AddLine(const char* name, int coins);
    void FlyIn(const std::vector<Node*>& lines, int coins, float delay);
    void CountIncome();

    Node *panel_ = nullptr, *total_ = nullptr;
    Text* value_ = nullptr;
    std::vector<Node*> lines_;  // those shown, from the top
    int shown_ = 0, target_ = 0;
    bool skips_ = false;
};

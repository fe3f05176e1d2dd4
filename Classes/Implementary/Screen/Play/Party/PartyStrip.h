// The levels that lead to a party's next gift, as dishes in a row, with the player's pin over one of them:
// the layout part "party-strip".
#pragma once

#include "Implementary/Screen/Play/Party/PartyPlay.h"

class Node;

class PartyStrip {
public:
    void Bind(Node* strip, Node* tip) { strip_ = strip, tip_ = tip; }
    void Show(const PartyPlay& play);  // the pin stands on the level that was played
    // The pin goes to `level`, past the end if need be, and the dishes on its way change. Returns the seconds
    // until it arrives.
    float WalkTo(int level, float after_secs = 0);

private:
    Node* Dish(int level) const;
    void ShowGift();
    void Pass(int level, int next, bool forward);
    void Arrive(int level, bool forward);

    Node *strip_ = nullptr, *tip_ = nullptr;  // owned by the layout
    PartyPlay play_;
};

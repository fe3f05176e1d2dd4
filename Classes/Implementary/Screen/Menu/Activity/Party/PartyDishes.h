// Fills the cells in the row of a party's levels, the layout part "party-levels": its levels, each a dish on
// a plate, and its gifts.
#pragma once

class ActivityInfo;
class LevelInfo;
class Node;
class StaticRes;

enum class PartyDish { Eaten, Served, Covered };  // won; to play; still to come

void ShowPartyDish(Node* cell, const ActivityInfo& party, const LevelInfo& level, PartyDish dish,
                   bool is_selected);
void LiftPartyCover(Node* cell);  // from the dish that is now served
void ClearPartyCell(Node* cell);  // hides all but the cell's picture

// How a gift's box looks: open and pale once it was taken, pulsing until then.
struct PartyBox {
    const StaticRes *closed = nullptr, *open = nullptr;
    bool is_taken = false, is_due = false;
};
PartyBox BoxOf(const ActivityInfo& party, int gift);
void ShowPartyBox(Node* box, const PartyBox& gift);
void ShowPartyBox(Node* box, const ActivityInfo& party, int gift);
void ShowPartyGift(Node* cell, const PartyBox& gift);  // the cell rocks while the gift is due

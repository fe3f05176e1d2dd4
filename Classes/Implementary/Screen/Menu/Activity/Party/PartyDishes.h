// What stands in the row of a party's levels, in cells of the layout part "party-levels": its levels, each a
// dish on a plate, and its gifts.
#pragma once

class ActivityInfo;
class LevelInfo;
class Node;

enum class PartyDish { Eaten, Served, Covered };  // won; to play; still to come

void ShowPartyDish(Node* cell, const ActivityInfo& party, const LevelInfo& level, PartyDish dish,
                   bool is_selected);
void ShowPartyGift(Node* cell, const ActivityInfo& party, int gift);  // rocks while it is due
void LiftPartyCover(Node* cell);                                      // from the dish that is now served
// A gift's picture, open and pale once it was taken; breathes until then.
void ShowPartyBox(Node* box, const ActivityInfo& party, int gift);

// A bar that leads to the next gift of a party, with the levels won so far riding on it.
#pragma once

class Node;

struct GiftWay {
    int from = 0, to = 0, at = 0;  // counts of levels: of the gift before, of this one, and won
};

void ShowWayToGift(Node* track, const GiftWay& way);

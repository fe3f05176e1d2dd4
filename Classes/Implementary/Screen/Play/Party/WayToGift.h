// A bar that leads to the next gift of a party. The number of levels won so far moves along it.
#pragma once

class Node;

struct GiftWay {
    int from = 0, to = 0, at = 0;  // levels needed for the previous gift and for the next, and levels won
};

void ShowWayToGift(Node* track, const GiftWay& way);

// A reward of any length as one row, the layout part "reward-row": centred, or scrolling when it is too long.
#pragma once

#include "Implementary/GameObject/Economy/Payout.h"

class Node;

// A row that is too long scrolls by itself once, to show that it can.
void ShowRewardRow(Node* board, const Goods& goods);

// A reward of any length as one row, the layout part "reward-row": centred, or scrolling when it is too long.
#pragma once

class Node;
class RewardInfo;

// Without a reward the row is empty. One that is too long scrolls by itself once, to show that it can.
// `by_city`: its coins will be paid to the last city, else to the one shown.
void ShowRewardRow(Node* board, const RewardInfo* reward, bool by_city);

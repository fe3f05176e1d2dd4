// The bubble over a box that says what is in it. A second tap hides it. Without a prize there is none.
#pragma once

class Node;
class RewardInfo;

// `tip`: a "reward-preview" in the panel.
void TogglePrizeTip(Node* panel, Node* tip, const Node* box, const RewardInfo* prize);

// The bubble over a box that says what is in it: the layout part "prize-tip" beside the box, or in what holds
// it. Where the screen's titles leave no room above, it hangs below the box.
#pragma once

class Node;
class RewardInfo;

// A second tap closes it; see OpenTip. Without a prize there is none.
void TogglePrizeTip(Node* tip, const Node* box, const RewardInfo* prize);
void ShowPrizeTip(Node* tip, const Node* box, const RewardInfo* prize);  // to stay

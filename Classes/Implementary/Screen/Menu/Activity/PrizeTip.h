// The bubble over a box that says what is in it: the layout part "prize-tip" in the panel around the box.
// Where the screen's titles leave no room above, it hangs below the box.
#pragma once

class Node;
class RewardInfo;

// A second tap closes the bubble; see OpenTip. Does nothing if `prize` is null.
void TogglePrizeTip(Node* tip, const Node* box, const RewardInfo* prize);
void ShowPrizeTip(Node* tip, const Node* box, const RewardInfo* prize);  // the bubble stays open

// The offer of which six kinds may be open at once, each at three prices. The player sees only one.
#pragma once

class PurchaseInfo;

namespace ConventionalOffer {

// Of those that are open the oldest stays, and the others end. Answers its strategy; 0: none is open.
int KeepOldest();
PurchaseInfo* PurchaseOf(int strategy);  // at the player's price

}  // namespace ConventionalOffer

// The conventional offer. Six kinds of it may be open at once, each at three prices, but the player sees only
// one.
#pragma once

class PurchaseInfo;

namespace ConventionalOffer {

// Ends all open kinds of the offer except the oldest. Returns that one's strategy, or 0 if no kind is open.
int KeepOldest();
PurchaseInfo* PurchaseOf(int strategy);  // at the player's price

}  // namespace ConventionalOffer

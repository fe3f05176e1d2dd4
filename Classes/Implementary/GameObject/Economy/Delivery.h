// The steps by which a purchase for real money arrives, whoever reports it: the store's answer, a mail, a
// gift code, support. The payment is booked once and the goods are granted once, each in one write with the
// record of it. Only then is the store told to finish, see PurchaseList::FinishAtStore.
//
// A purchase belongs to the offer that sold it, whichever offer runs when it arrives. The product remembers
// the offer while the store works, and a mail does until it's collected.
#pragma once

#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/GameObject/Economy/Payout.h"

class PurchaseInfo;

namespace Delivery {

// Counts the money and notes the transaction. Any payment switches interstitial ads off. `receipt` goes into
// the history.
void BookPayment(PurchaseInfo& purchase, const Transaction& transaction, const std::string& receipt);
// Books a purchase that was paid in an earlier run, and sends its reports.
void BookLatePayment(PurchaseInfo& purchase, const Transaction& transaction);

// The offer that sold the purchase. If nobody noted it (an older game, another device, support), it's the
// offer whose bonus waits for this purchase, or else the first offer that lacks the purchase; offers on sale
// now come first.
Seller SellerOf(int purchase, const Seller& noted);

// The purchase's goods. The payout's mark gives the rest: the piggy bank's next grade, no ads, a month card,
// tokens.
Payout PayoutOf(const PurchaseInfo& purchase, bool is_free, Goods::Coins coins);
// Adds what the purchase brings through its offer. Returns a function that books the purchase with the offer:
// run it in the same write. `is_late`: no view of the offer is open to give its bonus, so the payout does.
Callback JoinOffer(Payout& payout, const PurchaseInfo& purchase, const Seller& seller, bool is_late);
// PayoutOf and JoinOffer in one, for purchases that arrive outside of the offer's view. The payout's mark
// also runs `mark`.
Payout LatePayoutOf(const PurchaseInfo& purchase, const Seller& noted = {}, Callback mark = {});

// The pass of a chef road that isn't running would open nothing, and the next road would ask for the money
// again. So it waits in the mailbox.
bool IsPassOfClosedRoad(int purchase);
inline constexpr EStringId kPassWaits = 100072;  // tells the player to collect the pass later

}  // namespace Delivery

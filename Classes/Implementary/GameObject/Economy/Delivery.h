// The steps by which a purchase for real money arrives, whoever reports it: the store's answer, a mail, a
// gift code, support. The payment is booked once and the goods are granted once, each in one write with what
// says so; only then is the store told to finish, see PurchaseList::FinishAtStore.
//
// A purchase belongs to the offer that sold it, whatever runs when it arrives. Its product remembers the
// offer while the store is asked, and its mail does until it is collected.
#pragma once

#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/GameObject/Economy/Payout.h"

class PurchaseInfo;

namespace Delivery {

// Counts the money and notes the transaction. Any payment ends interstitials. `receipt` stands in the
// history.
void BookPayment(PurchaseInfo& purchase, const Transaction& transaction, const std::string& receipt);
// The same for one that was paid in an earlier run, with its reports.
void BookLatePayment(PurchaseInfo& purchase, const Transaction& transaction);

// The offer that sold it. Where nobody noted that (an older game, another device, support) it is the one
// whose bonus waits for this purchase, else the first that lacks it; those on sale now come first.
Seller SellerOf(int purchase, const Seller& noted);

// Its goods. The mark gives all else that it holds: the piggy bank's next grade, no ads, a month card,
// tokens.
Payout PayoutOf(const PurchaseInfo& purchase, bool is_free, Goods::Coins coins);
// Adds what it brings through its offer. Answers what books it there, for the same write. `is_late`: no view
// of the offer waits for it, and hands out a bonus.
Callback JoinOffer(Payout& payout, const PurchaseInfo& purchase, const Seller& seller, bool is_late);
// Both at once, for who isn't in the offer's view; then the payout's mark also runs `mark`.
Payout LatePayoutOf(const PurchaseInfo& purchase, const Seller& noted = {}, Callback mark = {});

// It would open nothing now, and the next road would ask for the money again: it waits in the mailbox.
bool IsPassOfClosedRoad(int purchase);
inline constexpr EStringId kPassWaits = 100072;  // tells it

}  // namespace Delivery

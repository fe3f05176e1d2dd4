// The steps by which a purchase for real money arrives, whoever reports it: the store's answer, a mail, a
// gift code, support. The payment is booked once and the goods are granted once, each in one write with what
// says so; only then is the store told to finish, see PurchaseList::FinishAtStore.
#pragma once

#include "Implementary/GameObject/Economy/Payout.h"

class PurchaseInfo;
struct Transaction;

namespace Delivery {

// Counts the money and notes the transaction. Any payment ends interstitials. `receipt` stands in the
// history.
void BookPayment(PurchaseInfo& purchase, const Transaction& transaction, const std::string& receipt);
// The same for one that was paid in an earlier run, with its reports.
void BookLatePayment(PurchaseInfo& purchase, const Transaction& transaction);

// Its goods. The mark gives all else that it holds: the piggy bank's next grade, no ads, a month card,
// tokens.
Payout PayoutOf(const PurchaseInfo& purchase, bool is_free, Goods::Coins coins);
// Without the view that sold it: the mark also books the offer, and runs `mark`.
Payout LatePayoutOf(const PurchaseInfo& purchase, Callback mark = {});

// Then it waits: its road would open nothing, and the next one would ask for the money again.
bool IsPassOfClosedRoad(int purchase);
inline constexpr EStringId kPassWaits = 100072;  // tells it

// Notes it as bought in the offers that sell it, and starts what that starts.
void BookOffers(int purchase);

}  // namespace Delivery

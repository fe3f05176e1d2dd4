// What a view wants of a purchase for real money. One of `shown` and `failed` runs, once; a payment that
// comes after the wait for it has failed runs `shown` as well.
#pragma once

#include "Core/Callback.h"
#include "Implementary/GameObject/Economy/Payout.h"

class Node;
class PurchaseInfo;

struct PurchaseOrder {
    const PurchaseInfo* purchase = nullptr;
    Node* from = nullptr;  // where the goods fly from; it may go meanwhile
    Callback paid = {};    // books the view's offer, pass or card, in the same write as the goods
    Callback shown = {};   // when the goods have flown; not after the screen was left
    Callback failed = {};

    bool is_free = false;  // no store is asked, and no payment booked
    Goods::Coins coins = Goods::OfCityShown;
    bool flies = true;  // false: money doesn't, the view shows it in its own way
};

// The goods of a purchase that no view waits for: those of a mail or a lost order.
struct LateDelivery {
    int purchase = 0;
    Callback mark = {};  // stores that it was taken, in the same write as the goods
    Callback done = {};
};

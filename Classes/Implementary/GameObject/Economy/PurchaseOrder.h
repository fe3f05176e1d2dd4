// A purchase for real money that a view asks for. One of `shown` and `failed` runs, once. If the payment
// arrives after the game has stopped waiting, `failed` has run already, and `shown` runs as well.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/GameObject/Economy/Payout.h"

class GiftInfo;
class Node;
class PurchaseInfo;

struct PurchaseOrder {
    const PurchaseInfo* purchase = nullptr;
    const GiftInfo* offer = nullptr;  // the offer that sells it; null: the shop does
    Node* from = nullptr;             // where the goods fly from; may be removed before they fly
    Callback paid = {};               // runs in the same write as the goods, after the offer booked the sale
    Callback shown = {};              // when the goods have flown; not after the screen was left
    Callback failed = {};

    bool is_free = false;  // no store is asked, and no payment booked
    Goods::Coins coins = Goods::OfCityShown;
    bool flies = true;  // false: only props fly, and the view shows money in its own way
};

// The goods of a purchase that waited in the mailbox.
struct LateDelivery {
    int purchase = 0;
    Seller seller = {};
    Callback mark = {};  // stores that the mail was taken, in the same write as the goods
    Callback done = {};
};

// The one way in which a view sells something for real money:
//
//     StorePurchase::Start({.purchase = pack, .offer = gift, .from = button,
//                           .lock = [this] { LockButtons(); },
//                           .shown = [this] { Refill(); }, .failed = [this] { UnlockButtons(); }});
#pragma once

#include "Core/Callback.h"
#include "Implementary/GameObject/Economy/Payout.h"

class GiftInfo;
class Node;
class PurchaseInfo;

struct StorePurchase {
    const PurchaseInfo* purchase = nullptr;
    const GiftInfo* offer = nullptr;  // sells `purchase`, and records its payment; null: the shop sells it
    Node* from = nullptr;             // where the goods fly from

    // Disables the view's buttons. Skipped if the store may never answer.
    Callback lock = {};
    // Runs in the same write that stores the goods. The view may be gone already: don't use it.
    Callback paid = {};
    // Either `shown` or `failed` runs, once, unless the player has left the screen. A store that is silent
    // for too long counts as failed; if it takes the money after all, `shown` runs as well.
    Callback shown = {}, failed = {};
    bool fails_with_store = false;  // `failed` also runs when the store was down from the start

    Goods::Coins coins = Goods::OfCityShown;
    bool flies = true;  // false: only boosters fly, and the view itself shows money arriving

    // Returns false, and runs no callback, if a minor may not pay that much, the player must log in first, or
    // another purchase is under way.
    static bool Start(StorePurchase sale);
};

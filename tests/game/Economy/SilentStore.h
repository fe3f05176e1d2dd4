// The game against a store that answers only when the test says so.
#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Platform/Bridge/Entry.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/Facade/StoreProducts.h"
#include "engine/base/HostCalls.h"
#include "tests/game/Economy/EconomyFixture.h"

// Takes the store's side of the bridge away from the host. A purchase started with Buy stays open
// until Answer or Pay replies for the store, and the tokens the game consumes gather in finished
// for the test to read.
class SilentStore : public EconomyFixture {
protected:
    void SetUp() override {
        EconomyFixture::SetUp();
        Play(0.1f);  // lets the host's own store answer the game's first queries
        TakeOverStore();
    }
    // The four request methods get handlers that return an empty Value, so a request alone brings
    // the game no result. Tests that relaunch the game call this again afterwards.
    void TakeOverStore() {
        const std::string store = StoreProducts::GetPurchaseManagerPath();
        for (const char* method :
             {"purchaseItem", "purchaseSub", "queryPurchasesInApp", "queryPurchasesSubs"})
            HostCalls::Get().Register(store, method, [](const auto&) { return Value(); });
        HostCalls::Get().Register(store, "consumeAsync", [this](const HostCalls::Arguments& texts) {
            ::Run(before_finishing);
            finished.push_back(texts[0].AsText());
            return Value();
        });
    }
    static MailManager& Box() { return *MailManager::SharedMailManager(); }
    static std::string Sku(int id) {
        return Purchases().GetPurchaseInfo(id)->static_purchase()->product_id();
    }

    bool Buy(int id, Callback paid = {}, int offer = 0) {
        return StorePurchase::Start({.purchase = Purchases().GetPurchaseInfo(id),
                                     .offer = Gifts().gift(offer),
                                     .paid = paid,
                                     .shown = Count(shown),
                                     .failed = Count(failed)});
    }
    // Plays a moment after the reply, so that the game can act on it before the caller looks.
    void Answer(Entry entry, Value::List values) {
        Slot::Answer(entry, std::move(values));
        Play(0.1f);
    }
    void Pay(int id, const char* token) {
        // The order of the values is result code, product, token, order; a cancelled purchase
        // sends the same four with the last two empty.
        Answer(Entry::Purchase, {int{EPurchaseResultCode_Success}, Sku(id), token, "order"});
    }
    void CollectPurchaseMails() {
        for (const auto& mail : Box().GetMailInfos())
            if (mail->purchase_id != 0 && Box().Collect(*mail, {})) ASSERT_TRUE(Collect());
    }

    // These add up over the purchases of a test; nothing in this class resets them.
    int shown = 0, failed = 0;
    std::vector<std::string> finished;
    Callback before_finishing;
};

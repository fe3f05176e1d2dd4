// The store that this build runs in: its products, their purchase, and its later answers about them.
// PurchaseList keeps the book of purchases, EconomyManager hands out the goods.
#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <vector>

// A store may send other numbers. Only EPurchaseResultCode_Success means success.
enum EPurchaseResultCode : int {
    EPurchaseResultCode_Success,
    EPurchaseResultCode_Failure,
    EPurchaseResultCode_Cancel
};

class StoreProducts {
    using text = const std::string&;

public:
    using Ids = std::vector<std::string>;
    using OnPrice = std::function<void(text product, text price)>;
    using OnCurrency = std::function<void(text code)>;
    // Stores outside China repeat `order` as `channel_order`, and leave the last two texts empty.
    using OnPurchase = std::function<void(EPurchaseResultCode, text product, text transaction, text order,
                                          text channel_order, text product_name, text payload)>;
    using OnVerified = std::function<void(text product, bool verified, text transaction)>;
    using OnMissing = std::function<void(EPurchaseResultCode, text product, text transaction)>;
    using OnOwned = std::function<void(text json)>;

    static std::string GetPurchaseManagerPath();  // the host's class for this channel
    bool CheckBillEnvironment() const;

    // --- Products. The store answers with a price for each one that it knows, and with its currency; both
    // may come again, or never.
    void CheckPurchaseInfo(const Ids& consumables, const Ids& subscriptions, const Ids& non_consumables,
                           OnPrice on_price, OnCurrency on_currency);
    void UpdateProductPrices(text prices);

    // --- Buying. `done` runs at most once, in a later frame. A payment that arrives while no request for its
    // product waits is reported as a missing purchase.
    void PurchaseItem(text product, text name, text description, float price, text category, OnPurchase done,
                      OnVerified verified = {});
    // Tells the store that the goods are handed out, so that it may sell the product again. Stores of China
    // want all texts, the others only `transaction`, the purchase's token. `was_missing`: the goods had been
    // paid in an earlier run.
    void FinishTransactionWithId(text transaction, text product, text order, text channel_order,
                                 text product_name, text payload, bool was_missing);
    // For reports: 0, or 2 when the last answer was no success or had no order id.
    int GetPurchaseOrderVerify() const { return order_state_; }
    void SetPurchaseOrderVerify(int state) { order_state_ = state; }

    // --- Afterwards
    // Verifies one purchase at a time, on Google Play only. At the end it calls
    // PurchaseList::VerifyNextPurchase, with -1 if there is no verdict.
    void VerifyPurchaseUtil(text transaction, text product);
    void QueryPurchasesInApp(OnOwned done);     // answered once
    void QueryPurchasesSubs(OnOwned listener);  // answered as often as the store likes
    // `found` gets every purchase that was paid and not finished.
    void StartWithPurchasedTransaction(OnMissing found) { on_missing_ = std::move(found); }
    void CheckMissingPurchaseForAndroid(OnMissing found);
    // For a purchase begun on the store's own page, as on iOS. Always fails: no store served here has such a
    // page.
    void CheckIosStorePurchaseTranscation(const OnMissing& found) {
        found(EPurchaseResultCode_Failure, "", "");
    }

    // Checks the device's clock. `done` gets its seconds since 1970, -1 if it is wrong, 0 if nobody could
    // tell.
    void GetServerTime(bool in_china, std::function<void(int64_t seconds)> done);

protected:
    void ListenToStores();

private:
    void HearPurchase(EPurchaseResultCode result, text product, text transaction, text order,
                      text channel_order, text product_name, text payload);
    void HearConsumed(EPurchaseResultCode result, text transaction, int detail);
    void HearPlayVerdict(int result, text product, text transaction, int code, int state, text order);

    std::string product_in_flight_;
    OnPurchase on_purchase_;
    OnVerified on_verified_;
    OnMissing on_missing_;
    std::set<std::string> answered_;  // paid transactions that `on_purchase_` got in this run
    int order_state_ = 0;
    std::string verifying_, verifying_product_;  // the first is empty while no verification runs
};

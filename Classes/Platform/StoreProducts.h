// The products of the store that this build runs in, and the end of their purchases.
#pragma once

#include <functional>
#include <string>
#include <vector>

class StoreProducts {
public:
    using Ids = std::vector<std::string>;
    using OnPrice = std::function<void(const std::string& product, const std::string& price)>;
    using OnCurrency = std::function<void(const std::string& code)>;

    // The store answers with a price for each product that it knows, and with its currency; both may come
    // again, or never.
    void CheckPurchaseInfo(const Ids& consumables, const Ids& subscriptions, const Ids& non_consumables,
                           OnPrice on_price, OnCurrency on_currency);
    void UpdateProductPrices(const std::string& prices);
    // The goods are handed out, and the store may sell the product again. Stores of China want all texts, the
    // others the first: the purchase's token. `was_missing`: the goods had been paid in an earlier run.
    void FinishTransactionWithId(const std::string& transaction, const std::string& product,
                                 const std::string& order, const std::string& channel_order,
                                 const std::string& product_name, const std::string& payload,
                                 bool was_missing);
    static std::string GetPurchaseManagerPath();  // the host's class for this channel
};

// The products of the store that this build runs in.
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
    static std::string GetPurchaseManagerPath();  // the host's class for this channel
};

// One payment, as the store describes it. Only Chinese stores fill all texts, and need them back to finish
// the payment.
#pragma once

#include <string>

struct Transaction {
    std::string token = {}, product = {};
    std::string order = {}, channel_order = {};
    std::string product_name = {}, payload = {};

    // Identifies the payment; empty if no store took part.
    const std::string& key() const { return token.empty() ? order : token; }
};

// The offer that sold a purchase, and in which of its runs: the next may begin before the payment arrives.
struct Seller {
    int offer = 0;  // 0: the shop, or unknown
    int life = 0;

    bool operator==(const Seller&) const = default;
};

// Paid at the store, and not handed out yet.
struct MissedPurchase {
    int purchase = 0;
    Transaction transaction = {};
    Seller seller = {};
};

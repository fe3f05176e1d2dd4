// One payment as the store names it. Only stores of China fill all texts, and want them back to finish it.
#pragma once

#include <string>

struct Transaction {
    std::string token = {}, product = {};
    std::string order = {}, channel_order = {};
    std::string product_name = {}, payload = {};

    // What tells it from all others; empty when no store took part.
    const std::string& key() const { return token.empty() ? order : token; }
};

// The offer that sold a purchase, in that of its lives: by the time it is paid, the next one may have begun.
struct Seller {
    int offer = 0;  // 0: the shop, or nobody noted it
    int life = 0;

    bool operator==(const Seller&) const = default;
};

// Paid at the store, and not handed out yet.
struct MissedPurchase {
    int purchase = 0;
    Transaction transaction = {};
    Seller seller = {};
};

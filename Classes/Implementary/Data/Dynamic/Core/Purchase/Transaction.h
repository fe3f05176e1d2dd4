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

// Paid at the store, and not handed out yet.
struct MissedPurchase {
    int purchase = 0;
    Transaction transaction;
};

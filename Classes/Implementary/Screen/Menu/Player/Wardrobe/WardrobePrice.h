// What a guest or a cloth costs: coupons if it has such a price, else gems.
#pragma once

#include <string_view>

class Node;
class ShopItemInfo;

struct WardrobePrice {
    explicit WardrobePrice(const ShopItemInfo* item);
    void Show(Node* button, std::string_view text) const;  // with the picture of a coupon or a gem

    int amount = 0;  // 0: it isn't sold
    bool in_coupons = false;
};

bool HasUseForCoupons();  // true: coupons buy a cloth for a guest whom the player has

// A shop item and how many of it.
#pragma once

class ShopItemInfo;

struct GameItemInfo {
    ShopItemInfo* item = nullptr;  // owned by ShopItemList
    int num = 0;
};

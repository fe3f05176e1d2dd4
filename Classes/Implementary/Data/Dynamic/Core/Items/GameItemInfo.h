// So many of a shop item.
#pragma once

class ShopItemInfo;

struct GameItemInfo {
    ShopItemInfo* item = nullptr;  // owned by ShopItemList
    int num = 0;
};

// Shop items, unlocks and item stacks.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ShopItemInfo;

class ShopItemList : public RuntimeList {
public:
    void SaveRecords();
    void SaveItemStack();
    bool CheckItemsNeedDiscover(const std::string& cloud) const;
    ShopItemInfo* shopitem_info(int id) const;
};

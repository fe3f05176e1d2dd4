// Shop items, unlocks and item stacks.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ShopItemList : public RuntimeList {
public:
    void SaveRecords();
    void SaveItemStack();
    bool CheckItemsNeedDiscover(const std::string& cloud) const;
};

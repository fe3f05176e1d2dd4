// Shop items, unlocks and item stacks.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Core/ShopItemInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

// Owns the shop's items by id. Initialize creates them from the table, Clear empties the map, and
// shopitem_info() finds one by its row's id, so it is of use only between the two.
class ShopItemList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { items_.Clear(); }
    void SaveRecords();
    void SaveItemStack();
    bool CheckItemsNeedDiscover(const std::string& cloud) const;
    ShopItemInfo* shopitem_info(int id) const { return items_.Find(id); }

private:
    IdMap<ShopItemInfo> items_;
};

// Levels and friends ask for upgrades by naming the shop item that stands for the level to reach.
#pragma once

class ShopItemInfo;

// Whether a machine or food is there and still has to be raised to the item's level.
template <class Info>
bool IsBelow(const Info* object, const ShopItemInfo* item) {
    return object && !object->IsLevelMax() && object->IsCurShopItemLess(item);
}

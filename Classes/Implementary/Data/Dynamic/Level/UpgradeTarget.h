// Levels ask for upgrades of foods and machines by naming the shop item of each upgrade.
#pragma once

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"

// Whether a machine or food is there and still has to be raised to the item's level.
template <class Info>
bool IsBelow(const Info* object, const ShopItemInfo* item) {
    return object && !object->IsLevelMax() && object->IsCurShopItemLess(item);
}

// True if the item's food or machine is still below the item's level. For items of other kinds, both
// IsMissing and IsReached are false.
inline bool IsMissing(const ShopItemInfo& item) {
    return IsBelow(item.GetObjBaseFood(), &item) || IsBelow(item.GetObjMachine(), &item);
}
inline bool IsReached(const ShopItemInfo& item) {
    return (item.GetObjBaseFood() || item.GetObjMachine()) && !IsMissing(item);
}

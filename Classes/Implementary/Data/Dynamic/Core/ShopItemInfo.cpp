/*
 * Reads an item's icon through its shop table row; the other queries give fixed answers, false or
 * null, so callers must check the pointers.
 */
#include "Implementary/Data/Dynamic/Core/ShopItemInfo.h"

#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "engine/base/Log.h"

// Needs a row: row_ is used without a null check.
const StaticRes* ShopItemInfo::GetIconStaticRes() const { return row_->icon_static_res(); }

bool ShopItemInfo::IsObjBaseFood() const {
    NOT_BUILT("the shop's items");
    return false;
}

BaseFoodInfo* ShopItemInfo::GetObjBaseFood() const {
    NOT_BUILT("the shop's items");
    return nullptr;
}

MachineInfo* ShopItemInfo::GetObjMachine() const {
    NOT_BUILT("the shop's items");
    return nullptr;
}

EconomyInfo* ShopItemInfo::GetEconomyInfo() const {
    NOT_BUILT("the shop's items");
    return nullptr;
}

#include "Implementary/Data/Dynamic/Core/ShopItemInfo.h"

#include "engine/base/Log.h"

const StaticShopItem* ShopItemInfo::static_shop_item() const {
    NOT_BUILT("the shop's items");
    return nullptr;
}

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

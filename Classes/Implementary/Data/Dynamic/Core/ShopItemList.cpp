#include "Implementary/Data/Dynamic/Core/ShopItemList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ShopItemList)

void ShopItemList::SaveRecords() { NOT_BUILT("the list's records"); }

void ShopItemList::SaveItemStack() { NOT_BUILT("the list's records"); }

bool ShopItemList::CheckItemsNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}

ShopItemInfo* ShopItemList::shopitem_info(int id) const {
    NOT_BUILT("the shop's items");
    return nullptr;
}

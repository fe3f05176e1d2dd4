/*
 * Builds one ShopItemInfo for each row of the shop table, under the row's id.
 * CheckItemsNeedDiscover answers false whatever text it is given.
 */
#include "Implementary/Data/Dynamic/Core/ShopItemList.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ShopItemList)

void ShopItemList::Initialize() {
    // A second run starts over: the new items have a count_ of 0.
    Clear();
    for (const auto& [id, row] : StaticShopTbl::SharedStaticShopTbl()->static_shop_tbl())
        items_.Put(id, Make<ShopItemInfo>(row));
}

void ShopItemList::SaveRecords() { NOT_BUILT("the list's records"); }

void ShopItemList::SaveItemStack() { NOT_BUILT("the list's records"); }

bool ShopItemList::CheckItemsNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}

/*
 * Builds one item for each row of the coupon table and lays the stored counts over them. The
 * record holds no ids, so reading and writing both rely on the order of items_. Items don't save
 * themselves: after a change the whole list is written by SaveCouponItemsInfo.
 */
#include "Implementary/Data/Dynamic/System/Offer/CouponItemList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Static/System/StaticCouponShopTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(CouponItemList)

void CouponItemList::Initialize() {
    Clear();
    for (const auto& [id, row] :
         StaticCouponShopTbl::SharedStaticCouponShopTbl()->static_coupon_shop_items_tbl())
        items_.Put(id, Make<CouponItemInfo>(row.get()));
    // The first stored row goes to the first item, and so on. Surplus rows are ignored, and items
    // without a row keep their defaults.
    auto item = items_.begin();
    const auto read = [&](RecordFields& fields) {
        if (item != items_.end()) (item++)->second->Fields(fields);
    };
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kCouponItems), read, kRowsByBar);
}

void CouponItemList::SaveCouponItemsInfo() {
    // After Clear there is nothing to write, and saving would wipe the stored counts.
    if (items_.empty()) return;
    const auto row = [](RecordFields& fields, const auto& item) { item.second->Fields(fields); };
    Records().SetStringRecord(RecordId::kCouponItems, RecordFields::WriteRows(items_, row, kRowsByBar));
}

void CouponItemList::ClearCouponItemsInfos() {
    for (const auto& [id, item] : items_) item->ClearItemInfo();
    SaveCouponItemsInfo();
}

std::vector<CouponItemInfo*> CouponItemList::GetSortCouponItemsInfos(const std::vector<int>& ids) const {
    std::vector<CouponItemInfo*> goods;
    for (const auto& [id, item] : items_)
        if (Utils::ExistVectorElement(ids, id)) goods.push_back(item.get());
    // The partition must be stable, or the table's order would be lost within both groups.
    std::stable_partition(goods.begin(), goods.end(),
                          [](const CouponItemInfo* good) { return !good->IsOwnNumFull(); });
    return goods;
}

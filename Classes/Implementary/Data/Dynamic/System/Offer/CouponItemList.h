// The mystic shop's boosters, stored by their places in the table.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class CouponItemList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { items_.Clear(); }
    void SaveCouponItemsInfo();
    void ClearCouponItemsInfos();  // for the next shop

    CouponItemInfo* Coupon_item(int id) const { return items_.Find(id); }
    int Coupon_items_size() const { return static_cast<int>(items_.size()); }
    // The items with these ids in the table's order, but those that the player can't get any more come last.
    std::vector<CouponItemInfo*> GetSortCouponItemsInfos(const std::vector<int>& ids) const;

private:
    IdMap<CouponItemInfo> items_;
};

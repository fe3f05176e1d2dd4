// Something to pick up in a level. No level has any yet.
#pragma once

#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/StaticGoodTbl.h"

class GoodInfo : public Object {
public:
    explicit GoodInfo(const StaticGood* row) : row_(row) {}
    const StaticGood* static_good() const { return row_; }
    EGameEconomyId GetGoodEconomyId() const {
        const StaticShopItem* item =
            StaticShopTbl::SharedStaticShopTbl()->static_shop_item(row_->shop_item_id());
        return item ? item->economy_id() : 0;
    }

private:
    const StaticGood* row_;
};

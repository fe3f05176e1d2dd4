// The boosters that the mystic shop gives for its tokens.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticCouponShopItem final : public Row<StaticCouponShopItem> {
    COLUMN(int, id, "ID");
    COLUMN(int, own_num_limit, "OwnNumLimit");  // how many a player may get in one run of the shop
    COLUMN(int, cost, "Cost");
    COLUMN(int, prop_id, "PropID");
};

class StaticCouponShopTbl final : public RowTable<StaticCouponShopItem> {
public:
    StaticCouponShopTbl() : RowTable({.tag = "StaticCouponShopTbl"}) {}
    static StaticCouponShopTbl* SharedStaticCouponShopTbl();

    const StaticCouponShopItem* static_coupon_shop_item(int id) const { return Find(id); }
    const Rows& static_coupon_shop_items_tbl() const { return rows(); }
    int static_coupon_shop_items_size() const { return size(); }
};

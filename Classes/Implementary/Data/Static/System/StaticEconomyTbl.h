// What the actions of the game cost and yield.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// One action with its amounts in three currencies: coins, gems and costume coupons. Each currency
// has one column for what the action takes and one for what it gives.
class StaticEconomy final : public Row<StaticEconomy> {
    COLUMN(EGameEconomyId, id, "ID");
    COLUMN(std::string, name, "Name");  // for the table's authors
    COLUMN(int, type, "Type");          // 7 and 8: the cost can be paid repeatedly
    COLUMN(int, consume_coin, "ConsumeCoin");
    COLUMN(int, produce_coin, "ProduceCoin");
    COLUMN(int, consume_gem, "ConsumeGem");
    COLUMN(int, produce_gem, "ProduceGem");
    COLUMN(int, consume_costume_coupon, "ConsumeCostumeCoupon");
    COLUMN(int, produce_costume_coupon, "ProduceCostumeCoupon");
};

class StaticEconomyTbl final : public RowTable<StaticEconomy> {
public:
    // Unlike the shop tables, this one names channel files and an online source, so an amount can
    // differ between channels and should not be copied into code as a constant.
    StaticEconomyTbl()
        : RowTable({.tag = "StaticEconomyTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "static_economy_tbl_online",
                    .ab_stem = "static_economy_tbl",
                    .loads_once = true}) {}
    static StaticEconomyTbl* SharedStaticEconomyTbl();

    // Takes a plain number, while the column has the type `EGameEconomyId`.
    const StaticEconomy* static_economy(int id) const { return Find(id); }
    const Rows& static_economy_tbl() const { return rows(); }
    int static_economy_tbl_size() const { return size(); }
};

// When the mystic shop opens, for whom, and with which goods.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class MysticShop final : public Row<MysticShop> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    // Who may see the shop; 0: everybody.
    COLUMN(int, area_limit, "AreaLimit");                     // a row of the growth areas
    COLUMN(int, currency_limit, "CurrencyLimit");             // a language, whose currency the store must use
    COLUMN(int, progress_level_limit, "ProgressLevelLimit");  // a level to have passed
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, date_type, "DateType");
    COLUMN(std::string, date, "Date");               // two numbers, see DateType
    COLUMN(int, active_duration, "ActiveDuration");  // seconds
    COLUMN(int, life_duration, "LifeDuration");
    COLUMN(IntList, item_ids, "ItemIds");

public:
    enum DateType {
        kWeekly,    // "0|weekday", 1 is Monday
        kRotating,  // "turn|weekday": the table's rows take the weeks in turn
        kMonthly,   // "0|day"
        kYearly     // "month|day"
    };
    bool is_sub_type_amazon() const { return type_ == 0; }
    bool is_sub_type_coupon() const { return type_ == 1; }
};

class MysticShopTbl final : public RowTable<MysticShop> {
public:
    MysticShopTbl();
    static MysticShopTbl* SharedMysticShopTbl();

    const MysticShop* mystic_shop(int id) const { return Find(id); }
    const Rows& mystic_shop_tbl() const { return rows(); }
    int mystic_shop_tbl_size() const { return size(); }
};

// Everything that a player can own: levels of machines and foods, guests, props. Rows of other tables name
// the item that grants them ("ShopItemID").
#pragma once

#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticBaseFood;
class StaticMachine;
class StaticRes;

class StaticShopItem final : public Row<StaticShopItem> {
    COLUMN(EShopItemId, id, "ID");
    COLUMN(int, name_id, "NameID");
    COLUMN(int, object_id, "ObjectID");
    COLUMN(int, object_type, "ObjectType");        // EGameObjectType
    COLUMN(int, object_index, "ObjectIndex");      // the level that it grants, less 1
    COLUMN(int, object_overlap, "ObjectOverlap");  // the largest stack
    COLUMN(int, unlock_type, "UnlockType");        // where it comes from
    COLUMN(int, limit_type, "LimitType");          // 1 lasting, 2 temporary, 3 paid each time
    COLUMN(EGameEconomyId, economy_id, "EconomyID");
    COLUMN(int, icon_id, "IconID");

public:
    bool is_overlap() const { return object_overlap_ > 1; }

    // --- The object
    bool is_guest() const { return object_type_ == kGuest; }
    bool is_basefood() const { return object_type_ == kBaseFood; }
    bool is_machine() const { return object_type_ == kMachine; }
    const StaticBaseFood* static_basefood() const { return static_basefood_modify(); }
    StaticBaseFood* static_basefood_modify() const;  // null for objects of other kinds
    const StaticMachine* static_machine() const { return static_machine_modify(); }
    StaticMachine* static_machine_modify() const;
    std::string name_str() const;
    const StaticRes* icon_static_res() const;

    // --- Where it comes from
    bool is_source_from_default() const { return unlock_type_ == 0; }
    bool is_source_from_gameshopping() const {
        return unlock_type_ == 1 || unlock_type_ == 2;
    }  // 1: for coins, 2: for gems
    bool is_source_from_competitionshopping() const { return unlock_type_ == 13; }
    bool is_source_from_shopping() const {
        return is_source_from_gameshopping() || is_source_from_competitionshopping();
    }
    bool is_source_from_boutiquegift() const { return unlock_type_ == 9; }
    bool is_source_from_levelreward() const { return unlock_type_ == 10 || unlock_type_ == 11; }
    bool is_source_from_wishreward() const { return unlock_type_ == 12; }
    bool is_source_from_paper() const { return unlock_type_ == 14; }

private:
    enum { kBaseFood = 16, kMachine = 17, kGuest = 24 };
};

class StaticShopTbl final : public RowTable<StaticShopItem> {
public:
    StaticShopTbl()
        : RowTable({.tag = "StaticShopTbl",
                    .channel_files = {"_china"},
                    .online_name = "static_shop_tbl_online"}) {}
    static StaticShopTbl* SharedStaticShopTbl();

    const StaticShopItem* static_shop_item(EShopItemId id) const { return Find(id); }
    StaticShopItem* static_shop_item_modify(int id) const { return Find(id); }
    const Rows& static_shop_tbl() const { return rows(); }
    int static_shopitems_size() const { return size(); }
};

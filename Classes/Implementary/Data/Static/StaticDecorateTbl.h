// Decorations of the restaurant. Nothing loads them yet. Lists with an entry for each level start at level 1.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticDecorate final : public Row<StaticDecorate> {
    COLUMN(int, id, "ID");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, index, "Index");  // its place in the chapter, from 0
    COLUMN(EStringId, name_id, "NameID");
    COLUMN(int, condition_level_id, "ConditionLevelID");  // number of the level that allows it; 0: none
    COLUMN(IntList, decorate_time, "DecorateTime");       // seconds
    COLUMN(IntList, fee_buff, "FeeBuff");
    COLUMN(IntList, get_exp, "GetExp");  // experience points for each level of the decoration
    COLUMN(IntList, shop_item_ids, "ShopItemIds");
    COLUMN(IntList, res_ids, "ResIds");

public:
    static StaticDecorate* Create(int id);
    // Called while a developer has all maps open.
    void Unlock() { condition_level_id_ = 0; }

    int level_size() const { return static_cast<int>(get_exp_.size()); }
    int decorate_time(int index) const { return OfLevel(decorate_time_, index, "decorate_time"); }
    int fee_buff(int index) const { return OfLevel(fee_buff_, index, "fee_buff"); }
    int get_exp(int index) const { return OfLevel(get_exp_, index, "get_exp"); }
    EShopItemId shop_item_id(int index) const { return OfLevel(shop_item_ids_, index, "shop_item_id"); }
    int res_id(int index) const { return OfLevel(res_ids_, index, "res_id"); }

private:
    int OfLevel(const IntList& column, int index, const char* accessor) const;
};

class StaticDecorateTbl final : public RowTable<StaticDecorate> {
public:
    StaticDecorateTbl() : RowTable({.tag = "StaticDecorateTbl"}) {}
    static StaticDecorateTbl* SharedStaticDecorateTbl();

    const StaticDecorate* static_decorate(int id) const { return Find(id); }
    const Rows& static_decorate_tbl() const { return rows(); }
    int static_decorate_tbl_size() const { return size(); }

private:
    void OnRowRead(StaticDecorate& decoration) override;
};

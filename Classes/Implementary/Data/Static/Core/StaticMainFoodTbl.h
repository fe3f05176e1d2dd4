// The dishes that guests order. Several rows of one kind are variants of a dish: each leaves other foods out.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

class StaticMainFood final : public Row<StaticMainFood, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, party5_chapter_id, "Party5ChapterID");
    COLUMN(int, party5e_chapter_id, "Party5eChapterID");
    COLUMN(int, party9_chapter_id, "Party9ChapterID");
    COLUMN(int, party15_chapter_id, "Party15ChapterID");
    COLUMN(int, mini_chapter_id, "MiniChapterID");
    COLUMN(int, replace_id, "ReplaceID");  // the dish to order instead while one of the foods is locked
    COLUMN(int, name_id, "NameID");
    COLUMN(IntList, base_food_ids, "BaseFoodIds");  // 0: this variant leaves the food out
    COLUMN(int, level_src_limit, "LevelSrcLimit");  // a base food: unlocking it makes the dish more frequent
    COLUMN(int, level_src_num, "LevelSrcNum");      // the dish's weight once level_src_limit is unlocked
    COLUMN(IntList, bubble_tips_ids, "BubbleTipsIds");

public:
    static StaticMainFood* Create(int id = 0);

    int base_food_ids_size() const { return static_cast<int>(base_food_ids_.size()); }
    int base_food_id(int index) const;
    int bubble_tips_ids_size() const { return static_cast<int>(bubble_tips_ids_.size()); }
    int bubble_tips_ids(int index) const;

    int GetAuxiliaryBasefoodNum() const;
    bool CheckCondition(int level) const;
    // Appends the places after the first that this variant leaves free. Appends nothing if all of them are
    // free, or if any holds a food that isn't auxiliary or fails CheckCondition(level). `level` 0 skips this
    // last check.
    void GetAuxiliaryFoodNullIndexArr(IntList& out, int level) const;
};

class StaticMainFoodTbl final : public RowTable<StaticMainFood> {
public:
    StaticMainFoodTbl()
        : RowTable({.tag = "StaticMainFoodTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "static_mainfood_tbl_online",
                    .ab_stem = "static_mainfood_tbl"}) {}
    static StaticMainFoodTbl* SharedStaticMainFoodTbl();

    const StaticMainFood* static_main_food(int id) const { return Find(id); }
    StaticMainFood* static_main_food_modify(int id) const { return Find(id); }
    const Rows& static_main_food_tbl() const { return rows(); }
    int static_main_food_tbl_size() const { return size(); }
    std::string GetFoodName(int sub_type) const;  // `sub_type`: a kind of dish
};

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
    COLUMN(int, replace_id, "ReplaceID");  // ordered in its place while one of its foods is locked
    COLUMN(int, name_id, "NameID");
    COLUMN(IntList, base_food_ids, "BaseFoodIds");  // 0: this variant leaves the food out
    COLUMN(int, level_src_limit, "LevelSrcLimit");  // a base food that makes the dish more frequent...
    COLUMN(int, level_src_num, "LevelSrcNum");      // ...by so much, once it is unlocked
    COLUMN(IntList, bubble_tips_ids, "BubbleTipsIds");

public:
    static StaticMainFood* Create(int id = 0);

    int base_food_ids_size() const { return static_cast<int>(base_food_ids_.size()); }
    int base_food_id(int index) const;
    int bubble_tips_ids_size() const { return static_cast<int>(bubble_tips_ids_.size()); }
    int bubble_tips_ids(int index) const;

    int GetAuxiliaryBasefoodNum() const;
    bool CheckCondition(int level) const;
    // Places that this variant leaves free between auxiliary foods. None when all are free, when another kind
    // of food is among them, or one that isn't the newest at `level`; level 0 takes any.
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
    std::string GetFoodName(int sub_type) const;  // of a kind of dish
};

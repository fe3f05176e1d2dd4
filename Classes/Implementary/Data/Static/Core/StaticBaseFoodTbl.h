// The foods that dishes are made of. Lists with an entry for each level start at level 1.
#pragma once

#include <algorithm>
#include <initializer_list>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

using EBaseFoodMachineType = int;  // 0 to 3: the part that a machine plays for the food
using EBaseFoodResType = int;      // 0 tile, 1 cooking, 2 cooked, 3 burnt, 4 layer in a dish

class StaticBaseFood final : public Row<StaticBaseFood, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, party5_chapter_id, "Party5ChapterID");
    COLUMN(int, party5e_chapter_id, "Party5eChapterID");
    COLUMN(int, party9_chapter_id, "Party9ChapterID");
    COLUMN(int, party15_chapter_id, "Party15ChapterID");
    COLUMN(int, type, "Type");  // its kind, 1 to 33
    COLUMN(int, name_id, "NameID");
    COLUMN(int, condition_level_id, "ConditionLevelID");  // number of the level that unlocks it; 0: open
    COLUMN(int, party5_condition_level_id, "Party5ConditionLevelID");
    COLUMN(int, party9_condition_level_id, "Party9ConditionLevelID");
    COLUMN(int, party15_condition_level_id, "Party15ConditionLevelID");
    COLUMN(IntList, machine_id, "MachineID");
    COLUMN(IntList, get_exp, "GetExp");  // experience points for each level of the food
    COLUMN(IntList, shop_item_ids, "ShopItemIds");
    COLUMN(IntLists, res_ids, "ResIds");
    COLUMN(EAudioId, audio_id, "AudioID");  // -1: none
    COLUMN(IntList, ani_ids, "AniIds");
    COLUMN(int, thickness, "Thickness");  // how much higher the next layer of a dish lies

public:
    static StaticBaseFood* Create(int id = 0);
    // Called while a developer has all maps open.
    void Unlock() { condition_level_id_ = 0; }

    // --- Levels; an index is the level less 1
    int level_size() const { return static_cast<int>(get_exp_.size()); }
    int exp_total() const;
    int get_exp(int index) const;
    EShopItemId shop_item_id(int index) const;
    int shop_item_index(EShopItemId id) const;  // -1: none
    int res_size(int index) const;
    int res_id(int index, EBaseFoodResType kind) const;
    int level_res_id(int index) const;
    int ani_id(int level) const;

    int machines_num() const { return static_cast<int>(machine_id_.size()); }
    int machine_id(EBaseFoodMachineType kind) const { return machine_id_for_index(kind); }
    int machine_id_for_index(int index) const;

    // Whether this food is open at `level`, and no newer food of its chapter is.
    bool CheckCondition(int level) const;

    // --- Groups of kinds. A vector is a food that carries others; an auxiliary is added to a vector.
    bool is_vector() const { return Is({1, 3, 4, 10, 13, 14, 16, 18, 26, 27, 29}); }
    bool is_just_vector() const { return Is({1, 26, 27}); }
    bool is_process_vector() const { return Is({3, 10, 14, 18}); }
    bool is_vector_process() const { return Is({4, 13, 16}); }
    bool is_vector_process_defaultfood() const { return Is({13, 16}); }
    bool is_process_vector_2nd() const { return Is({10, 14}); }
    bool is_finished() const { return Is({6, 24, 33}); }
    bool is_process() const { return Is({2, 3, 4, 8, 10, 13, 14, 16, 18, 30}); }
    bool is_just_process() const { return Is({2, 30}); }
    bool is_auxiliary() const { return Is({5, 7, 8, 9, 12, 17, 19, 20, 25, 28}); }
    bool is_product_auxiliary() const { return Is({9, 28}); }
    bool is_same_level_auxiliary() const { return Is({19, 28}); }
    bool is_product_finshedvector() const { return Is({11, 15, 21, 22, 23, 31, 32}); }
    bool is_just_product_finshedvector() const { return Is({11, 32}); }
    bool is_product_multiple() const { return Is({15, 21, 22, 31}); }

    // --- Single kinds
    bool is_finished_auxiliary() const { return Is({7}); }
    bool is_process_auxiliary() const { return Is({8}); }
    bool is_auxiliary_matchany() const { return Is({12}); }
    bool is_process_vector_3nd() const { return Is({14}); }
    bool is_just_product_multiple() const { return Is({15}); }
    bool is_product_multiplelayer() const { return Is({16}); }
    bool is_product_auxiliarylayer() const { return Is({17}); }
    bool is_process_no_match() const { return Is({18}); }
    bool is_process_need_tutor_auxiliary() const { return Is({20}); }
    bool is_same_level_mul_product() const { return Is({21}); }
    bool is_product_multiple_auxiliary() const { return Is({22}); }
    bool is_product_processfinshedvector() const { return Is({23}); }
    bool is_finished_has_add() const { return Is({24}); }
    bool is_auxiliary_same_pos() const { return Is({25}); }
    bool is_just_auto_vector() const { return Is({26}); }
    bool is_crude_vector() const { return Is({27}); }
    bool is_product_same_level_auxiliary() const { return Is({28}); }
    bool is_product_vector_2nd() const { return Is({29}); }
    bool is_process_auxiliary2() const { return Is({30}); }
    bool is_product_multiple_diff_food_res() const { return Is({31}); }
    bool is_just_product_finshedvector_tutor() const { return Is({32}); }
    bool is_finished_raw() const { return Is({33}); }

private:
    bool Is(std::initializer_list<int> kinds) const {
        return std::find(kinds.begin(), kinds.end(), type_) != kinds.end();
    }
};

class StaticBaseFoodTbl final : public RowTable<StaticBaseFood> {
public:
    StaticBaseFoodTbl()
        : RowTable({.tag = "StaticBaseFoodTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "static_basefood_tbl_online",
                    .ab_stem = "static_basefood_tbl"}) {}
    static StaticBaseFoodTbl* SharedStaticBaseFoodTbl();

    const StaticBaseFood* static_basefood(int id) const { return Find(id); }
    StaticBaseFood* static_basefood_modify(int id) const { return Find(id); }
    const Rows& static_basefood_tbl() const { return rows(); }
    int static_basefood_tabl_size() const { return size(); }
    void GetChapterBasefoods(int chapter_id, std::vector<const StaticBaseFood*>& out, int except_id) const;

private:
    void OnRowRead(StaticBaseFood& food) override;
};

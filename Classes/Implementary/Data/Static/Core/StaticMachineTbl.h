// Kitchen machines: what each works on, and what its levels bring. Lists with an entry for each level start
// at level 1.
#pragma once

#include <algorithm>
#include <initializer_list>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

using EMachineAniIndex = int;    // 0 to 6
using EMachineAudioIndex = int;  // 0 to 3; 0 plays when making starts

class StaticMachine final : public Row<StaticMachine, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");  // its kind, 1 to 47
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, party5_chapter_id, "Party5ChapterID");
    COLUMN(int, party5e_chapter_id, "Party5eChapterID");
    COLUMN(int, party9_chapter_id, "Party9ChapterID");
    COLUMN(int, party15_chapter_id, "Party15ChapterID");
    COLUMN(int, name_id, "NameID");
    COLUMN(int, condition_level_id, "ConditionLevelID");  // number of the level that unlocks it; 0: open
    COLUMN(int, party5_condition_level_id, "Party5ConditionLevelID");
    COLUMN(int, party9_condition_level_id, "Party9ConditionLevelID");
    COLUMN(int, party15_condition_level_id, "Party15ConditionLevelID");
    COLUMN(IntList, food_ids, "FoodIds");  // base foods, or the dishes that the machine puts together
    COLUMN(FloatList, making_time, "MakingTime");
    COLUMN(IntList, making_max_num, "MakingMaxNum");
    COLUMN(int, keep_time, "KeepTime");  // seconds until finished food burns
    COLUMN(IntList, get_exp, "GetExp");  // experience points for each level of the machine
    COLUMN(IntList, shop_item_ids, "ShopItemIds");
    COLUMN(IntList, res_ids, "ResIds");
    COLUMN(IntLists, ani_ids, "AniIds");
    COLUMN(IntList, audio_ids, "AudioIds");

public:
    static StaticMachine* Create(int id = 0);
    // Called while a developer has all maps open.
    void Unlock() { condition_level_id_ = 0; }

    // --- Levels; an index is the level less 1
    int level_size() const { return static_cast<int>(get_exp_.size()); }
    bool need_levelup() const { return level_size() > 1; }
    bool is_one_level() const { return level_size() == 1; }
    int foods_size() const { return static_cast<int>(food_ids_.size()); }
    int food_id(int index) const;
    float making_time(int index) const;
    int making_max_num(int index) const;
    int making_num(int index) const { return making_max_num(index); }
    int exp_total() const;
    int get_exp(int index) const;
    EShopItemId shop_item_id(int index) const;
    int shop_item_index(EShopItemId id) const;  // -1: none
    int res_id(int index) const;
    EAudioId audio_id(EMachineAudioIndex slot) const;
    int ani_id(int level, EMachineAniIndex slot) const;
    int ani_init_id(int level) const;
    // Returns the machine's level for a food of `level`. If the food has more levels than the machine, its
    // last levels match the machine's, and the levels before them get level 1.
    int GetMachineLevelFromBasefood(int level, int basefood_level_count) const;

    // --- Dishes that a match machine can make once `level` of the chapter is open
    int GetMatchMachineMainFoodsMaxAuxiliaryNum(int level) const;
    int GetMatchMachineMainFoodsNumForNullBasefood(int level) const;

    // --- Families: each kind belongs to one
    bool is_match_machine() const { return Is({1, 6, 23, 31, 32, 33}); }
    bool is_product_machine() const {
        return Is({2, 4, 5, 8, 9, 12, 13, 18, 21, 22, 26, 29, 30, 37, 38, 46, 47});
    }
    bool is_process_machine() const { return is_process_distributed_machine() || Is({3, 39, 40}); }
    bool is_vector_machine() const { return Is({10, 27, 28}); }
    bool is_transfer_machine() const { return Is({11, 16}); }

    // --- Groups of kinds
    bool is_auto_fill_match_machine() const { return Is({6, 31}); }
    bool is_auto_fill_match_one_level_machine() const {
        return is_auto_fill_match_machine() && is_one_level();
    }
    bool is_process_product_machine() const { return Is({35, 36, 43}); }
    bool is_process_distributed_machine() const {
        return Is({7, 14, 15, 17, 19, 20, 24, 25, 34, 35, 36, 41, 42, 43, 44, 45});
    }
    bool is_process_distributed_2nd_machine() const { return Is({14, 15, 17, 19}); }
    bool is_auto_product_machine() const { return Is({4, 5, 9, 13, 38}); }
    bool is_not_auto_product_machine() const { return !is_auto_product_machine(); }
    bool is_auto_product_distributed_machine() const { return Is({5, 9}); }
    bool is_product_match_machine() const { return Is({8, 13}); }
    bool is_product_basefood_machine() const { return Is({12, 18, 21, 22, 26, 29, 30, 37, 38, 46, 47}); }
    bool is_product_multiple_machine() const { return Is({21, 26, 29}); }
    // Makes whole dishes, by itself or by hand: drinks, and foods that come out of a nozzle.
    bool pours() const { return is_product_machine() && !is_product_basefood_machine(); }
    bool is_transfer_overall_one_level_machine() const {
        return is_transfer_overall_machine() && is_one_level();
    }

    // --- Single kinds. 1, 2, 3, 10 and 11 are the plain machines of their families.
    bool is_auto_product_just_distributed_machine() const { return Is({5}); }
    bool is_auto_product_container_distributed_machine() const { return Is({9}); }
    bool is_just_product_basefood_machine() const { return Is({12}); }
    bool is_auto_product_match_machine() const { return Is({13}); }
    bool is_process_distributed_2nd_turnover_machine() const { return Is({15}); }
    bool is_transfer_overall_machine() const { return Is({16}); }
    bool is_process_distributed_2nd_vector_machine() const { return Is({17}); }
    bool is_product_process_machine() const { return Is({18}); }
    bool is_process_distributed_produce_machine() const { return Is({19}); }
    bool is_process_one_distributed_machine() const { return Is({20}); }
    bool is_product_multiple_basefood() const { return Is({21}); }
    bool is_product_multiple_layer_machine() const { return Is({22}); }
    bool is_process_no_need_match_machine() const { return Is({23}); }
    bool is_process_auto_finish_machine() const { return Is({24}); }
    bool is_process_charred_machine() const { return Is({25}); }
    bool is_product_multiple_onebyone_machine() const { return Is({26}); }
    bool is_vector_overall_machine() const { return Is({27}); }
    bool is_vector_carry_dish_machine() const { return Is({28}); }
    bool is_product_multiple_auxiliary_machine() const { return Is({29}); }
    bool is_product_auxiliary_machine() const { return Is({30}); }
    bool is_auto_order_fill__match_machine() const { return Is({31}); }
    bool is_match_same_position_machine() const { return Is({32}); }
    bool is_auto_basefood_match_machine() const { return Is({33}); }
    bool is_process_distributed_2ndTurnover_nofailed_machine() const { return Is({34}); }
    bool is_process_portions_machine() const { return Is({35}); }
    bool is_product_process_show_default_machine() const { return Is({36}); }
    bool is_product_basefood_no_submit_machine() const { return Is({37}); }
    bool is_auto_product_auxiliary_machine() const { return Is({38}); }
    bool is_process_chain_nofailed_unlimited() const { return Is({39}); }
    bool is_process_two_basefood_machine() const { return Is({40}); }
    bool is_process_distributed_two_food_ani_machine() const { return Is({41}); }
    bool is_process_distributed_nofailed_machine() const { return Is({42}); }
    bool is_process_product_no_fail_machine() const { return Is({43}); }
    bool is_process_distributed_add_update_machine() const { return Is({44}); }
    bool is_process_distributed_show_making_machine() const { return Is({45}); }
    bool is_product_multiple_layer_multi_machine() const { return Is({46}); }
    bool is_just_product_basefood_with_srcfood_machine() const { return Is({47}); }

private:
    bool Is(std::initializer_list<int> kinds) const {
        return std::find(kinds.begin(), kinds.end(), type_) != kinds.end();
    }
};

class StaticMachineTbl final : public RowTable<StaticMachine> {
public:
    StaticMachineTbl()
        : RowTable({.tag = "StaticMachineTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "static_machine_tbl_online",
                    .ab_stem = "static_machine_tbl"}) {}
    static StaticMachineTbl* SharedStaticMachineTbl();

    const StaticMachine* static_machine(int id) const { return Find(id); }
    StaticMachine* static_machine_modify(int id) const { return Find(id); }
    const Rows& static_machine_tbl() const { return rows(); }
    int static_machine_tbl_size() const { return size(); }

private:
    void OnRowRead(StaticMachine& machine) override;
};

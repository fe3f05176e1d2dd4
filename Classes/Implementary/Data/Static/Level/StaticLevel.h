// One level of a chapter, with the rules of each of its grades. A level is played in grades 1 to 3, which
// callers name by the progress that they bring: 1, 2 or 3. Nearly every column holds one value, or one list,
// for each grade.
#pragma once

#include <algorithm>
#include <string>

#include "Implementary/Data/Static/Core/BinaryRow.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/PerGrade.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

class StaticChapter;
class StaticRes;
class StaticShopItem;

enum ELevelObjectiveType { kObjectiveTurnover = 1, kObjectiveFee, kObjectiveFood, kObjectiveCombo };
enum ELevelLimitType { kLimitDuration = 1, kLimitGuests };

class StaticLevel final : public BinaryRow<StaticLevel, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, level_id, "LevelID");    // its number in the chapter, from 1
    COLUMN(int, fee_ratio, "FeeRatio");  // the full tip, in percent of what an order pays
    COLUMN(int, fee_waiting_weight,
           "FeeWaitingWeight");                // percent of the patience in which the tip runs down
    COLUMN(PerGrade<int>, get_key, "GetKey");  // 1: passing the grade earns a key
    COLUMN(PerGrade<int>, get_photo, "GetPhoto");
    COLUMN(PerGrade<int>, get_exp, "GetExp");
    COLUMN(PerGrade<int>, incomes, "Incomes");  // one for each grade: says how many grades there are
    COLUMN(PerGrade<int>, prefab_incomes, "PrefabIncomes");
    COLUMN(PerGrade<float>, move_time, "MoveTime");
    COLUMN(PerGrade<float>, mission_time, "MissionTime");
    COLUMN(PerGrade<int>, foods_size, "FoodsSize");        // dishes of all orders together
    COLUMN(PerGrade<int>, missions_size, "MissionsSize");  // orders
    COLUMN(PerGrade<int>, objective_type, "ObjectiveType");
    COLUMN(PerGrade<int>, objective, "Objective");
    COLUMN(PerGrade<int>, limit_type, "LimitType");
    COLUMN(PerGrade<float>, limit, "Limit");  // seconds or guests
    COLUMN(PerGrade<int>, condition_type, "ConditionType");
    COLUMN(PerGrade<int>, revive_times, "ReviveTimes");
    COLUMN(PerGrade<float>, appear, "Appear");
    COLUMN(PerGrade<int>, cell_max_size, "CellMaxSize");  // dishes of the largest order
    COLUMN(PerGrade<int>, start_time, "StartTime");
    COLUMN(PerGrade<float>, waiting_time, "WaitingTime");
    COLUMN(PerGrade<float>, recover_time, "RecoverTime");  // patience that a served dish gives back
    COLUMN(PerGrade<int>, failed_reference, "FailedReference");
    COLUMN(PerGrade<int>, keep_time_offsets, "KeepTimeOffsets");
    COLUMN(PerGrade<int>, level_reward, "LevelReward");
    COLUMN(PerGrade<IntList>, role_ids, "RoleIds");
    COLUMN(PerGrade<IntList>, levels_flow_params, "LevelsFlowParams");
    COLUMN(PerGrade<IntList>, levels_k_params, "LevelsKParams");
    COLUMN(PerGrade<IntList>, src_ids, "SrcIds");
    COLUMN(PerGrade<IntList>, targets_ids, "TargetsIds");  // shop items that the level asks for
    COLUMN(PerGrade<IntList>, prefer_ids, "PreferIds");
    COLUMN(PerGrade<IntList>, src_add_ids, "SrcAddIds");
    COLUMN(PerGrade<IntList>, difficulty_minus, "DifficultyMinus");  // failures at which the limit is eased

public:
    // The test group whose data changed the row last; 0: none.
    int ab_test_group_id() const { return ab_test_group_id_; }
    void set_ab_test_group_id(int group) { ab_test_group_id_ = group; }

    // CopyEditedFrom copies what the level editor changes, CopyForEditorFrom also the level's ids and times.
    void CopyEditedFrom(const StaticLevel& level);
    void CopyForEditorFrom(const StaticLevel& level);

    // --- Grades. A grade that the level lacks is logged, and reads as 0 or empty.
    int grade_num() const { return static_cast<int>(incomes_.size()); }
    static int grade_index(int progress);
    // The most orders, and dishes, that a level can have: all are made when it starts.
    static constexpr int kMostOrders = 1000;

    int exp(int progress) const { return Of(get_exp_, progress, "exp"); }
    int income(int progress) const { return Of(incomes_, progress, "income"); }
    int prefab_income(int progress) const { return Of(prefab_incomes_, progress, "prefab_income"); }
    int food_size(int progress) const {
        return std::min(Of(foods_size_, progress, "food_size"), kMostOrders);
    }
    int mission_size(int progress) const {
        return std::min(Of(missions_size_, progress, "mission_size"), kMostOrders);
    }
    int cell_max(int progress) const { return Of(cell_max_size_, progress, "cell_max"); }
    int revive(int progress) const { return Of(revive_times_, progress, "revive"); }
    int level_reward2(int progress) const { return Of(level_reward_, progress, "level_reward"); }
    int level_objective_type(int progress) const {
        return Of(objective_type_, progress, "level_objective_type");
    }
    int level_objective(int progress) const { return Of(objective_, progress, "level_objective"); }
    int level_limit_type(int progress) const { return Of(limit_type_, progress, "level_limit_type"); }
    float level_limit(int progress) const { return Of(limit_, progress, "level_limit"); }
    int level_condition_type(int progress) const {
        return Of(condition_type_, progress, "level_condition_type");
    }
    int level_failed_reference(int progress) const {
        return Of(failed_reference_, progress, "level_failed_reference");
    }
    float level_start_time(int progress) const {
        return static_cast<float>(Of(start_time_, progress, "level_start_time"));
    }
    float waiting_time(int progress) const { return Of(waiting_time_, progress, "waiting_time"); }
    float recover_time(int progress) const { return Of(recover_time_, progress, "recover_time"); }
    float appear(int progress) const { return Of(appear_, progress, "appear"); }
    float guest_move_time(int progress) const { return Of(move_time_, progress, "guest_move_time"); }
    float mission_time(int progress) const { return Of(mission_time_, progress, "mission_time"); }

    bool is_key(int progress) const { return Gives(get_key_, progress); }
    bool is_photo(int progress) const { return Gives(get_photo_, progress); }
    bool is_gem(int progress) const { return level_reward2(progress) > 0; }

    // --- Lists of a grade
    const IntList& target_ids(int progress) const { return Of(targets_ids_, progress, "target_ids"); }
    const IntList& prefer_ids(int progress) const { return Of(prefer_ids_, progress, "prefer_ids"); }
    const IntList& src_ids(int progress) const { return Of(src_ids_, progress, "src_ids"); }
    const IntList& src_add_ids(int progress) const { return Of(src_add_ids_, progress, "src_add_ids"); }
    IntList level_role_ids(int progress) const { return Of(role_ids_, progress, "level_role_ids"); }
    int target_ids_size(int progress) const { return static_cast<int>(target_ids(progress).size()); }
    int prefer_ids_size(int progress) const { return static_cast<int>(prefer_ids(progress).size()); }
    int level_role_num(int progress) const {
        return static_cast<int>(Of(role_ids_, progress, "level_role_num").size());
    }
    bool exist_target_id(int progress, int id) const { return Count(target_ids(progress), id) > 0; }
    bool exist_prefer_id(int progress, int id) const { return Count(prefer_ids(progress), id) > 0; }
    bool exist_src_id(int progress, int id) const { return Count(src_ids(progress), id) > 0; }
    bool exist_src_add_id(int progress, int id) const { return Count(src_add_ids(progress), id) > 0; }
    bool is_level_role_exist(int progress, int id) const { return Count(level_role_ids(progress), id) > 0; }
    int src_add_id_num(int progress, int id) const { return Count(src_add_ids(progress), id); }
    int target_id(int progress, int index) const { return EntryAt(target_ids(progress), index, "target_id"); }
    int level_role_id(int progress, int index) const {
        return EntryAt(Of(role_ids_, progress, "level_role_id"), index, "level_role_id");
    }
    int prefer_id(int progress, int index = 0) const { return EntryOr0(prefer_ids(progress), index); }

    int levels_flow_param(int progress, int flow) const;  // EUserLevelsFlowType 0 to 9
    // One end of the range in which a value may be shifted for a player. `kind` 0 and 1: both ends for the
    // objective; 2 and 3: the limit; 4 and 5: the waiting time; 6 and 7: the appear time.
    int levels_k_param(int progress, int kind) const {
        return EntryOr0(EntryOr0(levels_k_params_, grade_index(progress)), kind);
    }
    int difficulty_minu(int progress, int kind) const {
        return EntryOr0(EntryOr0(difficulty_minus_, grade_index(progress)), kind);
    }
    IntList difficulty_minusVector(int progress) const {
        return EntryOr0(difficulty_minus_, grade_index(progress));
    }

    // --- By the grades that the player has passed, 0 to 3: the value of the next grade; with 3, of the last
    int level_reward(int passed) const { return OfPassed(level_reward_, passed, "level_reward"); }
    int keep_time_offset(int passed) const {
        return OfPassed(keep_time_offsets_, passed, "keep_time_offset");
    }
    int revive_time(int index) const { return EntryOr0(revive_times_, index); }

    // --- The whole level
    bool exsit_key() const { return key_progress() <= 3; }
    int key_progress() const { return FirstGradeWith1(get_key_); }  // 4: no grade earns a key
    int photo_progress() const { return FirstGradeWith1(get_photo_); }
    int exp_total(int progress) const;  // of all grades up to `progress`; 4: of the whole level
    float GetFeeRatio() const { return static_cast<float>(fee_ratio_) / 100; }
    int GetFee(int amount, int percent) const;
    // Whether `condition` makes the grade fail, alone or besides other conditions.
    bool is_level_condition(int progress, int condition) const;

    // --- Neighbours
    const StaticChapter* GetStaticChapter() const;
    const StaticLevel* GetPreLevel() const;
    // The nearest earlier level whose grade 1 has this objective type.
    const StaticLevel* GetPreTypeLevel(int objective_type) const;

    // --- What the targets mean for play
    // Append the role ids of the target guests: preferred ones first, then by falling object_index.
    void GetGuestIdsForTarget(int progress, IntList& guest_ids) const;
    void GetGuestIdsForTarget(int progress, IntList& guest_ids,
                              std::vector<const StaticShopItem*>& items) const;
    bool exist_prefer_obj_id(int progress, int object_id) const;
    float GetExpectationMissionCellNum(int progress) const;  // dishes in an average order
    float GetMatchMachineMoreNum(int progress) const;
    bool HasMatchMachineMoreNum(int progress) const { return GetMatchMachineMoreNum(progress) > 0; }
    int GetMatchFoodsMoreMashupNum(int progress) const;
    bool HasMatchFoodsMoreMashupNum(int progress) const { return GetMatchFoodsMoreMashupNum(progress) > 1; }
    float CheckIntentionMissionAppearTime(int progress, float time, bool flag) const;

    // --- Icons; null for a kind without one
    const StaticRes* level_objective_icon(int progress) const;
    const StaticRes* level_limit_icon(int progress) const;
    const StaticRes* level_limit_icon_big(int progress) const;
    const StaticRes* level_condition_icon(int progress) const;
    const StaticRes* level_condition_icon_big(int progress) const;
    static const StaticRes* level_condition_icon_res(int condition);

    // --- For developers
    std::string level_title_str(int progress) const;
    std::string level_name_str(int progress) const;
    std::string level_limit_str(int progress) const;
    std::string level_data_str(int progress) const;

private:
    // The entry of the grade; `accessor` is for the log.
    template <class T>
    const T& Of(const PerGrade<T>& column, int progress, const char* accessor) const {
        const int grade = grade_index(progress);
        CheckGrade(grade, accessor);
        return EntryOr0(column, grade);
    }
    int OfPassed(const PerGrade<int>& column, int passed, const char* accessor) const;
    void CheckGrade(int grade, const char* accessor) const;
    int FirstGradeWith1(const PerGrade<int>& column) const;
    bool Gives(const PerGrade<int>& column, int progress) const {
        const int grade = grade_index(progress);
        return grade < grade_num() && EntryOr0(column, grade) == 1;
    }
    static int Count(const IntList& list, int id);

    int ab_test_group_id_ = 0;
};

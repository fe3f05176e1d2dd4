/*
 * Works out a level's values for one grade from its columns. Of turns a progress into an index
 * with grade_index, has CheckGrade log a grade that the level lacks, and reads the column.
 * Questions about targets lead from shop item ids through StaticShopTbl to guests and machines;
 * those about neighbours follow the chapter's level order through StaticChapterTbl and
 * StaticLevelTbl. Those tables must be loaded before such calls. Results are worked out anew on
 * each call, and only the two copy methods here change the row.
 */
#include "Implementary/Data/Static/Level/StaticLevel.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"

namespace {

const StaticShopItem* ShopItem(EShopItemId id) {
    return StaticShopTbl::SharedStaticShopTbl()->static_shop_item(id);
}

// Targets that are no shop item or have no machine are skipped. An id listed twice gives its
// machine twice, and the counts below then include both.
std::vector<const StaticMachine*> TargetMachines(const IntList& targets) {
    std::vector<const StaticMachine*> machines;
    for (int id : targets)
        if (const StaticShopItem* item = ShopItem(id))
            if (const StaticMachine* machine = item->static_machine()) machines.push_back(machine);
    return machines;
}

}  // namespace

int StaticLevel::grade_index(int progress) {
    if (progress < 0 || progress > 3) LogFault("grade_index: no grade belongs to progress %d", progress);
    // Progress 0 reads as grade 1 without a log entry; 5 is logged and reads as grade 3.
    return std::clamp(progress - 1, 0, 2);
}

void StaticLevel::CheckGrade(int grade, const char* accessor) const {
    // Only logs: the caller reads on, and EntryOr0 covers the missing entry. The log counts grades
    // from 1, the index from 0.
    if (grade >= grade_num())
        LogFault("level %d: %s of grade %d, it has %d", id_, accessor, grade + 1, grade_num());
}

int StaticLevel::OfPassed(const PerGrade<int>& column, int passed, const char* accessor) const {
    if (passed < 0 || passed > 3) LogFault("level %d: %s by a grade of %d", id_, accessor, passed);
    // The number of passed grades is already the index of the next one: 1 passed reads index 1,
    // which is grade 2. So grade_index, which subtracts 1, doesn't fit here.
    const int grade = std::min(passed, 2);
    CheckGrade(grade, accessor);
    return EntryOr0(column, grade);
}

int StaticLevel::FirstGradeWith1(const PerGrade<int>& column) const {
    for (int grade = 0; grade < std::min(grade_num(), 3); ++grade)
        if (EntryOr0(column, grade) == 1) return grade + 1;
    // 4 is one above the highest grade, so exsit_key can test for 3 or less.
    return 4;
}

int StaticLevel::Count(const IntList& list, int id) {
    return static_cast<int>(std::count(list.begin(), list.end(), id));
}

int StaticLevel::levels_flow_param(int progress, int flow) const {
    const IntList& params = Of(levels_flow_params_, progress, "levels_flow_param");
    if (flow < 0 || flow > 9) LogFault("levels_flow_param: no kind is %d", flow);
    return EntryOr0(params, flow);
}

int StaticLevel::exp_total(int progress) const {
    // With 10, 20 and 30, progress 2 gives 30 and progress 4 gives 60. The smaller of both counts
    // is used below, so a short column isn't read past its end.
    const size_t grades = progress == 4 ? get_exp_.size() : static_cast<size_t>(grade_index(progress) + 1);
    return std::accumulate(get_exp_.begin(), get_exp_.begin() + std::min(grades, get_exp_.size()), 0);
}

// Halves are rounded up, and whoever tips gives at least 1.
int StaticLevel::GetFee(int amount, int percent) const {
    // Must come before the minimum of 1 below, or guests who don't tip would still pay 1.
    if (percent < 1 || fee_ratio_ < 1) return 0;
    const float exact = GetFeeRatio() * static_cast<float>(amount) * static_cast<float>(percent) / 100;
    const float whole = std::trunc(exact);
    // With a fee_ratio of 50 and 50 percent, an amount of 30 gives 7.5 and so 8, while an amount
    // of 1 gives 0.25 and is lifted to 1.
    return std::max(1, static_cast<int>(whole) + (exact >= whole + 0.5f ? 1 : 0));
}

const StaticChapter* StaticLevel::GetStaticChapter() const {
    return StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(chapter_id_);
}

const StaticLevel* StaticLevel::GetPreLevel() const {
    const StaticChapter* chapter = GetStaticChapter();
    const int place = chapter ? chapter->level_index(id_) : 0;
    // Covers three cases: no chapter, the first level of the chapter, and a level that the chapter
    // doesn't list (-1).
    if (place <= 0) return nullptr;
    return StaticLevelTbl::SharedStaticLevelTbl()->static_level(chapter->level_cls_id(place - 1));
}

const StaticLevel* StaticLevel::GetPreTypeLevel(int objective_type) const {
    const StaticChapter* chapter = GetStaticChapter();
    if (!chapter) return nullptr;
    // For a level that the chapter doesn't list this starts at -2, so the loop doesn't run and the
    // result is null.
    for (int place = chapter->level_index(id_) - 1; place >= 0; --place) {
        const StaticLevel* level =
            StaticLevelTbl::SharedStaticLevelTbl()->static_level(chapter->level_cls_id(place));
        if (level && level->level_objective_type(1) == objective_type) return level;
    }
    return nullptr;
}

void StaticLevel::GetGuestIdsForTarget(int progress, IntList& guest_ids) const {
    std::vector<const StaticShopItem*> items;
    GetGuestIdsForTarget(progress, guest_ids, items);
}

void StaticLevel::GetGuestIdsForTarget(int progress, IntList& guest_ids,
                                       std::vector<const StaticShopItem*>& items) const {
    std::vector<const StaticShopItem*> guests;
    for (int id : target_ids(progress))
        if (const StaticShopItem* item = ShopItem(id); item && item->is_guest()) guests.push_back(item);
    // A preferred guest with index 5 comes before others with 7 and 3, which follow in that order.
    // The sort is stable, so guests that tie keep the order of the targets.
    std::stable_sort(guests.begin(), guests.end(), [&](const StaticShopItem* a, const StaticShopItem* b) {
        const bool prefers_a = exist_prefer_id(progress, a->id()),
                   prefers_b = exist_prefer_id(progress, b->id());
        return prefers_a != prefers_b ? prefers_a : a->object_index() > b->object_index();
    });
    // Both lists grow by the same guests in the same order, but guest_ids gets object ids and
    // items the shop items.
    for (const StaticShopItem* guest : guests) guest_ids.push_back(guest->object_id());
    items.insert(items.end(), guests.begin(), guests.end());
}

// prefer_ids holds shop item ids, so each must be looked up before its object id can be compared.
bool StaticLevel::exist_prefer_obj_id(int progress, int object_id) const {
    const IntList& ids = prefer_ids(progress);
    return std::any_of(ids.begin(), ids.end(), [&](int id) {
        const StaticShopItem* item = ShopItem(id);
        return item && item->object_id() == object_id;
    });
}

float StaticLevel::GetExpectationMissionCellNum(int progress) const {
    const int orders = mission_size(progress);
    // Without orders the average is 0 rather than a division by zero; 12 dishes in 5 orders give
    // 2.4.
    return orders == 0 ? 0 : static_cast<float>(food_size(progress)) / static_cast<float>(orders);
}

float StaticLevel::GetMatchMachineMoreNum(int progress) const {
    float sum = 0;
    for (const StaticMachine* machine : TargetMachines(target_ids(progress)))
        if (machine->is_match_machine() || machine->is_product_match_machine())
            sum += machine->GetMatchMachineMainFoodsMaxAuxiliaryNum(level_id_) < 2 ? 0.5f : 1.0f;
    // The first two points are free: three full machines and a half one make 3.5 and return 1.5,
    // while two full ones return 0.
    return std::max(sum - 2, 0.0f);
}

int StaticLevel::GetMatchFoodsMoreMashupNum(int progress) const {
    const auto machines = TargetMachines(target_ids(progress));
    return static_cast<int>(
        std::count_if(machines.begin(), machines.end(), [&](const StaticMachine* machine) {
            return machine->GetMatchMachineMainFoodsNumForNullBasefood(level_id_) > 0;
        }));
}

float StaticLevel::CheckIntentionMissionAppearTime(int progress, float time, bool) const {
    // A time of about 0 stands for the grade's own mission_time, which then goes through the same
    // limits.
    if (std::abs(time) <= 0.0001f) time = mission_time(progress);
    const float longest = HasMatchMachineMoreNum(progress) ? 5.0f : 3.5f;
    // Keeps the time between 2 and `longest`, then rounds to hundredths by adding half of one and
    // cutting: 2.347 becomes 2.35, 2.344 becomes 2.34.
    return std::trunc((std::clamp(time, 2.0f, longest) + 0.005f) * 100) / 100;
}

// Incomes stay as they are, and with them grade_num(): copied entries beyond this row's own grades
// don't add a grade.
void StaticLevel::CopyEditedFrom(const StaticLevel& level) {
    get_exp_ = level.get_exp_;
    objective_type_ = level.objective_type_;
    objective_ = level.objective_;
    limit_type_ = level.limit_type_;
    limit_ = level.limit_;
    condition_type_ = level.condition_type_;
    foods_size_ = level.foods_size_;
    missions_size_ = level.missions_size_;
    revive_times_ = level.revive_times_;
    appear_ = level.appear_;
    cell_max_size_ = level.cell_max_size_;
    src_ids_ = level.src_ids_;
    targets_ids_ = level.targets_ids_;
    role_ids_ = level.role_ids_;
}

void StaticLevel::CopyForEditorFrom(const StaticLevel& level) {
    CopyEditedFrom(level);
    id_ = level.id_;
    chapter_id_ = level.chapter_id_;
    level_id_ = level.level_id_;
    start_time_ = level.start_time_;
    waiting_time_ = level.waiting_time_;
    recover_time_ = level.recover_time_;
    fee_waiting_weight_ = level.fee_waiting_weight_;
}

/*
 * Turns the grade's row into the numbers, times and ranges that the level editor asks for, and
 * picks dishes for a hard last order. Most answers combine values of row() for the current grade
 * with the incomes in src_foods_, so the sources must be filled and sorted, cheapest first, before
 * the ranges or the last order are asked for. CountMissionsFoodsSizeForSrcFoods() is the one step
 * here that changes the object: it stores an income that the later fee calculation uses instead of
 * the grade's own.
 */
#include <cmath>

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/layout/Layout.h"

namespace {

// Rounds up: 10 dishes at 4 each need (10 + 3) / 4 = 3. A divisor of 0 or less gives 0 rather than
// a division by zero.
int DivideUp(int total, int each) { return each > 0 ? (total + each - 1) / each : 0; }
CustomLevelData::Range Only(int value) { return {value, value}; }

// Adds `count` dishes: from the last to the first, then from the last again.
void AddFromEnd(const CustomLevelData::Foods& foods, int count, CustomLevelData::Foods& out) {
    // On a list sorted by income this takes the dearest first: 5 out of a, b, c gives c, b, a, c,
    // b. An empty list adds nothing, which also keeps the modulo from dividing by zero.
    for (int i = 0; i < count && !foods.empty(); ++i) out.push_back(foods.rbegin()[i % std::ssize(foods)]);
}

}  // namespace

// --- The grade's numbers

int CustomLevelData::GetLevelIncome() const { return row().income(progress_); }
int CustomLevelData::GetLevelPrefabIncome() const { return row().prefab_income(progress_); }
int CustomLevelData::GetCurLevelMissionsSize() const { return row().mission_size(progress_); }
int CustomLevelData::GetCurLevelFoodsSize() const { return row().food_size(progress_); }
int CustomLevelData::GetLevelCellMaxSize() const { return row().cell_max(progress_); }
float CustomLevelData::GetLevelMissionFoodsNumAvg() const {
    return row().GetExpectationMissionCellNum(progress_);
}
float CustomLevelData::GetMissionEnterDurationNative() const { return row().guest_move_time(progress_); }

float CustomLevelData::GetMissionEnterSpeedNative() const {
    constexpr float kLeastSecs = 0.01f;
    // The floor keeps a move time of 0 from dividing by zero.
    return kEditorSize.x / std::max(GetMissionEnterDurationNative(), kLeastSecs);
}

int CustomLevelData::GetLevelComboIncomeMax(int dishes) const {
    return chapter() ? chapter()->static_chapter()->combo_value_max(dishes) : 0;
}

// --- Incomes and times for the editor

int CustomLevelData::GetNeedLevelProgressID() const { return IsInEditor() ? editor_progress_id : 0; }

// The custom income comes from CountMissionsFoodsSizeForSrcFoods() and stays until a reset or
// another count replaces it. With `recompute` the grade's income is returned, but the custom one
// isn't erased.
int CustomLevelData::GetCurLevelMissionsIncome(bool recompute) const {
    return !recompute && HasCustomMissionsFoodsIncome() ? custom_missions_income_ : GetLevelIncome();
}

int CustomLevelData::GetLevelMissionsFeeValue(int percent, bool enabled) const {
    return enabled ? level_info_->GetFee(GetCurLevelMissionsIncome(false), percent) : 0;
}

int CustomLevelData::GetLevelAdjustTurnover() const {
    const int turnover = GetLevelIncome() + GetLevelComboExpectationValue();
    // Rounds down to a multiple of 5 up to 1000 and of 10 above it: 987 becomes 985, and 1234
    // becomes 1230.
    return turnover - turnover % (turnover <= 1000 ? 5 : 10);
}

// Searches for the count of dishes whose average income meets the turnover objective. It has to
// search because the combo value taken off the objective depends on the count itself. For an
// objective of 300, no combo value and an average of 15, starting at 10, it tries 15, 17, 18, 19
// and 20, where needed and tried agree.
int CustomLevelData::CountMissionsFoodsSizeForSrcFoods(int dishes, int direction) {
    enum { kUp = 1, kDown };
    // These cases return the count as it came and leave the custom income alone. The last test
    // also protects the division by the average below.
    if (dishes < 6 || dishes >= 100 || !level_info_->IsObjectiveTurnoverType(progress_) ||
        GetSrcFoodIncomeAvg() <= 0)
        return dishes;
    const int target = row().level_objective(progress_) - GetCustomComboValue(dishes);
    const int needed = static_cast<int>(std::ceil(static_cast<float>(target) / GetSrcFoodIncomeAvg()));
    const int gap = std::abs(needed - dishes), step = gap < 4 ? 1 : gap / 2;
    // Passing the direction on keeps the search from swinging back and forth. Once it has gone up
    // it never goes down, so a step too far ends it with the count needed there.
    if (dishes < needed && direction != kDown) return CountMissionsFoodsSizeForSrcFoods(dishes + step, kUp);
    if (needed < dishes && direction != kUp) return CountMissionsFoodsSizeForSrcFoods(dishes - step, kDown);
    custom_missions_income_ = target;
    return needed;
}

float CustomLevelData::GetCustomAppearTime(bool native) const {
    constexpr float kLongest = 5;
    // Only the row's own value may exceed the cap: 7 seconds count as 5 unless `native` is set.
    return native ? row().appear(progress_) : std::min(row().appear(progress_), kLongest);
}

float CustomLevelData::GetCustomMissionTime() const { return row().mission_time(progress_); }

float CustomLevelData::GetCustomMissionIntervalTime(bool native) const {
    // Orders follow each other by the longer of the two times, so with 3 seconds for a mission and
    // 5 to appear the interval is 5.
    return std::max(GetCustomMissionTime(), GetCustomAppearTime(native));
}

// One entrance, an interval between each two guests, and the time of the last mission. With 10
// guests, 2 seconds to enter, an interval of 5 and a mission time of 3 that is 2 + 45 + 3 = 50.
float CustomLevelData::GetLevelDuration(int orders, bool native) const {
    // Counts guests by orders and not by the limit, because GetCustomLevelLimit() derives a limit
    // from this very duration.
    const auto gaps = static_cast<float>(GetLevelGuestNum(orders, false) - 1);
    return std::ceil(GetMissionEnterDurationNative() + GetCustomMissionIntervalTime(native) * gaps +
                     GetCustomMissionTime());
}

int CustomLevelData::GetCustomLevelLimit() const {
    return level_info_->IsLimitDuration(progress_) ? static_cast<int>(GetLevelDuration(0, false))
                                                   : GetCurLevelMissionsSize();
}

int CustomLevelData::GetLevelGuestNum(int orders, bool use_limit) const {
    // The limit wins over `orders`, which is then ignored.
    if (use_limit) return static_cast<int>(level_info_->GetLimit(progress_));
    return orders != 0 ? orders : GetCurLevelMissionsSize();
}

// --- Ranges

CustomLevelData::Range CustomLevelData::DishesForIncome() const {
    // Relies on the sorted sources: the last dish gives the low end and the first the high end.
    // For an income of 100 with dishes from 12 to 30, the range is 4 to 9.
    if (src_foods_.empty()) return {};
    return {DivideUp(GetLevelIncome(), GetSrcMaxIncome()),
            DivideUp(GetLevelIncome(), GetSrcMinIncomeFood()->income())};
}

CustomLevelData::Range CustomLevelData::GetFoodsNumRange(int orders) const {
    const auto [low, high] = DishesForIncome();
    if (!level_info_->IsObjectiveLoveType(progress_)) return {low, high};
    // Each order holds at least one dish and at most a full set of cells, so 5 orders of up to 3
    // allow 5 to 15 dishes.
    const int most = orders * GetLevelCellMaxSize();
    // If income and orders can't both be met, the orders decide. Without this, an income range of
    // 2 to 4 with 5 orders would come out as 5 to 4.
    if (high < orders || most < low) return {orders, most};
    return {std::max(low, orders), std::min(high, most)};
}

// The fewest orders are full ones and the most hold one dish each: 10 dishes with 3 cells allow 4
// to 10 orders.
CustomLevelData::Range CustomLevelData::GetMissionsNumRange(int dishes) const {
    const auto [low, high] = level_info_->IsObjectiveLoveType(progress_) ? DishesForIncome() : Only(dishes);
    return {DivideUp(low, GetLevelCellMaxSize()), high};
}

CustomLevelData::Range CustomLevelData::GetObjectiveRange(int dishes) const {
    switch (level_info_->GetObjectiveType(progress_)) {
        case kObjectiveTurnover:
            return {GetLevelIncome(), GetLevelIncome() + GetLevelComboMax()};
        case kObjectiveFee:
            return Only(GetCurLevelMissionsSize());
        case kObjectiveFood:
            return Only(dishes);
        case kObjectiveCombo:
            return Only(GetLevelComboMax());
        // Any other objective has no range to choose from and gives 0 to 0.
        default:
            return {};
    }
}

CustomLevelData::Range CustomLevelData::GetLimitRange(int orders) const {
    // Uses the row's own appear time, so a time above the cap counts in full here, unlike in
    // GetCustomLevelLimit().
    if (level_info_->IsLimitDuration(progress_))
        return Only(static_cast<int>(GetLevelDuration(orders, true)));
    return Only(level_info_->IsLimitGuest(progress_) ? orders : 0);
}

CustomLevelData::Range CustomLevelData::GetLimitRangeForKitchen(int orders) const {
    // A negative number of revives counts as none; otherwise it would raise the limit instead of
    // lowering it.
    const int revives = std::max(row().revive(progress_), 0);
    // Takes the guests that revives add off the grade's orders, but leaves at least one. With 20
    // orders and 2 revives of 3 guests the limit is 14.
    if (level_info_->IsLimitGuest(progress_))
        return Only(
            std::max(GetCurLevelMissionsSize() - revives * ConstantValue(ConstantId::kReviveGuests), 1));
    if (!level_info_->IsLimitDuration(progress_)) return {};

    float busiest = 0;  // seconds that the machine with the most to do needs
    // Time is counted in batches: 7 dishes, made 3 at a time in 4 seconds, take 3 batches or 12
    // seconds. Copies of a dish among the sources do no harm, because only the largest time is
    // kept.
    for (const MainFoodInfo* food : src_foods_) {
        const int level = food->GetMakingMachineLevel(row().target_ids(progress_));
        const int dishes = static_cast<int>(std::count(mission_foods_.begin(), mission_foods_.end(), food));
        busiest = std::max(busiest, food->GetMakingTime(level) *
                                        static_cast<float>(DivideUp(dishes, food->GetMakingNum(level))));
    }
    // A walk speed below 1 counts as 1, which rules out a division by zero.
    const float crossing =
        kEditorSize.x / static_cast<float>(std::max(ConstantValue(ConstantId::kGuestWalkSpeed), 1));
    const float in_and_out = crossing + crossing * 0.6f + 2;
    // Guests arrive while the kitchen works, so only the longer of the two counts. With a start
    // time of 3, 10 seconds in and out, 9 gaps of 4 seconds and 12 seconds of making, the sum is 3
    // + 10 + 36 = 49.
    const float secs = level_info_->GetMissionStartTime(progress_) + in_and_out +
                       std::max(row().appear(progress_) * static_cast<float>(orders - 1), busiest);
    // Rounded up before the revive time comes off, and never below 0.
    return Only(
        std::max(static_cast<int>(std::ceil(secs)) - revives * ConstantValue(ConstantId::kReviveSecs), 0));
}

CustomLevelData::Range CustomLevelData::GetProgressRange() const {
    return {1, chapter() ? chapter()->GetLevelSize() : 1};
}
std::pair<float, float> CustomLevelData::GetRecoverRange() const {
    return {1.f, row().waiting_time(progress_)};
}

// --- A hard last order

void CustomLevelData::GetLevelLastMissionFoods(Foods& out, const std::vector<int>& items) const {
    // The hard match goes first if a grade asks for both. If it asks for neither, `out` stays as
    // it was.
    if (level_info_->IsLevelNeedLastMissionMatchHard(progress_))
        GetLevelLastMissionFoodsForHard(out);
    else if (level_info_->IsLevelNeedLastMissionMatchKitchen(progress_, IsInEditor()))
        GetLevelLastMissionFoodsForKitchen(out, items);
}

void CustomLevelData::GetLevelLastMissionFoodsForHard(Foods& out) const {
    // The dearest sources, one for each cell. A dish that has several copies among the sources can
    // come more than once.
    AddFromEnd(src_foods_, GetLevelCellMaxSize(), out);
}

// The grade's preferred items are tried before the caller's. The first one with a positive count
// supplies the whole order, and the rest are not looked at.
void CustomLevelData::GetLevelLastMissionFoodsForKitchen(Foods& out, const std::vector<int>& items) const {
    std::vector<int> all = row().prefer_ids(progress_);
    all.insert(all.end(), items.begin(), items.end());
    for (const int id : all) {
        const BaseFoodInfo* food = BaseFoodOfItem(id);
        if (!food) continue;
        // The item surely exists here, since BaseFoodOfItem() gives null for an unknown id.
        const int level = ShopItems().shopitem_info(id)->static_shop_item()->object_index() + 1;
        if (const int count = GetLevelLastMissionFoodsNextMakingNum(food, level, IsInEditor()); count > 0)
            return GetLevelLastMissionFoodsForKitchen(food, count, out);
    }
}

void CustomLevelData::GetLevelLastMissionFoodsForKitchen(const BaseFoodInfo* food, int count,
                                                         Foods& out) const {
    // Works on a copy, because src_foods_ must keep the dishes without this food. Erasing keeps
    // the order, so the dearest matching dish still comes first.
    Foods dishes = src_foods_;
    std::erase_if(dishes, [=](const MainFoodInfo* dish) { return !dish->ExistBaseFood(food->row().id()); });
    AddFromEnd(dishes, count, out);
}

int CustomLevelData::GetLevelLastMissionFoodsNextMakingNum(const BaseFoodInfo* food, int level,
                                                           bool any) const {
    // Stays 0 if no machine qualifies, which makes the caller go on to its next item.
    int answer = 0;
    for (const int id : food->row().machine_id()) {
        const MachineInfo* machine = PlayerLists::GetMachineList()->machine_info(id);
        if (!machine || machine->level_max() < level || !(any || machine->IsCurShopItemLessLv(level)))
            continue;
        const int portions = machine->GetLevelMakingMaxNum(level);
        if (portions <= answer) continue;
        const bool doubles = food->row().is_finished() && level == machine->level_max();
        // Goes beyond one batch, so that a second one is needed. 3 portions give 3 + 2 = 5, or 3 +
        // 3 = 6 when doubled, and grade 3 adds one more. A single portion still gives 2.
        answer = portions + (doubles ? portions : std::max(portions, 2) - 1) + (progress_ == 3);
    }
    return answer;
}

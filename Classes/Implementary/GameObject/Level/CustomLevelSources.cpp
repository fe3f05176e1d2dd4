/*
 * Builds and queries src_foods_, the dishes that a level can pick from, and decides which of them
 * are new. A full rebuild finds the chapter's dishes, appends copies of preferred ones, appends
 * the row's extra copies and sorts everything by income. Copies are deliberate: they make a dish
 * count more often in averages and picks, so methods that want each dish once remove duplicates
 * themselves. Readers of the cheapest and dearest dish take the two ends of the list, so whatever
 * appends to it has to be followed by a sort.
 */
#include <cmath>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

int IdOf(const MainFoodInfo* food) { return food->static_mainfood()->id(); }

// The item must exist and belong to a base food or a machine, as both are used unchecked.
// GetPreferNeedNum() makes sure of that through BaseFoodOfItem(). Index 2 is level 3, hence the +
// 1.
bool IsTopLevelItem(int id) {
    const ShopItemInfo* item = ShopItems().shopitem_info(id);
    if (const BaseFoodInfo* food = item->GetObjBaseFood())
        return food->row().shop_item_index(id) + 1 == food->level_max();
    const MachineInfo* machine = item->GetObjMachine();
    return machine->row().shop_item_index(id) + 1 == machine->level_max();
}

}  // namespace

// --- Sources

void CustomLevelData::FindSources() {
    // Drops earlier copies too, so preferred and extra dishes don't pile up with each rebuild.
    src_foods_.clear();
    PlayerLists::GetMainFoodList()->GetChapterConditionMainFoods(
        row().chapter_id(), src_foods_, row().level_id(), GetNeedLevelProgressID(), true);
}

bool CustomLevelData::CheckSrcFoods(bool force, bool skip_prefer, bool at_least_current) {
    constexpr float kPreferredShare = 0.5f;
    // A filled list is only sorted again. Adding preferred dishes or extra copies to it once more
    // would multiply them.
    if (!force && !src_foods_.empty()) {
        SortSrcFoodsForIncome(src_foods_, false, at_least_current);
        return false;
    }
    FindSources();
    const bool prefers = !skip_prefer && (IsInEditor() || level_info_->IsObjectiveTurnoverType(progress_) ||
                                          level_info_->NeedMissionsPrefer(progress_));
    // Needs no sort of its own, because the whole list is sorted below. It runs before the extra
    // copies are added, so the share is measured on the chapter's dishes alone.
    if (prefers) CheckSrcPreferFoods(row().prefer_ids(progress_), force, kPreferredShare, false, false);
    // Loops over a copy, since inserting into src_foods_ would invalidate its iterators. Extras
    // are added for each appearance: a dish listed twice with 3 extras ends up 8 times in the
    // list.
    for (MainFoodInfo* food : Foods(src_foods_))
        src_foods_.insert(src_foods_.end(), row().src_add_id_num(progress_, IdOf(food)), food);
    SortSrcFoodsForIncome(src_foods_, force, at_least_current);
    return !prefers;
}

// A rebuild here gives the plain chapter dishes, without the preferred and extra copies that
// CheckSrcFoods() adds.
void CustomLevelData::SortSrcFoods(bool force) {
    if (force || src_foods_.empty()) FindSources();
    SortSrcFoodsForIncome(src_foods_, force, false);
}

// Incomes are worked out once for each entry and sorted along with the dishes. The lowest has to
// end up in front, because GetSrcMinIncomeFood() and GetSrcMaxIncome() just read the ends.
void CustomLevelData::SortSrcFoodsForIncome(Foods& foods, bool recompute, bool at_least_current) const {
    std::vector<int> incomes;
    for (MainFoodInfo* food : foods)
        incomes.push_back(
            food->GetIncomeForTarget(row().target_ids(progress_), 0, recompute, at_least_current));
    Utils::SortVector2(foods, incomes, [](int, int earlier, int later) { return earlier > later; });
}

MainFoodInfo* CustomLevelData::GetSrcFood(int index) const {
    return EntryAt(src_foods_, index, "GetSrcFood");
}
int CustomLevelData::GetSrcMaxIncome() const { return src_foods_.empty() ? 0 : src_foods_.back()->income(); }

// Keeps the first appearance of each dish, so the result is still sorted by income. Dishes already
// in `out` stay and aren't added again.
void CustomLevelData::GetSrcNativeFoods(Foods& out) const {
    for (MainFoodInfo* food : src_foods_)
        if (!Utils::ExistVectorElement(out, food)) out.push_back(food);
}

int CustomLevelData::GetSrcNativeFoodsSize() const {
    Foods foods;
    GetSrcNativeFoods(foods);
    return static_cast<int>(foods.size());
}

// The index counts different dishes, so it doesn't match an index into src_foods().
MainFoodInfo* CustomLevelData::GetSrcNativeFood(int index) const {
    Foods foods;
    GetSrcNativeFoods(foods);
    return EntryOr0(foods, index);
}

// Copies weigh in: incomes of 10, 10 and 40 average 20, not 25.
float CustomLevelData::GetSrcFoodIncomeAvg() const {
    return src_foods_.empty()
               ? 0
               : static_cast<float>(GetSrcFoodsTotalIncome()) / static_cast<float>(src_foods_.size());
}

int CustomLevelData::GetSrcCloseMinIncomeFoodIndex(int income) const {
    int best = 0;
    for (int i = 1; i < GetSrcFoodsSize(); ++i) {
        const int kept = src_foods_[best]->income() - income, margin = src_foods_[i]->income() - income;
        if (kept == 0 || (margin > 0 && margin < kept)) best = i;
    }
    return best;
}

MainFoodInfo* CustomLevelData::GetSrcCloseMinIncomeFood(int income) const {
    return EntryOr0(src_foods_, GetSrcCloseMinIncomeFoodIndex(income));
}

// --- Preferred dishes

BaseFoodInfo* CustomLevelData::BaseFoodOfItem(int id) {
    // An item for a machine leads to the food which that machine makes, any other item to its own
    // base food. The result is null for an unknown id or an item with neither.
    const ShopItemInfo* item = ShopItems().shopitem_info(id);
    if (!item) return nullptr;
    const MachineInfo* machine = item->GetObjMachine();
    return machine ? machine->GetBaseFoodInfo() : item->GetObjBaseFood();
}

// Adds to `out` without duplicates, so calls for several base foods build up one set. Level and
// progress are the same as in FindSources(), which keeps both lists to the same stage of the
// chapter.
void CustomLevelData::FindDishesWith(int base_food, Foods& out) const {
    Foods found;
    PlayerLists::GetMainFoodList()->GetChapterIncludeBaseFoodMainFoods(
        row().chapter_id(), base_food, found, row().level_id(), GetNeedLevelProgressID());
    for (MainFoodInfo* food : found)
        if (!Utils::ExistVectorElement(out, food)) out.push_back(food);
}

int CustomLevelData::GetPreferNeedNum(const std::vector<int>& items, float ratio) const {
    constexpr float kForToppings = 0.7f, kBelowTopLevel = 0.8f;
    Foods preferred;
    bool has_topping = false, has_top_level = false;
    for (const int item : items) {
        const BaseFoodInfo* food = BaseFoodOfItem(item);
        if (!food) continue;
        has_topping |= food->row().is_auxiliary();
        has_top_level |= IsTopLevelItem(item);
        FindDishesWith(food->row().id(), preferred);
    }
    // A lower share is enough with toppings or without a top level item. A ratio of 0.5 with both
    // reductions becomes 0.5 * 0.7 * 0.8 = 0.28.
    const float share = ratio * (has_topping ? kForToppings : 1) * (has_top_level ? 1 : kBelowTopLevel);
    // A share of 1 or more can't be reached by adding copies, and it would make the divisor below
    // zero or negative.
    if (preferred.empty() || share >= 1) return 0;

    const auto sources = static_cast<float>(src_foods_.size());
    // Each copy raises both the preferred dishes and the total, hence the division by 1 - share.
    // With 10 sources, 2 of them preferred, and a share of 0.5, it takes 3 / 0.5 = 6 copies: 8 of
    // 16. If orders average 3 dishes, the loop stops at 4 copies already, because 14 / 5 = 2.8 is
    // within 3.
    const int for_share = static_cast<int>(
        std::ceil(std::max((share * sources - static_cast<float>(preferred.size())) / (1 - share), 0.f)));
    // No more copies than it takes to put one into each order.
    for (int copies = 1; copies < for_share; ++copies)
        if ((sources + static_cast<float>(copies)) / static_cast<float>(copies + 1) <=
            GetLevelMissionFoodsNumAvg())
            return copies;
    return for_share;
}

void CustomLevelData::CheckSrcPreferFoods(const std::vector<int>& items, bool recompute, float ratio,
                                          bool resort, bool at_least_current) {
    int need = GetPreferNeedNum(items, ratio);
    if (need <= 0) return;
    // The first item with any dishes takes the whole need and returns 0, so later items add
    // nothing. An item without dishes passes the need on.
    for (const int item : items)
        if (const BaseFoodInfo* food = BaseFoodOfItem(item))
            need = CheckSrcPreferBaseFood(food->row().id(), need, recompute, at_least_current);
    if (resort) SortSrcFoodsForIncome(src_foods_, recompute, at_least_current);
}

// Takes the matching dishes in turn, the cheapest first: a need of 5 with a, b, c adds a, b, c, a,
// b. They go to the end of src_foods_, which is unsorted until the caller sorts it.
int CustomLevelData::CheckSrcPreferBaseFood(int base_food, int need, bool recompute, bool at_least_current) {
    Foods dishes;
    FindDishesWith(base_food, dishes);
    if (dishes.empty()) return need;
    SortSrcFoodsForIncome(dishes, recompute, at_least_current);
    for (int i = 0; i < need; ++i) src_foods_.push_back(dishes[i % dishes.size()]);
    return 0;
}

bool CustomLevelData::IsFulfilCultivationPrefer() const {
    return level_info_->IsFulfillAllTargets(progress_, true);
}

bool CustomLevelData::HasCurLevelOtherUnfulfilPrefer() const {
    return PlayerLists::GetLevelList()->HasLevelCurOtherUnfulfilPrefer(row().id());
}

// --- New dishes

bool CustomLevelData::TeachesNoMore() const {
    // In an endless single chapter nothing is new. Elsewhere, once the chapter's food tutorial is
    // passed, only grade 1 can still have new dishes.
    return chapter() &&
           (chapter()->IsSingleEndlessChapter() || (chapter()->is_pass_food_tutor && progress_ != 1));
}

// Tells whether another new dish already contains this one. IsSrcLevelNewFood() then leaves the
// contained dish out, so that only the larger one counts as new. The dish itself is skipped, or it
// could rule itself out.
bool CustomLevelData::IsSrcNewFoodsIncludeFood(const MainFoodInfo* food, bool check_tutor) const {
    return std::any_of(src_foods_.begin(), src_foods_.end(), [&](const MainFoodInfo* other) {
        return other != food && other->CheckLevelNewFood(row().level_id(), check_tutor) &&
               other->IsIncludeFood(food);
    });
}

bool CustomLevelData::IsSrcLevelNewFood(const MainFoodInfo* food, bool check_tutor) const {
    if (TeachesNoMore() || IsSrcNewFoodsIncludeFood(food, check_tutor)) return false;
    // Until the tutorial is passed, its dishes are new in every grade, whatever `check_tutor`
    // says. All others can be new only in grade 1.
    if (chapter() && !chapter()->is_pass_food_tutor &&
        Utils::ExistVectorElement(chapter()->static_chapter()->main_food_tutor_id(), IdOf(food)))
        return true;
    return progress_ == 1 && food->CheckLevelNewFood(row().level_id(), check_tutor);
}

bool CustomLevelData::IsSrcExistNewFood(bool check_tutor, int dish) const {
    // If the index finds no picked dish, the question falls through to all sources.
    if (const MainFoodInfo* food = EntryOr0(mission_foods_, dish))
        return IsSrcLevelNewFood(food, check_tutor);
    return std::any_of(src_foods_.begin(), src_foods_.end(),
                       [&](const MainFoodInfo* food) { return IsSrcLevelNewFood(food, check_tutor); });
}

// Lists each new dish once, although src_foods_ may hold copies. Otherwise UpdateMissionsFood()
// would place the same dish in front several times.
void CustomLevelData::GetSrcLevelNewFoods(Foods& out, bool sort) const {
    for (MainFoodInfo* food : src_foods_)
        if (IsSrcLevelNewFood(food, false) && !Utils::ExistVectorElement(out, food)) out.push_back(food);
    if (!sort) return;
    // A dish on a new kind of plate is taught before one that a machine makes whole.
    Utils::SortVector(out, [this](int, const MainFoodInfo* earlier, const MainFoodInfo* later) {
        // True lets the later dish go ahead of the earlier one. A dish without a plate never does.
        // In the level editor and at level 1 any plate will do, elsewhere only one that is new at
        // the level.
        BaseFoodInfo* plate = later->GetVectorBaseFood();
        return earlier->IsProductFood() && plate &&
               (User().is_level_edit_ || row().level_id() == 1 || plate->IsOfNewLevel());
    });
}

int CustomLevelData::GetSrcLevelNewFoodsNum() const {
    Foods foods;
    GetSrcLevelNewFoods(foods, false);
    return static_cast<int>(foods.size());
}

// Marks only the first copy of a new dish. With the sources a, a, b and a new, index 0 is true and
// index 1 is false.
bool CustomLevelData::IsSrcLevelNewFoodIndex(int index) const {
    const MainFoodInfo* food = EntryOr0(src_foods_, index);
    return food && IsSrcLevelNewFood(food, false) &&
           std::find(src_foods_.begin(), src_foods_.end(), food) - src_foods_.begin() == index;
}

// Which foods and machines a level's grade is meant to be played with, and what to recommend to a player who
// lacks them.
#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/UpgradeTarget.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

// Compares the shop items listed as a grade's targets with what the player owns, and turns the
// gaps into recommendations, lists and yes-or-no answers. Target ids are resolved through Item,
// which may yield null, so its callers skip such ids. GetWishLevelupObj asks for missing foods and
// machines first, then for an active booster, and last for a mere kind of upgrade. Where a grade
// asks for machines, a food target is translated into upgrades of the machines that work on it.
// The values of EProp are the ids under which the boosters are looked up, so they must match the
// booster table.
enum EProp { kMoreGuests = 3, kNoBurning = 4, kMoreCoins = 5, kLongerCombo = 13, kNoWrongDish = 14 };

// The shop item `id`. Logs an unknown id.
ShopItemInfo* Item(int id, const char* caller) {
    // The caller's name goes into the log so that a wrong id can be traced to the method that met
    // it. The null is passed on, so callers must test for it.
    ShopItemInfo* item = ShopItems().shopitem_info(id);
    if (!item) LogFault("%s: no shop item %d", caller, id);
    return item;
}

// The machines that work on a food, without those at their top level.
std::vector<MachineInfo*> MachinesOf(const StaticBaseFood& food) {
    std::vector<MachineInfo*> machines;
    for (int i = 0; i < food.machines_num(); ++i) {
        const int id = food.machine_id_for_index(i);
        // An id of 0 is an empty slot and is not looked up. Machines at their top level drop out
        // as well, so the callers can't wait for an upgrade that no longer exists.
        MachineInfo* machine = id == 0 ? nullptr : PlayerLists::GetMachineList()->machine_info(id);
        if (machine && !machine->IsLevelMax()) machines.push_back(machine);
    }
    return machines;
}

// The first food or machine among `items` that the player still has to upgrade.
template <class Info>
GameItemEntry FirstMissing(const std::vector<int>& items, Info* (ShopItemInfo::*object_of)() const,
                           GameItemEntry::EObject type, const char* caller) {
    // The order of the list decides, not the price: the search ends at the first item that is not
    // reached.
    for (const int id : items) {
        const ShopItemInfo* item = Item(id, caller);
        const Info* object = item ? (item->*object_of)() : nullptr;
        // IsBelow also receives a null object or item here and must answer false for it, since the
        // object is dereferenced right after.
        if (IsBelow(object, item)) return {type, object->row().id(), 0, object->GetNextCoinCost()};
    }
    // An empty entry means that nothing is missing; GetWishLevelupObj recognises it by IsObjNull
    // or IsIdNull.
    return {};
}

// A machine without a next shop item gives false, so it is neither recommended nor counted as a
// gap.
bool NextItemIsIn(const MachineInfo& machine, const std::vector<int>& ids) {
    const ShopItemInfo* next = machine.GetNextShopItem();
    return next && Utils::ExistVectorElement(ids, next->static_shop_item()->id());
}

}  // namespace

// Returns true as soon as one known target is missing. An empty target list gives false.
bool LevelInfo::IsFulfilAllTargets(int grade) const {
    for (const int id : static_level_->target_ids(grade)) {
        const ShopItemInfo* item = Item(id, "IsFulfilAllTargets");
        if (item && IsMissing(*item)) return true;
    }
    return false;
}

// With count_missing the result is a number of items, not a percentage: 2 of 3 targets reached
// give 1 with it and 66 without it, since the fraction is dropped. An unknown id counts as not
// reached. Levels off the main line and grades without targets give 0 either way.
int LevelInfo::GetTargetsPercent(int grade, bool count_missing) const {
    if (!IsMainlineLevel()) return 0;
    const std::vector<int>& targets = static_level_->target_ids(grade);
    if (targets.empty()) return 0;
    const auto reached = std::count_if(targets.begin(), targets.end(), [](int id) {
        const ShopItemInfo* item = Item(id, "GetTargetsPercent");
        return item && IsReached(*item);
    });
    const int count = static_cast<int>(targets.size()), got = static_cast<int>(reached);
    return count_missing ? count - got
                         : static_cast<int>(static_cast<float>(got) / static_cast<float>(count) * 100);
}

// --- Recommendations

GameItemEntry LevelInfo::GetBaseFoodUnfulfilledTarget(int grade) const {
    return FirstMissing(static_level_->target_ids(grade), &ShopItemInfo::GetObjBaseFood,
                        GameItemEntry::kBaseFood, "GetBaseFoodUnfulfilledTarget");
}

GameItemEntry LevelInfo::GetMachineUnfulfilledTarget(int grade) const {
    return FirstMissing(static_level_->target_ids(grade), &ShopItemInfo::GetObjMachine,
                        GameItemEntry::kMachine, "GetMachineUnfulfilledTarget");
}

GameItemEntry LevelInfo::GetWishLevelupObj(int grade) const {
    if (!IsLevelUnlock()) return {};
    const bool turnover = IsObjectiveTurnoverType(grade);
    const GameItemEntry machine = GetMachineUnfulfilledTarget(grade);
    GameItemEntry wish = machine;
    if (turnover) {
        const GameItemEntry food = GetBaseFoodUnfulfilledTarget(grade);
        // The cheaper upgrade wins, and at equal cost the machine stays. An empty machine entry
        // has no cost worth comparing, so it is tested first.
        if (!food.IsObjNull() && (machine.IsIdNull() || food.coin_cost < machine.coin_cost)) wish = food;
    }
    // For objectives other than turnover, only a missing machine can end the search here.
    if (!wish.IsObjNull()) return wish;

    // The first match decides, so the objective outranks the forbidden mistakes.
    const int prop = turnover                          ? kMoreCoins
                     : IsObjectiveComboType(grade)     ? kLongerCombo
                     : IsNoFoodFailedCondition(grade)  ? kNoBurning
                     : IsNoSubmitErrorCondition(grade) ? kNoWrongDish
                                                       : kMoreGuests;
    const FunctionPropInfo* booster = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop);
    // An inactive booster is not recommended; the search goes on to general upgrades.
    if (booster && booster->CheckActive()) return {GameItemEntry::kProp, prop};

    const ChapterInfo* chapter = GetChapterInfo();
    if (!chapter) return {};
    const bool foods = chapter->NeedLevelUpBaseFood(), machines = chapter->NeedLevelUpMachine();
    // These entries name only a kind, without an id. If both kinds need upgrades, a turnover
    // objective gets foods and the others get machines.
    if (foods && (turnover || !machines)) return {GameItemEntry::kBaseFood};
    return machines ? GameItemEntry{GameItemEntry::kMachine} : GameItemEntry{};
}

// Unlike GetWishLevelupObj, this picks a booster by the grade's rules alone and does not ask
// whether it is active.
GameItemEntry LevelInfo::GetWishProp(int grade) const {
    // Recorded before the test below, so a negative grade shows up in the crash data too.
    PlatformInterface::SharedPlatformInterface()->SetCrashlyIntValue("LevelInfo::GetWishProp", grade);
    if (grade < 0) return {};
    if (IsObjectiveComboType(grade)) return {GameItemEntry::kProp, kLongerCombo};
    if (IsObjectiveTurnoverType(grade)) return {GameItemEntry::kProp, kMoreCoins};
    if (IsNoSubmitErrorCondition(grade)) return {GameItemEntry::kProp, kNoWrongDish};
    const int mistakes = GetConditionType(grade);
    const bool burning = mistakes == 3 || mistakes == 4 || mistakes == 6 || mistakes == 7;
    return {GameItemEntry::kProp, burning ? kNoBurning : kMoreGuests};
}

// --- Foods that the player lacks

void LevelInfo::GetUnfulfilledBaseFoods(int grade, std::vector<BaseFoodInfo*>& out, bool only_affordable,
                                        bool sort, bool) const {
    // Found foods are appended, since out is not cleared. A caller that reuses its vector must
    // empty it first.
    for (const int id : static_level_->target_ids(grade)) {
        const ShopItemInfo* item = Item(id, "GetUnfulfilledBaseFoods");
        BaseFoodInfo* food = item ? item->GetObjBaseFood() : nullptr;
        // The IsBelow test must stay in front, because it keeps a null food from being
        // dereferenced.
        if (IsBelow(food, item) && food->CheckCondition(GetLevelId(), 0) &&
            (!only_affordable || food->CanLevelUp()))
            out.push_back(food);
    }
    // Sorts the whole vector, including entries that the caller had put there before.
    if (sort)
        Utils::SortVector(out, [&](int, const BaseFoodInfo* a, const BaseFoodInfo* b) {
            return CompareTwoBasefoods(grade, a, b);
        });
}

int LevelInfo::GetUnfulfilledBaseFoodsNum(int grade) const {
    std::vector<BaseFoodInfo*> foods;
    // Foods that the player can't afford yet are counted too, and the order doesn't matter for a
    // count.
    GetUnfulfilledBaseFoods(grade, foods, false, false);
    return static_cast<int>(foods.size());
}

// True: `a` comes after `b`. Preferred foods come first, then those of the lowest level, those that can be
// paid, and those that gain most.
bool LevelInfo::CompareTwoBasefoods(int grade, const BaseFoodInfo* a, const BaseFoodInfo* b, bool) const {
    const StaticBaseFood &row_a = *a->static_basefood(), &row_b = *b->static_basefood();
    const auto preferred = [&](const BaseFoodInfo* food) {
        return static_level_->exist_prefer_obj_id(grade, food->static_basefood()->id());
    };
    const auto other_preferred = [&](const BaseFoodInfo* food) {
        return PlayerLists::GetLevelList()->CheckLevelCurOtherBasefoodPrefer(id(), food);
    };
    // If both foods are preferred, the answer is false in either direction. They rank as equal,
    // and their levels are not compared.
    if (preferred(a) || preferred(b)) return !preferred(a);
    if (other_preferred(a) || other_preferred(b)) return !other_preferred(a);
    if (a->level() != b->level()) return a->level() > b->level();
    // True only if b can be upgraded and a cannot. If neither can, they rank as equal, and the
    // gain is not looked at.
    if (!a->CanLevelUp() || !b->CanLevelUp()) return b->CanLevelUp();
    const int gain_a = a->GetNextAttrubutionDiff(), gain_b = b->GetNextAttrubutionDiff();
    // The smaller gain goes to the back: a gain of 5 comes after a gain of 8.
    if (gain_a != gain_b) return gain_a < gain_b;
    // The last ties are settled by the food's row: a vector food comes first, then a process food,
    // then a finished one.
    if (row_a.is_vector() || row_b.is_vector()) return !row_a.is_vector();
    if (row_a.is_process() || row_b.is_process()) return !row_a.is_process();
    return !row_a.is_finished() && row_b.is_finished();
}

// Appends the shop item ids, not food ids, and passes over unknown ids without logging them.
void LevelInfo::GetBaseFoodTargetIds(int grade, std::vector<int>& ids) const {
    for (const int id : static_level_->target_ids(grade)) {
        const ShopItemInfo* item = ShopItems().shopitem_info(id);
        if (item && item->IsObjBaseFood()) ids.push_back(id);
    }
}

void LevelInfo::GetUnfulfillItems(int grade, const std::vector<int>& ids, std::vector<ShopItemInfo*>& out,
                                  bool, bool) const {
    const auto add = [&out](ShopItemInfo* item) {
        // Several foods can share a machine, so the same upgrade can turn up more than once; it is
        // listed a single time.
        if (item && !Utils::ExistVectorElement(out, item)) out.push_back(item);
    };
    for (const int id : ids) {
        ShopItemInfo* item = Item(id, "GetUnfulfillItems");
        if (!item) continue;
        const BaseFoodInfo* food = item->GetObjBaseFood();
        const bool has_food = food && food->CheckCondition(GetLevelId(), 0);
        // When the grade doesn't ask for machines, only foods below their target are listed, and
        // machine targets are passed over.
        if (!AsksForMachines(grade)) {
            if (has_food && IsBelow(food, item)) add(item);
            continue;
        }
        if (has_food) {
            // object_index counts from 0, so index 2 stands for level 3.
            const int level = item->static_shop_item()->object_index() + 1;
            for (const MachineInfo* machine : MachinesOf(*food->static_basefood()))
                if (machine->IsCurShopItemLessLv(level) &&
                    NextItemIsIn(*machine, static_level_->target_ids(grade)))
                    add(machine->GetNextShopItem());
        }
        // The item may itself be a machine; this test runs apart from the food's machines above.
        const MachineInfo* machine = item->GetObjMachine();
        if (IsBelow(machine, item) && machine->CheckCondition(GetLevelId(), 0)) add(item);
    }
}

// Stops at the first gap. With use_prefer it walks the preferred items instead of the targets, but
// machines must still have their next upgrade among the targets to count as a gap. An empty list
// gives true.
bool LevelInfo::IsFulfillAllTargets(int grade, bool use_prefer) const {
    const std::vector<int>& targets = static_level_->target_ids(grade);
    for (const int id : use_prefer ? static_level_->prefer_ids(grade) : targets) {
        const ShopItemInfo* item = Item(id, "IsFulfillAllTargets");
        // An unknown id can't hold the grade back.
        if (!item) continue;
        if (IsBelow(item->GetObjMachine(), item)) return false;
        const BaseFoodInfo* food = item->GetObjBaseFood();
        if (!food) continue;
        if (!AsksForMachines(grade)) {
            if (IsBelow(food, item)) return false;
        } else if (use_prefer) {
            // Food items matter here only with use_prefer. Without it, a grade that asks for
            // machines is judged by its machine items alone.
            const StaticBaseFood& row = *food->static_basefood();
            const int level = item->static_shop_item()->object_index() + 1;
            for (const MachineInfo* machine : MachinesOf(row)) {
                // Foods and machines need not have the same number of levels, so the food's target
                // level is converted by way of its level_size.
                const int needed =
                    machine->static_machine()->GetMachineLevelFromBasefood(level, row.level_size());
                // If the machine's next upgrade is not a target, the player was never asked to buy
                // it, so it doesn't count as a gap.
                if (machine->IsCurShopItemLessLv(needed) && NextItemIsIn(*machine, targets)) return false;
            }
        }
    }
    return true;
}

// One reason is enough. Levels below 10 and grade 1 qualify at once, without a walk through the
// items.
bool LevelInfo::NeedMissionsPrefer(int grade) const {
    return GetLevelId() < 10 || grade == 1 || !IsFulfillAllTargets(grade, true) ||
           PlayerLists::GetLevelList()->HasLevelCurOtherPrefer(id());
}

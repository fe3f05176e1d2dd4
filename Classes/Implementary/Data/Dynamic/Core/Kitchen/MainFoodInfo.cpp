/*
 * Works out what a dish is made of, what a game level serves in its place, what it earns and how
 * fast it can be made. Nearly all of this starts from Foods(), which turns the ids of the table
 * row into the player's base foods; their levels and flags then give the answer. For questions
 * about target levels, HighestLevel translates a list of shop items into a level of a food or
 * machine. Only the income is kept between calls, and it stays until it is reset or recomputed.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/EnteredKitchen.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

bool Contains(const std::vector<int>& ids, int id) { return Utils::ExistVectorElement(ids, id); }

BaseFoodInfo* FoodOrNone(int id) {
    // 0 marks a free place in a dish, so the list isn't asked for it.
    return id == 0 ? nullptr : PlayerLists::GetBaseFoodList()->basefood_info(id);
}

template <class Row>
int HighestLevel(const Row& row, const std::vector<int>& items) {
    // The search goes down from the top, so the highest item in the list wins even if lower ones
    // are missing. With four levels and the items of levels 2 and 3, level 4 fails and 3 is
    // returned. Level 1 is the floor and needs no item.
    for (int level = row.level_size(); level > 1; --level)
        if (Contains(items, row.shop_item_id(level - 1))) return level;
    return 1;
}

// Points by food type, which GetDifficultyDegree adds up; a type not listed adds nothing.
int DifficultyOf(const StaticBaseFood& food) {
    switch (food.type()) {
        case 4:
        case 13:
        case 16:
            return 7;
        case 3:
        case 10:
        case 14:
        case 18:
            return 6;
        case 2:
        case 30:
            return 4;
        case 5:
        case 12:
        case 17:
        case 19:
        case 20:
        case 25:
            return 3;
        case 1:
        case 8:
        case 9:
        case 26:
        case 27:
        case 28:
            return 2;
        case 6:
        case 7:
        case 11:
        case 24:
        case 32:
        case 33:
            return 1;
        default:
            return 0;
    }
}

// The machine that takes the most time for a food.
int PacingMachineOf(const BaseFoodInfo& food) {
    const StaticBaseFood& row = food.row();
    // The tests run in this order and the first that fits decides, so a crude vector gets its
    // match machine whatever else the row says.
    if (row.is_crude_vector()) return food.GetFoodMatchMachineID();
    if (row.is_process() || row.is_just_vector()) return food.GetFoodProcessMachineID();
    if (row.is_finished() || row.is_product_finshedvector() || row.is_product_vector_2nd())
        return food.GetFoodProductMachineID();
    // 0 tells GetMakingTimeMachine to go on to the next food.
    return 0;
}

}  // namespace

int MainFoodInfo::GetChapterID() const { return EnteredChapterOf(*row_); }

std::string MainFoodInfo::GetSubTypeName() const {
    return GameStringTbl::SharedGameStringTbl()->str(row_->name_id());
}

// --- Base foods

std::vector<BaseFoodInfo*> MainFoodInfo::Foods() const {
    // Keeps the order of the places, which decides what "first" means in the searches below. Free
    // places and ids without an entry are left out, so callers needn't test for null; a food that
    // is listed twice stays twice.
    std::vector<BaseFoodInfo*> foods;
    for (const int id : row_->base_food_ids())
        if (BaseFoodInfo* food = FoodOrNone(id)) foods.push_back(food);
    return foods;
}

bool MainFoodInfo::ExistBaseFood(int id) const { return Contains(row_->base_food_ids(), id); }
bool MainFoodInfo::ExistBaseFoods(const std::vector<int>& ids) const {
    // An empty list gives true. An id of 0 passes only if the dish has a free place.
    return std::all_of(ids.begin(), ids.end(), [this](int id) { return ExistBaseFood(id); });
}

bool MainFoodInfo::CheckBaseFoods(const std::vector<int>& ids) const {
    // `ids` must not hold 0, because it would count in the size but not in GetBaseFoodsNum(). A
    // dish with 5, 0, 7 matches the list 7, 5 in any order, while 5, 7, 9 already fails on the
    // size.
    return GetBaseFoodsNum() == static_cast<int>(ids.size()) &&
           std::all_of(row_->base_food_ids().begin(), row_->base_food_ids().end(),
                       [&ids](int id) { return id == 0 || Contains(ids, id); });
}

bool MainFoodInfo::IsIncludeFood(const MainFoodInfo* other) const {
    const std::vector<int>& ids = other->row_->base_food_ids();
    // This dish may have more foods than the other. Free places of the other are skipped, or a
    // full dish could never include one that has some.
    return std::all_of(ids.begin(), ids.end(), [this](int id) { return id == 0 || ExistBaseFood(id); });
}

void MainFoodInfo::CollectBaseFoods(std::vector<int>& out) const {
    for (const int id : row_->base_food_ids())
        if (!Contains(out, id)) out.push_back(id);
}

int MainFoodInfo::GetBaseFoodsNum() const {
    const std::vector<int>& ids = row_->base_food_ids();
    return static_cast<int>(ids.size() - std::count(ids.begin(), ids.end(), 0));
}

bool MainFoodInfo::IsBaseFoodsGradeMax() const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    // Also true for a dish without any known food.
    return std::all_of(foods.begin(), foods.end(),
                       [](const BaseFoodInfo* food) { return food->IsLevelMax(); });
}

bool MainFoodInfo::IsMachineInside(int machine) const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    return std::any_of(foods.begin(), foods.end(), [machine](const BaseFoodInfo* food) {
        return Contains(food->row().machine_id(), machine);
    });
}

BaseFoodInfo* MainFoodInfo::GetVectorBaseFood() const {
    for (BaseFoodInfo* food : Foods())
        if (food->row().is_vector() || food->row().is_product_finshedvector()) return food;
    return nullptr;
}
BaseFoodInfo* MainFoodInfo::GetProductBaseFood() const {
    for (BaseFoodInfo* food : Foods())
        if (food->row().is_finished() || food->row().is_product_finshedvector()) return food;
    return nullptr;
}
bool MainFoodInfo::IsProductFood() const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    // Narrower than GetProductBaseFood: a dish whose only product is a finished vector gives false
    // here.
    return std::any_of(foods.begin(), foods.end(),
                       [](const BaseFoodInfo* food) { return food->row().is_finished(); });
}
bool MainFoodInfo::IsMoreVectorFoods() const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    return std::count_if(foods.begin(), foods.end(),
                         [](const BaseFoodInfo* food) { return food->row().is_vector(); }) > 1;
}

// --- What a level offers

bool MainFoodInfo::NeedReplaceMainFood(int level, int count) const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    // One locked food is enough.
    return std::any_of(foods.begin(), foods.end(),
                       [=](const BaseFoodInfo* food) { return !food->CheckCondition(level, count); });
}

// Follows replace_id from dish to dish until one has all its foods unlocked. The result is never
// null, but where the chain ends early it may still have a locked food.
MainFoodInfo* MainFoodInfo::GetConditionMainFood(int level, int count) {
    std::vector<MainFoodInfo*> passed;
    MainFoodInfo* served = this;
    while (served->NeedReplaceMainFood(level, count) && served->row_->replace_id() != 0) {
        // Noted before the next dish is checked, so that a dish naming itself ends the loop too.
        // If A and B are both locked and replace each other, the walk goes from A to B, finds A
        // already passed, and returns B.
        passed.push_back(served);
        MainFoodInfo* next = PlayerLists::GetMainFoodList()->mainfood_info(served->row_->replace_id());
        if (!next || Utils::ExistVectorElement(passed, next)) break;  // some dishes replace each other
        served = next;
    }
    return served;
}

int MainFoodInfo::GetLevelSrcNum(int level, int count) const {
    constexpr int kMost = 100;  // each is an entry in the list that orders are drawn from
    const BaseFoodInfo* food = FoodOrNone(row_->level_src_limit());
    // The row's number counts only once the food named by level_src_limit is unlocked; until then,
    // or without such a food, the weight is 1. A number of 250 is cut to 100.
    return food && food->CheckCondition(level, count) ? std::min(row_->level_src_num(), kMost) : 1;
}

// --- Earnings

int MainFoodInfo::GetTurnover(bool at_top) const {
    int coins = 0;
    for (const BaseFoodInfo* food : Foods())
        coins += food->GetLvAttrubution(at_top ? food->level_max() : food->GetCurLv());
    return coins;
}

int MainFoodInfo::GetIncomeForTarget(const std::vector<int>& targets, int, bool recompute,
                                     bool at_least_current) {
    // The kept income is returned whatever the other arguments are. To ask for different targets,
    // pass `recompute` or call ResetIncome first.
    if (!recompute && HasIncome()) return income_;
    income_ = 0;
    for (const BaseFoodInfo* food : Foods()) {
        const int level = HighestLevel(food->row(), targets);
        // If the targets grant level 2 and the player has level 3, the food counts at 3 with
        // `at_least_current` and at 2 without.
        income_ += food->GetLvAttrubution(at_least_current ? std::max(level, food->GetCurLv()) : level);
    }
    return income_;
}

// --- Levels that shop items grant

int MainFoodInfo::GetLevelForBaseFood(const StaticBaseFood* row, const std::vector<int>& items) {
    return HighestLevel(*row, items);
}
int MainFoodInfo::GetLevelForMachine(const StaticMachine* row, const std::vector<int>& items) {
    return HighestLevel(*row, items);
}
int MainFoodInfo::GetLevelForTarget(int object_type, int object, const std::vector<int>& items) {
    // The first item that fits decides, not the highest as in HighestLevel, so the order of
    // `items` matters. object_index counts from 0: an item with index 2 gives level 3. Ids without
    // an item are passed over.
    for (const int id : items) {
        const ShopItemInfo* item = ShopItems().shopitem_info(id);
        const StaticShopItem* row = item ? item->static_shop_item() : nullptr;
        if (row && row->object_type() == object_type && row->object_id() == object)
            return row->object_index() + 1;
    }
    return 1;
}

// --- Pace

MachineInfo* MainFoodInfo::GetMakingTimeMachine() const {
    for (const BaseFoodInfo* food : Foods())
        if (const int id = PacingMachineOf(*food); id != 0)
            return PlayerLists::GetMachineList()->machine_info(id);
    return nullptr;
}
int MainFoodInfo::GetMakingMachineLevel(const std::vector<int>& items) const {
    const MachineInfo* machine = GetMakingTimeMachine();
    return machine ? HighestLevel(machine->row(), items) : 1;
}
int MainFoodInfo::GetMakingNum(int level) const {
    const MachineInfo* machine = GetMakingTimeMachine();
    // `level` counts from 1, since the machine reads its table at level - 1.
    return machine ? machine->GetLevelMakingMaxNum(level) : 0;
}
float MainFoodInfo::GetMakingTime(int level) const {
    const MachineInfo* machine = GetMakingTimeMachine();
    return machine ? machine->GetLevelMakingTime(level) : 0;
}
float MainFoodInfo::GetSpeedForTarget(const std::vector<int>& items) const {
    const int level = GetMakingMachineLevel(items);
    const float time = GetMakingTime(level);
    // Number and time are read at the same level, so 3 portions in 6 seconds give 0.5. The test
    // prevents a division by zero and also covers a dish without a machine, whose time is 0.
    return time > 0 ? static_cast<float>(GetMakingNum(level)) / time : 0;
}

float MainFoodInfo::GetDifficultyDegree() const {
    int degree = 0;
    // Foods of types 4, 2 and 1 give 7 + 4 + 2 = 13.
    for (const BaseFoodInfo* food : Foods()) degree += DifficultyOf(food->row());
    return static_cast<float>(degree);
}

void MainFoodInfo::CollectBubbleTipsIds(std::vector<int>& out) const {
    // Skips tips that `out` already holds, so the tips of several dishes can be gathered in one
    // list without repeats.
    for (const int id : row_->bubble_tips_ids())
        if (!Contains(out, id)) out.push_back(id);
}

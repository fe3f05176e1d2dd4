/*
 * Works out which dishes a level's orders ask for. The update methods rebuild the list of dishes
 * to pick from, fill mission_foods_ towards the grade's count and worth, split that count into
 * mission_food_nums_, and deal the result to the missions that Orders() holds. The two lists
 * belong together: an order's dishes are found by adding up the counts of the orders before it, so
 * a change to one shifts what the orders get. Init() has to come first, because row() reads
 * through level_info_ without a check.
 */
#include "Implementary/GameObject/Level/CustomLevelData.h"

#include <numeric>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"

namespace {

// This method of RandomSortVector moves items in pairs, so that a cheap and a dear pick stay side by side.
// Its argument `first` counts pairs, too: twice as many dishes stay in front as there are new ones.
constexpr int kShuffleInPairs = 5;

}  // namespace

// Keeps only a pointer to the level, so the level must outlive this use. Reset() runs first
// because it assigns a blank object, which would wipe the two values set here.
bool CustomLevelData::Init(LevelInfo* level, int grade) {
    Reset();
    level_info_ = level;
    progress_ = grade;
    return true;
}

const StaticLevel& CustomLevelData::row() const { return *level_info_->static_level(); }
ChapterInfo* CustomLevelData::chapter() const { return level_info_->GetChapterInfo(); }
bool CustomLevelData::IsInEditor() { return Screens().cur_screen_id() == EGameScreenID_EditorLevel; }

int CustomLevelData::IncomeOf(const Foods& foods) {
    int sum = 0;
    for (const MainFoodInfo* food : foods) sum += food->income();
    return sum;
}

void CustomLevelData::UpdateMissions(bool shuffle, bool skip_prefer) {
    CheckSrcFoods(true, skip_prefer, false);
    RandomSortMissionsFood(true, shuffle);
    RandomSortMissionsFoodNum(true, shuffle);
}

void CustomLevelData::UpdateLevelMissions(bool enter_orders) {
    if (!IsInEditor()) CheckCurPreferFulfil();
    // Deal() writes into the missions that Orders() holds at that moment, so the level is entered
    // before the dishes are made.
    if (enter_orders) Orders().EnterLevel();
    UpdateMissions(User().IsLevelRandomSort(), false);
}

int CustomLevelData::UpdateMissionsFood() {
    CheckSrcFoods(true, false, false);
    mission_foods_.clear();
    // Sorted, because the order in which new dishes are taught is the order they have at the front
    // of the list.
    GetSrcLevelNewFoods(mission_foods_, true);
    const int new_foods = GetMissionFoodsSize();
    // Asks only for what the new dishes leave over. With 10 dishes worth 100 and two new ones of
    // 10 and 14, it asks for 8 more worth 76.
    Utils::DistributeAvgWorth<MainFoodInfo*>(src_foods_, {}, mission_foods_,
                                             GetCurLevelFoodsSize() - new_foods,
                                             GetLevelPrefabIncome() - IncomeOf(mission_foods_),
                                             [](const MainFoodInfo* food) { return food->income(); });
    // The new dishes may have used up the worth: the cheapest dish fills the rest.
    while (!src_foods_.empty() && GetMissionFoodsSize() < GetCurLevelFoodsSize())
        mission_foods_.push_back(GetSrcMinIncomeFood());
    return new_foods;
}

int CustomLevelData::UpdateMissionFoodNum() {
    Foods new_foods;
    GetSrcLevelNewFoods(new_foods, false);
    return UpdateMissionFoodNum(new_foods);
}

// Gives each new dish an order of one dish, then spreads the rest. With 10 dishes, 6 orders and 2
// new dishes the list starts as 1, 1, and the other 4 orders share 8 dishes. If there are more new
// dishes than orders or dishes, none gets an order of its own and the result is 0.
int CustomLevelData::UpdateMissionFoodNum(const Foods& new_foods) {
    const int dishes = GetCurLevelFoodsSize(), orders = GetCurLevelMissionsSize();
    const int alone =
        std::ssize(new_foods) <= std::min(dishes, orders) ? static_cast<int>(new_foods.size()) : 0;
    mission_food_nums_.assign(alone, 1);
    // A cell maximum of 3 offers the sizes 1, 2 and 3. The clamp keeps at least the size 1 on
    // offer, and none above the places an order has.
    std::vector<int> sizes(std::clamp(GetLevelCellMaxSize(), 1, MissionFoods::kPlaces));
    std::iota(sizes.begin(), sizes.end(), 1);
    Utils::DistributeAvgWorth<int>(sizes, {}, mission_food_nums_, orders - alone, dishes - alone,
                                   std::identity());
    // One count for each order, whatever the distribution gave: missing ones become 1, surplus
    // ones are cut off.
    mission_food_nums_.resize(std::max(orders, 0), 1);
    return alone;
}

void CustomLevelData::RandomSortMissionsFood(bool regenerate, bool shuffle) {
    // Without regenerating, no dish is held at the front, so a shuffle may move the new ones too.
    const int new_foods = regenerate ? UpdateMissionsFood() : 0;
    if (shuffle) Utils::RandomSortVector(mission_foods_, kShuffleInPairs, new_foods);
}

void CustomLevelData::RandomSortMissionsFoodNum(bool regenerate, bool shuffle) {
    // Also recounts when the list doesn't fit the grade's number of orders, as after Init(), when
    // it is empty.
    const int alone =
        regenerate || GetMissionsSize() != GetCurLevelMissionsSize() ? UpdateMissionFoodNum() : 0;
    if (shuffle) Utils::RandomSortVector(mission_food_nums_, kShuffleInPairs, alone);
    Deal();
}

void CustomLevelData::Deal() {
    // Without sources there is no cheapest dish to fill gaps with, and GetMissionFoods() could
    // hand out null.
    if (src_foods_.empty()) return LogFault("level %d offers no dish", row().id());
    for (int i = 0; i < std::min(GetMissionsSize(), Orders().game_mission_size()); ++i) {
        Foods dishes;
        GetMissionFoods(i, dishes);
        Orders().game_mission(i)->SetMissionFoods(dishes);
    }
}

// Appends to `out` without clearing it. With the counts 1, 1, 2, 3, order 3 starts at dish 4 and
// takes dishes 4 to 6. Where the counts ask for more dishes than the list has, the cheapest source
// stands in.
int CustomLevelData::GetMissionFoods(int order, Foods& out) const {
    if (order < 0 || order >= GetMissionsSize()) {
        LogFault("GetMissionFoods: asked for order %d of %d", order, GetMissionsSize());
        return 0;
    }
    const int first = std::accumulate(mission_food_nums_.begin(), mission_food_nums_.begin() + order, 0);
    for (int i = first; i < first + mission_food_nums_[order]; ++i)
        out.push_back(i < GetMissionFoodsSize() ? mission_foods_[i] : GetSrcMinIncomeFood());
    return mission_food_nums_[order];
}

// Counts a dish as often as it was picked, not once for each kind.
int CustomLevelData::GetMissionBaseFoodNum(int base_food) const {
    return static_cast<int>(
        std::count_if(mission_foods_.begin(), mission_foods_.end(),
                      [=](const MainFoodInfo* food) { return food->ExistBaseFood(base_food); }));
}

int CustomLevelData::GetLevelIncomeOverflow() const {
    return std::max(GetLevelMissionsIncome() - GetLevelIncome(), 0);
}

// Multiplies the difference for an item's level by the picked dishes that use its food: a
// difference of 3 and 4 such dishes add 12. Ids without an item, or whose item has no base food of
// its own, add nothing. The item index starts at 0 and levels at 1, hence the + 1.
int CustomLevelData::GetMissionsPreferBaseFoodsIncomeDiff() const {
    int sum = 0;
    for (const int id : row().prefer_ids(progress_)) {
        const ShopItemInfo* item = ShopItems().shopitem_info(id);
        if (const BaseFoodInfo* food = item ? item->GetObjBaseFood() : nullptr)
            sum += food->GetLvAttrubutionDiff(food->row().shop_item_index(id) + 1) *
                   GetMissionBaseFoodNum(food->row().id());
    }
    return sum;
}

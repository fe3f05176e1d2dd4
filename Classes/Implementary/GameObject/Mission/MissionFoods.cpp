/*
 * Keeps the dishes of an order and their progress in two parallel arrays indexed by place, and
 * answers questions by scanning the places. The dealt dishes are stored, while the offered ones
 * are looked up again on each call, so counts by base food or machine and the turnover follow the
 * entered level, whereas the income and the comparisons use the dealt dishes. Filling a place
 * doesn't touch its sign here, so signs must be set separately before a dish counts as waiting or
 * served.
 */
#include "Implementary/GameObject/Mission/MissionFoods.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"

void MissionFoods::SetMissionFood(int index, MainFoodInfo* food) {
    if (index < 0 || index >= kPlaces) return LogFault("an order has no place %d", index);
    foods_[index] = food;
}

// Dishes past the third are dropped, and places past the end of the list are emptied. An emptied
// place also loses its sign, since Count looks at signs alone and a leftover kWaiting would keep
// the order unfinished. With two dishes, place 2 becomes null and kNoDish.
void MissionFoods::SetMissionFoods(const Foods& foods) {
    for (int i = 0; i < kPlaces; ++i) {
        foods_[i] = i < std::ssize(foods) ? foods[i] : nullptr;
        if (!foods_[i]) signs_[i] = kNoDish;
    }
}

MainFoodInfo* MissionFoods::GetMissionFood(int index) const {
    return index >= 0 && index < kPlaces ? foods_[index] : nullptr;
}

void MissionFoods::GetMissionFoods(Foods& out, bool waiting_only) const {
    for (int i = 0; i < kPlaces; ++i)
        if (foods_[i] && (!waiting_only || IsMissionWaiting(i))) out.push_back(foods_[i]);
}

int MissionFoods::GetMissionFoodsSize() const {
    return kPlaces - static_cast<int>(std::count(foods_.begin(), foods_.end(), nullptr));
}

bool MissionFoods::CompareMissionFoods(const Foods& foods) const {
    Foods missing;
    GetMissionFoods(missing, false);
    for (MainFoodInfo* food : foods) Utils::RemoveVectorElement(missing, food);
    return missing.empty();
}

bool MissionFoods::ExistMissionFoods(const Foods& foods) const {
    return !foods.empty() && std::all_of(foods.begin(), foods.end(), [this](MainFoodInfo* food) {
        // Empty places are null in foods_, so without the first check a null entry could be found
        // there.
        return food && Utils::ExistVectorElement(foods_, food);
    });
}

int MissionFoods::GetMissionIncome() const {
    int sum = 0;
    for (const MainFoodInfo* food : foods_) sum += food ? food->income() : 0;
    return sum;
}

// --- As offered

MainFoodInfo* MissionFoods::GetAdjustMissionFood(int index) const {
    MainFoodInfo* food = GetMissionFood(index);
    return food ? food->GetConditionMainFood(Runtime().enter_level_id_, 0) : nullptr;
}

bool MissionFoods::Offers(int index, int food_id) const {
    const MainFoodInfo* food = GetAdjustMissionFood(index);
    return food && food->static_mainfood()->id() == food_id;
}

int MissionFoods::GetAdjustMissionFoodIndex(int food_id) const {
    for (int i = 0; i < kPlaces; ++i)
        if (Offers(i, food_id)) return i;
    return -1;
}

// Unlike GetAdjustMissionFoodIndex, this passes over places that no longer wait, so of two equal
// dishes the second is found once the first is being served.
int MissionFoods::FindWaiting(int food_id) const {
    for (int i = 0; i < kPlaces; ++i)
        if (IsMissionWaiting(i) && Offers(i, food_id)) return i;
    return -1;
}

MissionFoods::Foods MissionFoods::OfferedFoods(bool waiting_only) const {
    Foods foods;
    for (int i = 0; i < kPlaces; ++i)
        if (MainFoodInfo* food = GetAdjustMissionFood(i); food && (!waiting_only || IsMissionWaiting(i)))
            foods.push_back(food);
    return foods;
}

int MissionFoods::GetMissionBaseFoodNum(int base_food) const {
    int count = 0;
    for (const MainFoodInfo* food : OfferedFoods(false)) count += food->ExistBaseFood(base_food);
    return count;
}

int MissionFoods::GetMissionBaseFoodsNum(const std::vector<int>& base_foods) const {
    int count = 0;
    // A dish counts once for each listed id that it contains: one with both 3 and 5 adds 2 for the
    // list {3, 5}.
    for (const int id : base_foods) count += GetMissionBaseFoodNum(id);
    return count;
}

int MissionFoods::GetMachineFoodNum(const MachineInfo* machine) const {
    int count = 0;
    for (const MainFoodInfo* food : OfferedFoods(false)) count += machine->IsMainFoodFrom(food);
    return count;
}

int MissionFoods::GetMissionFoodsTurnover(bool served_only, bool at_top) const {
    int sum = 0;
    for (int i = 0; i < kPlaces; ++i)
        if (const MainFoodInfo* food = GetAdjustMissionFood(i);
            food && (!served_only || signs_[i] == kServed))
            sum += food->GetTurnover(at_top);
    return sum;
}

int MissionFoods::Count(ESign sign) const {
    return static_cast<int>(std::count(signs_.begin(), signs_.end(), sign));
}

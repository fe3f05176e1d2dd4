/*
 * Works out what a dish needs from its list of base foods, where the place in the list matters and
 * 0 marks a food left out. Each id is resolved through StaticBaseFoodTbl at the time of the call,
 * so the answers follow that table's current rows. StaticMachine combines these checks over all
 * the dishes of a match machine.
 */
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticMainFoodTbl)

namespace {

const StaticBaseFood* BaseFood(int id) {
    return StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood(id);
}

}  // namespace

std::string StaticMainFoodTbl::GetFoodName(int sub_type) const {
    // Variants share a kind, so the first row found lends its name to all of them. An unknown kind
    // gives an empty string.
    const StaticMainFood* dish = FindFirst(&StaticMainFood::type, sub_type);
    return dish ? GameStringTbl::SharedGameStringTbl()->str(dish->name_id()) : std::string();
}

StaticMainFood* StaticMainFood::Create(int id) {
    StaticMainFood* dish = Row::Create();
    dish->id_ = id;
    return dish;
}

int StaticMainFood::base_food_id(int index) const {
    return EntryAt(base_food_ids_, index, "StaticMainFood base_food_id");
}
int StaticMainFood::bubble_tips_ids(int index) const {
    return EntryAt(bubble_tips_ids_, index, "StaticMainFood bubble_tips_ids");
}

int StaticMainFood::GetAuxiliaryBasefoodNum() const {
    return static_cast<int>(std::count_if(base_food_ids_.begin(), base_food_ids_.end(), [](int id) {
        const StaticBaseFood* food = BaseFood(id);
        return food && food->is_auxiliary();
    }));
}

// Places with 0 pass, while an id without a base food fails the dish. A dish with no places at all
// passes.
bool StaticMainFood::CheckCondition(int level) const {
    return std::all_of(base_food_ids_.begin(), base_food_ids_.end(), [&](int id) {
        const StaticBaseFood* food = BaseFood(id);
        return id == 0 || (food && food->CheckCondition(level));
    });
}

void StaticMainFood::GetAuxiliaryFoodNullIndexArr(IntList& out, int level) const {
    const int places = base_food_ids_size();
    // Collected apart from `out`, so that the early return below leaves the caller's list
    // untouched.
    IntList free;
    // Place 0 is never examined, whatever it holds.
    for (int place = 1; place < places; ++place) {
        if (base_food_ids_[place] == 0) {
            free.push_back(place);
            continue;
        }
        const StaticBaseFood* food = BaseFood(base_food_ids_[place]);
        if (!food || !food->is_auxiliary() || (level != 0 && !food->CheckCondition(level))) return;
    }
    // For {5,0,7} with 7 auxiliary and open, free is {1} and gets appended. For {5,0,0}, free has
    // 2 entries, equal to places - 1, so nothing is.
    if (static_cast<int>(free.size()) < places - 1) out.insert(out.end(), free.begin(), free.end());
}

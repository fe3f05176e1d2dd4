/*
 * Answers questions about a machine's levels and, for match machines, about the dishes it can put
 * together. Level data sits in parallel lists read through EntryAt with an index of level less 1,
 * and the length of get_exp_ decides how many levels there are. The dish questions go from
 * food_ids_ to the rows of StaticMainFoodTbl, which in turn consult the base foods, so those
 * tables have to be loaded before the answers mean anything.
 */
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"

#include <algorithm>
#include <map>
#include <numeric>
#include <set>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticMachineTbl)

void StaticMachineTbl::OnRowRead(StaticMachine& machine) {
    // Clears the unlocking level in the row itself, so each later reader of condition_level_id
    // sees 0. The party columns keep their values.
    if (UserInfo::SharedUserInfo()->IsAllMapsOpenTest()) machine.Unlock();
}

StaticMachine* StaticMachine::Create(int id) {
    StaticMachine* machine = Row::Create();
    machine->id_ = id;
    return machine;
}

int StaticMachine::food_id(int index) const { return EntryAt(food_ids_, index, "StaticMachine food_id"); }
float StaticMachine::making_time(int index) const {
    return EntryAt(making_time_, index, "StaticMachine making_time");
}
int StaticMachine::making_max_num(int index) const {
    // The cap applies to what is returned; the list keeps the larger number.
    constexpr int kMost = 100;  // a limit, since the kitchen looks up a place in its layout for each food
    return std::min(EntryAt(making_max_num_, index, "StaticMachine making_max_num"), kMost);
}
int StaticMachine::exp_total() const { return std::accumulate(get_exp_.begin(), get_exp_.end(), 0); }
int StaticMachine::get_exp(int index) const { return EntryAt(get_exp_, index, "StaticMachine get_exp"); }
EShopItemId StaticMachine::shop_item_id(int index) const {
    return EntryAt(shop_item_ids_, index, "StaticMachine shop_item_id");
}
int StaticMachine::shop_item_index(EShopItemId id) const {
    return LevelOfItem(shop_item_ids_, id, level_size());
}
int StaticMachine::res_id(int index) const { return EntryAt(res_ids_, index, "StaticMachine res_id"); }
EAudioId StaticMachine::audio_id(EMachineAudioIndex slot) const {
    return EntryAt(audio_ids_, slot, "StaticMachine audio_id");
}
int StaticMachine::ani_id(int level, EMachineAniIndex slot) const {
    // Two lookups: the outer list goes by level from 1, the inner by slot from 0. Level 2 with
    // slot 3 reads ani_ids_[1][3].
    return EntryAt(EntryAt(ani_ids_, level - 1, "StaticMachine ani_id"), slot, "StaticMachine ani_id");
}
int StaticMachine::ani_init_id(int level) const {
    return FirstSet(EntryAt(ani_ids_, level - 1, "StaticMachine ani_init_id"));
}

int StaticMachine::GetMachineLevelFromBasefood(int level, int basefood_level_count) const {
    // With 5 food levels and 3 machine levels, missing is 2: food levels 1 to 3 give 1, level 4
    // gives 2 and level 5 gives 3. If the food has no more levels than the machine, `level` comes
    // back as it is, without clamping.
    const int missing = basefood_level_count - level_size();
    return missing <= 0 ? level : std::min(std::max(level - missing, 1), level_size());
}

int StaticMachine::GetMatchMachineMainFoodsMaxAuxiliaryNum(int level) const {
    if (!is_match_machine() && !is_product_match_machine()) return 0;
    int most = 0;
    for (int id : food_ids_) {
        const StaticMainFood* dish = StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(id);
        // An id without a dish is skipped, and so is a dish with a food that fails the condition
        // at `level`. If no dish is left, the result stays 0.
        if (dish && dish->CheckCondition(level)) most = std::max(most, dish->GetAuxiliaryBasefoodNum());
    }
    return most;
}

// A dish's pattern is the places that it leaves free. Counts the patterns that are easily mixed up: those
// with as many free places as another.
int StaticMachine::GetMatchMachineMainFoodsNumForNullBasefood(int level) const {
    if (!is_match_machine() && !is_product_match_machine()) return 0;
    // A set, so dishes that leave the same places free count as one pattern.
    std::set<IntList> patterns;
    for (int id : food_ids_) {
        const StaticMainFood* dish = StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(id);
        IntList pattern;
        if (dish) dish->GetAuxiliaryFoodNullIndexArr(pattern, level);
        // Empty means that the dish leaves nothing free or was ruled out; neither can be mixed up
        // with another.
        if (!pattern.empty()) patterns.insert(pattern);
    }
    // Groups the patterns by their number of free places. {1}, {2} and {1,3} give two of length 1
    // and one of length 2, so the result is 2.
    std::map<size_t, int> of_length;
    for (const IntList& pattern : patterns) ++of_length[pattern.size()];
    int alike = 0;
    for (const auto& [length, count] : of_length)
        if (count > 1) alike += count;
    return alike;
}

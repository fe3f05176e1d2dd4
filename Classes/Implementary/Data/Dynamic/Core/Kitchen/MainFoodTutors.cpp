// Decides which new dishes the player is taught, and how.
#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

namespace {

// For this dish the machine checks are skipped, so a new food counts as taught at once.
constexpr int kDishWithoutTutor = 2002;

// NeedsTutorElseTaught answers false for these ids without setting their is_taught flag.
bool IsNeverTaught(int food) {
    constexpr int kFoods[] = {1029, 1044, 1212, 1213, 1378, 1392, 1406, 1407, 1416, 1417, 1418,
                              1419, 1450, 1451, 1452, 1453, 1454, 1455, 1542, 1543, 1570, 1977};
    return std::find(std::begin(kFoods), std::end(kFoods), food) != std::end(kFoods);
}

// True: the tutorial of the machine's first food covers its other foods, too.
bool IsTaughtOnce(const StaticMachine& machine) {
    return machine.is_process_distributed_nofailed_machine() ||
           machine.is_product_multiple_auxiliary_machine() || machine.is_product_multiple_basefood();
}

}  // namespace

// Without `check_tutor`, one food that unlocks at exactly `level` is enough. With it, the first
// such food that is still untaught decides alone, and later foods aren't looked at. That call can
// mark the food as taught, although the method is const.
bool MainFoodInfo::CheckLevelNewFood(int level, bool check_tutor) const {
    for (BaseFoodInfo* food : Foods()) {
        if (food->GetConditionLevelID() != level) continue;
        if (!check_tutor) return true;
        if (!food->is_taught && !is_taught_) return NeedsTutorElseTaught(food);
    }
    return false;
}

// The processing machine is asked first, and the producing machine only if there is none. Without
// either, the food needs a tutorial. Where one lesson covers a machine, only foods after the first
// in its list are marked as taught: with food ids 7, 8 and 9, food 7 returns true, while 8 and 9
// are marked and return false.
bool MainFoodInfo::NeedsTutorElseTaught(BaseFoodInfo* food) const {
    if (IsNeverTaught(food->row().id())) return false;
    if (row_->id() != kDishWithoutTutor) {
        const MachineList& machines = *PlayerLists::GetMachineList();
        const MachineInfo* machine = machines.machine_info(food->GetFoodProcessMachineID());
        if (!machine) machine = machines.machine_info(food->GetFoodProductMachineID());
        if (!machine || !IsTaughtOnce(machine->row())) return true;
        const std::vector<int>& foods = machine->row().food_ids();
        // The test for an empty list has to come first, since begin() + 1 is only valid if there
        // is an element.
        if (foods.empty() || std::find(foods.begin() + 1, foods.end(), food->row().id()) == foods.end())
            return true;
    }
    food->is_taught = true;
    return false;
}

BaseFoodInfo* MainFoodInfo::GetTutorBaseFood(int level) const {
    if (is_taught_) return nullptr;
    for (BaseFoodInfo* food : Foods())
        if (food->GetConditionLevelID() == level && !food->is_taught) return food;
    return nullptr;
}

// Foods are judged in list order, so an earlier vector food counts only if it stands before the
// new one. With two vector foods unlocking at levels 5 and 12, in that order, and
// IsMoreVectorFoods true, level 12 doesn't return at the vector test. A condition level of 0 isn't
// counted as earlier.
bool MainFoodInfo::IsNeedForceTutor(int level) const {
    const std::vector<BaseFoodInfo*> foods = Foods();
    const bool more_vectors = IsMoreVectorFoods();
    bool earlier_vector = false, explains_itself = false;
    for (const BaseFoodInfo* food : foods) {
        const StaticBaseFood& row = food->row();
        const int needed = food->GetConditionLevelID();
        if (needed == level) {
            if (row.is_vector() && !earlier_vector) return true;
            // The count includes this food, so 1 means that the dish has no other such layer.
            // Either way the answer is final.
            if (row.is_product_auxiliarylayer())
                return std::count_if(foods.begin(), foods.end(), [](const BaseFoodInfo* other) {
                           return other->row().is_product_auxiliarylayer();
                       }) == 1;
            if (row.is_finished() || row.is_product_finshedvector()) return true;
            explains_itself |= row.is_auxiliary() && !row.is_process_auxiliary() &&
                               !row.is_product_auxiliary() && !row.is_process_need_tutor_auxiliary();
        } else if (needed != 0 && needed < level && more_vectors) {
            earlier_vector |= row.is_vector();
        }
    }
    return !earlier_vector && !explains_itself;
}

// The first food of this level with either flag decides. If a food has both, the answer is true,
// as that flag is tested first.
bool MainFoodInfo::IsNoNeedTutor(int level) const {
    for (const BaseFoodInfo* food : Foods()) {
        if (food->GetConditionLevelID() != level) continue;
        if (food->row().is_same_level_mul_product()) return true;
        if (food->row().is_just_product_multiple()) return false;
    }
    return false;
}

// Both kinds of flag are set because the queries above test the dish as well as each food.
// Afterwards GetTutorBaseFood returns null for this dish.
void MainFoodInfo::CompleteTutor() {
    is_taught_ = true;
    for (BaseFoodInfo* food : Foods()) food->is_taught = true;
}

/*
 * Tells what a machine shows and works on, from its table row and the player's level. The ids in
 * the row's food list name dishes if HasDishes() is true and base foods otherwise, so methods that
 * serve both kinds of machine ask that before they look an id up. Dish() and FoodOfId() do these
 * lookups in the player's lists on each call, and a lookup may find nothing. Methods that take a
 * game level hand the dish they found to GetConditionMainFood, which may put another in its place.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"

#include <algorithm>
#include <cstdlib>

#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

BaseFoodInfo* FoodOfId(int id) { return PlayerLists::GetBaseFoodList()->basefood_info(id); }

}  // namespace

// A machine with a shared level takes it from the machine that its ShopItemOf(1) stands for. The
// result is null for a machine with its own level, and also if that item isn't found.
const KitchenItem<StaticMachine>* MachineInfo::LevelOwner() const {
    const ShopItemInfo* item = IsLevelShared(row()) ? ShopItemOf(1) : nullptr;
    return item ? item->GetObjMachine() : nullptr;
}

void MachineInfo::Save(bool upload) const { PlayerLists::GetMachineList()->SaveMachineInfo(upload); }

// The cast drops the fraction, so 2.9 seconds are shown as "2".
std::string MachineInfo::GetCurMakingTimeStr() const {
    return std::to_string(static_cast<int>(GetCurMakingTime()));
}
std::string MachineInfo::GetNextMakingTimeStr() const {
    // The last level has to be tested first: GetNextMakingTime() returns 0 there, and the text
    // would be "0" instead of the current time.
    return IsLevelMax() ? GetCurMakingTimeStr() : std::to_string(static_cast<int>(GetNextMakingTime()));
}
std::string MachineInfo::GetCurMakingMaxNumStr() const { return std::to_string(GetCurMakingMaxNum()); }
std::string MachineInfo::GetNextMakingMaxNumStr() const {
    return IsLevelMax() ? GetCurMakingMaxNumStr() : std::to_string(GetNextMakingMaxNum());
}

// --- Pictures

const StaticRes* MachineInfo::GetLevelRes(int index) const {
    return StaticResTbl::SharedStaticResTbl()->static_res(row().res_id(index));
}

int MachineInfo::GetAniID(EMachineAniIndex slot) const {
    // The picture of such a machine follows the level of the food it works on. If that food isn't
    // found, the machine's own level is used.
    const BaseFoodInfo* food = row().is_process_distributed_produce_machine() ? GetBaseFoodInfo() : nullptr;
    return row().ani_id(food ? food->GetCurLv() : GetCurLv(), slot);
}

// --- Foods

MainFoodInfo* MachineInfo::Dish(int index) const {
    // Only for machines with HasDishes(); in other rows the same ids are those of base foods.
    return PlayerLists::GetMainFoodList()->mainfood_info(EntryOr0(row().food_ids(), index));
}

BaseFoodInfo* MachineInfo::GetBaseFoodInfo() const {
    // Without dishes the first id is the food itself. With dishes it takes two steps: the first
    // dish, then the food in that dish's first place.
    if (!HasDishes()) return FoodOfId(EntryOr0(row().food_ids(), 0));
    const MainFoodInfo* dish = Dish(0);
    return dish ? FoodOfId(EntryOr0(dish->static_mainfood()->base_food_ids(), 0)) : nullptr;
}

BaseFoodInfo* MachineInfo::GetVectorBaseFoodInfo() const {
    if (row().is_match_machine()) {
        for (int i = 0; i < row().foods_size(); ++i) {
            const MainFoodInfo* dish = Dish(i);
            BaseFoodInfo* vector = dish ? dish->GetVectorBaseFood() : nullptr;
            if (!vector) continue;
            std::vector<MainFoodInfo*> wanted;
            // A dish's vector counts only if the running missions yield at least one dish for it.
            // If only the second dish's vector is wanted, the first is passed over and the second
            // returned.
            RuntimeInfo::SharedFoodMissionCollection()->GetRunningMissionsFoods(wanted, true,
                                                                                vector->row().id());
            if (!wanted.empty()) return vector;
        }
    } else if (row().is_product_match_machine()) {
        // The first dish that is found decides. If it has no product food the result is null, and
        // later dishes aren't tried.
        for (int i = 0; i < row().foods_size(); ++i)
            if (const MainFoodInfo* dish = Dish(i)) return dish->GetProductBaseFood();
    } else if (row().is_product_basefood_machine()) {
        for (const int id : row().food_ids())
            if (BaseFoodInfo* food = FoodOfId(id); food && food->row().is_product_finshedvector())
                return food;
    }
    return nullptr;
}

BaseFoodInfo* MachineInfo::GetTransferBaseFoodInfo() const {
    if (!row().is_transfer_machine()) return nullptr;
    for (const int id : row().food_ids()) {
        BaseFoodInfo* food = FoodOfId(id);
        if (food && (food->row().is_process_auxiliary() || food->row().is_process_vector())) return food;
    }
    return nullptr;
}

int MachineInfo::GetBaseFoodsSize() const {
    // No ids at all is a normal case and isn't logged; the fault below is for a first id that
    // names no dish.
    if (row().food_ids().empty()) return 0;
    const MainFoodInfo* dish = Dish(0);
    if (!dish) LogFault("GetBaseFoodsSize: machine %d makes no dishes", row().id());
    // Free places count here, but not in GetBaseFoodsMinSize: a dish with the places 5, 0, 7 gives
    // 3 here and 2 there.
    return dish ? dish->static_mainfood()->base_food_ids_size() : 0;
}

int MachineInfo::GetBaseFoodsMinSize() const {
    int fewest = 0;
    for (int i = 0; i < row().foods_size(); ++i) {
        const MainFoodInfo* dish = Dish(i);
        if (!dish) {
            LogFault("GetBaseFoodsMinSize: machine %d makes no dish %d", row().id(), row().food_id(i));
            continue;
        }
        // 0 stands for "no dish yet", so the first dish found sets the value. Dishes of 3, 2 and 4
        // foods take it to 3, 2 and 2.
        fewest = fewest == 0 ? dish->GetBaseFoodsNum() : std::min(fewest, dish->GetBaseFoodsNum());
    }
    return fewest;
}

void MachineInfo::GetBaseFoodIds(std::vector<int>& out) const {
    const auto add = [&out](int id) {
        // `out` isn't cleared, and ids already in it are skipped, so a caller can gather several
        // machines in one list. Dishes of 5, 0, 7 and 7, 9 add 5, 7, 9.
        if (id != 0 && !Utils::ExistVectorElement(out, id)) out.push_back(id);
    };
    if (!HasDishes()) {
        for (const int id : row().food_ids()) add(id);
        return;
    }
    for (int i = 0; i < row().foods_size(); ++i)
        if (const MainFoodInfo* dish = Dish(i))
            for (const int id : dish->static_mainfood()->base_food_ids()) add(id);
}

// --- Dishes

MainFoodInfo* MachineInfo::GetProductMainFoodInfo(int level) const {
    MainFoodInfo* dish = row().is_product_machine() && HasDishes() ? Dish(0) : nullptr;
    return dish ? dish->GetConditionMainFood(level, 0) : nullptr;
}

MainFoodInfo* MachineInfo::GetRandomMainFoodInfo(int level) const {
    // The list must not be empty, as the draw below divides by its size.
    if (!HasDishes() || row().food_ids().empty()) return nullptr;
    // The draw comes before the replacement, so a dish that stands in for two locked ones has both
    // their chances.
    MainFoodInfo* dish = Dish(std::rand() % row().foods_size());
    return dish ? dish->GetConditionMainFood(level, 0) : nullptr;
}

void MachineInfo::GetMatchMainFoodInfo(std::vector<MainFoodInfo*>& out, int level) const {
    // The dustbin tutorial has a plate prepared for one certain dish.
    constexpr int kPlateTutorLevel = 11, kPlateTutorDish = 24;
    if (!row().is_match_machine() && !row().is_vector_machine()) return;
    const bool is_taught =
        level == kPlateTutorLevel && RuntimeInfo::SharedTutorManager()->IsTutorRunning(TutorId::kDustbin);
    for (int i = 0; i < row().foods_size(); ++i) {
        // The loop still runs once for each dish of the row, so in the tutorial a machine with
        // three dishes adds the taught dish three times.
        MainFoodInfo* dish =
            is_taught ? PlayerLists::GetMainFoodList()->mainfood_info(kPlateTutorDish) : Dish(i);
        if (dish && level != 0 && !is_taught) dish = dish->GetConditionMainFood(level, 0);
        if (dish) out.push_back(dish);
    }
}

bool MachineInfo::IsMainFoodFrom(const MainFoodInfo* food) const {
    // Ids of dishes and base foods could be equal, hence the test of HasDishes(). A replacement
    // that isn't in the row itself gives false.
    return HasDishes() && Utils::ExistVectorElement(row().food_ids(), food->static_mainfood()->id());
}

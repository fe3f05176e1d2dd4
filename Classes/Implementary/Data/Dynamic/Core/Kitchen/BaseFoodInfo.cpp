/*
 * Answers what a base food is worth at a level, how it looks and which machines it passes through.
 * Coins come from the shop item of the level, through its economy entry; pictures and machines
 * come from the food's static row. The machine getters share one lookup, which turns the food's
 * kind into a position in its machine column. Nothing is cached here, so the answers follow the
 * current level.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"

#include <algorithm>
#include <initializer_list>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"

namespace {

// For foods of one of these `kinds`, the machine stands at index `entry` of their "MachineID" column.
struct Part {
    int entry;
    std::initializer_list<int> kinds;
};
// The first part that lists the kind wins, and a kind in none of them gives 0. The same position
// can mean different machines for different kinds, so a new kind has to be entered in each getter
// that concerns it.
int MachineFor(const StaticBaseFood& food, std::initializer_list<Part> parts) {
    for (const Part& part : parts)
        if (std::find(part.kinds.begin(), part.kinds.end(), food.type()) != part.kinds.end())
            return food.machine_id_for_index(part.entry);
    return 0;
}

const StaticRes* Res(int id) { return StaticResTbl::SharedStaticResTbl()->static_res(id); }

int CoinsOf(const EconomyInfo* economy) { return economy ? economy->GetProduce(kWealthCoin) : 0; }

}  // namespace

const KitchenItem<StaticBaseFood>* BaseFoodInfo::LevelOwner() const {
    // A food with a shared level has the other food's shop item as its own first one, so the item
    // leads to the food that owns the level. Null means that no other owner was found.
    const ShopItemInfo* item = IsLevelShared(row()) ? ShopItemOf(1) : nullptr;
    return item ? item->GetObjBaseFood() : nullptr;
}

void BaseFoodInfo::Save(bool upload) const { PlayerLists::GetBaseFoodList()->SaveBaseFoodInfo(upload); }

LevelInfo* BaseFoodInfo::GetConditionLevel() const {
    return UserInfo::SharedUserInfo()->IsAllMapsOpenTest() ? nullptr : KitchenItem::GetConditionLevel();
}

// --- Coins

int BaseFoodInfo::GetLvAttrubution(int level) const {
    const ShopItemInfo* item = ShopItemOf(level);
    return item ? CoinsOf(item->GetEconomyInfo()) : 0;
}
int BaseFoodInfo::GetLvAttrubutionDiff(int level) const {
    // Level 1 has no level before it to compare with. If levels 1 and 2 bring 5 and 8 coins, level
    // 2 gives 3.
    return level < 2 ? 0 : GetLvAttrubution(level) - GetLvAttrubution(level - 1);
}
int BaseFoodInfo::GetCurAttrubution() const { return CoinsOf(GetCurEconomy()); }
std::string BaseFoodInfo::GetNextAttributionStr() const {
    // GetNextAttrubution is 0 at the last level, so the current number is shown there instead.
    return level() < level_max() ? std::to_string(GetNextAttrubution()) : GetCurAttributionStr();
}

// --- Pictures

const StaticRes* BaseFoodInfo::GetCurResLayer(EBaseFoodResType kind, int index) const {
    // The row takes the index first and the kind second, the reverse of this method.
    return Res(row().res_id(index, kind));
}
const StaticRes* BaseFoodInfo::GetLevelRes(int index) const { return Res(row().level_res_id(index)); }

// --- Machines

int BaseFoodInfo::GetFoodMatchMachineID() const {
    // Kind 8 shows how the getters fit together: its process machine is at 0, its transfer machine
    // at 1 and its match machine at 2.
    return MachineFor(row(), {{0, {1, 4, 5, 7, 12, 13, 16, 17, 19, 20, 25, 26, 27}},
                              {1, {2, 3, 9, 11, 15, 18, 21, 22, 28, 30, 31, 32}},
                              {2, {8, 10, 14, 23, 29}}});
}
int BaseFoodInfo::GetFoodTransferMachineID() const {
    return MachineFor(row(), {{1, {8}}, {2, {3, 15, 21, 22, 28, 31}}});
}
int BaseFoodInfo::GetFoodProcessMachineID() const {
    return MachineFor(row(), {{0, {2, 3, 8, 10, 14, 18, 30}},
                              {1, {1, 4, 5, 12, 13, 16, 19, 20, 23, 25, 26, 27, 29}},
                              {2, {9, 28}}});
}
int BaseFoodInfo::GetFoodProcess2ndMachineID() const { return MachineFor(row(), {{1, {10, 14}}}); }
int BaseFoodInfo::GetFoodProduce3ndMachineID() const { return MachineFor(row(), {{3, {14}}}); }
// Kinds 6, 24 and 33 have a machine in this getter alone; the others give 0 for them.
int BaseFoodInfo::GetFoodProductMachineID() const {
    return MachineFor(row(), {{0, {6, 24, 33, 9, 28, 11, 15, 21, 22, 23, 31, 32, 29}}, {3, {14, 16}}});
}
// These kinds have their match machine at index 1 too, so both getters return the same id for
// them.
int BaseFoodInfo::GetFoodVectorMachineID() const { return MachineFor(row(), {{1, {15, 21, 22, 31}}}); }

bool BaseFoodInfo::IsProcessFoodOnlyMatch() const {
    if (!row().is_just_process()) return false;
    const MachineInfo* machine = PlayerLists::GetMachineList()->machine_info(GetFoodMatchMachineID());
    std::vector<MainFoodInfo*> dishes;
    if (machine) machine->GetMatchMainFoodInfo(dishes, 0);
    // With no machine or no dishes the list is empty, and the result is true.
    return std::all_of(dishes.begin(), dishes.end(),
                       [this](const MainFoodInfo* dish) { return dish->ExistBaseFood(row().id()); });
}

// Which foods, machines and decorations of a chapter can be upgraded, and which ones the menus point at.
#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

// The templates below serve foods, machines and decorations.
template <class Info>
bool IsOpen(const Info* object) {
    // Being open means here that an upgrade exists and its level condition is met. Coins are not
    // considered.
    return !object->IsLevelMax() && object->IsPassConditionLevel();
}

// Compares pointers, not contents, and gives -1 for an object outside the list.
template <class Info>
int IndexOf(const std::vector<Info*>& objects, const Info* object) {
    const auto at = std::find(objects.begin(), objects.end(), object);
    return at == objects.end() ? -1 : static_cast<int>(at - objects.begin());
}

// An empty list counts as all at the top, so callers that need something else must check first.
template <class Info>
bool AllAtTop(const std::vector<Info*>& objects) {
    return std::all_of(objects.begin(), objects.end(),
                       [](const Info* object) { return object->IsLevelMax(); });
}

template <class Info>
bool AnyOpen(const std::vector<Info*>& objects) {
    return std::any_of(objects.begin(), objects.end(), IsOpen<Info>);
}

// The object of the lowest level among those that can be upgraded; null: there is none.
template <class Info>
Info* Lowest(const std::vector<Info*>& objects) {
    Info* lowest = nullptr;
    // The strict comparison keeps the earlier of two equal objects: levels 3, 1, 1 give the second
    // object.
    for (Info* object : objects)
        if (IsOpen(object) && (!lowest || object->level() < lowest->level())) lowest = object;
    return lowest;
}

// Looks at the lowest object alone. If that one cannot be upgraded now, the result is -1, even
// when a higher one could be.
template <class Info>
int LowestAffordable(const std::vector<Info*>& objects) {
    const Info* lowest = Lowest(objects);
    return lowest && lowest->CanLevelUp() ? IndexOf(objects, lowest) : -1;
}

// Tests each object on its own, so the count does not promise that all of these upgrades can be
// paid for together.
template <class Info>
int CountAffordable(const std::vector<Info*>& objects) {
    return static_cast<int>(std::count_if(objects.begin(), objects.end(), [](const Info* object) {
        return IsOpen(object) && object->CanLevelUp();
    }));
}

template <class Info>
int FirstNew(const std::vector<Info*>& objects) {
    const auto at =
        std::find_if(objects.begin(), objects.end(), [](const Info* object) { return object->CheckUiNew(); });
    return at == objects.end() ? -1 : static_cast<int>(at - objects.begin());
}

// One upgradable object that fails the coin test is enough, even if others are affordable.
template <class Info>
bool LacksCoins(const std::vector<Info*>& objects) {
    return std::any_of(objects.begin(), objects.end(), [](const Info* object) {
        return IsOpen(object) && Wallet().IsCoinCostLess(object->GetNextCoinCost());
    });
}

// Gives 0 both when there is no next item and when the item has no economy entry.
int NextPrice(const ShopItemInfo* next) {
    const EconomyInfo* economy = next ? next->GetEconomyInfo() : nullptr;
    return economy ? economy->GetConsume(kWealthCoin) : 0;
}

// The index of the cheapest upgrade that the selected level asks for. `from_first` includes objects whose
// present level has no shop item.
template <class Info>
int NeededForSelectedLevel(const std::vector<Info*>& objects, bool from_first) {
    const LevelInfo* level = PlayerLists::GetLevelList()->GetCurSelectLevelInfo();
    if (!level) return -1;
    int cheapest = -1, price = 0;
    for (int i = 0; i < static_cast<int>(objects.size()); ++i) {
        const Info* object = objects[i];
        const auto& row = object->row();
        // Levels count from 1 and the row's items from 0, hence the - 1. An item of 0 means that
        // the present level has no shop item.
        const int item = row.shop_item_id(object->level() - 1);
        // The grade already reached is the index, so a level still at progress 0 uses the first
        // entry of targets.
        const std::vector<int>& targets = EntryOr0(level->static_level()->targets_ids(), level->progress);
        // A target matters if it belongs to this object's row and is above the present item. Ids
        // are compared directly, which relies on them rising with the level: with item 12, target
        // 13 asks for an upgrade and target 12 does not.
        const bool is_needed = std::any_of(targets.begin(), targets.end(), [&](int target) {
            return row.shop_item_index(target) >= 0 && (item != 0 || from_first) && item < target;
        });
        // Even a needed object is passed over if it is at the top, its level condition is not met,
        // or its upgrade is marked as free.
        if (!is_needed || !IsOpen(object) || object->is_level_up_free()) continue;
        const int cost = NextPrice(object->GetNextShopItem());
        // At equal prices the earlier object stays: costs of 300, 200 and 200 give the second one.
        if (price > 0 && cost >= price) continue;
        cheapest = i;
        price = cost;
    }
    return cheapest;
}

}  // namespace

// The food indices that the upgrade methods return are positions in this list. GetBasefoodIndex
// asks for its list with another flag, so its indices need not match.
std::vector<BaseFoodInfo*> ChapterInfo::BaseFoods() const {
    std::vector<BaseFoodInfo*> foods;
    PlayerLists::GetBaseFoodList()->GetChapterBaseFoods(id(), foods, false, false);
    return foods;
}

// Holds the upgradable machines, so the indices from the upgrade methods belong with
// GetMachine(index, true).
std::vector<MachineInfo*> ChapterInfo::Machines() const {
    std::vector<MachineInfo*> machines;
    GetMachines(machines, true);
    return machines;
}

std::vector<DecorateInfo*> ChapterInfo::Decorates() const {
    std::vector<DecorateInfo*> decorations;
    PlayerLists::GetDecorateList()->GetChapterDecorations(id(), decorations);
    return decorations;
}

// --- Lists

int ChapterInfo::GetBaseFoodsNum() const { return PlayerLists::GetBaseFoodList()->GetBaseFoodsSize(id()); }
BaseFoodInfo* ChapterInfo::GetBaseFood(int index) const {
    return PlayerLists::GetBaseFoodList()->GetBaseFood(id(), index);
}
void ChapterInfo::GetDefaultBasefoods(std::vector<BaseFoodInfo*>& out) const {
    PlayerLists::GetBaseFoodList()->GetChapterDefaultBaseFoods(id(), out);
}

// Searches from the end for the last food whose level condition is met. With 4 foods of which the
// first 2 qualify, the result is 1. If none does, it is the count itself, 4, which is one past the
// last valid index.
int ChapterInfo::GetSelectDefaultBaseFoodsIndex() const {
    const int count = GetBaseFoodsNum();
    for (int i = count - 1; i >= 0; --i)
        if (const BaseFoodInfo* food = GetBaseFood(i); food && food->IsPassConditionLevel()) return i;
    return count;
}

int ChapterInfo::GetBasefoodIndex(const BaseFoodInfo* food) const {
    std::vector<BaseFoodInfo*> foods;
    PlayerLists::GetBaseFoodList()->GetChapterBaseFoods(id(), foods, true, false);
    return IndexOf(foods, food);
}

// The argument has no effect: the list is asked with true whatever the caller passes.
int ChapterInfo::GetMachinesNum(bool) const {
    return PlayerLists::GetMachineList()->GetChapterMachinesSize(id(), true);
}
MachineInfo* ChapterInfo::GetMachine(int index, bool upgradable) const {
    return PlayerLists::GetMachineList()->GetMachine(id(), index, upgradable);
}
void ChapterInfo::GetMachines(std::vector<MachineInfo*>& out, bool upgradable) const {
    PlayerLists::GetMachineList()->GetChapterMachines(id(), out, upgradable);
}
// The position depends on `upgradable`, so use the index with the same flag that it was found
// with.
int ChapterInfo::GetMachineIndex(const MachineInfo* machine, bool upgradable) const {
    std::vector<MachineInfo*> machines;
    GetMachines(machines, upgradable);
    return IndexOf(machines, machine);
}

int ChapterInfo::GetDecoratesNum() const {
    return PlayerLists::GetDecorateList()->GetChapterDecorationsNum(id());
}
DecorateInfo* ChapterInfo::GetDecorate(int index) const {
    return PlayerLists::GetDecorateList()->GetChapterDecorate(id(), index);
}

// Tells whether a machine with a keep time is available in the chapter's kitchen by the given
// level. Such a machine is what makes burning possible here.
bool ChapterInfo::CanFoodBurn(int level) const {
    // A chapter can use the kitchen of another one; a kitchen id of 0 means its own.
    const int borrowed = static_chapter_->kitchen_id(), kitchen = borrowed != 0 ? borrowed : id();
    // A machine that came with a passed level also works in the levels before it.
    const LevelInfo* reached = GetProgressLevel();
    // Machine conditions are compared with a number that also counts the levels before this
    // chapter. With level 3, a reached level id of 8 and 40 levels before, it is max(3, 7) + 40 =
    // 47, so machines with a condition up to 47 count.
    const int number =
        std::max(level, reached ? reached->GetLevelId() - 1 : 0) + static_chapter_->levels_before();
    return std::ranges::any_of(
        StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl(), [=](const auto& machine) {
            return machine.second->chapter_id() == kitchen && machine.second->keep_time() > 0 &&
                   machine.second->condition_level_id() <= number;
        });
}

// --- Upgrades

bool ChapterInfo::IsAllBaseFoodLevelMax() const { return !IsComingSoon() && AllAtTop(BaseFoods()); }
bool ChapterInfo::NeedLevelUpBaseFood() const { return AnyOpen(BaseFoods()); }
// An index only if the lowest upgradable food can be upgraded right now, otherwise -1.
int ChapterInfo::GetNeedRecommendBaseFoodIndex() const { return LowestAffordable(BaseFoods()); }
// Unlike the index above, this returns the lowest food even when the player cannot pay for it.
BaseFoodInfo* ChapterInfo::GetNeedLevelUpBaseFood() const { return Lowest(BaseFoods()); }
int ChapterInfo::GetCanLevelUpBaseFoodNum() const { return CountAffordable(BaseFoods()); }
int ChapterInfo::GetUINewBaseFoodIndex() const { return FirstNew(BaseFoods()); }
bool ChapterInfo::CanNotLevelUpBaseFoodForCoin() const { return LacksCoins(BaseFoods()); }

// Recommends foods only if coins are the objective and no machine is recommended.
int ChapterInfo::GetNeedLevelUpBaseFoodIndex() const {
    const LevelInfo* level = PlayerLists::GetLevelList()->GetCurSelectLevelInfo();
    // Machines come first: a recommended machine suppresses the food, so the menus do not point at
    // both.
    if (GetNeedLevelUpMachineIndex() >= 0 || !level || !level->IsCurGradeObjectiveTurnoverType()) return -1;
    // Foods whose present level has no shop item are included, while for machines they are left
    // out.
    return NeededForSelectedLevel(BaseFoods(), true);
}

// A chapter that is still to come does not count as complete, although an empty list would pass
// the check.
bool ChapterInfo::IsAllMachineLevelMax() const { return !IsComingSoon() && AllAtTop(Machines()); }
bool ChapterInfo::NeedLevelUpMachine() const { return AnyOpen(Machines()); }
int ChapterInfo::GetNeedRecommendMachineIndex() const { return LowestAffordable(Machines()); }
MachineInfo* ChapterInfo::GetNeedLevelUpMachine() const { return Lowest(Machines()); }
int ChapterInfo::GetCanLevelUpMachineNum() const { return CountAffordable(Machines()); }
int ChapterInfo::GetUINewMachineIndex() const { return FirstNew(Machines()); }
bool ChapterInfo::CanNotLevelUpMachineForCoin() const { return LacksCoins(Machines()); }
// Depends on the targets of the selected level, not on what the player can pay. Without a selected
// level it is -1.
int ChapterInfo::GetNeedLevelUpMachineIndex() const { return NeededForSelectedLevel(Machines(), false); }

bool ChapterInfo::NeedLevelUpDecorate() const { return AnyOpen(Decorates()); }
// Goes by the lowest affordable decoration; the selected level, which decides for foods and
// machines, plays no part here.
int ChapterInfo::GetNeedLevelUpDecorateIndex() const { return LowestAffordable(Decorates()); }
DecorateInfo* ChapterInfo::GetNeedLevelUpDecorate() const { return Lowest(Decorates()); }

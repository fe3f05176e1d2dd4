/*
 * Builds and owns the slots of a level, either one for each place on each machine or one for each
 * dish of the mini game, and finds them again by scanning. Slots stay in the order in which they
 * were made, so a bare index means a position in the whole list, while an index given together
 * with a machine means a place on that machine. Queries return plain pointers and answer null when
 * nothing fits; the references stay here until ClearGameMakingFoods lets go of them. Ticks and
 * helper checks are passed on to the slots, which do the work.
 */
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"

REGISTER_BUILT(MakingFoodCollection)

namespace {

template <class T>
T* At(const std::vector<Ref<T>>& all, int index) {
    // The size is taken as a signed number so that a negative index compares correctly. With three
    // slots, 0 to 2 give a slot, while -1 and 3 give null.
    return index >= 0 && index < std::ssize(all) ? all[index].get() : nullptr;
}

bool IsBurnt(GameMakingFood* slot) {
    return slot->process_making_food() && slot->process_making_food()->IsFoodFailed();
}

// The machine that finishes the dishes with `food`; 0 if another food decides that.
int FinishingMachine(const BaseFoodInfo& food) {
    // The order of the tests matters: a food that goes into an oven with its plate is finished
    // there, even if it also counts as something that carries a dish.
    const StaticBaseFood& row = food.row();
    if (row.is_vector_process()) return food.GetFoodProcessMachineID();
    if (row.is_vector() || row.is_product_finshedvector()) return food.GetFoodMatchMachineID();
    return row.is_finished() ? food.GetFoodProductMachineID() : 0;
}

}  // namespace

MakingFoodCollection::MakingFoodCollection() = default;
MakingFoodCollection::~MakingFoodCollection() = default;

bool MakingFoodCollection::InitGameMakingFoods(int) {
    // The machines must be there already, since their slots are made from them. Slots of one
    // machine lie next to each other: machines with 2 and 3 places fill positions 0 to 4, and
    // position 3 is place 1 of the second machine.
    for (const Ref<GameMachine>& machine : Machines().machines())
        for (int index = 0; index < machine->machine_info()->GetMaxLevelMakingMaxNum(); ++index)
            slots_.push_back(GameMakingFood::Create(*machine, index));
    return true;
}

bool MakingFoodCollection::InitMiniGameMakingFoods(int chapter) {
    std::vector<MainFoodInfo*> dishes;
    PlayerLists::GetMainFoodList()->GetChapterMainFoods(chapter, dishes, true);
    for (MainFoodInfo* dish : dishes) mini_slots_.push_back(Make<MiniMakingFood>(*dish));
    return true;
}

void MakingFoodCollection::ClearGameMakingFoods() {
    // The member is emptied before the first Clear() runs, so a slot that asks the collection
    // meanwhile finds nothing half cleared. The old list lives until the loop ends.
    for (const auto& slot : std::exchange(slots_, {})) slot->Clear();
    for (const auto& slot : std::exchange(mini_slots_, {})) slot->Clear();
}

void MakingFoodCollection::ResetGameMakingFoods() {
    for (const auto& slot : slots_) slot->Reset();
    for (const auto& slot : mini_slots_) slot->Reset();
}

bool MakingFoodCollection::MakingTick(float dt) {
    for (const auto& slot : slots_) slot->Tick(dt);
    return true;
}

// --- Queries

GameMakingFood* MakingFoodCollection::game_makingfood(int machine, int index) const {
    // Both values are needed, as place numbers start again at 0 on each machine.
    for (const auto& slot : slots_)
        if (slot->index() == index && slot->machine_id() == machine) return slot;
    return nullptr;
}

GameMakingFood* MakingFoodCollection::game_makingfood_for_index(int index) const { return At(slots_, index); }

void MakingFoodCollection::GetProductMakingFoods(std::vector<GameMakingFood*>& out) const {
    for (const auto& slot : slots_)
        if (slot->IsProduct()) out.push_back(slot);
}

GameMakingFood* MakingFoodCollection::GetProductMakingFood(int index) const {
    // The index is counted down only at slots that have a product, because && skips the second
    // test for the others. For index 1 and the slots empty, ready, ready, the second slot lowers
    // it to 0 and the third is returned.
    for (const auto& slot : slots_)
        if (slot->IsProduct() && index-- == 0) return slot;
    return nullptr;
}

GameMakingFood* MakingFoodCollection::GetMainFoodFromInfo(const MainFoodInfo* dish, int index) const {
    if (!dish) return nullptr;
    // The first food of the recipe that names a finishing machine decides. Ids without a food are
    // passed over.
    for (const int id : dish->static_mainfood()->base_food_ids())
        if (const BaseFoodInfo* food = Kitchen::Food(id); food && FinishingMachine(*food) != 0)
            return game_makingfood(FinishingMachine(*food), index);
    return nullptr;
}

void MakingFoodCollection::GetExistMakingBaseFoods(std::vector<int>& out) const {
    for (const auto& slot : slots_)
        if (!slot->is_state_empty()) slot->GetCurBaseFoodIds(out);
}

void MakingFoodCollection::GetEmptyMakingBaseFoods(std::vector<int>& out) const {
    for (const auto& slot : slots_)
        if (slot->is_state_empty() || slot->transfer_making_food()) slot->machine_info()->GetBaseFoodIds(out);
}

// --- Stoves

GameMakingFood* MakingFoodCollection::GetScorchedMakingFood() const {
    for (const auto& slot : slots_)
        if (IsBurnt(slot)) return slot;
    return nullptr;
}

void MakingFoodCollection::DropAllScorchedMakingFood() {
    for (const auto& slot : slots_)
        if (IsBurnt(slot)) slot->DropFood();
}

void MakingFoodCollection::DropAllNegativeMakingFood() {
    for (const auto& slot : slots_)
        if (slot->process_making_food() && !slot->is_state_empty()) slot->DropFood();
}

// --- Helpers

bool MakingFoodCollection::AskAll(bool (GameMakingFood::*helper)()) {
    bool acted = false;
    // The operator |= asks every slot even after one has acted, where || would stop at the first.
    // The call through the member pointer is still virtual, so a plate runs its own override.
    for (const auto& slot : slots_) acted |= (slot.get()->*helper)();
    return acted;
}

bool MakingFoodCollection::CheckHelperProcess() { return AskAll(&GameMakingFood::CheckHelperProcess); }
bool MakingFoodCollection::CheckHelperMatch() { return AskAll(&GameMakingFood::CheckHelperMatch); }
bool MakingFoodCollection::CheckHelperSubmit() { return AskAll(&GameMakingFood::CheckHelperSubmit); }

// --- The mini cooking game

MiniMakingFood* MakingFoodCollection::mini_makingfood_for_index(int index) const {
    return At(mini_slots_, index);
}

MiniMakingFood* MakingFoodCollection::mini_makingfood(int dish) const {
    for (const auto& slot : mini_slots_)
        if (slot->main_food()->static_mainfood()->id() == dish) return slot;
    return nullptr;
}

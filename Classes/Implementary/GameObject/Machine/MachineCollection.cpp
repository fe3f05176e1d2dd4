/*
 * Owns the machines of a level and passes the level's events on to them in the order in which they
 * were created. Calls meant for one kind of machine go through accessors such as
 * process_machine(), which give null for other kinds, so those are passed over. The queries hand
 * out plain pointers, while machines_ holds the references. ClearGameMachines lets go of both the
 * machines and the holder of a mini level.
 */
#include "Implementary/GameObject/Machine/MachineCollection.h"

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

REGISTER_BUILT(MachineCollection)

MachineCollection::MachineCollection() = default;
MachineCollection::~MachineCollection() = default;

// Adds to machines_ without emptying it, so ClearGameMachines must come between two levels. An
// info for which Create gives null is left out, and later machines move up one index. The result
// is true even if no machine was made.
bool MachineCollection::InitGameMachines(int chapter) {
    std::vector<MachineInfo*> infos;
    PlayerLists::GetMachineList()->GetChapterMachines(chapter, infos, false);
    for (MachineInfo* info : infos)
        if (Ref<GameMachine> machine = GameMachine::Create(*info)) machines_.push_back(std::move(machine));
    return true;
}

bool MachineCollection::InitMiniMachines(int) {
    holder_ = Make<MiniFoodVector>();
    return true;
}

// The list is moved out first, so code that asks the collection for machines during Clear()
// already finds none. The moved list keeps every machine alive until the loop ends.
void MachineCollection::ClearGameMachines() {
    // Without Reset(): it reads the player's lists, which may be destroyed before the level.
    for (const auto& machine : std::exchange(machines_, {})) machine->Clear();
    holder_ = nullptr;
}

void MachineCollection::ResetGameMachines() {
    for (const auto& machine : machines_) machine->Reset();
}

void MachineCollection::CheckGameMachinesActive() {
    for (const auto& machine : machines_) machine->CheckActive();
}

bool MachineCollection::MachineTick(float dt) {
    for (const auto& machine : machines_) machine->Tick(dt);
    return true;
}

void MachineCollection::PauseMachines() {
    for (const auto& machine : machines_) machine->Pause();
}

void MachineCollection::ResumeMachines() {
    for (const auto& machine : machines_) machine->Resume();
}

void MachineCollection::AutoProduce() {
    for (const auto& machine : machines_)
        if (!machine->IsLock()) machine->AutoProduce();
}

// --- Queries

GameMachine* MachineCollection::game_machine(int id) const {
    // Compares the id in the machine's row, not its position; null means that the level has no
    // such machine.
    for (const auto& machine : machines_)
        if (machine->row().id() == id) return machine;
    return nullptr;
}

GameMachine* MachineCollection::game_machine_for_index(int index) const {
    // The size is taken as a signed number, so it compares correctly with an int. With 3 machines,
    // indexes 0 to 2 give a machine, and -1 or 3 give null.
    return index >= 0 && index < std::ssize(machines_) ? machines_[index].get() : nullptr;
}

MiniFoodVector* MachineCollection::mini_food_vector() const { return holder_; }

VectorMachine* MachineCollection::GetCurVectorMachine(const MainFoodInfo* dish) const {
    // A shelf without room for the dish does not end the search; the next one is asked.
    for (const auto& machine : machines_)
        if (VectorMachine* shelf = machine->vector_machine(); shelf && shelf->CanVectorMainFood(dish))
            return shelf;
    return nullptr;
}

// Shared loop of the queries below. It appends in the order of machines_ and never empties `out`,
// so a caller can gather several kinds in one list, and a machine that passes two queries then
// appears twice.
template <class Test>
void MachineCollection::Collect(List& out, Test passes) const {
    for (const auto& machine : machines_)
        if (passes(*machine)) out.push_back(machine);
}

void MachineCollection::CheckNewMachines(List& out) const {
    Collect(out, [](GameMachine& machine) { return machine.IsDisplayNew(); });
}

void MachineCollection::GetChapterMainFoodMachines(List& out) const {
    Collect(out, [](GameMachine& machine) {
        return machine.row().is_match_machine() || machine.product_machine();
    });
}

// A shelf can also answer match_machine(), so it has to be left out explicitly when `with_vectors`
// is false.
void MachineCollection::GetChapterMatchMachines(List& out, bool with_vectors) const {
    Collect(out, [=](GameMachine& machine) {
        return machine.match_machine() && (with_vectors || !machine.vector_machine());
    });
}

void MachineCollection::GetChapterProcessMachines(List& out) const {
    Collect(out, [](GameMachine& machine) { return machine.process_machine() != nullptr; });
}

void MachineCollection::GetChapterVectorMachines(List& out) const {
    Collect(out, [](GameMachine& machine) { return machine.vector_machine() != nullptr; });
}

// --- Helpers

bool MachineCollection::CheckHelperMatch() {
    if (!Kitchen::HelpsMatching()) return false;
    bool acted = false;
    // The |= calls every machine even after one has acted; a || with `acted` in front would stop
    // at the first.
    for (const auto& machine : machines_) acted |= machine->CheckHelperMatch();
    // The slots are asked first for the same reason: with `acted` on the left they would be
    // skipped whenever a machine had acted.
    return Slots().CheckHelperMatch() || acted;
}

// Depends on the same switch as matching. Only racks are asked, and each gets its turn even if an
// earlier one took the food.
bool MachineCollection::CheckHelperTransfer(GameBaseFood* food) {
    if (!Kitchen::HelpsMatching()) return false;
    bool acted = false;
    for (const auto& machine : machines_)
        if (TransferMachine* rack = machine->transfer_machine()) acted |= rack->CheckHelperTransfer(food);
    return acted;
}

void MachineCollection::ReprocessFood() {
    for (const auto& machine : machines_)
        if (ProcessMachine* stove = machine->process_machine()) stove->ReprocessFood();
}

// --- Boosters

void MachineCollection::TriggerGuoDi() {
    for (const auto& machine : machines_)
        if (ProcessMachine* stove = machine->process_machine()) stove->TriggerGuoDi();
}

void MachineCollection::TriggerYeZi() {
    for (const auto& machine : machines_)
        if (MatchMachine* plates = machine->match_machine()) plates->TriggerYeZi();
}

// Does nothing unless the booster exists and is in use. The remaining time is passed to all
// machines, and each decides through its own override what to show.
void MachineCollection::RunChuShiPropBuffTimer() {
    if (GameFunctionProp* booster = Boosters().GetMomentCookFinishTimerProp();
        booster && booster->IsAttachUsed())
        for (const auto& machine : machines_)
            machine->RunChuShiPropBuffTimer(booster->GetAttachTimerPropTime());
}

// Works like the timer above but with the serving booster. MatchMachine, for one, ignores the call
// if its row is of the auto-fill kind.
void MachineCollection::RunSubmitPropBuffTimer() {
    if (GameFunctionProp* booster = Boosters().GetSubmitFoodHelperTimerProp();
        booster && booster->IsAttachUsed())
        for (const auto& machine : machines_)
            machine->RunSubmitPropBuffTimer(booster->GetAttachTimerPropTime());
}

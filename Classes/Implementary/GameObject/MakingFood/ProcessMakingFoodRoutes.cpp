// Where a cooked food goes.
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"

// A waiting food makes the tile of the machine's second food hop, to show what is still to be
// added. A whole dish goes to an order. A single food goes where PassOn sends it, and the slot is
// handed over only when PassOn returns true.
bool ProcessMakingFood::TouchFood() {
    if (IsFoodWaiting()) Kitchen::Hop(Kitchen::Tile(machine_row().food_id(1)));
    if (!IsFoodFinished(false)) return Kitchen::CountTap(false);
    if (dish_) {
        const bool served = Serve(dish_, true);
        if (!served) CheckNoSubmitErrorCondition();
        return Kitchen::CountTap(served);
    }
    const bool taken = PassOn();
    if (taken) HandOver();
    return Kitchen::CountTap(taken);
}

// Returns true only if the food has left and the slot may be emptied. A food in Finished asks for
// the stop after the first stove, in other states for the one after the second.
bool ProcessMakingFood::PassOn() {
    if (machine_row().is_process_charred_machine()) return ToShelf();
    const FoodStop next = NextStop(*food_, state_ == Finished ? FoodStop::Stove : FoodStop::SecondStove);
    if (!next.machine) return false;
    if (next.kind == FoodStop::SecondStove) return ToSecondStage(*next.machine);
    if (next.kind == FoodStop::Rack ? ToRack(*next.machine) : ToPlates(*next.machine)) return true;
    // Rack or plates refused the food, so an object of that machine hops: with a match machine the
    // one that getCurrentNoMatchMachineIndex names, otherwise the one at index 0.
    const MatchMachine* plates = next.machine->match_machine();
    Kitchen::Hop(next.machine->GetMachineObj(plates ? plates->getCurrentNoMatchMachineIndex() : 0));
    return false;
}

// The two distributed kinds report whether the food was taken. The plain kind gets this slot's
// index and reports false, so TouchFood doesn't call HandOver on the slot.
bool ProcessMakingFood::ToSecondStage(GameMachine& machine) {
    ProcessMachine* stove = machine.process_machine();
    GameBaseFood* food = Kitchen::Tile(food_->row().id());
    if (!stove) return false;
    if (machine.row().is_process_distributed_2nd_vector_machine())
        return stove->ProcessFood2ndOtherMachine(food);
    if (machine.row().is_process_distributed_produce_machine())
        return stove->ProcessFood2ndOtherDistributedMachine(food);
    stove->ProcessFood2nd(food, index());
    return false;  // on purpose: turning food over counts as a tap that did nothing
}

bool ProcessMakingFood::ToRack(GameMachine& rack) {
    const StaticMachine& row = machine_row();
    constexpr int kCookedContainer = 3;
    const bool in_portions =
        row.is_process_portions_machine() ||
        (row.is_product_process_show_default_machine() && food_->row().type() == kCookedContainer &&
         (row.chapter_id() == 88 || row.chapter_id() == 99));  // these two kitchens alone
    bool taken = false;
    // Each pass is one try at the rack. In portions and with a capacity of 3 there are three
    // tries, and a single success among them makes the result true.
    for (int i = in_portions ? GetGameMachine()->capacity() : 1; rack.transfer_machine() && i > 0; --i)
        taken |= rack.transfer_machine()->TransferBaseFood(Kitchen::Tile(food_->row().id())) != nullptr;
    return taken;
}

bool ProcessMakingFood::ToPlates(GameMachine& plates) {
    const StaticMachine& row = machine_row();
    if (row.is_process_product_machine()) {
        bool taken = false;
        // Offers the food to every plate, without stopping at the first that takes it.
        for (int place = 0; place < plates.capacity(); ++place)
            taken |= plates.MatchFood(food_, place) != nullptr;
        return taken;
    }
    const GameMakingFood* plate = plates.MatchFood(food_);
    // The second food follows to the plate that took the first; its own result isn't checked.
    if (plate && row.is_process_two_basefood_machine())
        plates.MatchFood(Kitchen::Food(row.food_id(1)), plate->index());
    return plate != nullptr;
}

bool ProcessMakingFood::ToShelf() {
    const MainFoodInfo* dish = GetPlateDish();
    VectorMachine* shelf = Machines().GetCurVectorMachine(dish);
    if (dish && !shelf) Kitchen::Hop(Kitchen::Machine(food_->GetFoodMatchMachineID()));
    return shelf && shelf->VectorMainFood(dish);
}

void ProcessMakingFood::AutoTranferFinshFood() {
    GameMachine* plates = PlateMachineOf(*food_);
    if (!plates) return;
    // On purpose: food that is poured over all plates is used up even if no plate took it.
    const bool pours = machine_row().is_process_product_no_fail_machine();
    // Food that isn't poured may go only to the plate with this slot's own index.
    const bool taken = pours ? ToPlates(*plates) : plates->MatchFood(food_, index()) != nullptr;
    if (taken || pours)
        Reset();
    else
        Kitchen::Hop(plates);
    Kitchen::CountTap(taken || pours);
}

bool ProcessMakingFood::CheckHelperMatch() {
    if (!Kitchen::HelpsMatching() || !food_ || !IsProduct() || machine_row().is_process_charred_machine())
        return false;
    const FoodStop next = NextStop(*food_, state_ == Finished ? FoodStop::Stove : FoodStop::SecondStove);
    const bool always_right = food_->row().is_process_vector() || food_->IsProcessFoodOnlyMatch();
    // ToPlates comes last because it really moves the food, so the checks before it must have
    // passed.
    if (next.kind != FoodStop::Plate || !always_right || !ToPlates(*next.machine)) return false;
    HandOver();
    EffectHelperProp();
    return true;
}

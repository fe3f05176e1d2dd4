// Chooses the next step in making a dish. In each function the first case that applies decides.
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/Tutor/DishWay.h"

using Step = DishStep;

namespace {

// Compares by row id, so two info objects with the same id count as one food. A null slot or a
// null food counts as not held, so callers can pass on the result of a search that found nothing.
bool Holds(const GameMakingFood* slot, const BaseFoodInfo* food) {
    return slot && food && slot->ExistBaseFood(food->row().id());
}
bool IsDone(const ProcessMakingFood* slot) { return slot && slot->IsFoodFinished(true); }

// Covers two states; in any other, an empty slot included, the answer is None. Callers with
// something to say about an empty slot test for it first.
Step TakeOrWait(const ProcessMakingFood& slot) {
    return slot.is_state_finished() ? Step::TakeCooked
           : slot.is_state_making() ? Step::WaitForStove
                                    : Step::None;
}

Step CookInStages(const ProcessMakingFood* slot) {
    if (!slot) return Step::None;
    if (slot->is_state_empty()) return Step::Cook;
    // Asked before is_state_finished(), because a slot can be in that state while a second stage
    // is still due. In the other order, food that is ready to take would be sent to SecondStage.
    return IsDone(slot)                ? Step::TakeCooked
           : slot->is_state_finished() ? Step::SecondStage
                                       : Step::WaitForStove;
}

}  // namespace

DishStep DishWay::GetNewFoodCurTutorID() const {
    if (ReadyDish()) return Step::Serve;
    // The comparison asks whether the bottom food and the cooked food are the same object. Both
    // branches dereference PlateFood(), so they rely on a matched slot going with a non-null plate
    // food.
    if (const GameMakingFood* slot = MatchSlot(false))
        return PlateFood() == CookedFood() ? ForCookedPlate(*PlateFood(), *slot) : ForPlate(*slot);
    // ForProductOnPlate(), ForProduct() and StartOrWait() use Producer() unchecked, and on this
    // path they rely on this test.
    if (!Producer()) return Step::None;
    return ProductPlate() ? ForProductOnPlate(*ProductPlate()) : ForProduct();
}

// Needs a Producer(). Any state but idle counts as waiting, so callers look into ProductSlot()
// before they come here.
DishStep DishWay::StartOrWait() const {
    return Producer()->is_state_idle() ? Step::Produce : Step::WaitForProduct;
}

// For a dish that begins with a bun or the like, on which the rest is laid.
DishStep DishWay::ForPlate(const GameMakingFood& slot) const {
    // With a bun, a patty and a topping: a slot without the bun gives Plate. Once the bun lies
    // there, an empty stove gives Cook and a finished patty TakeCooked. Once the patty lies there
    // too, ForTopping() decides.
    if (!Holds(&slot, PlateFood()->info())) return Step::Plate;
    if (CookedFood() && !Holds(&slot, CookedFood()->info())) return CookInStages(StoveSlot());
    return ForTopping();
}

// For a dish whose bottom food, `plate`, is itself cooked.
DishStep DishWay::ForCookedPlate(const GameBaseFood& plate, const GameMakingFood& slot) const {
    const BaseFoodInfo& info = *plate.info();
    const bool is_laid = Holds(&slot, &info);
    if (is_laid || info.row().is_vector_process_defaultfood()) return ForBakedPlate(plate, is_laid);

    const ProcessMakingFood* stove = StoveSlot();
    if (info.row().is_product_vector_2nd()) {
        if (!stove) return Step::None;  // full of burnt food
        // A stove slot in use is dealt with first; a product is asked for once that slot is empty.
        if (!stove->is_state_empty()) return TakeOrWait(*stove);
        return ProductSlot() ? Step::TakeProduct : Producer() ? StartOrWait() : Step::None;
    }
    // Handles two stages on two different machines. With a second id of 0, or with both ids equal,
    // say 5 and 5, the block is skipped, and a second stage on the same machine is left to
    // CookInStages() at the end.
    if (const int second_id = info.GetFoodProcess2ndMachineID();
        second_id != 0 && second_id != info.GetFoodProcessMachineID()) {
        const ProcessMakingFood* second = SecondStoveSlot();
        if (!stove || !second) return Step::None;
        if (stove->is_state_empty() && second->is_state_empty())
            return !Producer() ? Step::Cook : ProductSlot() ? Step::TakeProduct : StartOrWait();
        // The second stove is asked first, so food that is done there is taken before more is
        // moved on. If the first is finished while the second is still busy, the answer is
        // WaitForStove, since SecondStage needs an empty place.
        if (IsDone(second)) return Step::TakeSecondStage;
        return stove->is_state_finished() && second->is_state_empty() ? Step::SecondStage
                                                                      : Step::WaitForStove;
    }
    if (Stove() && Stove()->row().is_process_two_basefood_machine()) {
        // Slots count from 0, so with a capacity of 3 this is slot(2). On such a machine the last
        // slot alone decides the step.
        GameMakingFood* last = Stove()->slot(Stove()->capacity() - 1);
        const ProcessMakingFood* pan = last ? last->process_making_food() : nullptr;
        if (!pan) return Step::None;
        return pan->IsEmpty() ? Step::Cook : pan->IsFoodWaiting() ? Step::AddTopping : TakeOrWait(*pan);
    }
    if (!stove) return Step::None;
    if (stove->is_state_empty() && info.row().is_process_vector_3nd()) {
        if (!ProductPlate() || !Producer() || !ProductPlate()->is_state_empty()) return Step::None;
        return ProductSlot() ? Step::TakeProduct : StartOrWait();
    }
    if (stove->is_state_empty() && info.GetFoodTransferMachineID() != 0 && RackSlot())
        return Step::TakeFromRack;
    // Must stay ahead of CookInStages(), which would answer TakeCooked for the same finished food
    // and pass over the topping that goes on at the stove.
    if (IsDone(stove) && Stove()->row().is_process_charred_machine() && ToppingOnStove())
        return Step::AddTopping;
    return CookInStages(stove);
}

// For a dish whose bottom food, `plate`, lies in its slot or has gone into the oven.
DishStep DishWay::ForBakedPlate(const GameBaseFood& plate, bool is_laid) const {
    const BaseFoodInfo& info = *plate.info();
    const ProcessMakingFood* oven = StoveSlot();
    const bool is_in_oven = oven && oven->dish() == &dish_;  // the plate may already be laid again
    // Toppings go on before baking. Once the oven holds this very dish, the code skips them and
    // goes on to the oven's state.
    if (is_laid && !is_in_oven && NextTopping(gated_)) return ForTopping();
    if (!info.row().is_vector_process() || !oven) return Step::None;
    // Any oven that is not empty gives WaitForStove, whichever dish is in it.
    if (!oven->is_state_empty()) return Step::WaitForStove;
    if (info.GetFoodTransferMachineID() != 0) return RackSlot() ? Step::TakeFromRack : Step::Cook;
    if (is_laid) return Step::Bake;

    // Reached with nothing laid. has_layers can be true only if there is a Producer(), which
    // StartOrWait() needs.
    const bool has_layers = Producer() && (Producer()->row().is_product_multiple_layer_machine() ||
                                           Producer()->row().is_product_multiple_layer_multi_machine());
    return !has_layers ? Step::Cook : ProductSlot() ? Step::TakeProduct : StartOrWait();
}

// For a dish whose bottom food is made by a product machine.
DishStep DishWay::ForProductOnPlate(const GameMakingFood& plate) const {
    const ProcessMakingFood* stove = StoveSlot();
    if (plate.is_state_empty()) {
        if (ProductSlot()) return Step::TakeProduct;
        const bool goes_by_stove = Stove() && Stove()->row().is_process_distributed_2nd_vector_machine();
        if (goes_by_stove && IsDone(stove)) return Step::TakeCooked;
        if (RackSlot()) return Step::TakeFromRack;
        // By now there is no product, no finished food on such a stove and nothing on the rack. A
        // stove still cooking gives WaitForStove; an empty one lets the machine start again.
        return goes_by_stove && stove && !stove->is_state_empty() ? Step::WaitForStove : StartOrWait();
    }
    if (!ProductSlot()) {
        // Every path in this block returns, so while no product is ready, a dish with a side
        // producer does not reach the stove and topping cases below.
        if (const ProductMachine* side = SideProducer()) {
            if (Holds(&plate, side->machine_info()->GetBaseFoodInfo())) return Step::None;
            if (side->GetProductFood()) return Step::AddSideProduct;
            if (side->is_state_product()) return Step::WaitForSideProduct;
            return LacksOtherProduct(plate) ? Step::TakeFromOtherRack : Step::ProduceSide;
        }
        if (Producer()->row().is_product_multiple_basefood() ||
            Producer()->row().is_product_multiple_auxiliary_machine())
            return LacksOtherProduct(plate) ? Step::TakeFromOtherRack : Step::None;
    }
    if (Stove() && Stove()->row().is_process_chain_nofailed_unlimited() &&
        !Holds(&plate, Stove()->machine_info()->GetBaseFoodInfo()))
        return !stove ? Step::None : stove->is_state_empty() ? Step::Cook : TakeOrWait(*stove);
    // Passes true and not gated_, so toppings of later levels are left out here even if the way
    // was made ungated.
    return NextTopping(true) ? Step::AddTopping : LackingProduct() ? ForLackingProduct() : Step::None;
}

// The product comes by a rack, by a stove, or straight from its machine.
DishStep DishWay::ForLackingProduct() const {
    if (RackSlot()) return Step::TakeFromRack;
    // A product that is cooked next may already be on the stove, and then it is taken or awaited.
    // An empty stove falls through to the product machine.
    if (LackingProduct() == StoveFood()) {
        const ProcessMakingFood* stove = StoveSlot();
        if (!stove) return Step::None;  // full of burnt food
        if (!stove->is_state_empty()) return TakeOrWait(*stove);
    }
    return ProductSlot() ? Step::TakeProduct : StartOrWait();
}

// For a drink, served from its machine.
DishStep DishWay::ForProduct() const {
    const GameMakingFood* cup = ProductSlot();
    const ProductMachine* side = SideProducer();
    // Without this line StartOrWait() would answer Produce for an idle machine whose free number
    // is 0.
    if (!cup && Producer()->is_state_idle() && Producer()->GetFreeNum() == 0) return Step::None;
    if (!cup) return StartOrWait();
    if (!side)
        return !dish_.CheckBaseFoods(cup->plate().ids()) && NextTopping(true) ? Step::AddTopping : Step::None;

    if (!ProducedSideFood() || !ProducedFood() || !Holds(cup, ProducedFood()->info())) return StartOrWait();
    // For this kind of side machine the rack is asked and GetProductFood() is not. With an empty
    // rack the last line decides.
    if (side->row().is_product_multiple_auxiliary_machine()) {
        if (RackSlot()) return Step::TakeFromRack;
    } else if (side->GetProductFood()) {
        return Step::AddSideProduct;
    }
    return side->is_state_product() ? Step::WaitForSideProduct : Step::ProduceSide;
}

DishStep DishWay::ForTopping() const {
    const GameBaseFood* topping = NextTopping(gated_);
    if (!topping) return LackingProduct() ? ForLackingProduct() : Step::None;
    const BaseFoodInfo& info = *topping->info();
    // Both uses read the slot in the same way but report different steps, so the caller passes in
    // the pair. A slot that is neither empty nor done gives `wait`.
    const auto cook_side = [this](Step take, Step wait) {
        const ProcessMakingFood* slot = SideStoveSlot();
        return !slot ? Step::None : slot->is_state_empty() ? Step::CookSide : IsDone(slot) ? take : wait;
    };

    if (info.GetFoodTransferMachineID() != 0) {
        if (RackSlot()) return Step::TakeFromRack;
        GameMachine* maker = topping->GetFoodProductMachine();
        if (maker && maker->row().is_product_multiple_auxiliary_machine())
            return maker->product_machine()->is_state_product() ? Step::WaitForProduct : Step::Produce;
        return cook_side(Step::TakeCooked, Step::WaitForStove);
    }
    if (info.row().is_product_auxiliary()) {
        const GameMakingFood* slot = SideProducer() ? SideProducer()->GetMakingFood() : nullptr;
        if (!slot) return Step::None;
        return slot->is_state_empty() ? Step::Produce
               : slot->IsProduct()    ? Step::TakeSideProduct
                                      : Step::WaitForProduct;
    }
    // A topping that is neither racked, produced nor cooked needs no preparation, so it can be
    // added at once.
    return info.row().is_process_auxiliary2() ? cook_side(Step::TakeCookedSide, Step::WaitForSideStove)
                                              : Step::AddTopping;
}

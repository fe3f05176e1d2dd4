/*
 * Finds, for one dish, the objects in the kitchen that its cooking steps use: plates, stoves,
 * producers, racks and the next topping. The constructor gathers the dish's foods in recipe order,
 * and the finders search that list by the kind of food and by the machine it can go to.
 * GetFoodTutorTarget joins the finders and turns a step into the object to point at. The finders
 * store nothing and look at the live slots on each call, so two calls can differ once a slot has
 * changed. Null means that nothing fits.
 */
#include "Implementary/GameObject/Tutor/DishWay.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

using Food = const StaticBaseFood&;

// Each getter serves twice: as a filter, since a food counts only if it returns a machine, and as
// the way to that machine.
constexpr auto kMatch = &GameBaseFood::GetFoodMatchMachine, kProduct = &GameBaseFood::GetFoodProductMachine,
               kProcess = &GameBaseFood::GetFoodProcessMachine,
               kSecond = &GameBaseFood::GetFoodProcess2ndMachine;

Food RowOf(const GameBaseFood* food) { return food->info()->row(); }
// A null slot holds nothing, so callers may pass a finder's result unchecked. Negated, it means
// that without a plate the food counts as missing. The food itself must not be null.
bool Holds(const GameMakingFood* slot, const GameBaseFood* food) {
    return slot && slot->ExistBaseFood(food->id());
}
bool IsCookedSide(Food food) { return food.is_process_auxiliary() || food.is_process_auxiliary2(); }
bool IsProducedSide(Food food) { return food.is_product_auxiliary() || food.is_product_multiple_auxiliary(); }

GameMakingFood* SlotOfRack(GameMachine* machine) {
    const TransferMachine* rack = machine ? machine->transfer_machine() : nullptr;
    return rack ? rack->GetFilMakingFood() : nullptr;
}

}  // namespace

// An id without a game food is left out, which shifts the later ones: ids 7, 9 and 12 with no food
// for 9 give a list of 7 and 12. Indexes into foods_ are therefore not positions in the recipe.
DishWay::DishWay(const MainFoodInfo& dish, bool gated) : dish_(dish), gated_(gated) {
    for (const int id : dish.static_mainfood()->base_food_ids())
        if (GameBaseFood* food = BaseFoods().game_basefood(id)) foods_.push_back(food);
}

// A returned food has a non-null result for the stop that was passed in, and callers rely on this
// when they call the same getter again without a check. A start beyond the end gives null.
GameBaseFood* DishWay::First(Kind kind, Stop stop, size_t from) const {
    for (size_t i = from; i < foods_.size(); ++i)
        if (kind(RowOf(foods_[i])) && (foods_[i]->*stop)()) return foods_[i];
    return nullptr;
}

GameMachine* DishWay::MachineOf(Kind kind, Stop stop, size_t from) const {
    const GameBaseFood* food = First(kind, stop, from);
    return food ? (food->*stop)() : nullptr;
}

// --- Plates

GameBaseFood* DishWay::PlateFood() const {
    return First([](Food food) { return food.is_vector(); }, kMatch);
}

// The narrow search follows only the plate food. The wide one also accepts dishes that start from
// a finished side or another matched food.
GameMachine* DishWay::MatchMachine(bool wide) const {
    if (!wide) return PlateFood() ? PlateFood()->GetFoodMatchMachine() : nullptr;
    const Kind is_matched = [](Food food) {
        return food.is_vector() || food.is_finished_auxiliary() || food.is_auxiliary_matchany() ||
               food.is_just_product_finshedvector_tutor();
    };
    return MachineOf(is_matched, kMatch);
}

// Only the wide search may return a slot of a product machine, for dishes that are put together
// right where they are produced.
GameMakingFood* DishWay::MatchSlot(bool wide) const {
    GameMachine* machine = MatchMachine(wide);
    if (!machine) return nullptr;
    if (machine->match_machine()) return machine->match_machine()->GetCanMatchFood(&dish_, true);
    return wide && machine->product_machine() ? machine->product_machine()->GetCanMatchFood(&dish_, true)
                                              : nullptr;
}

// --- Stoves

GameBaseFood* DishWay::LackingCookedFood() const {
    // Needs a plate that already holds the plate food; before that there is nothing to complete
    // and the result is null.
    const GameMakingFood* plate = MatchSlot(false);
    for (GameBaseFood* food : foods_)
        if (plate && Holds(plate, PlateFood()) && !Holds(plate, food) && RowOf(food).is_just_process() &&
            !IsCookedSide(RowOf(food)) && food->GetFoodProcessMachine())
            return food;
    return nullptr;
}

// A food still missing on the plate goes first. With A and B both cooked, A is chosen at the
// start, and once the plate holds A the choice moves on to B.
GameBaseFood* DishWay::CookedFood() const {
    if (GameBaseFood* food = LackingCookedFood()) return food;
    return First([](Food food) { return food.is_process() || food.is_product_vector_2nd(); }, kProcess);
}

GameBaseFood* DishWay::CookedSideFood() const { return First(IsCookedSide, kProcess); }

GameBaseFood* DishWay::StoveFood() const {
    if (GameBaseFood* food = LackingCookedFood()) return food;
    const Kind is_cooked = [](Food food) {
        return food.is_process() || food.is_product_processfinshedvector() || food.is_product_vector_2nd();
    };
    return First(is_cooked, kProcess);
}

ProcessMachine* DishWay::Stove() const {
    // The process machine needs no null check, because both searches in StoveFood return only
    // foods that have one.
    return StoveFood() ? StoveFood()->GetFoodProcessMachine()->process_machine() : nullptr;
}

// Each link may be missing: the food, its machine, the stove part of the machine or a fitting
// slot. Any gap gives null.
ProcessMakingFood* DishWay::SlotOf(const GameBaseFood* food, Stop stove) const {
    GameMachine* machine = food ? (food->*stove)() : nullptr;
    GameMakingFood* slot = machine && machine->process_machine()
                               ? machine->process_machine()->GetCanProcessFood(&dish_, food->info())
                               : nullptr;
    return slot ? slot->process_making_food() : nullptr;
}

ProcessMakingFood* DishWay::StoveSlot() const { return SlotOf(StoveFood(), kProcess); }
ProcessMakingFood* DishWay::SideStoveSlot() const { return SlotOf(CookedSideFood(), kProcess); }

ProcessMakingFood* DishWay::SecondStoveSlot() const {
    // The same getter must be used for the search and for the slot; mixing them would look in the
    // first stove for a food of the second.
    return SlotOf(First([](Food food) { return food.is_process(); }, kSecond), kSecond);
}

ProcessMakingFood* DishWay::LaterSideStoveSlot() const {
    // Starts at index 1, so the first food of the dish is never taken for a later side.
    return SlotOf(First([](Food food) { return food.is_process_auxiliary2(); }, kProcess, 1), kProcess);
}

// --- Producers

GameBaseFood* DishWay::LackingProduct() const {
    // Looks at the plate for produced foods, not at the wide match slot, and returns the first
    // such food that the plate lacks.
    const GameMakingFood* plate = ProductPlate();
    for (GameBaseFood* food : foods_)
        if (plate && RowOf(food).is_product_finshedvector() && food->GetFoodProductMachine() &&
            !Holds(plate, food))
            return food;
    return nullptr;
}

ProductMachine* DishWay::Producer() const {
    // The missing product decides the machine, so a dish with two products moves on to the second
    // after the first is plated.
    if (const GameBaseFood* food = LackingProduct()) return food->GetFoodProductMachine()->product_machine();
    const Kind is_produced = [](Food food) {
        return food.is_finished() || food.is_product_finshedvector() || food.is_process_vector_3nd() ||
               food.is_product_multiplelayer() || food.is_product_vector_2nd();
    };
    GameMachine* machine = MachineOf(is_produced, kProduct);
    return machine ? machine->product_machine() : nullptr;
}

GameMakingFood* DishWay::ProductSlot() const {
    const ProductMachine* maker = Producer();
    if (!maker) return nullptr;
    // A plain producer has one product to hand over. One that also matches foods has several cups,
    // so the cup must fit this dish.
    if (!maker->row().is_product_match_machine()) return maker->GetProductFood();
    GameMakingFood* cup = maker->GetCanMatchFood(&dish_, true);  // not a cup with another dish's toppings
    // A cup that fits but is not a product yet does not count, so the hand does not ask to take it
    // too early.
    return cup && cup->IsProduct() ? cup : nullptr;
}

GameBaseFood* DishWay::ProducedFood() const {
    return First([](Food food) { return food.is_finished(); }, kProduct);
}

GameMakingFood* DishWay::ProductPlate() const {
    GameMachine* machine = MachineOf(
        [](Food food) { return food.is_product_finshedvector() || food.is_process_vector_3nd(); }, kMatch);
    return machine && machine->match_machine() ? machine->match_machine()->GetCanMatchFood(&dish_, true)
                                               : nullptr;
}

GameBaseFood* DishWay::ProducedSideFood() const {
    for (GameBaseFood* food : foods_)
        if (IsProducedSide(RowOf(food)) && food->GetFoodMatchMachine() && ProductSlot() &&
            !Holds(ProductSlot(), food))
            return food;
    return nullptr;
}

ProductMachine* DishWay::SideProducer() const {
    for (GameBaseFood* food : foods_) {
        if (!IsProducedSide(RowOf(food))) continue;
        GameMachine *plates = food->GetFoodMatchMachine(), *maker = food->GetFoodProductMachine();
        const bool is_added = plates && plates->match_machine() && Holds(MatchSlot(true), food);
        // A side that is already added is passed over, except in the level equal to its condition
        // level. With condition level 12 it is skipped in level 15, but in level 12 the check of
        // the product slot below still decides.
        if (is_added && food->info()->GetConditionLevelID() != Runtime().enter_level_id_) continue;
        if (maker && !Holds(ProductSlot(), food)) return maker->product_machine();
    }
    return nullptr;
}

// --- Racks

GameMakingFood* DishWay::RackSlot() const {
    // The first food that has a rack and is missing on the plate settles the result. If its rack
    // has no filled slot the answer is null, and later foods are not tried.
    for (const GameBaseFood* food : foods_)
        if (food->info()->GetFoodTransferMachineID() != 0 && !Holds(MatchSlot(true), food))
            return SlotOfRack(food->GetFoodTransferMachine());
    return nullptr;
}

GameMakingFood* DishWay::OtherRackSlot() const {
    // Applies only to dishes whose first food is one of several products; the loop then looks for
    // the others among them.
    if (foods_.empty() || !RowOf(foods_[0]).is_product_multiple()) return nullptr;
    for (const GameBaseFood* food : foods_)
        if (food != foods_[0] && RowOf(food).is_product_multiple() && !Holds(ProductPlate(), food) &&
            food->info()->GetFoodTransferMachineID() != 0)
            return SlotOfRack(food->GetFoodTransferMachine());
    return nullptr;
}

bool DishWay::LacksOtherProduct(const GameMakingFood& plate) const {
    // The first product has to be on the plate before another one can be called missing.
    if (foods_.empty() || !RowOf(foods_[0]).is_product_multiple() || !Holds(&plate, foods_[0])) return false;
    return std::ranges::any_of(foods_, [&](const GameBaseFood* food) {
        return RowOf(food).is_product_multiple() && !Holds(&plate, food);
    });
}

// --- Toppings

GameBaseFood* DishWay::NextTopping(bool gated) const {
    const GameMakingFood* plate = MatchSlot(true);
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // The gate works only without a chapter or after the chapter's food tutor is passed. While
    // that tutor is still open, toppings are offered whatever their condition level.
    gated = gated && (!chapter || chapter->is_pass_food_tutor);
    // Without a plate the loop runs over an empty list and the result is null.
    for (GameBaseFood* food : plate ? foods_ : std::vector<GameBaseFood*>()) {
        Food row = RowOf(food);
        GameMachine *plates = food->GetFoodMatchMachine(), *maker = food->GetFoodProductMachine();
        GameMachine* stove = food->GetFoodProcessMachine();
        if (Holds(plate, food)) continue;
        if (food == LackingProduct()) return nullptr;  // toppings wait until this product is on the plate
        if (maker && maker->row().is_product_auxiliary_machine() && stove) {
            // A topping that is produced and then cooked waits for its stove. While any food is on
            // it, no topping is offered at all, not even a later one.
            if (stove->ExistFood()) return nullptr;
            // Lifts the gate for this food and for those after it in the list.
            gated = false;
        }
        // Holds back foods of later levels: condition level 20 is skipped in level 15, while 15 in
        // level 15 passes. Finished sides and match-any foods are exempt.
        if (gated && !row.is_finished_auxiliary() && !row.is_auxiliary_matchany() &&
            food->info()->GetConditionLevelID() > Runtime().enter_level_id_)
            continue;
        if (!plates ||
            !(row.is_product_multiple_auxiliary() || row.is_process_auxiliary2() || row.is_auxiliary()))
            continue;
        if (plates->product_machine()) return food;
        if (!plates->match_machine()) continue;

        // A topping from a machine is skipped while the machine holds another food.
        if (row.is_product_auxiliary()) {
            if (!maker || !maker->ExistFood() || maker->machine_info()->GetBaseFoodInfo() == food->info())
                return food;
            continue;
        }
        // A cooked side is offered only if its stove has a slot for it; other toppings, and sides
        // without a stove, are offered at once.
        if (!IsCookedSide(row) || !stove || SlotOf(food, kProcess)) return food;
    }
    return nullptr;
}

GameBaseFood* DishWay::ToppingOnStove() const {
    for (GameBaseFood* food : StoveSlot() ? foods_ : std::vector<GameBaseFood*>()) {
        Food row = RowOf(food);
        // When gated, the level must be equal, not just reached: a topping with condition level 20
        // is due in level 20 but not in 21, unless its row always asks for the tutor.
        const bool is_due = !gated_ || food->info()->GetConditionLevelID() == Runtime().enter_level_id_ ||
                            row.is_process_need_tutor_auxiliary();
        if ((row.is_process_auxiliary2() || row.is_auxiliary()) && food->GetFoodProcessMachine() && is_due &&
            !Holds(StoveSlot(), food))
            return food;
    }
    return nullptr;
}

// --- What to point at

GameMakingFood* DishWay::ReadyDish() const {
    for (const Ref<GameMakingFood>& slot : Slots().slots())
        if (slot->GetMainFood() == &dish_ && slot->IsServable()) return slot;
    return nullptr;
}

// Gives null when the step has no object at the moment, so callers must check. The step is taken
// as given and is not tested against the state of the kitchen.
GameObject* DishWay::GetFoodTutorTarget(DishStep step) const {
    using enum DishStep;
    switch (step) {
        case Cook:
            return CookedFood();
        case CookSide:
            return CookedSideFood();
        case Bake:
            return MatchSlot(false);
        case SecondStage:
            return StoveSlot();
        case TakeCooked: {
            // Once the main cooked food is on the plate, the hand moves to the side, but only if
            // the side has a slot on its stove.
            const bool is_side = CookedFood() && Holds(MatchSlot(false), CookedFood()) && SideStoveSlot();
            return is_side ? SideStoveSlot() : StoveSlot();
        }
        case Plate:
            return PlateFood();
        case TakeSecondStage:
            return SecondStoveSlot();
        case TakeSideProduct:
        case AddSideProduct:
            return SideProducer() ? SideProducer()->GetMakingFood() : nullptr;
        case AddTopping:
            // Food that waits on the stove comes before toppings for the plate. Stove() cannot be
            // null here, since StoveSlot() was found through the same machine.
            if (StoveSlot() && StoveSlot()->IsFoodWaiting()) return Kitchen::Tile(Stove()->row().food_id(1));
            // Toppings for the plate go before those added on the stove.
            return NextTopping(gated_) ? NextTopping(gated_) : ToppingOnStove();
        case TakeFromRack:
            return RackSlot();
        case TakeFromOtherRack:
            return OtherRackSlot();
        case Produce: {
            const GameBaseFood* topping = NextTopping(gated_);
            // MatchSlot(true) can be dereferenced because NextTopping returns a food only when
            // that slot exists, so the topping test must stay first. An empty plate still wants
            // the main product.
            const bool is_side =
                topping && RowOf(topping).is_product_auxiliary() && !MatchSlot(true)->IsBaseFoodsNull();
            // The main producer wins unless a side is due; a dish without one falls back to the
            // side producer.
            return Producer() && !is_side ? Producer() : SideProducer();
        }
        case ProduceSide:
            return SideProducer();
        case Serve:
            return ReadyDish();
        case TakeProduct:
            return ProductSlot();
        case TakeCookedSide:
            return LaterSideStoveSlot();
        case ShowNewFood: {
            // Uses the chapter's progress level, not the entered level. A gap in the chain from
            // chapter to level to food gives null.
            const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
            const LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
            const BaseFoodInfo* food = level ? dish_.GetTutorBaseFood(level->GetLevelId()) : nullptr;
            return food ? Kitchen::Tile(food->row().id()) : nullptr;
        }
        default:
            return nullptr;
    }
}

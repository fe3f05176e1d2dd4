/*
 * Matches the dishes that guests want with the slots that hold or can take food, and answers what
 * a move would bring. The constructor turns the kitchen's slots into carriers, and Assign then
 * gives each wanted dish at most one of them, in the order of `wanted`. From this come a worth,
 * which Gain compares with that of a changed copy, and the open needs that Lacking and Needed
 * count. The carriers are a picture of one moment and point to slots that they don't own, so a new
 * Assignment is needed once the kitchen has changed.
 */
#include "host/player/Assignment.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/MakingFood/ProductMakingFood.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// Gives nothing for a slot that is closed, has burnt or failed food, or is still cooking with no
// dish to show. The order of the cases matters, since a matching machine is accepted before its
// cooking state is looked at.
std::optional<Carrier> CarrierOf(GameMakingFood& slot) {
    const StaticMachine& machine = slot.GetGameMachine()->row();
    if (!slot.IsFoodOpen()) return {};
    if (machine.is_match_machine()) return Carrier{&slot, slot.plate(), true};
    if (const ProcessMakingFood* stove = slot.process_making_food()) {
        if (stove->IsFoodFailed()) return {};
        if (machine.is_process_charred_machine()) return Carrier{&slot, slot.plate(), true};
        // The plate lists all foods of the finished dish, and `takes_more` stays false, so the
        // dish can only be served as it is.
        if (stove->dish()) return Carrier{&slot, Plate(*stove->dish())};
        return {};
    }
    if (!slot.IsProduct() || !slot.GetMainFood()) {
        if (machine.is_product_match_machine() && slot.IsProduct()) return Carrier{&slot, slot.plate(), true};
        return {};
    }
    return Carrier{&slot, machine.is_product_match_machine() ? slot.plate() : Plate(*slot.GetMainFood()),
                   machine.is_product_match_machine()};
}

}  // namespace

// The first food of the dish decides the machine. A dish without foods has none, hence the null.
GameMachine* PlateMachineOf(const MainFoodInfo& dish) {
    const Plate whole(dish);
    return whole.size() > 0 ? PlateMachineOf(*Kitchen::Food(whole.ids().front())) : nullptr;
}

// With the dishes {1, 2, 3} and {1, 2, 4} and a plate of {1}, food 2 always follows but 3 doesn't.
// If the plate fits no dish of the level, the answer is false.
bool AlwaysFollows(const GameMachine& machine, const Plate& plate, int food) {
    bool any = false;
    for (const int id : machine.row().food_ids()) {
        const MainFoodInfo* dish = Kitchen::Dish(id);
        if (!dish || !dish->IsConditionMainFood(Runtime().enter_level_id_, 0) ||
            !dish->ExistBaseFoods(plate.ids()))
            continue;
        if (!dish->ExistBaseFood(food)) return false;
        any = true;
    }
    return any && !plate.Has(food);
}

Assignment::Assignment(Dishes wanted) : wanted_(std::move(wanted)) {
    for (const Ref<GameMakingFood>& slot : Slots().slots())
        if (std::optional<Carrier> carrier = CarrierOf(*slot)) carriers_.push_back(std::move(*carrier));
    Assign();
}

void Assignment::Assign() {
    // Gain calls this on a copy that still carries the old matches, so they are cleared first.
    for (Carrier& carrier : carriers_) carrier.meant = nullptr;
    worth_ = 0;
    std::vector<bool> placed(wanted_.size());
    // Finished dishes first, preferably those that nothing can be added to; then the fullest plate that fits.
    for (const bool whole : {true, false})
        for (size_t i = 0; i < wanted_.size(); ++i) {
            if (placed[i]) continue;
            const MainFoodInfo& dish = *wanted_[i];
            // -1 means unfit: already taken, or holding a food that the dish lacks. The second
            // pass ranks by the number of foods, and an empty plate still qualifies with 0.
            const auto rank = [&](const Carrier& carrier) -> int {
                if (carrier.meant || !dish.ExistBaseFoods(carrier.plate.ids())) return -1;
                const int foods = static_cast<int>(carrier.plate.size());
                if (!whole)
                    return carrier.takes_more && carrier.slot->GetGameMachine() == PlateMachineOf(dish)
                               ? foods
                               : -1;
                // Closed carriers get 2 or 3 and open ones 0 or 1, so a plate that could still
                // become something else is used last.
                return dish.CheckBaseFoods(carrier.plate.ids())
                           ? 2 * !carrier.takes_more + carrier.slot->IsProduct()
                           : -1;
            };
            const auto best = std::ranges::max_element(carriers_, {}, rank);
            // Covers both an empty kitchen and one in which the best carrier is unfit.
            if (best == carriers_.end() || rank(*best) < 0) continue;
            best->meant = &dish;
            placed[i] = true;
            // Each food on a matched plate counts 100 for the first dish, 99 for the second and so
            // on. Three foods for the first and two for the second make 300 + 198 = 498.
            worth_ += static_cast<int>(best->plate.size()) * (100 - static_cast<int>(i));
        }
    unplaced_.clear();
    for (size_t i = 0; i < wanted_.size(); ++i)
        if (!placed[i]) unplaced_.push_back(wanted_[i]);
}

// The pointer leads into this object's own list and is valid no longer than the object. It is null
// for a slot that is no carrier.
const Carrier* Assignment::Of(const GameMakingFood* slot) const {
    const auto found = std::ranges::find(carriers_, slot, &Carrier::slot);
    return found == carriers_.end() ? nullptr : &*found;
}

// If a lone plate with one food serves the first dish, its worth is 100. A second fitting food
// makes it 200, a gain of 100; a food that no wanted dish has leaves it unmatched, a gain of -100.
// A slot that is no carrier gains 0.
int Assignment::Gain(const GameMakingFood* slot, const std::vector<int>& foods) const {
    Assignment next = *this;
    for (Carrier& carrier : next.carriers_)
        if (carrier.slot == slot)
            for (const int food : foods) carrier.plate = carrier.plate.With(food);
    next.Assign();
    return next.Worth() - Worth();
}

int Assignment::Lacking(int food) const {
    return static_cast<int>(std::ranges::count_if(carriers_, [&](const Carrier& carrier) {
        if (!carrier.takes_more || carrier.plate.Has(food)) return false;
        // A plate that no guest waits for is counted too if the food belongs in whatever it can
        // become.
        return carrier.meant ? carrier.meant->ExistBaseFood(food)
                             : AlwaysFollows(*carrier.slot->GetGameMachine(), carrier.plate, food);
    }));
}

// Counts orders, where Lacking counts plates: a plate without a guest is left out, and a dish
// without a plate is added. If one matched plate lacks the food and one unplaced dish contains it,
// the result is 2.
int Assignment::Needed(int food) const {
    const auto waits = [&](const Carrier& carrier) {
        return carrier.meant && carrier.meant->ExistBaseFood(food) && !carrier.plate.Has(food);
    };
    return static_cast<int>(std::ranges::count_if(carriers_, waits) +
                            std::ranges::count_if(unplaced_, [&](const MainFoodInfo* dish) {
                                return dish->ExistBaseFood(food);
                            }));
}

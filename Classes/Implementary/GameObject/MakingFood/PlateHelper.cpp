/*
 * Fills plates with the foods still lacking for dishes that guests have ordered. CompleteDishes
 * starts from the running orders, strikes off what is already in the oven or ready on a plate, and
 * offers the rest to the remaining plates. Complete does one plate: it finds a source for each
 * lacking food through Source, and only then empties the sources and puts the dish together. One
 * submit check for all slots follows a moment later.
 */
#include "Implementary/GameObject/MakingFood/PlateHelper.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Shared/Tools/ActionCollection.h"

namespace {

using Dishes = std::vector<MainFoodInfo*>;

// Only one entry goes, because the list has one for each order: if two guests want the same dish,
// the other still counts.
void TakeOne(Dishes& dishes, const MainFoodInfo* dish) {
    if (const auto found = std::ranges::find(dishes, dish); found != dishes.end()) dishes.erase(found);
}

// The slot where a food lies ready for a plate; null if it lies on its tile, no value if it isn't ready.
std::optional<GameMakingFood*> Source(const BaseFoodInfo& food) {
    const std::vector<FoodStop> route = RouteOf(food);
    // The last stop of the route is the destination, so the one before it is where the food waits.
    // A route with fewer than two stops has no such place.
    if (route.size() < 2) return {};
    const FoodStop last = route[route.size() - 2];
    if (last.kind == FoodStop::Tile) return nullptr;
    GameMakingFood* slot = nullptr;
    if (!last.machine) return {};
    if (TransferMachine* rack = last.machine->transfer_machine()) slot = rack->GetFilMakingFood();
    if (ProcessMachine* stove = last.machine->process_machine()) slot = stove->GetMakingBaseFood(&food);
    if (ProductMachine* maker = last.machine->product_machine()) slot = maker->GetProductFood();
    return slot ? std::optional(slot) : std::nullopt;
}

// Nothing is taken unless the whole dish can be made.
bool Complete(GameMakingFood& slot, const MainFoodInfo& dish) {
    std::vector<GameMakingFood*> sources;
    const Plate whole(dish);
    // A plate that already has as many foods as the dish is refused, so success always means that
    // something was added.
    if (!slot.CanMatchMainFood(&dish) || whole.size() == slot.plate().size()) return false;
    for (const int id : whole.ids()) {
        if (slot.ExistBaseFood(id)) continue;
        const std::optional<GameMakingFood*> source =
            Kitchen::Food(id) ? Source(*Kitchen::Food(id)) : std::nullopt;
        if (!source) return false;
        if (*source) sources.push_back(*source);
    }
    // Up to here nothing has changed, so each return above leaves both plate and sources as they
    // were. Handing over inside the loop could empty a stove for a dish that then fails.
    for (GameMakingFood* source : sources) source->HandOver();
    slot.Product(dish);
    if (GameObject* place = slot.place_object())
        Animations().VibrateNode(place->node(), place->initial_pos());
    slot.EffectHelperProp();
    return true;
}

}  // namespace

bool PlateHelper::CompleteDishes(GameMachine& machine) {
    const BaseFoodInfo* container =
        Kitchen::HelpsMatching() ? machine.machine_info()->GetVectorBaseFoodInfo() : nullptr;
    if (!container) return false;
    Dishes wanted, under_way;
    Orders().GetRunningMissionsFoods(wanted, true, container->row().id());
    if (GameMachine* oven = Kitchen::Machine(container->GetFoodProcessMachineID());
        oven && oven->process_machine())
        oven->process_machine()->GetMakingMainFoods(under_way);
    // A dish in the oven will serve one order: with three wanted and one baking, two are left to
    // make.
    for (const MainFoodInfo* dish : under_way) TakeOne(wanted, dish);

    std::vector<GameMakingFood*> plates = machine.slots();
    // The test also changes `wanted`: a plate that holds an ordered dish uses up one order and
    // drops out. With two orders for a dish and three such plates, the third stays and may grow
    // into a larger dish. Plates without a product stay only if they are empty and the machine
    // makes no products itself.
    std::erase_if(plates, [&](GameMakingFood* plate) {
        if (!plate->IsProduct()) return !plate->IsEmpty() || machine.product_machine();
        const size_t before = wanted.size();
        TakeOne(wanted, plate->GetPlateDish());
        return wanted.size() < before;
    });
    // The fullest plates choose first, so begun dishes are finished before an empty plate takes
    // the foods. Equal ones keep their order.
    std::ranges::stable_sort(plates, std::greater(),
                             [](const GameMakingFood* plate) { return plate->plate().size(); });

    GameMakingFood* completed = nullptr;
    for (GameMakingFood* plate : plates) {
        // An empty plate is begun for the guest who has waited longest, or not at all.
        const auto end = plate->IsBaseFoodsNull() && !wanted.empty() ? wanted.begin() + 1 : wanted.end();
        // The search does the work itself: Complete() fills the plate at the first dish that
        // succeeds, and the search stops there. Failed tries cost nothing, so the next dish can be
        // tried.
        const auto made = std::find_if(wanted.begin(), end,
                                       [&](const MainFoodInfo* dish) { return Complete(*plate, *dish); });
        if (made == end) continue;
        // The order is met; if it stayed, the next plate would be filled for the same guest.
        wanted.erase(made);
        completed = plate;
    }
    if (completed) completed->Later(0.2f, [] { Slots().CheckHelperSubmit(); });
    return completed != nullptr;
}

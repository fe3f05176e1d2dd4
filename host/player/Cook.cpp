/*
 * Chooses one tap by letting every possible action bid for it. NextTap collects the dishes that
 * waiting orders still need, builds a plan that assigns them to plates and stoves, and then goes
 * through stoves, carriers, base foods, clearing and serving. Each step hands its ideas to
 * Consider, which keeps the most urgent one; on a tie the earlier bid stays, so the order of the
 * steps matters. Levels with a mini food tray take a shorter path without a plan.
 */
#include "host/player/Cook.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/MakingFood/TransferMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"

namespace {

bool MayThrowAway() { return !Level().IsLevelConditionNoUseDustbin(); }

// True only for food that is done, can burn in its present state and has under four seconds left.
// Callers raise such a tap to kRescue, above all other urges.
bool IsAboutToBurn(const ProcessMakingFood& slot) {
    constexpr float kLastSecs = 4;
    const ProcessMachine& stove = *slot.GetGameMachine()->process_machine();
    return slot.IsFoodFinished(false) && stove.Burns(slot.is_state_finished()) &&
           !stove.row().is_process_chain_nofailed_unlimited() &&
           stove.GetClockTimerLeftKeepingDuration(slot.index()) < kLastSecs;
}

struct Stock {
    int on_stoves = 0, on_racks = 0;
};
Stock StockOf(const BaseFoodInfo& food) {
    Stock stock;
    for (const Ref<GameMakingFood>& slot : Slots().slots()) {
        const ProcessMakingFood* stove = slot->process_making_food();
        const TransferMakingFood* rack = slot->transfer_making_food();
        // Failed food is no use to anyone, and a waiting slot hasn't started cooking, so neither
        // counts as stock.
        stock.on_stoves +=
            stove && stove->base_food() == &food && !stove->IsFoodFailed() && !stove->IsFoodWaiting();
        stock.on_racks += rack && rack->is_state_fill() && rack->GetTransferFood()->info() == &food;
    }
    return stock;
}

std::optional<Cook::Tap> NextMiniTap(const MiniFoodVector& tray, Assignment::Dishes wanted) {
    if (wanted.empty()) return {};
    // A full tray is tapped whatever it holds, and nothing more fits until then. While it's locked
    // there is nothing to do.
    if (tray.GetFreeNum() == 0)
        return tray.is_locked() ? std::nullopt : std::optional(Cook::Tap{tray.node()});
    // Crosses off one wanted dish for each match on the tray, so duplicates count separately: with
    // A, A and B wanted and one A on the tray, A and B remain, and A is tapped next.
    for (int place = 0; place < tray.GetFoodsNum(); ++place)
        if (const auto held = std::ranges::find(wanted, tray.GetFood(place)); held != wanted.end())
            wanted.erase(held);
    const MiniMakingFood* dish =
        wanted.empty() ? nullptr : Slots().mini_makingfood(wanted.front()->static_mainfood()->id());
    return dish && tray.CanPushFood() ? std::optional(Cook::Tap{dish->node()}) : std::nullopt;
}

}  // namespace

std::optional<Cook::Tap> Cook::NextTap(float reaction) {
    FoodMissionCollection::Missions orders;
    Orders().GetRunningMissionsForWaitingTime(orders, false, 0);
    // Drops orders that aren't waiting and those the player hasn't noticed yet. IsTimeFull keeps
    // an order in spite of a small GetLeftTime.
    std::erase_if(orders, [&](const GameFoodMission* order) {
        return !order->IsMissionWaiting() || (order->GetLeftTime() < reaction && !order->IsTimeFull());
    });
    Assignment::Dishes wanted;
    for (const GameFoodMission* order : orders)
        for (MainFoodInfo* dish : order->OfferedFoods(true)) wanted.push_back(dish);
    if (const MiniFoodVector* tray = Machines().mini_food_vector()) return NextMiniTap(*tray, wanted);

    // Takes the patience of the first order in the list. Without orders it is 0, which also keeps
    // WaitsForCombo from holding anything back.
    Cook cook(wanted, orders.empty() ? 0 : orders.front()->mission_time());
    for (const Ref<GameMakingFood>& slot : Slots().slots())
        if (ProcessMakingFood* stove = slot->process_making_food()) cook.Tend(*stove);
    for (const Carrier& carrier : cook.plan_.carriers()) cook.MoveOn(carrier);
    for (const Ref<GameBaseFood>& food : BaseFoods().foods())
        if (food->IsCondition()) cook.Supply(*food);
    cook.MakeRoom();
    cook.Serve();
    // No target means that no bid was accepted, and the player taps nothing this time.
    return cook.tap_.target ? std::optional(cook.tap_) : std::nullopt;
}

Cook::Cook(const Assignment::Dishes& wanted, float least_patience)
    : plan_(wanted), least_patience_(least_patience) {}

void Cook::Consider(int urge, Node* target, bool throws_away) {
    // A bid has to beat the current one, not equal it, and an urge of 0 is never accepted because
    // `urge_` starts there. A target that is missing or hidden, or a throw the level forbids,
    // leaves the earlier bid in place.
    if (urge <= urge_ || !target || !target->ShownInScene() || (throws_away && !MayThrowAway())) return;
    urge_ = urge;
    tap_ = {target, throws_away};
}

// --- Finished dishes

void Cook::Serve() {
    std::vector<GameMakingFood*> ready;
    for (const Carrier& carrier : plan_.carriers())
        if (carrier.IsComplete() && carrier.slot->IsServable()) ready.push_back(carrier.slot);
    const bool waits = WaitsForCombo(static_cast<int>(ready.size()));
    for (GameMakingFood* slot : ready) {
        // A dish about to burn goes out even while the others are held back for a combo.
        const bool burns = slot->process_making_food() && IsAboutToBurn(*slot->process_making_food());
        if (burns || !waits) Consider(burns ? kRescue : kServe, slot->node());
    }
}

bool Cook::WaitsForCombo(int ready) const {
    constexpr float kSafePatience = 9;
    // Dishes are held back only to start a combo. Once one is running, or when the patience is
    // below 9 seconds, they are served at once.
    if (!Level().IsLevelObjectiveCombo() || Level().combo_count() > 0 || least_patience_ < kSafePatience)
        return false;
    if (ready >= LevelScore::kFullCombo) return false;
    // A planned dish that isn't complete yet is worth waiting for, as it could join the combo.
    const bool cooks = std::ranges::any_of(
        plan_.carriers(), [](const Carrier& carrier) { return carrier.meant && !carrier.IsComplete(); });
    // With too few dishes for a combo, the cook waits for the next guest, unless another dish needs a place.
    return cooks || (ready < LevelScore::kLeastCombo && plan_.unplaced().empty() &&
                     Orders().GetNotRunningPosTypeMissionsNum() > 0);
}

// Moves a dish from its plate into the oven, or from a stove onto a shelf.
void Cook::MoveOn(const Carrier& carrier) {
    GameMakingFood& slot = *carrier.slot;
    const StaticMachine& machine = slot.GetGameMachine()->row();
    // A plate with a raw container must be baked before serving. It returns here even if the oven
    // is full, and the dish stays on its plate until a place is free.
    if (const BaseFoodInfo* container = machine.is_match_machine() ? carrier.plate.RawContainer() : nullptr) {
        const GameMachine* oven = Kitchen::Machine(container->GetFoodProcessMachineID());
        if (carrier.IsComplete() && oven && oven->GetFreeNum() > 0) Consider(kBake, slot.node());
        return;
    }
    const ProcessMakingFood* stove = slot.process_making_food();
    if (!stove || !slot.IsProduct()) return;
    const bool is_charring = machine.is_process_charred_machine(), burns = IsAboutToBurn(*stove);
    // A planned dish on an ordinary stove is left for Serve. On a charring stove it goes on, since
    // it may still have to move to a shelf.
    if (carrier.meant && !is_charring) return;
    // With a shelf, a dish moves when it's complete, when no order needs it, or when it would
    // burn. A planned but incomplete one stays to receive the rest of its foods.
    if (Machines().GetCurVectorMachine(slot.GetMainFood())) {
        if (burns || !carrier.meant || carrier.IsComplete()) Consider(burns ? kRescue : kBake, slot.node());
    } else if (burns && !is_charring) {
        // No shelf can take it and no order is meant for it, so it's thrown away, but only in its
        // last seconds: until then a new order might want it.
        Consider(kRescue, slot.node(), true);
    }
}

void Cook::MakeRoom() {
    // Offers the machine's carriers that no dish is meant for. All these bids are equally urgent,
    // so at most one is thrown away per look, and the next look starts from a fresh plan.
    const auto clear = [&](const GameMachine* machine) {
        for (const Carrier& carrier : plan_.carriers())
            if (carrier.slot->GetGameMachine() == machine && !carrier.meant && carrier.slot->CanDrop())
                Consider(kMakeRoom, carrier.slot->node(), true);
    };
    // A dish without a place needs room only if its plate machine is full. Shelves are left out
    // here.
    for (const MainFoodInfo* dish : plan_.unplaced())
        if (const GameMachine* machine = PlateMachineOf(*dish);
            machine && machine->GetFreeNum() == 0 && !machine->row().is_vector_machine()) {
            // Throws nothing away while a cup is still being filled: the dish can have that cup.
            if (std::ranges::all_of(machine->slots(),
                                    [&](const auto* slot) { return plan_.Of(slot) != nullptr; }))
                clear(machine);
        }
    // A second kind of blockage: a carrier is complete for its present stage but has to move on,
    // and the machine it goes to is full.
    for (const Carrier& carrier : plan_.carriers()) {
        const BaseFoodInfo* first =
            carrier.IsComplete() && carrier.takes_more ? Kitchen::Food(carrier.plate.ids().front()) : nullptr;
        if (!first) continue;
        const bool is_charring = carrier.slot->process_making_food() != nullptr;
        // From a charring stove the way leads to the plates of its first food; from a plate whose
        // first food is processed on a shelf, to that shelf. In other cases 0 stands for no
        // machine, and nothing is cleared.
        const GameMachine* next =
            Kitchen::Machine(is_charring                        ? first->GetFoodMatchMachineID()
                             : first->row().is_vector_process() ? first->GetFoodProcessMachineID()
                                                                : 0);
        if (next && next->GetFreeNum() == 0) clear(next);
    }
}

// --- Base foods

void Cook::Tend(ProcessMakingFood& slot) {
    const StaticMachine& machine = slot.GetGameMachine()->row();
    // Ruined food is taken off first, because it blocks the slot whatever the orders are.
    if (slot.IsFoodFailed()) return Consider(kTakeOff, slot.node(), true);
    // A stove for two foods is waiting for its second one, the food at index 1. UrgeToCook starts
    // such a stove with the food at index 0 alone.
    if (slot.IsFoodWaiting()) return Consider(kStart, Kitchen::Tile(machine.food_id(1))->node());
    // Charring stoves carry whole dishes, which MoveOn and Serve deal with.
    if (!slot.base_food() || !slot.IsFoodFinished(false) || machine.is_process_charred_machine()) return;

    const BaseFoodInfo& food = *slot.base_food();
    // Where the food goes next depends on the stage it has finished, as the same food can pass
    // through two stoves.
    const FoodStop next = NextStop(food, slot.is_state_finished() ? FoodStop::Stove : FoodStop::SecondStove);
    const bool burns = IsAboutToBurn(slot);
    if (!next.machine) return;
    // Food about to burn goes onto a plate even if it spoils the plan there, which is why
    // `must_go` follows `burns`.
    if (next.kind == FoodStop::Plate) return Add(food, slot.node(), burns ? kRescue : kTakeOff, burns);
    // If the next stage happens on the same machine, the food needs no free slot elsewhere. A
    // machine that distributes its produce has to be empty, not just have room.
    const bool in_place = next.machine == slot.GetGameMachine();
    const bool has_room = next.machine->row().is_process_distributed_produce_machine()
                              ? !next.machine->ExistFood()
                              : next.machine->GetFreeNum() > 0;
    if (in_place || has_room) Consider(burns ? kRescue : kTakeOff, slot.node());
}

// A food always lands on the first plate that accepts it, so what counts is what becomes of that plate.
void Cook::Add(const BaseFoodInfo& food, Node* target, int urge, bool must_go) {
    const GameMachine* plates = PlateMachineOf(food);
    const GameMakingFood* landing = plates ? plates->FindMatchSlot(&food) : nullptr;
    // Without a plate that accepts it, the food stays where it is, even when it's about to burn.
    if (!landing) return;
    const int id = food.row().id();
    std::vector<int> foods{id};
    // Both foods of a shared stove land together, so the plate is judged with the two of them.
    if (const GameMachine* stove = Kitchen::Machine(food.GetFoodProcessMachineID());
        stove && stove->row().is_process_two_basefood_machine())
        foods = stove->row().food_ids();
    // A positive gain means the plan gets closer, a negative one that the plate would be spoiled.
    // At 0 neither happens, and the two cases below decide.
    const int gain = plan_.Gain(landing, foods);
    if (gain > 0 || must_go) return Consider(urge, target);
    if (gain < 0) return;
    const auto waits_behind = [&](const Carrier& carrier) {
        return carrier.meant && carrier.meant->ExistBaseFood(id) && carrier.slot->CanMatch(food);
    };
    // The plate would get this food in any case, so adding it early does no harm. From a tile or
    // producer that is mere preparation and drops to kAhead; food from a stove keeps its urge, as
    // it frees the stove.
    if (AlwaysFollows(*plates, landing->plate(), id))
        Consider(urge == kAdd ? kAhead : urge, target);
    else if (std::ranges::any_of(plan_.carriers(), waits_behind))
        Consider(kMakeRoom, target);
}

void Cook::Supply(GameBaseFood& food) {
    const BaseFoodInfo& info = *food.info();
    // Looks at every stop on the food's way from its source to the plate, because it may be
    // waiting at several of them at once.
    for (const FoodStop& stop : RouteOf(info)) {
        const FoodStop next = NextStop(info, stop.kind);
        std::vector<Node*> sources;
        if (stop.kind == FoodStop::Tile) {
            if (!food.IsLock() && food.node() && food.widget_node()->TouchOn())
                sources.push_back(food.node());
        } else if (stop.machine && (stop.kind == FoodStop::Producer || stop.kind == FoodStop::Rack)) {
            // Asked even when finished portions are already there; StartProducer decides whether
            // more are needed.
            if (ProductMachine* maker = stop.machine->product_machine()) StartProducer(*maker, info);
            for (GameMakingFood* slot : stop.machine->slots()) {
                const TransferMakingFood* rack = slot->transfer_making_food();
                // A rack can hold different foods, so only slots with this very food count as
                // sources.
                if (slot->IsProduct() && (!rack || rack->GetTransferFood() == &food))
                    sources.push_back(slot->node());
            }
        }
        // Only the top of a stack, the last source, can be tapped. A drink is made in the cup that it's
        // served in: nothing moves.
        if (sources.empty() || !next.machine || next.machine == stop.machine) continue;
        if (next.kind == FoodStop::Plate)
            Add(info, sources.back(), kAdd, false);
        else if (next.kind == FoodStop::Stove)
            Consider(UrgeToCook(food, *next.machine->process_machine()), sources.back());
    }
}

void Cook::StartProducer(ProductMachine& machine, const BaseFoodInfo& food) {
    const StaticMachine& row = machine.row();
    if (!machine.node() || row.is_auto_product_machine() || !machine.is_state_idle() || machine.IsLock())
        return;
    // A machine with several outputs stores them at the next stop, others in their own slots. It's
    // that store which needs room.
    const GameMachine* store =
        row.is_product_multiple_machine() ? NextStop(food, FoodStop::Producer).machine : &machine;
    // A machine that produces in layers is started again only when it's completely empty.
    if (!store || store->GetFreeNum() == 0 ||
        (row.is_product_multiple_layer_machine() && machine.ExistFood()))
        return;
    // Compares the need with what the store holds. With 4 places, 2 of them free, and 3 portions
    // needed, 3 > 2 makes it urgent; with 2 needed it would only be work ahead. A food that is
    // finished as it comes is urgent as soon as one is needed.
    const bool is_short = plan_.Needed(food.row().id()) > store->capacity() - store->GetFreeNum() ||
                          (food.row().is_finished() && plan_.Needed(food.row().id()) > 0);
    Consider(is_short ? kStart : kAhead, machine.touch_node());
}

int Cook::UrgeToCook(const GameBaseFood& food, const ProcessMachine& stove) const {
    const StaticMachine& row = stove.row();
    const int id = food.id();
    if (!stove.IsCondition()) return 0;
    if (row.is_process_two_basefood_machine())
        return id == row.food_id(0) && !stove.ExistFood() ? (plan_.Needed(id) > 0 ? kStart : kAhead) : 0;
    const GameMakingFood* place = stove.FindFreeSlot(food);
    if (!place) return 0;
    // On a charring stove the food joins a dish directly, so it goes on only if it brings that
    // dish closer.
    if (row.is_process_charred_machine()) return plan_.Gain(place, {id}) > 0 ? kStart : 0;

    const Stock stock = StockOf(*food.info());
    // Portions still cooking count as well, or the cook would start a new one at every look until
    // the first was done. With 3 needed, 1 cooking and 1 on a rack, one more is short.
    const bool is_short = plan_.Needed(id) > stock.on_stoves + stock.on_racks;
    const GameMachine *rack = food.GetFoodTransferMachine(), *second = food.GetFoodProcess2ndMachine();
    const ProcessMachine& last = second ? *const_cast<GameMachine*>(second)->process_machine() : stove;
    const bool moves_on = row.is_process_auto_finish_machine() || row.is_process_product_no_fail_machine();
    // `keeps` means that finished food can stay on the stove: nothing takes it off by itself and
    // neither stove on its way burns it.
    const bool keeps = !moves_on && (row.is_process_chain_nofailed_unlimited() ||
                                     (!stove.Burns() && !last.Burns(second != &stove)));
    // A food that can burn is cooked only if a place will take it. One that can't burn may wait on the stove
    // if it's in nobody's way.
    const int takers = rack ? rack->GetFreeNum() : plan_.Lacking(id);
    // Each portion on a stove has a place reserved. With 2 free rack places and 2 portions
    // cooking, a third would have nowhere to go and could burn.
    if (!keeps && stock.on_stoves >= takers) return 0;
    // Foods that share a stove leave each other a place.
    if (keeps && stock.on_stoves >= std::max(1, stove.capacity() + 1 - row.foods_size())) return 0;
    if (is_short) return kStart;
    // Cooking ahead is for a stove, and a rack if there is one, that serves this food alone, as it
    // would otherwise take a place from something wanted.
    const bool is_own = row.foods_size() == 1 && !row.is_process_chain_nofailed_unlimited() &&
                        (!rack || rack->row().foods_size() == 1);
    const bool is_certain = AlwaysFollows(*PlateMachineOf(*food.info()), {}, id);
    // Food that keeps or has a rack may be cooked ahead unless the stove finishes it by itself.
    // Other food has to be certain to go onto an empty plate, so that it won't be left over.
    return is_own && (keeps || rack ? !moves_on : is_certain) ? kAhead : 0;
}

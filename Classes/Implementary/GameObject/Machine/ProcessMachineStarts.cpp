// Puts food onto the places of a cooking machine.
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "engine/widgets/Widget.h"

// Takes the first empty place. A machine that finishes automatically also needs an empty plate
// with the same index on the matching machine; if place 0 is free but plate 0 is taken, place 1 is
// tried. Without a matching machine such food gets no place.
ProcessMakingFood* ProcessMachine::FindFreeSlot(const GameBaseFood& food) const {
    const GameMachine* plates = food.GetFoodMatchMachine();
    for (auto* place : slots<ProcessMakingFood>()) {
        // On this kind of machine, places after the first hold portions of the same batch.
        if (row().is_product_process_show_default_machine() && place->index() > 0) break;
        if (!place->IsEmpty()) continue;
        if (!row().is_process_auto_finish_machine()) return place;
        const GameMakingFood* plate = plates ? plates->slot(place->index()) : nullptr;
        if (plate && plate->IsEmpty()) return place;
    }
    return nullptr;
}

GameMakingFood* ProcessMachine::ProcessFood(GameBaseFood* food, Callback on_finished, bool to_second_stage) {
    if (!food) return nullptr;
    if (row().is_process_two_basefood_machine()) return ProcessTwoFoods(*food, std::move(on_finished));
    ProcessMakingFood* place = FindFreeSlot(*food);
    if (!place) return nullptr;
    const int index = place->index();
    if (const GameMachine* second = food->GetFoodProcess2ndMachine(); second && to_second_stage)
        if (const GameMakingFood* next = second->slot(index); !next || !next->IsEmpty()) return nullptr;

    // Has to come before StartChain. The chained machines call ProcessFood here again, and the
    // chain only ends because each call uses up a slot.
    place->StartMakingBaseFood(food->info());
    if (row().is_process_portions_machine() && food->widget_node()) food->widget_node()->SetTouchOn(false);
    if (row().is_process_chain_nofailed_unlimited()) StartChain(*food);
    // This kind of machine has two foods, and shows each by an animation of its own.
    const bool by_animation = row().is_process_distributed_two_food_ani_machine();
    if (by_animation) place->SetVisible(false);

    // Can be empty, which is why it is called through Run below.
    const Callback help = food->info()->row().is_process_vector_2nd() ? Callback() : HelpLater(*food, index);
    // Only the looks differ for the second food of such a machine. It is still a first stage, so
    // the sound and the finished animation stay those of stage 1.
    Cook({.place = index,
          .second_looks = by_animation && food->id() != row().food_id(0),
          .on_finished = [place, help, on_finished = std::move(on_finished)] {
              // Waits 0.2 seconds, so the caller's step comes after the helper's first pass at
              // 0.1.
              if (on_finished) place->Later(0.2f, on_finished);
              Run(help);
          }});
    return place;
}

// Starts each other machine of this kind with its own first food, if the tile of that food is
// available. Those machines do the same in turn; one without a free slot returns null and ends its
// branch.
void ProcessMachine::StartChain(GameBaseFood& food) {
    food.SetVisible(false);
    for (const Ref<GameMachine>& other : Machines().machines()) {
        if (other == this || !other->row().is_process_chain_nofailed_unlimited()) continue;
        if (GameBaseFood* its_food = Kitchen::Tile(other->row().food_id(0));
            its_food && its_food->IsCondition())
            other->process_machine()->ProcessFood(its_food);
    }
}

// The first food waits in the last place. The second starts the cooking, in all places.
GameMakingFood* ProcessMachine::ProcessTwoFoods(GameBaseFood& food, Callback on_finished) {
    const std::vector<ProcessMakingFood*> places = slots<ProcessMakingFood>();
    const auto busy = [](const ProcessMakingFood* place) {
        return place->IsFoodMaking() || place->IsFoodFinished(true);
    };
    // Waiting food doesn't count as busy, or the second food could never join the first.
    if (places.empty() || row().foods_size() < 2 || std::ranges::any_of(places, busy)) return nullptr;
    ProcessMakingFood* last = places.back();
    BaseFoodInfo* first = Kitchen::Food(row().food_id(0));
    if (food.info() == first) {
        last->WaitMakingBaseFood(first);
    } else if (last->IsFoodWaiting()) {
        // All slots record the first food, also when the second one is what starts them. They
        // share the clock of place 0, the default in Cooking.
        for (ProcessMakingFood* place : places) place->StartMakingBaseFood(first);
        Cook({.all_places = true, .on_finished = [last, help = HelpLater(food, 0), on_finished] {
                  if (on_finished) last->Later(0.2f, on_finished);
                  help();
              }});
    }
    return last;
}

// Without a dish on the plate no slot is tried and the result is null. The plate isn't emptied
// here; that is up to the caller.
GameMakingFood* ProcessMachine::ProcessFood(GameMakingFood* plate) {
    MainFoodInfo* dish = plate ? plate->GetPlateDish() : nullptr;
    for (auto* place : slots<ProcessMakingFood>()) {
        if (!dish || !place->IsEmpty()) continue;
        place->StartMakingMainFood(dish);
        Cook({.place = place->index()});
        return place;
    }
    return nullptr;
}

GameMakingFood* ProcessMachine::ProcessFood2nd(GameBaseFood* food, int preferred) {
    std::vector<ProcessMakingFood*> places = slots<ProcessMakingFood>();
    // Moves the preferred place to the front and keeps the order of the rest: with 2 preferred, 0,
    // 1, 2 becomes 2, 0, 1. If it can't take the food, the others still get their turn.
    std::stable_partition(places.begin(), places.end(),
                          [&](const auto* place) { return place->index() == preferred; });
    for (ProcessMakingFood* place : places) {
        if (!food || !place->CanProgressBaseFood2nd()) continue;
        place->StartMakingBaseFood2nd(food->info());
        Cook({.place = place->index(),
              .first_stage = false,
              .second_looks = true,
              .on_finished = HelpLater(*food, place->index())});
        return place;
    }
    return nullptr;
}

GameMakingFood* ProcessMachine::ProcessFood2ndOtherMachine(GameBaseFood* food) {
    for (auto* place : slots<ProcessMakingFood>()) {
        if (!food || !place->IsEmpty()) continue;
        place->StartMakingBaseFood2nd(food->info());
        // The slot is in stage 2, but first_stage keeps its default of true, because it is the
        // food's first stage on this machine. Sounds and animations follow that.
        Cook({.place = place->index(), .on_finished = HelpLater(*food, place->index())});
        return place;
    }
    return nullptr;
}

GameMakingFood* ProcessMachine::ProcessFood2ndOtherDistributedMachine(GameBaseFood* food) {
    // Needs a completely empty machine, since all places are filled together and run on one clock.
    if (!food || ExistFood() || GetFreeNum() == 0) return nullptr;
    const std::vector<ProcessMakingFood*> places = slots<ProcessMakingFood>();
    for (ProcessMakingFood* place : places) place->StartMakingBaseFood2nd(food->info());
    Cook({.all_places = true});
    return places.back();
}

// Whether helpers work is asked when the food is done and not when cooking starts. The first pass
// at 0.1 seconds moves the food and then completes the dish on this place. The second at 0.2 goes
// the other way round, matching on all machines first, so that food can move to places which the
// matches have freed. `food` is kept as a plain pointer and has to outlive the cooking.
Callback ProcessMachine::HelpLater(GameBaseFood& food, int index) {
    return [food = &food, place = slot(index)->process_making_food()] {
        if (!Kitchen::HelpsMatching()) return;
        place->Later(0.1f, [=] {
            Machines().CheckHelperTransfer(food);
            place->CheckHelperMatch();
        });
        place->Later(0.2f, [=] {
            Machines().CheckHelperMatch();
            Machines().CheckHelperTransfer(food);
        });
    };
}

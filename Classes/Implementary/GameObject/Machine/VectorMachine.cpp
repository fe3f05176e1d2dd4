/*
 * Puts a finished dish on the first shelf slot that accepts it, provided the dish belongs to the
 * machine and a place is free.
 */
#include "Implementary/GameObject/Machine/VectorMachine.h"

#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/MakingFood/VectorMakingFood.h"

bool VectorMachine::CanVectorMainFood(const MainFoodInfo* dish) const {
    return dish && machine_info()->IsMainFoodFrom(dish) && GetFreeNum() > 0;
}

bool VectorMachine::VectorMainFood(const MainFoodInfo* dish) {
    constexpr EAudioId kPlateDown = 301;
    if (!CanVectorMainFood(dish)) return false;
    for (auto* place : slots<VectorMakingFood>()) {
        // A slot may still refuse, so bubble, bounce and sound belong to the one that accepted.
        if (!place->FillFood(*dish)) continue;
        ShowBubble(place->index(), dish);
        Kitchen::Bounce(place->place_object(), 0.1f);
        Kitchen::PlaySound(kPlateDown);
        return true;
    }
    return false;
}

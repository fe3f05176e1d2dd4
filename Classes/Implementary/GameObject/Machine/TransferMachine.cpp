/*
 * Keeps finished base foods on the machine's slots and sends them on from there. A food lands on
 * the first slot that accepts it, and a tap passes on the first one that can be submitted. The
 * helper uses the same filling code, but empties the stove slot only once a place here has taken
 * the food.
 */
#include "Implementary/GameObject/Machine/TransferMachine.h"

#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/MakingFood/TransferMakingFood.h"
#include "engine/widgets/ImageView.h"

void TransferMachine::BindPlace(Widget& view, int) {
    constexpr int kOverFood = 300;
    if (ImageView* add = Kitchen::ImageBeside(&view, "_add")) add->SetOrder(kOverFood);
}

GameMakingFood* TransferMachine::TransferBaseFood(GameBaseFood* food) {
    for (auto* place : slots<TransferMakingFood>()) {
        // Bounce and sound wait until a slot has accepted the food, so a refused food changes
        // nothing and the result is null.
        if (!place->FillBaseFood(food)) continue;
        Kitchen::Bounce(GetMachineObj(place->index()), 0.1f);
        Kitchen::PlaySound(food->info()->row().audio_id());
        return place;
    }
    return nullptr;
}

bool TransferMachine::PassOnAny() {
    // any_of stops at the first success, so one tap sends off at most one food.
    return row().is_transfer_overall_machine() &&
           std::ranges::any_of(slots<TransferMakingFood>(), &TransferMakingFood::SubmitBaseFood);
}

int TransferMachine::GetFinishNum() const {
    return static_cast<int>(
        std::ranges::count_if(slots<TransferMakingFood>(), &TransferMakingFood::is_state_fill));
}

GameMakingFood* TransferMachine::GetFilMakingFood() const {
    for (auto* place : slots<TransferMakingFood>())
        if (place->is_state_fill()) return place;
    return nullptr;
}

bool TransferMachine::CheckHelperTransfer(GameBaseFood* food) {
    if (!Kitchen::HelpsMatching() || !food || food->GetFoodTransferMachine() != this) return false;
    GameMachine *stove = food->GetFoodProcessMachine(), *plates = food->GetFoodMatchMachine();
    ProcessMakingFood* done = stove && stove->process_machine()
                                  ? stove->process_machine()->GetMakingBaseFood(food->info())
                                  : nullptr;
    // An auxiliary food stays on the stove while the plates count zero for it. Without a match
    // machine this test holds nothing back.
    const bool unwanted = food->info()->row().is_process_auxiliary() && plates && plates->match_machine() &&
                          plates->match_machine()->GetExceptBaseFoodNum(food) == 0;
    GameMakingFood* place = done && !unwanted ? TransferBaseFood(food) : nullptr;
    if (!place) return false;
    // Reset must follow the transfer: emptied earlier, the stove would lose its food whenever the
    // rack is full.
    done->Reset();
    place->EffectHelperProp();
    return true;
}

void TransferMachine::CheckHelperTransferState() {
    // Repeats for the machine's first food until no stove slot has it done or no place accepts it.
    while (CheckHelperTransfer(Kitchen::Tile(row().food_id(0)))) {
    }
}

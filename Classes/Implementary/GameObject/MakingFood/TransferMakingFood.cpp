/*
 * Keeps one borrowed base food per rack place, and food_ alone decides whether the place is
 * filled. FillBaseFood sets it, SubmitBaseFood offers it to a plate, and Reset forgets it.
 */
#include "Implementary/GameObject/MakingFood/TransferMakingFood.h"

#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"

bool TransferMakingFood::FillBaseFood(GameBaseFood* food) {
    if (!food || !IsEmpty()) return false;
    Reset();
    food_ = food;
    // Some foods have a picture for each of the first three places.
    const BaseFoodInfo& info = *food->info();
    const int shift = info.row().is_product_multiple_diff_food_res() && index() < 3 ? index() : 0;
    // Place 2 gives kCooking2nd + 2, while place 3 and later ones use kCooking2nd itself. If the
    // food has no picture of that kind, the kLayer one is shown.
    const int kind = Kitchen::kCooking2nd + shift;
    const StaticRes* res =
        kind < info.row().res_size(info.cur_level_index()) ? info.GetCurRes(kind) : nullptr;
    if (const std::vector<ImageView*> images = LayerImages(node()); !images.empty())
        Kitchen::ShowPicture(images.front(), res ? res : info.GetCurRes(Kitchen::kLayer));
    return true;
}

// A refused food stays on the rack.
bool TransferMakingFood::SubmitBaseFood() {
    GameMachine* plates = food_ ? PlateMachineOf(*food_->info()) : nullptr;
    if (!plates || !plates->MatchFood(food_->info())) return false;
    HandOver();
    return true;
}

void TransferMakingFood::Reset() {
    GameMakingFood::Reset();
    SetVisible(IsFoodOpen());
    food_ = nullptr;
}

void TransferMakingFood::HandOver() {
    // The place is emptied first, so the helper check finds it free.
    Reset();
    GetGameMachine()->transfer_machine()->CheckHelperTransferState();
}

bool TransferMakingFood::TouchFood() {
    // If this place's food can't go, or there is none, the rack may pass on another.
    return Kitchen::CountTap(SubmitBaseFood() || GetGameMachine()->transfer_machine()->PassOnAny());
}

GameObject* TransferMakingFood::touch_feedback() {
    return machine_row().is_transfer_overall_machine() ? nullptr : place_object();
}

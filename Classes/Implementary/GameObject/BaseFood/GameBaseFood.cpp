/*
 * Sends portions of a food to its first machine, either for a tap on the food's tile or for the
 * developer's helpers. RefreshRes binds the tile to its widget and hands over to CheckActive,
 * which sets the lock, the visibility and the touch handler. A touch runs from that handler into
 * TouchFood, where NextStop decides between a stove and the plates. The helpers feed the same
 * kinds of machines without a touch and repeat the step while there is room or need. Apart from
 * info_, state is read afresh from the nodes and machines at each call.
 */
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"

namespace {

int OrderedWith(int food) {
    std::vector<MainFoodInfo*> wanted;
    Orders().GetRunningMissionsFoods(wanted, true, food);
    return static_cast<int>(wanted.size());
}

}  // namespace

// This getter and the five after it look the machine up by its id at each call. Nothing is cached,
// so callers check the result for null.
GameMachine* GameBaseFood::GetFoodMatchMachine() const {
    return Kitchen::Machine(info_.GetFoodMatchMachineID());
}
GameMachine* GameBaseFood::GetFoodProcessMachine() const {
    return Kitchen::Machine(info_.GetFoodProcessMachineID());
}
GameMachine* GameBaseFood::GetFoodProcess2ndMachine() const {
    return Kitchen::Machine(info_.GetFoodProcess2ndMachineID());
}
GameMachine* GameBaseFood::GetFoodTransferMachine() const {
    return Kitchen::Machine(info_.GetFoodTransferMachineID());
}
GameMachine* GameBaseFood::GetFoodProductMachine() const {
    return Kitchen::Machine(info_.GetFoodProductMachineID());
}
GameMachine* GameBaseFood::GetFoodVectorMachine() const {
    return Kitchen::Machine(info_.GetFoodVectorMachineID());
}

// --- On screen

void GameBaseFood::RefreshRes(Widget* widget) {
    constexpr int kOverFood = 100;
    // InitObj runs even for a null widget. Only the drawing and the touch setup below need a real
    // one.
    InitObj(widget);
    if (!widget) return;
    Kitchen::ShowTouchArea(widget);
    const StaticRes* res = info_.GetCurRes(Kitchen::kTile);
    ViewImages::RefreshImageRes(GetFoodImg(), res, true);
    CheckActive();
    if (auto* front = widget->ChildAs<ImageView>("Image_front")) {
        Kitchen::ShowPicture(front, res ? res->relevancy_res() : nullptr);
        front->SetOrder(kOverFood);
    }
}

ImageView* GameBaseFood::GetFoodImg() const {
    ImageView* image = node() ? node()->ChildAs<ImageView>("Image_res") : nullptr;
    return image ? image : image_node();
}

bool GameBaseFood::IsCondition() const { return info_.CheckCondition(Runtime().enter_level_id_, 0); }

// Returns whether the food's condition holds, not whether the tile can be seen: a new food that
// meets its condition gives true and is still hidden.
bool GameBaseFood::CheckActive() {
    const bool unlocked = IsCondition();
    RefreshLock(!unlocked);
    // This has to follow RefreshLock, which would make an unlocked tile visible again.
    if (info_.is_game_new()) SetVisible(false);
    Widget* widget = widget_node();
    if (!widget) return unlocked;
    widget->SetTouchOn(unlocked);
    // The widget keeps this handler, so it holds the tile weakly and does nothing once the tile is
    // gone.
    widget->SetTouchHandler([self = Weak<GameBaseFood>(this)](Widget*, TouchPhase phase) {
        if (!self || phase == TouchPhase::Moved) return;
        // Once the result is running, a touch is no press: it only sets the picture back to its
        // plain colour.
        const bool pressed = phase == TouchPhase::Began && !Level().IsResultRunning();
        if (pressed) self->TouchFood();
        // A tile that this tap disables gets no release event, so it mustn't turn dark.
        if (ImageView* image = self->GetFoodImg())
            image->SetColor(pressed && self->widget_node()->TouchOn() && self->IsVisible()
                                ? Color{190, 190, 190, 255}
                                : Color{});
    });
    return unlocked;
}

// With a lock picture, a locked tile stays visible and shows the lock. Without one, the whole tile
// is hidden instead.
void GameBaseFood::RefreshLock(bool locked) {
    Node* lock = node() ? node()->Child("Image_lock") : nullptr;
    if (lock) lock->SetVisible(locked);
    SetVisible(lock || !locked);
}

// A hidden tile counts as locked too, which is how IsDisplayNew recognises a new food that
// CheckActive has hidden. A food without a node is never locked.
bool GameBaseFood::IsLock() const {
    const Node* lock = node() ? node()->Child("Image_lock") : nullptr;
    return node() && (!IsVisible() || (lock && lock->Visible()));
}

bool GameBaseFood::IsDisplayNew() const {
    return !info_.row().is_finished() && info_.is_game_new() && IsCondition() && IsLock();
}

// --- The tap

bool GameBaseFood::TouchFood() {
    if (Level().IsResultRunning()) return false;
    const FoodStop next = NextStop(info_, FoodStop::Tile);
    bool taken = false;
    // `taken` can only become true in a branch that has a machine, so the sound check below may
    // use next.machine without testing it again.
    if (next.machine && next.kind == FoodStop::Stove)
        taken = next.machine->process_machine() && next.machine->process_machine()->ProcessFood(this);
    else if (next.machine)
        taken = info_.row().is_auxiliary() ? AddTopping(*next.machine)
                                           : next.machine->MatchFood(&info_) != nullptr;
    // Plates play the sound themselves.
    if (taken && next.machine->process_machine()) Kitchen::PlaySound(info_.row().audio_id());
    return Kitchen::CountTap(taken);
}

// When no plate takes the topping, the visible tiles that GetConditionBaseFood names hop instead,
// to show the player what is wanted first.
bool GameBaseFood::AddTopping(GameMachine& plates) {
    if (plates.MatchFood(&info_)) {
        Animations().VibrateNode(node(), initial_pos());
        Kitchen::CountTopping();
        return true;
    }
    std::vector<GameBaseFood*> first;
    plates.GetConditionBaseFood(this, first);
    std::erase_if(first, [](const GameBaseFood* tile) { return !tile->IsVisible(); });
    // The hops are staggered by position: three tiles get 0, 0.2 and 0.4.
    for (size_t i = 0; i < first.size(); ++i) Kitchen::Hop(first[i], 0.2f * static_cast<float>(i));
    return false;
}

// --- Helpers

bool GameBaseFood::CheckHelperMatch() {
    GameMachine* plates = info_.row().is_just_vector() && IsCondition() ? GetFoodMatchMachine() : nullptr;
    bool acted = false;
    // The number of free plates is read once, before the matches begin to use them up. A match
    // that fails costs one try but doesn't end the loop.
    for (int free = plates ? plates->GetFreeNum() : 0; free > 0; --free)
        if (GameMakingFood* plate = plates->MatchFood(&info_)) {
            plate->EffectHelperProp();
            acted = true;
        }
    return acted;
}

bool GameBaseFood::CheckHelperProcess() {
    const FoodStop next = NextStop(info_, FoodStop::Tile);
    ProcessMachine* stove =
        next.kind == FoodStop::Stove && next.machine && !IsLock() ? next.machine->process_machine() : nullptr;
    if (!stove) return false;
    // The callback holds plain pointers to this tile and the stove, so it may run only while both
    // exist. Foods without a second stage pass an empty one.
    const Callback turn = info_.row().is_process_vector_2nd()
                              ? Callback([this, stove] { HelpToSecondStage(*stove); })
                              : Callback();
    // The smaller of need and room sets the number of tries. CountStillToCook can go below zero,
    // and then nothing is cooked.
    bool acted = false;
    for (int count = std::min(CountStillToCook(*stove), stove->GetFreeNum()); count > 0; --count)
        if (GameMakingFood* place = stove->ProcessFood(this, turn, true)) {
            place->EffectHelperProp();
            acted = true;
        }
    return acted;
}

int GameBaseFood::CountStillToCook(const ProcessMachine& stove) const {
    MatchMachine* plates = GetFoodMatchMachine() ? GetFoodMatchMachine()->match_machine() : nullptr;
    if (!plates) return 0;
    // With 3 ordered and 1 on the stove, the count starts at 2. A rack with 2 free places and 1
    // portion already on the plates make it 2 + 2 - 1 = 3.
    int count = OrderedWith(id()) - stove.GetMakingBaseFoodNum(&info_);
    if (const GameMachine* rack = GetFoodTransferMachine())
        return count + rack->GetFreeNum() - plates->GetIncludeBaseFoodNum(this);
    count += plates->GetExceptBaseFoodNum(this);
    // Without a rack, full plates make the stove's other foods compete: their orders are taken off
    // this food's count. While a plate is free, nothing is subtracted.
    for (const int other : stove.row().food_ids())
        if (other != id() && plates->GetFreeNum() == 0) count -= OrderedWith(other);
    return count;
}

void GameBaseFood::HelpToSecondStage(ProcessMachine& stove) {
    // Goes through all places of the stove, not just the one whose callback ran, and taps each
    // that holds this same food and is ready for its second stage.
    for (auto* place : stove.slots<ProcessMakingFood>()) {
        if (place->base_food() != &info_ || !place->CanProgressBaseFood2nd()) continue;
        place->EffectHelperProp();
        place->TouchFood();
    }
}

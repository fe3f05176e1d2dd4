// The stages of cooking food, and how they look.
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/ImageView.h"

void ProcessMakingFood::RefreshRes(Widget* widget) {
    // The places are noted before the base class works on the widget, so they are those of the
    // layout. ShowFood reads this list by image number and needs one entry for each image.
    rest_places_.clear();
    for (const ImageView* image : LayerImages(widget)) rest_places_.push_back(image->Position());
    GameMakingFood::RefreshRes(widget);
}

void ProcessMakingFood::Reset() {
    // This must come before `food_` is cleared, since the tile is found through it.
    FreeTile();
    GameMakingFood::Reset();
    food_ = nullptr;
    dish_ = nullptr;
    Enter(Empty);
    // If all places share the clock and effect of the first, these stay until the last food has gone.
    ProcessMachine& machine = *GetGameMachine()->process_machine();
    // If a second clock exists, each place has its own and is released by its index. Otherwise the
    // shared one, at 0, is released only when the machine has no food left, which is why this slot
    // is emptied first.
    if (machine.GetClockTimer(1) || machine_row().is_process_product_machine())
        machine.SubmitFood(index());
    else if (!machine.ExistFood())
        machine.SubmitFood(0);
}

// Machines of the "chain" kind are jars: a portion taken from them doesn't empty them.
void ProcessMakingFood::HandOver() {
    if (!machine_row().is_process_chain_nofailed_unlimited()) Reset();
}

// Brings the food's tile back: it may be hidden or take no taps while the food is here.
void ProcessMakingFood::FreeTile() {
    GameBaseFood* tile = food_ ? Kitchen::Tile(food_->row().id()) : nullptr;
    if (!tile || !tile->widget_node()) return;
    tile->widget_node()->SetTouchOn(true);
    if (machine_row().is_process_chain_nofailed_unlimited()) tile->SetVisible(true);
}

bool ProcessMakingFood::IsFoodFinished(bool all_stages) const {
    // Food after its second stage is done in any case. After the first it is done too, unless the
    // caller asks for all stages and a second one is still to come.
    return state_ == Finished2nd || (state_ == Finished && !(all_stages && CanProgressBaseFood2nd()));
}

bool ProcessMakingFood::CanProgressBaseFood2nd() const {
    return state_ == Finished && food_ && food_->row().is_process_vector_2nd();
}

bool ProcessMakingFood::TakesFood(const BaseFoodInfo&) const {
    // On a charring machine, toppings go onto the food while it lies there, but only between being
    // done and burning.
    return state_ == Finished && machine_row().is_process_charred_machine();
}

void ProcessMakingFood::GetCurBaseFoodIds(std::vector<int>& out) const {
    if (food_ && !Utils::ExistVectorElement(out, food_->row().id())) out.push_back(food_->row().id());
    GameMakingFood::GetCurBaseFoodIds(out);
}

// --- Stages

void ProcessMakingFood::StartMakingBaseFood(BaseFoodInfo* food) {
    // A waiting slot may start because WaitMakingBaseFood has only reserved it. In other states
    // the call is ignored, so food that is cooking or done isn't replaced.
    if (!food || (state_ != Empty && state_ != Waiting)) return;
    food_ = food;
    Enter(Making);
    if (machine_row().is_process_auto_finish_machine())
        PlayMulMakingAni(*food);
    else
        PlayMakingAni();
}

void ProcessMakingFood::WaitMakingBaseFood(BaseFoodInfo* food) {
    if (state_ != Empty) return;
    food_ = food;
    Enter(Waiting);
}

void ProcessMakingFood::StartMakingBaseFood2nd(BaseFoodInfo* food) {
    // The second stage follows a finished first one, or begins in an empty slot when the food
    // comes as part of a batch or from elsewhere.
    if (state_ != Empty && state_ != Finished) return;
    food_ = food;
    Enter(Making2nd);
    PlayMakingAni();
}

void ProcessMakingFood::StartMakingMainFood(MainFoodInfo* dish) {
    if (state_ != Empty) return;
    dish_ = dish;
    Enter(Making);
    PlayMakingAni();
}

void ProcessMakingFood::FinishMakingFood() {
    if (!IsFoodMaking()) return;
    StopMakingAni();
    // The old state picks the new one: Making leads to Finished, the second stage to Finished2nd.
    // This must precede the Match() below, as TakesFood accepts food only in the state Finished.
    Enter(state_ == Making ? Finished : Finished2nd);
    const StaticMachine& machine = machine_row();
    if (dish_)
        Later(0.2f, [this] { CheckHelperSubmit(); });
    else if (machine.is_process_charred_machine())
        Match(*food_);
    else if (machine.is_process_auto_finish_machine() || machine.is_process_product_no_fail_machine())
        AutoTranferFinshFood();
}

void ProcessMakingFood::MakingFaildFood() {
    // With `false`, food that still waits for its second stage counts as finished, so it can burn
    // as well.
    if (!IsFoodFinished(false)) return;
    // On machines of this kind, food that stands too long doesn't burn but disappears.
    if (machine_row().is_process_chain_nofailed_unlimited()) return Reset();
    CancelSubmitCheck();
    Enter(state_ == Finished ? Faild : Faild2nd);
    Kitchen::ReportBurnt(node());
}

void ProcessMakingFood::Enter(EState state) {
    // The state is set first because ShowFood chooses the pictures by it. Changing `state_`
    // elsewhere would leave the old look on screen.
    state_ = state;
    // The portions of a batch appear when it is done.
    const bool is_batch = machine_row().is_process_distributed_produce_machine();
    SetVisible(state != Empty && !(is_batch && state == Making2nd));
    if (ImageView* portion = is_batch && node() && food_ ? node()->ChildAs<ImageView>("Image_res") : nullptr)
        Kitchen::ShowPicture(portion, food_->GetCurRes(Kitchen::kCooked2nd));
    ShowFood();
}

void ProcessMakingFood::ShowFood() {
    using namespace Kitchen;
    // The table is read with the state as index, so its entries must follow the order of EState; a
    // new state needs an entry here.
    static constexpr EPicture kOfState[] = {kTile,       kCooking,   kCooked,   kBurnt,
                                            kCooking2nd, kCooked2nd, kBurnt2nd, kCooking};
    int kind = kOfState[state_];
    // Adding this distance turns kCooking into kCooking2nd. It works for the other stages only as
    // long as both groups of pictures have the same order in EPicture.
    if (food_ && food_->row().is_product_vector_2nd()) kind += kCooking2nd - kCooking;
    if (dish_ && state_ == Making && machine_row().is_process_distributed_show_making_machine())
        kind = kCooked;

    // The dish being cooked takes precedence over the foods on the plate, and the single food is
    // drawn only when both give nothing.
    std::vector<int> ids = plate().Layers(machine_row());
    if (dish_) ids = dish_->static_mainfood()->base_food_ids();
    // The animation of this kind of machine shows the food.
    const bool inside = machine_row().is_process_auto_finish_machine();
    if (food_ && ids.empty() && !inside) ids = {food_->row().id()};

    const std::vector<ImageView*> images = LayerImages(node());
    for (size_t i = 0; i < images.size(); ++i) {
        ImageView* image = images[i];
        const BaseFoodInfo* food = i < ids.size() ? Food(ids[i]) : nullptr;
        // Flutter may have left the image moved or stretched, so it is stopped and undone before a
        // new one starts. The place is restored only while no foods are stacked here, as stacked
        // layers have heights of their own.
        image->StopAllActions();
        image->SetScale(1);
        if (IsBaseFoodsNull()) image->SetPosition(rest_places_[i]);
        ShowPicture(image, food ? food->GetCurRes(kind) : nullptr);
        // A dish doesn't flutter while it cooks: its layers would slide on each other.
        const bool flutters = food && !IsFoodFailed() && !(dish_ && state_ == Making) &&
                              !machine_row().is_process_charred_machine();
        if (flutters) Animations().NodeFlutterLight(image, image->Position().y, 1.3f, 0.03f, 0.3f);
    }
}

Ref<Widget> ProcessMakingFood::CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const {
    Ref<Widget> copy = GameMakingFood::CloneDisplayFood(dish, size);
    // The copy may be taken in the middle of a flutter, so its layers are set back to their normal
    // scale.
    for (ImageView* image : LayerImages(copy)) image->SetScale(1);
    return copy;
}

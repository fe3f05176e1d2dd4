/*
 * Carries one place of a product machine from empty through making to finished, then sends its
 * food on. FinishMaking shows the picture and, on a match machine, calls Match, after which the
 * place takes further foods. A tap moves a base food to the next machine through PassOn, while a
 * dish goes to an order through ServeToOrder. Outside match machines, a served dish stays in
 * Submit until the order's callback calls Reset, and only then can StartMaking begin again.
 */
#include "Implementary/GameObject/MakingFood/ProductMakingFood.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/FoodRoute.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/ImageView.h"

namespace {

bool IsStacked(const StaticMachine& machine) {
    return machine.is_product_multiple_layer_machine() || machine.is_product_multiple_layer_multi_machine();
}

// Stacked machines are tested first, as they pick the picture by place. Of the rest, machines that
// don't make base food use the kLayer picture, and base-food machines use the tile or the cooked
// one.
const StaticRes* FinishedPicture(const StaticMachine& machine, const BaseFoodInfo& food, int place) {
    if (IsStacked(machine)) return food.GetCurResLayer(Kitchen::kTile, place);
    if (!machine.is_product_basefood_machine()) return food.GetCurRes(Kitchen::kLayer);
    const bool as_tile =
        machine.is_product_auxiliary_machine() || food.row().is_product_processfinshedvector();
    return food.GetCurRes(as_tile ? Kitchen::kTile : Kitchen::kCooked);
}

}  // namespace

// --- On screen

ImageView* ProductMakingFood::GetFoodImg(Node* widget) const {
    // Falls back to the widget itself if it is an image and has no child of that name. The result
    // can be null, so callers must cope with that.
    if (!widget) return nullptr;
    auto* image = widget->ChildAs<ImageView>(machine_row().is_product_match_machine() ? "Image_base_food_1"
                                                                                      : "Image_res");
    return image ? image : dynamic_cast<ImageView*>(widget);
}

void ProductMakingFood::PlaceFood(Node* widget, const char* mark) const {
    ImageView* image = GetFoodImg(widget);
    if (const Node* place = image ? widget->Child(mark) : nullptr) image->SetPosition(place->Position());
}

void ProductMakingFood::RefreshRes(Widget* widget) {
    GameMakingFood::RefreshRes(widget);
    // The extra picture is looked for beside the food image, then beside the widget, then inside
    // it, because layouts differ in where they keep it.
    ImageView* add = Kitchen::ImageBeside(GetFoodImg(widget), "_add");
    if (!add) add = Kitchen::ImageBeside(widget, "_add");
    if (!add && widget) add = widget->ChildAs<ImageView>(widget->Name() + "_add");
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    const StaticRes* res = food && IsFoodOpen() ? food->GetCurRes(Kitchen::kLayer) : nullptr;
    Kitchen::ShowPicture(add, res ? res->relevancy_res() : nullptr);
}

Ref<Widget> ProductMakingFood::CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const {
    if (machine_row().is_product_match_machine()) return GameMakingFood::CloneDisplayFood(dish, size);
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    Ref<Widget> copy = food ? Copy(node()) : nullptr;
    // No food or no copy gives a null result.
    if (!copy) return copy;
    Kitchen::ShowPicture(GetFoodImg(copy), food->GetCurRes(Kitchen::kLayer));
    PlaceFood(copy, "Node_complete_pos");
    if (Node* add = copy->Child("Image_res_add")) add->Remove();

    // A cup is shown with its saucer.
    Ref<Widget> saucer =
        food->row().is_finished_has_add() ? Copy(Kitchen::ImageBeside(node(), "_add")) : nullptr;
    // Only a food without a saucer is fitted into size. With one, the saucer becomes the root of
    // the result and the cup is placed at half the saucer's size.
    if (!saucer) {
        Kitchen::FitInto(*copy, size);
        return copy;
    }
    saucer->SetScale(0.8f);
    copy->SetPosition(saucer->Size() * 0.5f);
    saucer->AddChild(copy);
    return saucer;
}

// --- Making

void ProductMakingFood::Reset() {
    GameMakingFood::Reset();
    state_ = Empty;
    SetVisible(false);
}

bool ProductMakingFood::StartMaking() {
    if (state_ != Empty) return false;
    // Reset hides the place. It is shown again here only if there is a cooking picture and the
    // machine doesn't keep the food inside; otherwise it stays hidden until FinishMaking.
    Reset();
    state_ = Making;
    const StaticMachine& machine = machine_row();
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    const StaticRes* res =
        food && !food->row().is_product_processfinshedvector() ? food->GetCurRes(Kitchen::kCooking) : nullptr;
    const bool inside =
        IsStacked(machine) || machine.is_product_process_machine() || machine.is_product_auxiliary_machine();
    if (res && !inside) {
        SetVisible(true);
        Kitchen::ShowPicture(GetFoodImg(node()), res);
        PlaceFood(node(), "Node_making_pos");
    }
    PlayMakingAni();
    return true;
}

bool ProductMakingFood::FinishMaking() {
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    // Empty is accepted too, so food can appear without StartMaking. A place that is already
    // finished, or whose dish is on its way to a guest, is left alone.
    if (!food || (state_ != Empty && state_ != Making)) return false;
    // The state changes before Match and the helper checks, since TakesFood, IsProduct and
    // ServeToOrder go by it.
    state_ = Finished;
    GoInitial();
    SetVisible(true);
    StopMakingAni();
    Kitchen::ShowPicture(GetFoodImg(node()), FinishedPicture(machine_row(), *food, index()));
    PlaceFood(node(), "Node_complete_pos");
    if (machine_row().is_product_match_machine())
        Match(*food);
    else
        Later(0.2f, [this] { CheckHelperSubmit(); });
    Machines().CheckHelperMatch();
    return true;
}

bool ProductMakingFood::TakesFood(const BaseFoodInfo&) const {
    return is_state_finished() && machine_row().is_product_match_machine();
}

MainFoodInfo* ProductMakingFood::GetMainFood() const {
    MainFoodInfo* dish = GetPlateDish();
    // Without a dish on the plate, the answer is the product the machine makes in the level
    // entered.
    return dish ? dish : machine_info()->GetProductMainFoodInfo(Runtime().enter_level_id_);
}

void ProductMakingFood::GetCurBaseFoodIds(std::vector<int>& out) const {
    if (machine_row().is_product_match_machine()) return GameMakingFood::GetCurBaseFoodIds(out);
    // A dish on its way to the guest no longer counts as food of this place, and an id already in
    // the list isn't added twice.
    const BaseFoodInfo* food = is_state_submit() ? nullptr : machine_info()->GetBaseFoodInfo();
    if (food && !Utils::ExistVectorElement(out, food->row().id())) out.push_back(food->row().id());
}

// --- Taps

bool ProductMakingFood::TouchFood() {
    BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    if (!is_state_finished() || !food) return Kitchen::CountTap(false);
    if (machine_row().is_product_basefood_machine()) return Kitchen::CountTap(PassOn(*food));
    const bool served = ServeToOrder();
    if (!served) CheckNoSubmitErrorCondition();
    return Kitchen::CountTap(served);
}

// Unlike TouchFood, this neither counts a tap nor checks for a submit error; it only reports
// whether the food left.
bool ProductMakingFood::TouchFoodFromMachine() {
    BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    // On purpose: food of a "no submit" machine is taken only by a tap on the food itself.
    if (!is_state_finished() || !food || machine_row().is_product_basefood_no_submit_machine()) return false;
    return machine_row().is_product_basefood_machine() ? PassOn(*food) : ServeToOrder();
}

bool ProductMakingFood::PassOn(BaseFoodInfo& food) {
    const FoodStop next = NextStop(food, FoodStop::Producer);
    if (!next.machine) return false;
    // Only a stop of kind Stove that has a process machine cooks the food; in other cases the food
    // is matched.
    ProcessMachine* stove = next.kind == FoodStop::Stove ? next.machine->process_machine() : nullptr;
    const bool taken =
        stove ? stove->ProcessFood(Kitchen::Tile(food.row().id())) : next.machine->MatchFood(&food);
    if (!next.machine->product_machine()) {
        if (taken) Reset();
        return taken;
    }
    // The food tops a cup. Only some kinds are used up. On purpose, the tap counts as one that did nothing.
    if (taken) {
        // A food that isn't auxiliary stays in its place and can top further cups.
        if (food.row().is_product_auxiliary()) Reset();
        Animations().VibrateNode(node(), initial_pos());
        Kitchen::CountTopping();
    }
    return false;
}

bool ProductMakingFood::ServeToOrder() {
    if (!is_state_finished() || machine_row().is_product_basefood_machine()) return false;
    if (machine_row().is_product_match_machine()) return Serve(GetPlateDish(), false);
    // The callback can run after this place is gone or has been reset, so it holds a weak
    // reference and calls Reset only while the state is still Submit.
    const auto arrived = [self = Weak<ProductMakingFood>(this)](GameFoodMission*, int) {
        if (self && self->is_state_submit()) self->Reset();
    };
    // Tries the machine's dishes in their listed order and stops at the first that an order
    // accepts. If none is accepted, state and picture stay as they were.
    for (const int dish : machine_row().food_ids()) {
        if (!Level().SubmitFood(this, dish, {}, arrived)) continue;
        CancelSubmitCheck();
        SetVisible(false);
        state_ = Submit;
        return true;
    }
    return false;
}

// Food that has become the base of a cup can be dropped; food of other product machines can't.
bool ProductMakingFood::CanDrop() const {
    return is_state_finished() && machine_row().is_product_match_machine();
}

/*
 * Decides which foods a plate takes and where its dish goes. A tap first asks which dish the foods
 * make up; a dish with a container that must still be baked goes to the oven, and others are
 * served. The plate is reset only once the oven has accepted the dish. ServeToOrder and
 * CheckHelperProcess take the same two ways without a tap, so a change to the conditions in
 * TouchFood usually concerns them too.
 */
#include "Implementary/GameObject/MakingFood/MatchMakingFood.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/ImageView.h"

void MatchMakingFood::RefreshRes(Widget* widget) {
    GameMakingFood::RefreshRes(widget);
    if (ImageView* add = widget ? Kitchen::ImageBeside(widget->Parent(), "_add") : nullptr)
        add->SetVisible(IsFoodOpen());
}

void MatchMakingFood::Reset() {
    GameMakingFood::Reset();
    SetVisible(machine_row().is_match_machine());  // places of a shelf may overlap: empty ones are hidden
    GetGameMachine()->match_machine()->ShowBubble(index(), nullptr);
}

bool MatchMakingFood::TakesFood(const BaseFoodInfo& food) const {
    const StaticBaseFood& row = food.row();
    // This matters for an empty plate only: it needs a food that can carry others, while a plate
    // that has something on it leaves the choice to the other checks.
    const bool carries =
        (row.is_vector() || row.is_product_finshedvector()) && !row.is_product_multiple_auxiliary();
    return IsFoodOpen() && (is_state_making() || carries);
}

bool MatchMakingFood::Match(const BaseFoodInfo& food) {
    if (GameMakingFood::Match(food)) return true;
    // On purpose: food that is poured over all plates counts as taken, even by a full plate.
    const GameMachine* stove = Kitchen::Machine(food.GetFoodProcessMachineID());
    return stove && stove->row().is_process_product_no_fail_machine() && TakesFood(food);
}

bool MatchMakingFood::TouchFood() {
    MainFoodInfo* dish = GetPlateDish();
    if (!dish) return Kitchen::CountTap(false);
    const bool is_shelved = machine_row().is_vector_machine();
    // This has to come before serving, or a dish with a raw container would go to a guest unbaked.
    // Shelves skip the step and serve what they hold.
    if (!is_shelved && plate().RawContainer()) return Kitchen::CountTap(ProcessFood());
    const bool served = Serve(dish, !is_shelved);
    if (!served) CheckNoSubmitErrorCondition();
    return Kitchen::CountTap(served);
}

bool MatchMakingFood::ProcessFood() {
    // Callers must have checked that there is a raw container, as it is used here without a test.
    // If the oven is missing or refuses, the plate keeps its food.
    GameMachine* oven = Kitchen::Machine(plate().RawContainer()->GetFoodProcessMachineID());
    if (!oven || !oven->process_machine() || !oven->process_machine()->ProcessFood(this)) return false;
    Reset();
    return true;
}

bool MatchMakingFood::CanDrop() const {
    return is_state_making() && !machine_row().is_vector_overall_machine();
}

bool MatchMakingFood::ServeToOrder() {
    return (machine_row().is_vector_machine() || !plate().RawContainer()) && Serve(GetPlateDish(), false);
}

bool MatchMakingFood::CheckHelperProcess() {
    const BaseFoodInfo* container =
        Kitchen::HelpsCooking() && machine_row().is_match_machine() ? plate().RawContainer() : nullptr;
    if (!container) return false;
    std::vector<MainFoodInfo*> wanted;
    Orders().GetRunningMissionsFoods(wanted, true, container->row().id());
    // ProcessFood() comes last because it really moves the dish; it must not run for a dish that
    // no running order wants.
    if (!Utils::ExistVectorElement(wanted, GetPlateDish()) || !ProcessFood()) return false;
    EffectHelperProp();
    return true;
}

// The picture includes the plate.
Ref<Widget> MatchMakingFood::CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const {
    constexpr int kTallDish = 200;
    if (!dish || !node()) return {};
    // The whole machine is copied to get the plate into the picture, and this slot's layers are
    // then found in the copy by name. If that fails, the slot alone is copied.
    Ref<Widget> copy = Copy(GetGameMachine()->node());
    Node* layers = copy ? copy->Child(node()->Name()) : nullptr;
    if (!layers) layers = (copy = Copy(node())).get();
    layers->Show();
    DrawLayers(layers, dish->static_mainfood()->base_food_ids(), LayerLook::Raw);
    Kitchen::FitInto(*copy, size);
    // Tall dishes are enlarged only when the caller asks for a size, so a copy in natural size
    // keeps its scale.
    if (size != Vec2{} && dish->static_mainfood()->type() == kTallDish) copy->SetScale(1.2f);
    return copy;
}

/*
 * Shows one ready dish of the mini game, pushes it onto the tray when tapped, and lets it pop in
 * and out. RefreshRes binds the widget and its tap listener, and the other methods work on that
 * node. EnterFood and ExitFood both go through Scale, which pairs the animation with its sound and
 * hands on the callback.
 */
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/MakingFood/Plate.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Widget.h"

void MiniMakingFood::RefreshRes(Widget* widget) {
    InitObj(widget);
    if (!widget) return;
    widget->SetTag(dish_.static_mainfood()->id());
    Node* layers = widget->Child("Panel_item");
    if (const Node* machine = widget->Child("Image_machine"); !layers && machine)
        layers = machine->Child("Panel_item");
    DrawLayers(layers, dish_.static_mainfood()->base_food_ids(), LayerLook::Showcase);
    Kitchen::ShowTouchArea(layers);
    widget->SetTouchOn(true);
    // The listener holds only a weak reference, so it doesn't keep this object alive, and a tap
    // that arrives after its end does nothing.
    ClickListeners::AddTouchListenerNormal(
        widget,
        [self = Weak<MiniMakingFood>(this)] {
            if (self) self->TouchFood();
        },
        false);
}

Widget* MiniMakingFood::GetFoodItem() const {
    return node() && !node()->Children().empty() ? dynamic_cast<Widget*>(node()->Children().front().get())
                                                 : nullptr;
}

Ref<Widget> MiniMakingFood::CloneDisplayFood(Vec2 size) const {
    if (!GetFoodItem()) return {};
    // This reference keeps the clone alive until `copy` holds its own. The cast is valid because
    // the source is a Widget.
    const Ref<Node> node = GetFoodItem()->Clone();
    Ref<Widget> copy = static_cast<Widget*>(node.get());
    copy->SetEnabled(false);
    copy->SetPins({});
    copy->SetPosition({});
    Kitchen::FitInto(*copy, size);
    return copy;
}

void MiniMakingFood::Reset() {
    // Running actions are stopped first; a scale still under way would otherwise go on changing
    // the restored node.
    StopAll();
    GoInitial();
}

bool MiniMakingFood::TouchFood() {
    const GameFoodMission* order = Orders().GetOnePosMission();
    MiniFoodVector* tray = Machines().mini_food_vector();
    // PushFood() stands last because it changes the tray: without a running order nothing may be
    // put there.
    const bool taken =
        order && order->is_mission_state_running() && tray && tray->PushFood(&dish_, GetFoodItem());
    if (taken) Kitchen::PlaySound(ClickListeners::kButtonSound);
    return Kitchen::CountTap(taken);
}

void MiniMakingFood::EnterFood(float delay, Callback done) {
    SetVisible(true);
    // It starts from nothing so that the dish grows into view. With a delay of 0.3 the sound is
    // due at 0.45, while on the way out it comes at 0.3 with the start of the shrinking.
    GoScale({});
    Scale(1, delay, delay + 0.15f, std::move(done));
}

void MiniMakingFood::ExitFood(float delay, Callback done) { Scale(0, delay, delay, std::move(done)); }

void MiniMakingFood::Scale(float to, float delay, float sound_delay, Callback done) {
    constexpr EAudioId kPop = 128;
    // Without a node there is nothing to animate, but the callback still runs, so a caller that
    // waits for it can go on.
    if (!node()) return Run(done);
    Animations().ScaleTo(node(), to, delay, 0.2f, std::move(done));
    RunLater(sound_delay, [] { Kitchen::PlaySound(kPop); });
}

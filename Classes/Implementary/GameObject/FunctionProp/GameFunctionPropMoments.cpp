/*
 * Carries out the boosters that act the moment they are touched: the cake, the candy, and the one
 * that serves a dish. Each handler first checks that there is something to help and takes from the
 * stock as its last condition, so a refused touch costs nothing. The cake and the dish announce
 * their plan to the order at once, fly an icon to it, and act when the icon lands. The candy acts
 * immediately and then lasts until its clock runs out or StopSugar is called.
 * HandleMomentPropTouchListener is the common entry for cake and candy and adds the sound and the
 * report; the dish has an entry of its own.
 */
#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/DailyCounts.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/base/Settings.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

namespace {

// FlyIcon shrinks the icon to kLandedScale and Pulse starts from the same value, so the size
// doesn't jump on landing.
constexpr float kLandedScale = 0.4f, kEffectScale = 0.5f;

void Pulse(Node* icon, Callback then) {
    Animations().PulseNode(icon, 0.5f, kLandedScale, 0.8f, false, 0, true, {}, std::move(then));
}

}  // namespace

bool GameFunctionProp::HandleMomentPropTouchListener(Widget* widget) {
    if (Level().IsConditionFailed() || Level().IsPlayOver() || !HasProp()) return false;
    const Settings::Batch one_write;
    // A booster whose row is neither cake nor candy gives false, and no sound or report follows.
    const bool is_used = row().is_cake_prop()
                             ? HandleDanGaoPropTouchListener(widget)
                             : row().is_tangguo_prop() && HandleTangGuoPropTouchListener(widget);
    if (!is_used) return false;
    Sounds().PlayEffect(row().audio_id());
    CollectPropUsedFeature(kPropInPlay);
    return true;
}

// While the icon is on the HUD, its tag tells the queue which order it's for.
void GameFunctionProp::FlyIcon(GameFoodMission* order, Vec2 world, std::function<void(Node* icon)> arrived) {
    constexpr float kSecs = 0.6f, kScale = 0.7f;
    constexpr int kOrder = 1000;
    Node* layer = Hud() ? Hud()->cakes_node() : nullptr;
    // The stock has been charged by now, so without a HUD the effect still has to happen; the
    // callback gets null and must cope without an icon.
    if (!layer) return arrived(nullptr);
    const Ref<Sprite> icon = Make<Sprite>();
    ViewImages::RefreshSpriteRes(icon, prop_info_->GetPropRes());
    icon->SetTag(order->pos_type());
    icon->SetScale(kScale);
    if (node()) icon->SetPosition(layer->FromWorld(GetWorldPosAR()));
    layer->AddChild(icon, kOrder);
    // The callback holds a plain pointer, because a Ref inside the icon's own action would keep
    // the icon alive in a circle. The layer keeps it until the receiver removes it, which each
    // `arrived` has to do.
    icon->Run(
        Sequence({Together({MoveTo(layer->FromWorld(world), kSecs, SineInOut), ScaleTo(kLandedScale, kSecs)}),
                  Call([arrived, flown = icon.get()] { arrived(flown); })}));
}

// --- Cake

bool GameFunctionProp::HandleDanGaoPropTouchListener(Widget* widget) {
    GameFoodMission* order = Orders().GetTimeLowestPosMission();
    // The order with the least time left gets the cake, unless that time is already over.
    if (!order || order->IsTimeOut() || !prop_info_->UseProp()) return false;
    CountDaily(DayWorkKind::kCake);
    RefreshPropRes(widget, false);

    const Node* bar = order->GetMissionTimeBar();
    const auto on_bar = [bar](float share) {
        // A share of the bar's height becomes a world point on its middle line. At 40 percent the
        // time gives the share 0.4, so the icon lands where the filling ends now; share 1 is the
        // top.
        return bar ? bar->ToWorld(bar->Size() * Vec2{0.5f, share}) : Vec2{};
    };
    const Vec2 level = on_bar(order->GetTimePercent() / 100), top = on_bar(1);
    // The plan begun here is ended by the callback given to RecoverMissionFullTime, once the bar
    // is full.
    order->PlanMissionBegin(level, kEffectScale, kPlannedCake);

    // Sets `secs` to how long the bar rises, unless the guest has been served or has left.
    const auto secs = std::make_shared<float>(-1);
    const Callback refill = order->WhileHere([order, secs] {
        if (order->is_mission_state_running())
            *secs = order->RecoverMissionFullTime([order] { order->PlanMissionEnd(); });
    });
    FlyIcon(order, level, [=](Node* icon) {
        // With no icon to wait for, the bar is refilled at once.
        if (!icon) return refill();
        Pulse(icon, [=] {
            // The refill has to run before the test, as it is what sets `secs`. If it is still -1,
            // the order took no refill and the icon just goes.
            refill();
            if (*secs < 0) return icon->Remove();
            icon->StopAllActions();
            // The icon climbs for exactly as long as the bar rises, so it seems to push the
            // filling up, then pulses once more and is removed.
            icon->Run(Sequence({MoveTo(icon->Parent()->FromWorld(top), *secs),
                                Call([icon] { Pulse(icon, [icon] { icon->Remove(); }); })}));
        });
    });
    return true;
}

// --- Candy

bool GameFunctionProp::HandleTangGuoPropTouchListener(Widget* widget) {
    // The trigger mark stays set while a candy is in effect, so a second one can't be eaten on top
    // of it. With no running order there would be nothing to refill.
    if (is_trigger_ || !Level().is_level_running() || !CurrentScreen() ||
        Orders().GetRunningPosTypeMissionsNum() == 0 || !prop_info_->UseProp())
        return false;
    Tutors().FulfilTutor(TutorId::kCandyPlay);
    // Set directly, because Use insists on an attached booster and the candy is not attached here.
    // Trigger then counts the daily work and sets the mark that blocks a second candy.
    is_used_ = true;
    Trigger();
    Orders().RecoverPosMissionTime();
    Level().TriggerSugarProp();
    LevelStage::Current().ShowSugarEffect();

    // The clock has a node of its own: the widget's actions end with every press, and the booster may change
    // to another view's widget.
    const Ref<Node> clock = Make<Node>();
    CurrentScreen()->AddChild(clock);
    // The screen owns the clock and this is a weak reference, so leaving the screen can't leave a
    // dangling pointer.
    sugar_clock_ = clock;
    clock->Run(Sequence({Wait(Constants().constant_value_float(ConstantId::kCandySecs)),
                         Call([self = Weak<GameFunctionProp>(this)] {
                             // The collection may have been cleared while the clock ran.
                             if (!self) return;
                             // The level hears of the end only when the time runs out by itself;
                             // ResetGameProps calls StopSugar alone.
                             self->StopSugar();
                             Level().FinishSugarProp();
                         })}));
    // Refreshing comes before the button is remembered, since it would enable the widget again.
    // Later refreshes find it in `sugar_button_` and leave it disabled.
    RefreshPropRes(widget, false);
    sugar_button_ = widget;
    ShowSugarBusy(true);
    return true;
}

void GameFunctionProp::ShowSugarBusy(bool busy) {
    // The cast holds because `sugar_button_` is only ever given a Widget.
    auto* button = static_cast<Widget*>(sugar_button_.get());
    if (!button) return;
    button->SetEnabled(!busy);
    for (Node* picture : {static_cast<Node*>(button), button->Child("Image_icon")})
        busy ? Shaders().SetGreyShader(picture) : Shaders().SetSpriteShader(picture);
}

void GameFunctionProp::StopSugar() {
    // This makes repeated calls harmless, but it also means that after ResetAttach has cleared the
    // mark nothing is stopped here.
    if (!is_used_) return;
    is_used_ = is_trigger_ = false;
    // A clock left running would fire later and cut short the next candy.
    if (sugar_clock_) sugar_clock_->Remove();
    ShowSugarBusy(false);
    LevelStage::Current().HideSugarEffect();
}

void GameFunctionProp::Pause() {
    if (sugar_clock_) sugar_clock_->PauseActions();
}

void GameFunctionProp::Resume() {
    if (sugar_clock_) sugar_clock_->ResumeActions();
}

// --- A dish served by itself

bool GameFunctionProp::HandleFeiJiPropTouchListener(Widget* widget) {
    GameFoodMission* order = Orders().GetCanAutoFinishMissionFood();
    // -1 stands for no order, an order out of time, or no dish to finish, and ends the method
    // before the stock is touched.
    const int index = order && !order->IsTimeOut() ? order->FindAutoFinishMissionFood(kPlanRandomFood) : -1;
    if (index < 0 || !prop_info_->UseProp()) return false;
    RefreshPropRes(widget, false);
    // The dish has to be planned first, because the next call asks for the node of the planned
    // one.
    order->PlanMissionFood(index);
    const Node* dish = order->GetPlannedMissionFoodNode();
    const Vec2 place = dish ? dish->AnchorToWorld() : Vec2{};
    order->PlanMissionBegin(place, kEffectScale, kPlannedNone);

    // The guest may leave during the flight, so serving is tied to the order still being there.
    const Callback serve = order->WhileHere([order] {
        order->AutoFinishMissionFood({}, {});
        order->PlanMissionEnd();
    });
    FlyIcon(order, place, [serve](Node* icon) {
        // Served whether or not there was an icon to fly, as the booster is already paid for.
        serve();
        if (icon) icon->Remove();
    });
    return true;
}

/*
 * Runs what all kinds of slot share: the plate, the touches, the way to a guest or a shelf, and
 * the making animation. RefreshRes attaches the widget and ends in Reset, which empties the slot.
 * Match and Product change the plate through SetPlate, which redraws it and soon afterwards lets
 * the helpers act. Virtual methods such as TouchFood, TakesFood and ServeToOrder supply what
 * differs between kinds. Delayed work holds the slot weakly, so it does nothing once the slot is
 * gone.
 */
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"

#include "Core/Common.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/MakingFood/ProductMakingFood.h"
#include "Implementary/GameObject/MakingFood/TransferMakingFood.h"
#include "Implementary/GameObject/MakingFood/VectorMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr char kSubmitCheck[] = "submit check";

struct Gesture {
    int taps;
    float within;
};
Gesture ThrowAwayGesture() { return User().throws_away_by_three_taps_ ? Gesture{3, 0.5f} : Gesture{2, 0.3f}; }

}  // namespace

GameMakingFood::GameMakingFood(GameMachine& machine, int index)
    : GameControlObject(kMakingFood), machine_(&machine), index_(index) {}
GameMakingFood::~GameMakingFood() = default;

Ref<GameMakingFood> GameMakingFood::Create(GameMachine& machine, int index) {
    // A shelf is a match machine too, so it must be tested first, or it would get plain match
    // slots. A machine that is none of the four kinds gets transfer slots.
    if (machine.vector_machine()) return Make<VectorMakingFood>(machine, index);
    if (machine.match_machine()) return Make<MatchMakingFood>(machine, index);
    if (machine.product_machine()) return Make<ProductMakingFood>(machine, index);
    if (machine.process_machine()) return Make<ProcessMakingFood>(machine, index);
    return Make<TransferMakingFood>(machine, index);
}

int GameMakingFood::machine_id() const { return machine_row().id(); }
MachineInfo* GameMakingFood::machine_info() const { return machine_->machine_info(); }
const StaticMachine& GameMakingFood::machine_row() const { return machine_->row(); }
GameObject* GameMakingFood::place_object() const {
    // An overall machine has one picture for all its places, so each slot uses object 0.
    return machine_->GetMachineObj(machine_row().is_vector_overall_machine() ? 0 : index_);
}

MatchMakingFood* GameMakingFood::match_making_food() { return dynamic_cast<MatchMakingFood*>(this); }
ProcessMakingFood* GameMakingFood::process_making_food() { return dynamic_cast<ProcessMakingFood*>(this); }
ProductMakingFood* GameMakingFood::product_making_food() { return dynamic_cast<ProductMakingFood*>(this); }
VectorMakingFood* GameMakingFood::vector_making_food() { return dynamic_cast<VectorMakingFood*>(this); }
TransferMakingFood* GameMakingFood::transfer_making_food() { return dynamic_cast<TransferMakingFood*>(this); }

void GameMakingFood::RefreshRes(Widget* widget) {
    constexpr int kOverMachine = 100;
    if (widget) widget->SetOrder(kOverMachine);
    InitObj(widget);
    // A null widget still reaches InitObj, but the slot then gets no touch handler and is not
    // reset, so its plate stays as it was.
    if (!widget) return;
    Kitchen::ShowTouchArea(widget);
    widget->SetTouchOn(true);
    widget->SetTouchHandler([self = Weak<GameMakingFood>(this)](Widget*, TouchPhase phase) {
        if (self) self->OnTouch(phase);
    });
    Reset();
}

void GameMakingFood::Reset() {
    // A pending check must not survive the food it was about. Left alone, it could later empty the
    // slot of new food.
    CancelSubmitCheck();
    plate_ = {};
    HideLayers(node());
    StopMakingAni();
    StopAll();
    GoInitial();
}

void GameMakingFood::Later(float secs, Callback run) {
    if (!node()) return;
    node()->Once(FreshKey("slot"), secs, [self = Weak<GameMakingFood>(this), run = std::move(run)](float) {
        // `run` is called only while the slot lives, which is why callers may capture a bare
        // `this`. Without a node the call is dropped, not postponed.
        if (self) run();
    });
}

// --- What is there

bool GameMakingFood::IsFoodOpen() const { return index_ < machine_->capacity() && machine_->IsCondition(); }

void GameMakingFood::GetCurBaseFoodIds(std::vector<int>& out) const {
    // `out` is not cleared, so several slots can add to one list: {3, 5} and a plate with 5 and 7
    // give {3, 5, 7}.
    for (const int id : plate_.ids())
        if (!Utils::ExistVectorElement(out, id)) out.push_back(id);
}

Ref<Widget> GameMakingFood::Copy(const Node* widget) {
    const Ref<Node> node = widget ? widget->Clone() : nullptr;
    Ref<Widget> copy = dynamic_cast<Widget*>(node.get());
    if (!copy) return copy;
    // The clone comes from a slot in use, so touch, pins, position, scale and opacity are set
    // afresh, and children that are not food are removed.
    copy->SetEnabled(false);
    copy->SetPins({});
    copy->SetPosition({});
    copy->Show({1, 1}, 255);
    for (const char* not_food : {"Image_lock", "Panel_bubble", "ani_prop", "ani_add"})
        if (Node* child = copy->Child(not_food)) child->Remove();
    return copy;
}

Ref<Widget> GameMakingFood::CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const {
    Ref<Widget> copy = dish ? Copy(node()) : nullptr;
    if (!copy) return copy;
    // The layers come from the dish, not from the plate, so the picture is complete even if this
    // slot is empty.
    DrawLayers(copy, dish->static_mainfood()->base_food_ids(), LayerLook::Served);
    Kitchen::FitInto(*copy, size);
    return copy;
}

// --- Its plate

int GameMakingFood::CheckMainFood() const { return plate_.CheckMainFood(machine_row()); }
MainFoodInfo* GameMakingFood::GetPlateDish() const { return Kitchen::Dish(CheckMainFood()); }
bool GameMakingFood::IsServable() const {
    const StaticMachine& machine = machine_row();
    const bool goes_on =
        machine.is_process_charred_machine() || (machine.is_match_machine() && plate_.RawContainer());
    return !goes_on && IsProduct() && GetMainFood();
}
bool GameMakingFood::CanMatchMainFood(const MainFoodInfo* dish) const {
    return dish && dish->ExistBaseFoods(plate_.ids());
}

bool GameMakingFood::CanMatch(const BaseFoodInfo& food) const {
    // While a submit check is pending, its callback may reset the slot, and food added now would
    // vanish with it.
    return !awaits_submit_check_ && TakesFood(food) && plate_.CanPush(machine_row(), food.row().id());
}

bool GameMakingFood::Match(const BaseFoodInfo& food) {
    if (!CanMatch(food)) return false;
    SetPlate(plate_.With(food.row().id()));
    return true;
}

void GameMakingFood::Product(const MainFoodInfo& dish) { SetPlate(Plate(dish)); }

void GameMakingFood::SetPlate(Plate plate) {
    plate_ = std::move(plate);
    StopAll();
    GoInitial();
    SetVisible(true);
    RefreshCurRes();
    // The helpers act 0.2 seconds after the change. Serving is tried only if CheckHelperProcess
    // did nothing, so one run never does both.
    Later(0.2f, [this] { CheckHelperProcess() || CheckHelperSubmit(); });
}

void GameMakingFood::RefreshCurRes() { DrawLayers(node(), plate_.Layers(machine_row()), look()); }

// --- Taps

void GameMakingFood::OnTouch(TouchPhase phase) {
    // Releasing the food ends its pressed look even if the level has stopped since the touch.
    GameObject* pressed = touch_feedback();
    Node* feedback = pressed ? pressed->node() : nullptr;
    const Vec2 scale = pressed ? pressed->initial_scale() : Vec2{};
    const bool runs = Level().is_level_state_run();
    if (phase == TouchPhase::Began && runs) {
        Animations().NodeTouchBegin2(feedback, {}, scale);
        // Only taps that do nothing count towards throwing away. With the two-tap gesture, the
        // first idle tap makes the count 1, and a second in time makes it 2 and calls
        // DoubleTouchFood. A useful tap in between starts the count again.
        if (TouchFood()) {
            idle_taps_ = 0;
        } else if (++idle_taps_ >= ThrowAwayGesture().taps) {
            idle_taps_ = 0;
            DoubleTouchFood();
        }
        if (idle_taps_ == 0) since_first_tap_ = 0;
    } else if (phase == TouchPhase::Ended) {
        Animations().NodeTouchEnd2(feedback, {}, scale, false, 0.1f, runs);
    } else if (phase == TouchPhase::Cancelled) {
        // A cancelled touch also voids the idle taps before it.
        idle_taps_ = 0;
        since_first_tap_ = 0;
        Animations().NodeTouchCancel2(feedback, {}, scale, false);
    }
}

void GameMakingFood::Tick(float dt) {
    if (idle_taps_ == 0) return;
    // The limit is tested before dt is added, so the count lasts slightly longer than the limit.
    // With 0.3 seconds and ticks of 0.2, the time goes to 0.2, then 0.4, and only the third tick
    // clears the count.
    if (since_first_tap_ < ThrowAwayGesture().within) {
        since_first_tap_ += dt;
    } else {
        idle_taps_ = 0;
        since_first_tap_ = 0;
    }
}

bool GameMakingFood::DoubleTouchFood() {
    if (!CanDrop()) return Kitchen::CountTap(false);
    DropFood();
    // This outlasts the reset in DropFood. If the dustbin condition returns true, the tutorial and
    // the helpers are left out.
    Later(0.5f, [this] {
        if (Level().CheckCondition(kConditionDustbin, node(), {})) return;
        Orders().CheckNewFoodTutor();
        Machines().CheckHelperMatch();
    });
    return Kitchen::CountTap(true);
}

void GameMakingFood::DropFood() {
    LevelStage::Current().OpenTrash();
    Reset();
}

// --- Serving

bool GameMakingFood::Serve(MainFoodInfo* dish, bool or_shelve) {
    if (!dish) return false;
    // An order comes before a shelf, and a shelf is looked for only if `or_shelve` is set. The
    // slot is emptied only after one of them has taken the dish, so a refused dish stays where it
    // is.
    if (GameFoodMission* order = Level().SubmitFood(this, dish->static_mainfood()->id(), {}, {})) {
        Reset();
        order->CheckNewFoodTutor();
    } else if (VectorMachine* shelf = or_shelve ? Machines().GetCurVectorMachine(dish) : nullptr;
               shelf && shelf->VectorMainFood(dish)) {
        Reset();
    } else {
        return false;
    }
    // Either way a place is now free, so the helpers of all slots and machines get another chance.
    Later(0.2f, [] {
        Slots().CheckHelperProcess();
        Machines().CheckHelperMatch();
    });
    return true;
}

void GameMakingFood::CheckNoSubmitErrorCondition() {
    // OnTouch counts a tap only after TouchFood returns. A call from there sees 0 at the first
    // idle tap, and the later taps of the same gesture start no second check.
    if (!node() || idle_taps_ > 0 || !Level().CanConditionTrigger(kConditionSubmitError)) return;
    awaits_submit_check_ = true;
    const Weak<GameMakingFood> self(this);
    // The wait is 0.1 seconds longer than the gesture, so 0.4 or 0.6 in all. A throw-away in that
    // time resets the slot and cancels the check.
    node()->Once(kSubmitCheck, ThrowAwayGesture().within + 0.1f, [self](float) {
        if (!self) return;
        self->awaits_submit_check_ = false;
        Level().CheckCondition(kConditionSubmitError, self->node(), [self] {
            // Checked again because the slot may be gone by the time the condition calls back.
            if (self) self->Reset();
        });
    });
}

void GameMakingFood::CancelSubmitCheck() {
    // The flag is cleared even without a node, since CanMatch refuses all food while it is set.
    if (std::exchange(awaits_submit_check_, false) && node()) node()->Cancel(kSubmitCheck);
}

// --- Helpers

bool GameMakingFood::CheckHelperSubmit() {
    // ServeToOrder comes last because it acts, while the tests before it only ask.
    if (!Kitchen::HelpsServing() || !IsProduct() || !ServeToOrder()) return false;
    EffectHelperProp();
    return true;
}

void GameMakingFood::EffectHelperProp() {
    // The mark hangs on the parent and is placed from the resting position, so moving food does
    // not shift it: a slot at (120, 80) gets it at (100, 60).
    if (node()) Kitchen::ShowHelperMark(node()->Parent(), initial_pos() - Vec2{20, 20}, 0.8f);
}

// --- The making animation

Armature* GameMakingFood::GetMakingAni() const {
    return node() ? node()->ChildAs<Armature>("ani_add") : nullptr;
}

void GameMakingFood::PlayMakingAni() {
    const MachineInfo& machine = *machine_info();
    const BaseFoodInfo* food = machine.GetBaseFoodInfo();
    if (!food || !GetMakingAni()) return;
    const float secs = machine.GetCurMakingTime();
    // The level is capped at the machine's highest: food of level 5 on a machine that ends at 3
    // uses the time of level 3.
    const float drawn_for = machine.GetLevelMakingTime(std::min(food->GetCurLv(), machine.level_max()));
    // An animation drawn for 6 seconds plays at speed 1.5 when making takes 4. A making time of
    // zero would divide by zero, so it plays at normal speed.
    PlayMulMakingAni(*food, secs > 0 ? drawn_for / secs : 1);
}

void GameMakingFood::PlayMulMakingAni(const BaseFoodInfo& food, float speed) {
    Armature* figure = GetMakingAni();
    // With animation id 0 the figure is left as it is. Otherwise PlayAnimation's result decides
    // whether it shows.
    if (figure && food.GetCurMakingAniID() != 0)
        figure->SetVisible(
            Common::SharedAnimationTools()->PlayAnimation(figure, food.GetCurMakingAniID(), {}, speed));
}

void GameMakingFood::StopMakingAni() {
    Armature* figure = GetMakingAni();
    if (!figure) return;
    Common::SharedAnimationTools()->StopAnimation(figure);
    figure->Hide();
}

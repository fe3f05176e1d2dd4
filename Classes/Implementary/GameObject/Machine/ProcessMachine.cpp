// How a cooking machine looks, and which food is on it.
#include "Implementary/GameObject/Machine/ProcessMachine.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Machine/HintBubble.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineClock.h"
#include "Implementary/GameObject/Machine/MachineEffect.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

// A pot bottom is put at 1000 while it comes in, above the clocks at 500 and the add picture at
// 400, and goes down to 1 when it has nearly landed.
constexpr int kAddImageOrder = 400, kClockOrder = 500, kFallingOrder = 1000, kUnderFoodOrder = 1;

// Tries the names in a fixed order and returns the first node that exists: the view's own clock,
// then one beside the view by number or by the view's name, then the special clocks inside the
// view. Numbers in the scene start at 1, so place 0 looks for Node_time1. The view must have a
// parent, because the lookups beside it go through that parent.
Node* FindClock(Widget& view, int place) {
    const Node* around = view.Parent();
    for (Node* holder : {view.Child("Node_time"), around->Child("Node_time" + std::to_string(place + 1)),
                         around->Child("Node_time_" + view.Name()), view.Child("Node_time_Frost"),
                         view.Child("Node_time_cool"), view.Child("Node_time_Water")})
        if (holder) return holder;
    return nullptr;
}

}  // namespace

// The effect starts without a node, so that Cook, Finish and Reset can use machine_effect_ without
// a null check even on machines where BindPlace never replaces it.
ProcessMachine::ProcessMachine(MachineInfo& info)
    : GameMachine(info), machine_effect_(Make<MachineEffect>(nullptr)) {}
ProcessMachine::~ProcessMachine() = default;

// --- On screen

void ProcessMachine::BindPlace(Widget& view, int place) {
    // Place 0 starts a new list, so it has to be bound before the others. Entries are appended,
    // and their position must equal the slot's index.
    if (place == 0) places_.clear();
    if (row().is_process_distributed_machine() || row().is_process_two_basefood_machine() ||
        row().is_process_chain_nofailed_unlimited()) {
        // On these machines each view is one place with its own clock, so every call adds one
        // entry.
        AddPlace(view, FindClock(view, place), "");
        if (place == 0) machine_effect_ = Make<MachineEffect>(view.Parent()->Child("ani"));
        if (Node* add = view.Child("Image_add")) add->SetOrder(kAddImageOrder);
    } else {
        // Here a single view carries numbered clocks for all places. The list goes up to the
        // largest count the machine can reach, so it can be longer than the present capacity.
        for (int n = 1; n <= machine_info()->GetMaxLevelMakingMaxNum(); ++n)
            AddPlace(view, view.Child("Node_time" + std::to_string(n)), std::to_string(n));
    }

    if (row().is_process_product_machine()) {
        ShowPortions(true);
    } else if (row().is_process_two_basefood_machine()) {
        Kitchen::ShowPicture(Kitchen::ImageBeside(&view, "_front"), IsCondition() ? AddRes() : nullptr);
    } else {
        ShowAddImage(view);
    }
    if (row().is_process_distributed_add_update_machine() && place == 0) {
        // Cuts the number off the view's name: for "pan_1" the picture looked up is "pan_add". One
        // picture serves all places, which is why only place 0 sets it.
        const std::string whole = view.Name().substr(0, view.Name().rfind('_'));
        Kitchen::ShowPicture(view.Parent()->ChildAs<ImageView>(whole + "_add"),
                             IsCondition() ? AddRes() : nullptr);
    }
}

// Adds an entry even if the clock is missing, as otherwise the later places would move to wrong
// indexes. The clock is then null, and code that walks over the places has to test for that.
void ProcessMachine::AddPlace(Widget& view, Node* clock, const std::string& number) {
    if (clock)
        clock->SetOrder(kClockOrder);
    else
        LogFault("%s has no clock %s", view.Name().c_str(), number.c_str());
    Node* pot = view.Child("Sprite_guodi" + number);
    // The "incomplete" name is more than a fallback: RunGuoDiAni reads it again to choose between
    // fading in and falling.
    if (!pot) pot = view.Child("Sprite_guodi_incomplete" + number);
    if (pot) pot->SetOrder(kFallingOrder);
    const Place& place =
        places_.emplace_back(Place{.clock = clock ? Make<MachineClock>(clock) : nullptr,
                                   .effect = Make<MachineEffect>(view.Child("ani" + number)),
                                   .pot_bottom = Make<GameObject>(),
                                   .bubble = Make<HintBubble>(view.Child("Panel_bubble" + number))});
    place.pot_bottom->InitObj(pot);
    place.pot_bottom->SetVisible(false);
}

// One picture for each portion that a batch gives.
void ProcessMachine::ShowPortions(bool visible) {
    // Runs to the largest possible count and not just to the capacity, so that surplus pictures
    // are updated as well. With a maximum of 3 and a capacity of 2, the third picture gets null.
    for (int i = 0; i < machine_info()->GetMaxLevelMakingMaxNum(); ++i)
        Kitchen::ShowPicture(Kitchen::ImageBeside(node(), "_" + std::to_string(i + 1) + "_add"),
                             visible && i < capacity() && IsCondition() ? AddRes() : nullptr);
}

void ProcessMachine::SetVisible(bool visible) {
    GameMachine::SetVisible(visible);
    // The portion pictures are looked up beside the machine's node, so they have to be switched
    // separately.
    if (row().is_process_product_machine()) ShowPortions(visible);
}

bool ProcessMachine::CheckActive() {
    if (!GameMachine::CheckActive()) return false;
    for (int i = 0; i < capacity() && i < std::ssize(places_); ++i)
        if (!places_[i].effect->IsVisible()) PlayEffect(i, kIdleAni);
    return true;
}

// Ignores places without an entry, which occur when several slots share one clock. The index must
// not be negative.
void ProcessMachine::PlayEffect(int place, int kind) {
    if (place < std::ssize(places_)) places_[place].effect->Play(machine_info()->GetAniID(kind));
}

// --- The play

void ProcessMachine::Reset() {
    for (int i = 0; i < std::ssize(places_); ++i) {
        // Resets only what is on screen: clock, effect and bubble. The slots' food isn't touched
        // here.
        SubmitFood(i);
        // Stops a drop that is still under way before hiding the picture, so its actions don't run
        // on into the next play.
        places_[i].pot_bottom->StopAll();
        places_[i].pot_bottom->SetVisible(false);
    }
    machine_effect_->Play(0);
}

void ProcessMachine::SubmitFood(int place) {
    if (place >= std::ssize(places_)) return;
    if (MachineClock* clock = places_[place].clock) clock->Stop();
    PlayEffect(place, kIdleAni);
    places_[place].bubble->Show(nullptr);
}

void ProcessMachine::Pause() {
    for (const Place& place : places_)
        if (place.clock) place.clock->Pause();
}

void ProcessMachine::Resume() {
    for (const Place& place : places_)
        if (place.clock) place.clock->ResumeTimer();
}

// --- What is on it

bool ProcessMachine::ExistMakingFood() const {
    return std::ranges::any_of(slots<ProcessMakingFood>(), &ProcessMakingFood::IsFoodMaking);
}

GameMakingFood* ProcessMachine::GetMakingFood() const {
    for (GameMakingFood* place : slots())
        if (!place->is_state_empty()) return place;
    return nullptr;
}

// An empty slot gives null just like a place beyond the capacity, so ExistFoodForIndex only has to
// compare with null.
GameMakingFood* ProcessMachine::GetMakingFood(int place) const {
    GameMakingFood* found = place < capacity() ? slot(place) : nullptr;
    return found && !found->is_state_empty() ? found : nullptr;
}

bool ProcessMachine::ExistProcessingFood(const BaseFoodInfo* food) const {
    return std::ranges::any_of(slots<ProcessMakingFood>(), [&](const ProcessMakingFood* place) {
        return (place->IsFoodMaking() || place->IsFoodFinished(false)) &&
               (place->base_food() == food ||
                (place->dish() && place->dish()->ExistBaseFood(food->row().id())));
    });
}

// Picks the finished food whose clock has run furthest. With shares of 0.3, 0.8 and 0.8 it returns
// the second place, since a tie keeps the earlier one. A place without a clock counts as 1.
ProcessMakingFood* ProcessMachine::GetMakingBaseFood(const BaseFoodInfo* food) const {
    ProcessMakingFood* first = nullptr;
    for (auto* place : slots<ProcessMakingFood>())
        if (place->base_food() == food && place->IsFoodFinished(true) &&
            (!first || Share(place->index()) > Share(first->index())))
            first = place;
    return first;
}

// Counts by food alone, whatever state the slot is in.
int ProcessMachine::GetMakingBaseFoodNum(const BaseFoodInfo* food) const {
    return static_cast<int>(
        std::ranges::count(slots<ProcessMakingFood>(), food, &ProcessMakingFood::base_food));
}

// Appends to `out` without clearing it, and a dish that is on two places is added twice.
void ProcessMachine::GetMakingMainFoods(std::vector<MainFoodInfo*>& out) const {
    for (const auto* place : slots<ProcessMakingFood>())
        if (place->dish() && (place->IsFoodMaking() || place->IsFoodFinished(true)))
            out.push_back(place->dish());
}

// A finished place wins at once, wherever it is; after that waiting food goes before cooking food,
// and cooking food before an empty place. Among waiting or cooking places the last match is taken,
// among empty ones the first: empty, cooking, cooking gives the third place.
GameMakingFood* ProcessMachine::GetCanProcessFood(const MainFoodInfo* dish, const BaseFoodInfo* food) const {
    GameMakingFood *waiting = nullptr, *cooking = nullptr, *empty = nullptr;
    for (auto* place : slots<ProcessMakingFood>()) {
        // A slot that already has a dish must have exactly this one; a slot without a dish must be
        // able to become part of it.
        if (dish && (place->dish() ? place->dish() != dish : !place->CanMatchMainFood(dish))) continue;
        if (food && place->base_food() && place->base_food() != food) continue;
        if (place->IsFoodFinished(false)) return place;
        if (place->IsFoodWaiting()) waiting = place;
        if (place->IsFoodMaking()) cooking = place;
        if (place->IsEmpty() && !empty) empty = place;
    }
    return waiting ? waiting : cooking ? cooking : empty;
}

// --- Boosters

void ProcessMachine::TriggerGuoDi() {
    if (!Boosters().GetCurUsedNoCookFailedProp() || !IsCondition()) return;
    for (int i = 0; i < capacity() && i < std::ssize(places_); ++i) RunGuoDiAni(*places_[i].pot_bottom);
}

void ProcessMachine::RunGuoDiAni(GameObject& pot_bottom) {
    Node* pot = pot_bottom.node();
    if (!pot) return;
    // The drop can be triggered again while it runs, so old actions are stopped and the starting
    // pose is restored before the new ones are added.
    pot_bottom.StopAll();
    pot_bottom.GoInitial();
    pot->Show();
    // This picture has only the part that shows in a deep pot, so it fades in instead of falling.
    if (pot->Name().find("incomplete") != std::string::npos) {
        pot->SetOrder(kUnderFoodOrder);
        pot->SetOpacity(0);
        // Waiting 1/3 second and fading for 0.5 takes as long as the scaling and falling below.
        pot->Run(Sequence({Wait(1 / 3.f), FadeIn(0.5f)}));
        return;
    }
    pot->SetScale(0);
    pot->SetPosition(pot_bottom.initial_pos() + Vec2{0, 100});
    pot->Run(Sequence({ScaleTo(pot_bottom.initial_scale(), 1 / 3.f, BounceOut),
                       MoveTo(pot_bottom.initial_pos(), 0.5f, SineIn)}));
    // The whole drop takes about 0.83 seconds. The order changes at 0.75, so the picture slips
    // under the food just before it comes to rest.
    pot_bottom.RunLater(0.75f, [pot] { pot->SetOrder(kUnderFoodOrder); });
}

void ProcessMachine::RunChuShiPropBuffTimer(float secs) {
    for (const Place& place : places_)
        if (place.clock) EffectChuShiBuffTimer(place.clock->node(), secs);
}

void ProcessMachine::RunSubmitPropBuffTimer(float secs) {
    const auto bakes_dishes = [](int id) {
        return Kitchen::Food(id) && Kitchen::Food(id)->row().is_vector_process();
    };
    // Only a machine with at least one food of this kind shows the effect. Ids without a food are
    // skipped by the null test.
    if (std::ranges::any_of(row().food_ids(), bakes_dishes)) EffectSubmitBuffTimer(secs);
}

/*
 * Makes food in timed batches, either automatically or when the player taps. Tick and TouchMachine
 * both go to CheckProduct, which chooses by the kind of machine what to start; Produce then runs a
 * clock and calls a delivery callback at its end. The result stays in the machine's own slots or
 * goes to racks or to a shelf. is_making_ keeps a second batch from starting during the first,
 * except on distributed machines, where each slot has its own run. Place 0 must be bound first,
 * because it empties the lists of clocks and effects.
 */
#include "Implementary/GameObject/Machine/ProductMachine.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineClock.h"
#include "Implementary/GameObject/Machine/MachineEffect.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/PlateHelper.h"
#include "Implementary/GameObject/MakingFood/ProductMakingFood.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "engine/base/Random.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"

namespace {

// Gives null if the food has no tile, if the tile isn't available yet, or if its machine isn't a
// shelf, so callers need only one test.
VectorMachine* ShelfOf(int food) {
    const GameBaseFood* tile = Kitchen::Tile(food);
    GameMachine* shelf = tile && tile->IsCondition() ? tile->GetFoodVectorMachine() : nullptr;
    return shelf ? shelf->vector_machine() : nullptr;
}

}  // namespace

ProductMachine::ProductMachine(MachineInfo& info)
    : GameMachine(info), food_effect_(Make<MachineEffect>(nullptr)) {}
ProductMachine::~ProductMachine() = default;

// --- On screen

void ProductMachine::BindPlace(Widget& view, int place) {
    if (place == 0) {
        clocks_.clear();
        effects_.clear();
        food_effect_ = Make<MachineEffect>(view.Child("ani_once"));
        if (const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo())
            ViewImages::RefreshImageRes(view.ChildAs<ImageView>("Image_food_default"),
                                        food->GetCurRes(Kitchen::kTile));
    }
    // A view with an unnumbered clock is one place. Otherwise the first view carries the numbered
    // clocks for all places, and the later views add none.
    if (view.Child("Node_time"))
        BindClock(view, "");
    else if (place == 0)
        for (int n = 1; n <= machine_info()->GetMaxLevelMakingMaxNum(); ++n)
            BindClock(view, std::to_string(n));
    ShowAddImage(view);
}

void ProductMachine::BindClock(Widget& view, const std::string& number) {
    Node* holder = view.Child("Node_time" + number);
    // Clock and effect are added together or not at all, so one index fits both lists.
    if (!holder) return;
    Node* effect = view.Child("ani" + number);
    clocks_.push_back(Make<MachineClock>(holder));
    effects_.push_back(Make<MachineEffect>(effect ? effect : view.Child("Node_ani_spine" + number)));
}

void ProductMachine::RunMakingAddAni() {
    if (const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo())
        food_effect_->Play(food->GetCurMakingAniID());
}

void ProductMachine::SetAniAddVisible(bool visible) {
    if (visible)
        food_effect_->SetVisible(true);
    else
        food_effect_->Play(0);
}

bool ProductMachine::CheckActive() {
    if (!GameMachine::CheckActive()) return false;
    // Taps are accepted only from here on, once the base class reports the machine as active.
    for (int place = 0; place < GetMachineSize(); ++place) Listen(*GetMachineObj(place));
    for (int i = 0; i < capacity(); ++i) PlayEffect(i, kIdleAni);
    SetAniAddVisible(false);
    return true;
}

void ProductMachine::Listen(GameObject& place) {
    Widget* target = place.widget_node();
    if (!target) return;
    // If the view has a touch panel, the panel takes the taps in its place, and the view no longer
    // swallows them.
    if (auto* area = target->ChildAs<Panel>("Panel_touch")) {
        Kitchen::ShowTouchArea(area);
        target->SetSwallows(false);
        target = area;
    }
    target->SetTouchOn(true);
    target->SetTouchHandler([self = Weak<ProductMachine>(this)](Widget*, TouchPhase phase) {
        if (!self || phase == TouchPhase::Moved) return;
        // The machine reacts to the press and not to the release. A press while the level isn't
        // running does nothing, and the picture isn't darkened either.
        const bool pressed = phase == TouchPhase::Began && Level().is_level_state_run();
        if (pressed) self->TouchMachine();
        // Every phase other than a valid press restores the colour, so a cancelled touch can't
        // leave the machine dark.
        if (self->node() && self->row().is_not_auto_product_machine())
            self->node()->SetColor(pressed ? Color{190, 190, 190, 255} : Color{});
    });
}

void ProductMachine::PlayEffect(int index, EAni kind) {
    if (index >= std::ssize(effects_)) return;
    MachineEffect& effect = *effects_[index];
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    const int of_food = kind == kMakingAni && food && effect.armature() ? food->GetCurMakingAniID() : 0;
    const int own = machine_info()->GetAniID(kind);
    // Takes the first animation that isn't 0: the food's own while it is made, then the machine's
    // for this state, then the idle one. A machine without a finished animation thus falls back to
    // idle.
    effect.Play(of_food ? of_food : own ? own : machine_info()->GetAniID(kIdleAni));
}

void ProductMachine::OnMatched(GameMakingFood&, const BaseFoodInfo& food) {
    Kitchen::PlaySound(food.row().audio_id());
}

// --- The play

void ProductMachine::Reset() {
    for (int i = 0; i < std::ssize(clocks_); ++i) {
        clocks_[i]->Stop();
        PlayEffect(i, kIdleAni);
    }
    // Must be cleared along with the clocks: a stopped clock no longer calls the callback that
    // would clear it, and the machine would never start again.
    is_making_ = false;
}

void ProductMachine::Tick(float) {
    CheckProduct(true);
    // The helper starts a batch just as a tap would. If the call above has already begun one, this
    // returns false and no helper effect is shown.
    if (Kitchen::HelpsCooking() && is_state_idle() && GetFreeNum() > 0 && CheckProduct(false))
        EffectHelperProp();
}

void ProductMachine::Pause() {
    for (const auto& clock : clocks_) clock->Pause();
}

void ProductMachine::Resume() {
    for (const auto& clock : clocks_) clock->ResumeTimer();
}

// Finishes the slots at once, without waiting for a clock.
bool ProductMachine::AutoProduce() {
    is_making_ = false;
    for (auto* place : slots<ProductMakingFood>()) place->FinishMaking();
    return true;
}

void ProductMachine::TouchMachine() {
    // On a machine that stacks its portions, a tap goes to a finished one as long as there is any;
    // only then can a tap start the next batch.
    if (row().is_not_auto_product_machine() && row().is_product_multiple_layer_machine() && is_state_idle())
        if (GameMakingFood* top = GetProductFood()) return (void)top->TouchFood();  // counts the tap itself
    // On purpose: starting the machine counts as a tap that did nothing, so the idle hint goes on.
    const bool started = row().is_not_auto_product_machine() && CheckProduct(false);
    // TakeOut isn't called if the tap has started a batch, so one tap never does both.
    Kitchen::CountTap(!started && TakeOut());
}

// For the kinds listed first, a tap on the machine doesn't take the product out. Otherwise the
// first finished slot is handled as if it had been touched itself.
bool ProductMachine::TakeOut() {
    const BaseFoodInfo* food = machine_info()->GetBaseFoodInfo();
    if ((food && food->row().is_product_processfinshedvector()) || row().is_just_product_basefood_machine() ||
        row().is_just_product_basefood_with_srcfood_machine())
        return false;
    GameMakingFood* finished = GetProductFood();
    if (finished) finished->product_making_food()->TouchFoodFromMachine();
    return finished != nullptr;
}

// --- Making

bool ProductMachine::CheckProduct(bool automatic) {
    // `automatic` is true for the call on each tick and false for a tap or a helper. Machines that
    // wait for a tap ignore the tick.
    if (automatic && row().is_not_auto_product_machine()) return false;
    const std::vector<ProductMakingFood*> places = slots<ProductMakingFood>();
    if (row().is_auto_product_distributed_machine()) {
        bool started = false;
        for (ProductMakingFood* place : places) {
            if (!place->IsEmpty()) continue;
            // The slot has to start before Produce, because with the instant booster Produce calls
            // FinishMaking before it returns.
            started = place->StartMaking();
            Produce(place->index(), [place] { place->FinishMaking(); });
        }
        return started;
    }
    // A tick during a batch lets freed places join, and these finish with the running clock: in a
    // batch of 4 seconds, a place that joins after 3 is done 1 second later. A tap gets false
    // here, so TouchMachine can go on to take food out.
    if (is_making_) {
        // Places that have become free join the batch under way.
        for (ProductMakingFood* place : places)
            if (automatic && place->IsEmpty()) place->StartMaking();
        return automatic;
    }
    // These two kinds pass their products on to other machines, so they don't ask for a free slot
    // of their own.
    if (row().is_product_multiple_onebyone_machine()) {
        Produce(0, [this] { DeliverToShelf(); });
    } else if (row().is_product_multiple_machine()) {
        Produce(0, [this] { DeliverToRacks(); });
    } else if (row().is_product_multiple_layer_machine() && GetProductFood()) {
        return false;  // the stack has to be used up first
    } else {
        if (GetFreeNum() == 0) return false;
        ProductStartForAll();
    }
    return true;
}

// The slots share the clock of place 0. They start before Produce for the same reason as above,
// and the callback finishes them together.
void ProductMachine::ProductStartForAll() {
    for (auto* place : slots<ProductMakingFood>()) place->StartMaking();
    RunMakingAddAni();
    Produce(0, [this] {
        for (auto* place : slots<ProductMakingFood>()) place->FinishMaking();
        RunCompleteAddAni();
    });
}

// Runs the clock of `index` and calls `deliver` at the end. `deliver` may capture the machine as a
// plain pointer, because `finish` checks its weak reference first.
void ProductMachine::Produce(int index, Callback deliver) {
    is_making_ = true;
    MachineClock* clock = GetClockTimer(index);
    if (!clock) return;
    const auto finish = [self = Weak<ProductMachine>(this), clock, index, deliver = std::move(deliver)] {
        if (!self) return;
        clock->Show(false);
        // Cleared before the delivery, so whatever the delivery sets off already finds the machine
        // ready for a new batch.
        self->is_making_ = false;
        deliver();
        self->PlaySound(kFinishedSound);
        self->PlayEffect(index, kFinishedAni);
        // In a walkthrough the clocks stop after each product, so nothing more is made until they
        // are resumed.
        if (Kitchen::IsWalkthrough()) self->Pause();
    };
    PlayEffect(index, kMakingAni);
    // The booster skips the clock and delivers within this call, before the caller gets control
    // back.
    if (Boosters().IsMomentCookFinish()) {
        EffectChuShiProp(clock->node());
        return finish();
    }
    PlaySound(kMakingSound);
    clock->Stop();
    clock->Appear();
    clock->RunTimer(GetCurMakingTime(), finish);
}

void ProductMachine::DeliverToRacks() {
    for (const int id : row().food_ids()) {
        GameBaseFood* food = Kitchen::Tile(id);
        GameMachine* rack = food && food->IsCondition() ? food->GetFoodTransferMachine() : nullptr;
        if (!rack || !rack->transfer_machine()) continue;
        // Each food gets as many portions as the machine has places: with 3 available foods and a
        // capacity of 2, the racks are offered 6.
        for (int i = 0; i < capacity(); ++i) rack->transfer_machine()->TransferBaseFood(food);
    }
}

void ProductMachine::DeliverToShelf() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    const LevelInfo* reached = chapter ? chapter->GetProgressLevel() : nullptr;
    // While the random flag is set and the player's progress is at the level that unlocks this
    // machine, the delivery goes to the shelf of the first food, so its target is predictable.
    const bool taught = IsRandom() && reached && reached->GetLevelId() == row().condition_level_id();
    // Cleared only after it has been read above. From the next delivery on, the shelf with the
    // most room is chosen.
    SetIsRandom(false);
    VectorMachine* shelf = taught ? ShelfOf(row().food_id(0)) : GetLessFreeMachine();
    MainFoodInfo* dish = shelf ? Kitchen::Dish(shelf->row().food_id(0)) : nullptr;
    // `dish` is null whenever there is no shelf, so this one test covers both, and nothing is
    // delivered.
    for (int i = 0; dish && i < capacity(); ++i) shelf->VectorMainFood(dish);
}

// Finds the shelves with the most free places and picks one of them at random. With 1, 3 and 3
// free, the first is dropped as soon as the second is seen, and the choice is between the last
// two. Null means that no food has an available shelf.
VectorMachine* ProductMachine::GetLessFreeMachine() const {
    std::vector<VectorMachine*> roomiest;
    for (const int id : row().food_ids()) {
        VectorMachine* shelf = ShelfOf(id);
        if (!shelf) continue;
        if (!roomiest.empty() && shelf->GetFreeNum() > roomiest.front()->GetFreeNum()) roomiest.clear();
        if (roomiest.empty() || shelf->GetFreeNum() == roomiest.front()->GetFreeNum())
            roomiest.push_back(shelf);
    }
    if (roomiest.size() < 2) return roomiest.empty() ? nullptr : roomiest.front();
    return roomiest[Random::Get().Int(0, static_cast<int>(roomiest.size()) - 1)];
}

// --- Queries

GameMakingFood* ProductMachine::GetProductFood() const {
    for (auto* place : slots<ProductMakingFood>())
        if (place->is_state_finished()) return place;
    return nullptr;
}

// Falls back to slot 0 when nothing is finished, so a result doesn't mean that there is food to
// take.
GameMakingFood* ProductMachine::GetMakingFood() const {
    GameMakingFood* finished = GetProductFood();
    return finished ? finished : slot(0);
}

// With `exact`, a plate that already is the dish is returned as soon as it is reached; without it,
// such plates are passed over. Otherwise the fullest plate that can still become the dish wins,
// and an empty one is the last resort. Plates with 1, 3 and 2 foods give the second, and a tie
// keeps the earlier plate.
GameMakingFood* ProductMachine::GetCanMatchFood(const MainFoodInfo* dish, bool exact) const {
    GameMakingFood *best = nullptr, *empty = nullptr;
    for (GameMakingFood* place : slots()) {
        if (place->GetPlateDish() == dish) {
            if (exact) return place;
        } else if (place->is_state_empty()) {
            if (!empty) empty = place;
        } else if (place->CanMatchMainFood(dish) &&
                   place->plate().size() > (best ? best->plate().size() : 0)) {
            best = place;
        }
    }
    return best ? best : empty;
}

MachineClock* ProductMachine::GetClockTimer(int index) const {
    return index >= 0 && index < std::ssize(clocks_) ? clocks_[index].get() : nullptr;
}

// The time already run, as the share of the making time: half of a 6 second run gives 3. Without a
// clock it is 0.
float ProductMachine::GetClockTimerCurDuration(int index) const {
    const MachineClock* clock = GetClockTimer(index);
    return clock ? GetCurMakingTime() * clock->Share() : 0;
}

// --- Helpers and boosters

bool ProductMachine::CheckHelperMatch() {
    // Dishes are completed only on machines of the matching kind. On others the helper isn't even
    // asked.
    return row().is_product_match_machine() && PlateHelper::CompleteDishes(*this);
}

void ProductMachine::RunChuShiPropBuffTimer(float secs) {
    for (const auto& clock : clocks_) EffectChuShiBuffTimer(clock->node(), secs);
}

void ProductMachine::RunSubmitPropBuffTimer(float secs) {
    // Machines that make plain base food don't show this effect.
    if (!row().is_product_basefood_machine()) EffectSubmitBuffTimer(secs);
}

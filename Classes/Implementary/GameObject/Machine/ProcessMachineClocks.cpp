// A run of a place's clock: Cook, Finish, KeepWarm, Warn, Burn. Each step asks which boosters work, so one
// that is attached during a pause still changes the later steps.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/HintBubble.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineClock.h"
#include "Implementary/GameObject/Machine/MachineEffect.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Shared/Tools/ActionCollection.h"

namespace {

// What the clock shows once the food is done.
enum class WhenDone { KeepTime, DoneMark, TurnoverMark, Nothing };

// The first stage on a turnover machine is decided before the table is read; its second stage goes
// by the type like everything else. A type that isn't in the table gets KeepTime, which means its
// food can burn.
WhenDone OfType(const StaticMachine& row, bool first_stage) {
    static const std::map<int, WhenDone> kOthers{{19, WhenDone::Nothing},     {24, WhenDone::Nothing},
                                                 {43, WhenDone::Nothing},     {40, WhenDone::DoneMark},
                                                 {41, WhenDone::DoneMark},    {42, WhenDone::DoneMark},
                                                 {34, WhenDone::TurnoverMark}};
    if (row.is_process_distributed_2nd_turnover_machine() && first_stage) return WhenDone::TurnoverMark;
    const auto found = kOthers.find(row.type());
    return found == kOthers.end() ? WhenDone::KeepTime : found->second;
}

// With the booster against burning, each outcome becomes DoneMark, even Nothing. The exception is
// food on a two-stage turnover machine that still has to be turned, because the player must go on
// seeing that mark.
WhenDone WithBoosters(const StaticMachine& row, bool first_stage) {
    const WhenDone own = OfType(row, first_stage);
    const bool still_to_turn =
        own == WhenDone::TurnoverMark && row.is_process_distributed_2nd_turnover_machine();
    return Boosters().IsNoCookFailed() && !still_to_turn ? WhenDone::DoneMark : own;
}

}  // namespace

MachineClock* ProcessMachine::GetClockTimer(int place) const {
    return place >= 0 && place < std::ssize(places_) ? places_[place].clock.get() : nullptr;
}

// Without a clock the share is 1, so the "left" durations in the header come out as 0.
float ProcessMachine::Share(int place) const {
    const MachineClock* clock = GetClockTimer(place);
    return clock ? clock->Share() : 1;
}

// The level's offset depends on its progress. Outside a level only the machine's own time counts.
float ProcessMachine::GetKeepTime() const {
    const LevelInfo* level = Level().level_info();
    return static_cast<float>(row().keep_time() +
                              (level ? level->static_level()->keep_time_offset(level->progress) : 0));
}

// Follows the boosters of the moment, so the answer can change while the food is on the machine.
bool ProcessMachine::Burns(bool first_stage) const {
    return WithBoosters(row(), first_stage) == WhenDone::KeepTime;
}

std::vector<ProcessMakingFood*> ProcessMachine::SlotsOf(const Cooking& run) const {
    return run.all_places ? slots<ProcessMakingFood>() : std::vector{slot(run.place)->process_making_food()};
}

// The callback holds the machine weakly and keeps its own copy of `run`, so it does nothing once
// the machine is gone and doesn't depend on the caller's variable.
Callback ProcessMachine::Step(void (ProcessMachine::*step)(const Cooking&), const Cooking& run) {
    return [self = Weak<ProcessMachine>(this), step, run] {
        if (self) (self.get()->*step)(Cooking(run));  // a copy: the step may end the action that holds `run`
    };
}

// Starts the clock for food that the slots already hold, so callers change the slots' state first:
// with an instant finish, the whole of Finish runs before this returns.
void ProcessMachine::Cook(Cooking run) {
    MachineClock* clock = GetClockTimer(run.place);
    if (!clock) return;
    const int making = kMakingAni + (run.second_looks ? kSecondStageAnis : 0);
    PlayEffect(run.place, making);
    // In a real second stage the effect of the whole machine keeps the plain making animation, and
    // only the place shows the second looks.
    const int whole = machine_info()->GetAniID(run.first_stage ? making : kMakingAni);
    // Leaves a matching animation running, so it doesn't jump back to its start when another place
    // begins to cook.
    if (!machine_effect_->IsCurrentAni(whole)) machine_effect_->Play(whole);

    clock->Stop();
    clock->SetLook(MachineClock::Look::Making);
    // Leaves before the clock appears. Finish recognises an instant finish by the clock not being
    // visible.
    if (Boosters().IsMomentCookFinish() || row().is_process_charred_machine()) return Finish(run);
    PlaySound(run.first_stage ? kMakingSound : kSecondStageSound);
    clock->Appear();
    clock->RunTimer(GetCurMakingTime(), Step(&ProcessMachine::Finish, run));
}

void ProcessMachine::Finish(const Cooking& run) {
    const bool at_once = !GetClockTimer(run.place)->IsVisible();
    if (Boosters().IsMomentCookFinish()) EffectChuShiProp(GetClockTimer(run.place)->node());
    PlayEffect(run.place, kFinishedAni + (run.first_stage ? 0 : kSecondStageAnis));
    // The slots must be finished before the steps below: ExistMakingFood reads their state, and
    // helpers called by on_finished look for finished food.
    for (ProcessMakingFood* place : SlotsOf(run)) place->FinishMakingFood();
    // While another place still cooks, the machine's effect goes on.
    if (!ExistMakingFood()) machine_effect_->Play(machine_info()->GetAniID(kIdleAni));
    PlaySound(kFinishedSound);
    Run(run.on_finished);
    AfterFinish(run, at_once);
}

void ProcessMachine::AfterFinish(const Cooking& run, bool at_once) {
    const ProcessMakingFood* place = slot(run.place)->process_making_food();
    // on_finished ran just before this, so the slot can be empty by now, and then no clock may
    // start for it.
    if (place->is_state_empty()) return;  // its food has already been passed on
    places_[run.place].bubble->Show(place->dish());
    // There is nothing to fade out if the clock never appeared, and a done mark simply replaces
    // the running clock. In the other cases KeepWarm follows when the clock has disappeared.
    if (at_once || WithBoosters(row(), run.first_stage) == WhenDone::DoneMark) return KeepWarm(run);
    MachineClock& clock = *GetClockTimer(run.place);
    clock.StopAll();
    Animations().NodeDisAppear(clock.node(), Step(&ProcessMachine::KeepWarm, run));
}

void ProcessMachine::KeepWarm(const Cooking& run) {
    MachineClock& clock = *GetClockTimer(run.place);
    clock.Stop();
    // The same clock now counts the time until burning, so it has to start from zero.
    clock.ResetTimer();
    switch (WithBoosters(row(), run.first_stage)) {
        case WhenDone::Nothing:
            break;
        case WhenDone::DoneMark:
            clock.SetLook(MachineClock::Look::Done);
            clock.Show(true);
            break;
        case WhenDone::TurnoverMark:
            clock.SetTurnoverMark();
            clock.Appear([node = clock.node()] { Animations().ScaleAvgSpinNode(node, 0.1f, 0.6f, true); });
            break;
        case WhenDone::KeepTime:
            clock.SetLook(MachineClock::Look::Keeping);
            clock.Appear();
            clock.RunTimer(GetKeepTime(), Step(&ProcessMachine::Burn, run));
            // The warning comes at half time: food that keeps for 10 seconds warns at 5 and burns
            // at 10.
            clock.RunLater(GetKeepTime() / 2, [this, place = run.place] { Warn(place); });
            break;
    }
}

void ProcessMachine::Warn(int place) {
    MachineClock& clock = *GetClockTimer(place);
    // A booster attached since the timer started hides the clock instead. The timer itself goes on
    // until Burn, which then leaves the food as it is.
    if (Boosters().IsNoCookFailed()) return clock.Show(false);
    clock.SetLook(MachineClock::Look::Warning);
    Animations().ScaleAvgNode(clock.node(), 0.1f, 0.6f, true);
}

void ProcessMachine::Burn(const Cooking& run) {
    // In a walkthrough the food stays finished, however long the player takes.
    if (Kitchen::IsWalkthrough()) return;
    GetClockTimer(run.place)->Stop();
    if (Boosters().IsNoCookFailed()) return;
    PlayEffect(run.place, kFailedAni + (run.second_looks ? kSecondStageAnis : 0));
    PlaySound(kBurntSound);
    slot(run.place)->process_making_food()->MakingFaildFood();
}

void ProcessMachine::ReprocessFood() {
    for (auto* place : slots<ProcessMakingFood>()) {
        MachineClock* clock = GetClockTimer(place->index());
        if (!clock) continue;
        clock->ResumeTimer();
        // For food that still cooks, resuming the clock is enough. Finished food goes through
        // AfterFinish again, where KeepWarm resets its timer.
        if (!place->IsFoodFinished(false)) continue;
        // Rebuilds the two flags from the slot's state, as the old run is gone. On the excluded
        // kind of machine, food in stage 2 is treated as being in its first stage here.
        const bool in_place =
            place->is_state_finished_2nd() && !row().is_process_distributed_2nd_vector_machine();
        PlaySound(kFinishedSound);
        AfterFinish({.place = place->index(), .first_stage = !in_place, .second_looks = in_place}, false);
    }
}

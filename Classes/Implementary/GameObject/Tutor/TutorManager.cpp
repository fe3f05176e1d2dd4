/*
 * Runs one tutorial at a time, from the check that lets it start to the moment it is stored as
 * passed. Start() sets the state and, after a delay, RunTutor() enters a step; HandleTutor() waits
 * for its target and asks the player, Act() carries out the answer, and Advance() enters the next
 * step or finishes. The walkthrough of new dishes shares the same runner, so the two exclude each
 * other. Callbacks may end the tutorial at many points, so run_ is copied from before it is
 * cleared and the running state is checked again afterwards.
 */
#include "Implementary/GameObject/Tutor/TutorManager.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/User/Tutorials.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/TutorRunner.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/GameObject/Tutor/Walkthrough.h"
#include "Implementary/Screen/GameScreen.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(TutorManager)

namespace {

// A step's target may appear late, as lists fill and blocks slide in: it's looked for several times.
constexpr int kLooks = 15;
// Fifteen more looks, 0.1 s apart, give a target about 1.5 s to appear.
constexpr float kLookSecs = 0.1f;

void Store(int tutor) {
    // On purpose, the tutorial after failures comes again.
    if (tutor != TutorId::kUpgradeAfterFailures) User().FulfilTutor(tutor);
}

}  // namespace

TutorManager::TutorManager()
    : runner_(Make<TutorRunner>()), walkthrough_(std::make_unique<Walkthrough>(*runner_)) {}
TutorManager::~TutorManager() = default;

bool TutorManager::IsOff() { return is_switched_off || User().is_close_tutors_; }

int TutorManager::running_tutor() const { return runner_->IsActive() ? tutor_ : TutorId::kNone; }

// kNone asks whether any tutorial runs. A walkthrough doesn't count: it uses the runner while
// tutor_ is kNone.
bool TutorManager::IsTutorRunning(int tutor) const {
    return running_tutor() != TutorId::kNone && (tutor == TutorId::kNone || tutor == tutor_);
}

bool TutorManager::GuardsScreen() const { return runner_->GuardsScreen(); }

// --- Beginning and ending

bool TutorManager::CheckTutor(int tutor, const TutorRun& run) { return Start(tutor, IsTutorLimit, run); }
bool TutorManager::CheckTutorProp(int tutor, const TutorRun& run) {
    return Start(tutor, IsTutorLimitProp, run);
}

bool TutorManager::Start(int tutor, bool (*is_limited)(int), const TutorRun& run) {
    walkthrough_->EndWithLevel();
    if (IsOff() || runner_->IsActive() || !CurrentScreen()) return false;
    if (User().IsPassTutor(tutor) || is_limited(tutor)) return false;
    walkthrough_->Cancel();
    tutor_ = tutor;
    step_ = -1;
    run_ = run;
    runner_->Begin();
    // The first step comes only after the delay, so a true result means that the tutorial has
    // begun, not that a tip is showing.
    runner_->After(run.delay, [this] { RunTutor(Tutorials::GetTutorStartIndex(tutor_)); });
    Logger::Event(LogTag::kTutorManager, "CheckTutor cur_run_tutor_id_ = %d", tutor);
    return true;
}

void TutorManager::FulfilTutor(int tutor) {
    // A step's action may report its own tutorial as passed: the tutorial then still runs to its end.
    if (IsTutorRunning(tutor) && !is_acting_) return Finish();
    User().FulfilTutor(tutor);
}

void TutorManager::Finish() {
    // Copied because CancelTutor() clears run_. It is called last, when the runner is free, so it
    // may start another tutorial.
    const Callback on_end = run_.on_end;
    Store(tutor_);
    CancelTutor();
    Run(on_end);
}

// Stores nothing and calls none of the run's callbacks, so a cancelled tutorial can come again;
// Finish() is the way that counts it as passed.
void TutorManager::CancelTutor() {
    tutor_ = TutorId::kNone;
    step_ = -1;
    run_ = {};
    walkthrough_->Cancel();
    runner_->End();
}

// --- From step to step

void TutorManager::RunTutor(int step) {
    step_ = step;
    // Called through a copy, as the callback may end the tutorial and so clear run_.
    if (const auto on_step = run_.on_step) on_step(step);
    Platform().SetCrashlyStringValue(
        "HandleTutor", "ETutorId:" + std::to_string(tutor_) + "-ETutorStepIndex:" + std::to_string(step));
    Logger::Event(LogTag::kTutorManager, "HandleTutor id = %d, step_index = %d", tutor_, step);
    const TutorStep& script = TutorSteps::Find(tutor_, step);
    Run(script.prepare);
    // `prepare` may have ended the tutorial.
    if (IsTutorRunning(TutorId::kNone)) HandleTutor(script, kLooks);
}

void TutorManager::HandleTutor(const TutorStep& step, int looks_left) {
    // Made anew at each look, so a node that has appeared since is found.
    TutorTip tip = TutorSteps::TipOf(step, run_.allow_outside);
    tip.hole.ScrollIntoView();
    if (step.hole && !tip.hole.Box()) {
        if (looks_left > 0)
            return runner_->After(kLookSecs, [=, this, &step] { HandleTutor(step, looks_left - 1); });
        if (step.Is(TutorStep::kNeedsTarget) && !tip.hole.node)
            return Finish();  // on purpose: the tutorial counts as passed
    }
    const auto answered = [this, &step](TipAnswer answer) {
        if (answer == TipAnswer::Target) return Act(step);
        // Taken before Finish() clears run_. On a timeout the tutorial still counts as passed, and
        // on_end runs before on_timeout.
        const Callback on_timeout = answer == TipAnswer::TimeUp ? run_.on_timeout : Callback();
        Finish();
        Run(on_timeout);
    };
    runner_->Ask(std::move(tip), answered, run_.timeout);
}

void TutorManager::Act(const TutorStep& step) {
    if (step.Is(TutorStep::kLeaves)) {
        // The next step is entered before the action runs, unlike for other steps.
        Advance();
        return Run(step.action);
    }
    const Callback go_on = runner_->Await(
        [this, delay = step.delay] { delay > 0 ? runner_->After(delay, [this] { Advance(); }) : Advance(); });
    {
        // A gift or a payment must not come again if the game is killed.
        const Settings::Batch one_write;
        if (step.Is(TutorStep::kPays)) Store(tutor_);
        if (step.Is(TutorStep::kLetsThrough)) runner_->LetThrough();
        // Makes FulfilTutor() only record the tutorial if the action reports it, instead of
        // finishing it in the middle of a step.
        is_acting_ = true;
        step.long_action ? step.long_action(go_on) : Run(step.action);
        is_acting_ = false;
    }
    // Called after the batch has closed and is_acting_ is false again, since with no delay this
    // enters the next step at once.
    if (!step.long_action) go_on();
}

void TutorManager::Advance() {
    const auto check_step = run_.check_step;
    const bool may_go_on = !check_step || check_step(step_);
    if (!IsTutorRunning(TutorId::kNone)) return;
    // Tested before may_go_on: check_step can hold back any step but the last. With an end index
    // of 53, step 52 leads to 53, and step 53 finishes.
    if (step_ == Tutorials::GetTutorEndIndex(tutor_)) return Finish();
    if (may_go_on) RunTutor(step_ + 1);
}

// --- New dishes

bool TutorManager::CheckNewFoodTutor(GameFoodMission* order, MainFoodInfo* dish) {
    if (IsOff() || runner_->IsActive() || !order || !dish) return false;
    // Keeps running_tutor() at kNone while the walkthrough uses the runner.
    tutor_ = TutorId::kNone;
    return walkthrough_->Start(*order, *dish);
}

MainFoodInfo* TutorManager::new_food() const { return walkthrough_->dish(); }
int TutorManager::new_food_step() const { return walkthrough_->step(); }

void TutorManager::ClearTutorNewFoodIds() {
    walkthrough_->Cancel();
    walkthrough_->ForgetDishes();
}

bool TutorManager::IsTutorFoodByMakingTimeMachine(const MachineInfo* machine) const {
    const MainFoodInfo* dish = new_food();
    if (!dish || !machine) return false;
    if (!machine->row().is_process_chain_nofailed_unlimited())
        return dish->IsMachineInside(machine->row().id());
    // Machines of such chains count together: if the dish uses any one of those in the kitchen,
    // the answer is true for each of them.
    return std::ranges::any_of(Machines().machines(), [&](const Ref<GameMachine>& link) {
        return link->row().is_process_chain_nofailed_unlimited() && dish->IsMachineInside(link->row().id());
    });
}

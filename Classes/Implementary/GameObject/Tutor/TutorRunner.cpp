/*
 * Ties a tutorial to the screen it began on and numbers its waits. Begin() locks the screen,
 * After() and Ask() build on Await(), and End() gives the screen back. A callback runs only while
 * its screen is current and its number is still the latest, so late timers and taps do nothing.
 */
#include "Implementary/GameObject/Tutor/TutorRunner.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/View/ViewDelays.h"

namespace {

void RefreshGuard() {
    if (TutorView* overlay = Views().GetExistTutorView()) overlay->RefreshGuard();
}

}  // namespace

bool TutorRunner::IsActive() const { return screen_ && screen_.get() == CurrentScreen(); }

void TutorRunner::Begin() {
    ++turn_;
    screen_ = CurrentScreen();
    lets_through_ = shows_tip_ = false;
    if (!screen_) return;
    CurrentScreen()->LockUi("TutorManager::CheckTutor");
    RefreshGuard();
}

void TutorRunner::End() {
    // Must be read before `screen_` is cleared. If the screen has changed, its lock isn't ours to
    // release on the new one.
    const bool was_active = IsActive();
    ++turn_;
    screen_ = {};
    if (!was_active) return;
    if (TutorView* overlay = std::exchange(shows_tip_, false) ? Views().GetExistTutorView() : nullptr)
        overlay->EndForceTips();
    CurrentScreen()->UnlockUi("TutorManager::FulfilTutor");
    RefreshGuard();
}

void TutorRunner::LetThrough() {
    lets_through_ = true;
    CurrentScreen()->UnlockUi("TutorManager::HandleTutor");
    RefreshGuard();
}

Callback TutorRunner::Await(Callback run) {
    // If this wait gets number 5 and another follows with 6, the callback of 5 does nothing.
    // Raising the number again before `run` makes a second call harmless and lets `run` start a
    // wait of its own.
    return [self = Weak<TutorRunner>(this), turn = ++turn_, run = std::move(run)] {
        if (!self || !self->IsActive() || self->turn_ != turn) return;
        ++self->turn_;
        Run(run);
    };
}

void TutorRunner::After(float secs, Callback run) { ViewDelays::DelayTimeFunc(secs, Await(std::move(run))); }

void TutorRunner::Ask(TutorTip tip, std::function<void(TipAnswer)> answered, float timeout) {
    TutorView* overlay = Views().GetTutorView();
    // Without an overlay the answer still comes through a wait, so `answered` doesn't depend on a
    // tip being shown.
    if (!overlay) return After(0, [answered] { answered(TipAnswer::Outside); });

    // Starts as TimeUp because the timer calls `go_on` without an answer. A tap overwrites it
    // first. Both share one wait, so the earlier of the two decides.
    const auto answer = std::make_shared<TipAnswer>(TipAnswer::TimeUp);
    const Callback go_on = Await([this, answer, answered = std::move(answered)] {
        shows_tip_ = false;
        if (TutorView* shown = Views().GetExistTutorView()) shown->EndForceTips();
        answered(*answer);
    });
    lets_through_ = false;
    shows_tip_ = true;
    overlay->StartForceTips(std::move(tip), [answer, go_on](TipAnswer given) {
        *answer = given;
        go_on();
    });
    if (timeout > 0) ViewDelays::DelayTimeFunc(timeout, go_on);
}

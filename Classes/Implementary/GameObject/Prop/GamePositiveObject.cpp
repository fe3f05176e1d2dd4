/*
 * Leads an object through touch, trigger, hit, release and done while it works on one target,
 * which it holds weakly. OnHit() and OnTrigger() set the target before the phase begins, and a
 * completed or refused hit forgets it, except after a trigger. GoHome() calls OnRelease() on
 * arrival; the end of the release unlocks the object and begins done, whose end passes through
 * kDone to idle.
 */
#include "Implementary/GameObject/Prop/GamePositiveObject.h"

#include "Core/WhileAlive.h"
#include "Implementary/GameObject/Monster/GameNegativeObject.h"

void GamePositiveObject::Ready() {
    GamePhaseObject::Ready();
    ForgetTarget();
}

void GamePositiveObject::Clear() {
    GamePhaseObject::Clear();
    ForgetTarget();
}

void GamePositiveObject::ForgetTarget() {
    target_ = {};
    armed_ = false;
}

// --- Phases

void GamePositiveObject::Meet(Phase phase, GameNegativeObject* target) {
    // Set before Begin(), so that the start of the phase can already use target(). A refused phase
    // leaves no target, not even the earlier one.
    target_ = target;
    if (!Begin(phase)) target_ = {};
}

void GamePositiveObject::OnHit(GameNegativeObject* target) { Meet(kHitPhase, target); }
void GamePositiveObject::OnTrigger(GameNegativeObject* target) { Meet(kTriggerPhase, target); }

bool GamePositiveObject::OnHitMoment() { return armed_ = GamePhaseObject::OnHitMoment(); }

void GamePositiveObject::OnHitStop() {
    StopAni();
    CollisionTargetStop();
    OnHitComplete();
}

void GamePositiveObject::OnHitComplete() {
    if (!IsOnHit()) return;
    const int before = previous_state();
    const int touch_ani = ani_id(kTouchPhase);
    if (before == kActive) {
        OnIdle();
    } else if (before == kControl || before == kOnHit) {
        AnimationTools::SharedAnimationTools()->GoToLastFramePlayAnimation(armature(), touch_ani);
        GoState(kControl);
    } else if (before == kOnTrigger) {
        AnimationTools::SharedAnimationTools()->GoToLastFramePlayAnimation(armature(), touch_ani);
        // State and target stay as they are; with armed_ false, CollisionTarget() gives false.
        armed_ = false;
        return;
    } else {
        return;
    }
    ForgetTarget();
}

void GamePositiveObject::RefuseHit() {
    if (!IsOnHit()) return;
    // Read before GoState() changes the previous state.
    const bool was_let_go = previous_state() == kOnTrigger;  // nobody holds it any more
    GoState(previous_state() == kOnHit ? kControl : previous_state());
    ForgetTarget();
    if (is_locked()) UnLock();
    if (was_let_go) GoHome();
}

bool GamePositiveObject::OnReleaseMoment() {
    ForgetTarget();
    Lock();
    return true;
}

void GamePositiveObject::OnReleaseEvent(int report) {
    // A finished loop isn't the end; the lock from OnReleaseMoment() holds until the release is
    // over.
    if (report == kLooped) return;
    UnLock();
    OnDone();
}

void GamePositiveObject::OnDoneEvent(int report) {
    if (report != kLooped) GoState(kDone);
}

void GamePositiveObject::EnterState(int state) {
    GamePhaseObject::EnterState(state);
    if (state == kDone) OnIdle();
}

void GamePositiveObject::GoHome() {
    TurnInitialPos(WhileAlive(this, [this] { OnRelease(); }));
}

// --- Touches

bool GamePositiveObject::UserTouchBegin(int, Vec2) {
    if (is_locked()) return false;
    if (IsOnActive())
        OnTouch();
    else if (!IsOnTrigger())
        return false;
    return true;
}

bool GamePositiveObject::UserTouchMove(int, Vec2) { return !is_locked() && state() >= kControl; }

bool GamePositiveObject::UserTouchEnd(int, Vec2) {
    if (is_locked() || state() < kControl) return false;
    if (!IsOnTrigger()) GoHome();
    return true;
}

// --- Collisions

bool GamePositiveObject::CollisionTarget() {
    // The order matters: the target hears of the collision only during an armed hit.
    return IsOnHit() && armed_ && target() && target()->OnCollision(this);
}

void GamePositiveObject::CollisionTargetStop() {
    if (target()) target()->OnCollisionStop();
}

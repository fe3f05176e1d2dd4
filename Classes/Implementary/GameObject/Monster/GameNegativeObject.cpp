/*
 * Remembers the prop behind a hit or trigger as the target until the object is made ready, cleared
 * or done, so that later steps of the meeting can report to it.
 */
#include "Implementary/GameObject/Monster/GameNegativeObject.h"

#include "Implementary/GameObject/Prop/GamePositiveObject.h"

void GameNegativeObject::Ready() {
    GamePhaseObject::Ready();
    target_ = {};
}

void GameNegativeObject::Clear() {
    GamePhaseObject::Clear();
    target_ = {};
}

void GameNegativeObject::Gone() {
    StopAll();
    SetVisible(false);
}

// Entering kDone calls Gone through EnterState; an object that is already done is hidden directly.
void GameNegativeObject::GoGone() { IsOnDone() ? Gone() : GoState(kDone); }

bool GameNegativeObject::OnHit(GamePositiveObject* positive) {
    // Set before Begin, so the methods that the phase calls can already reach the prop.
    target_ = positive;
    return Begin(kHitPhase);
}

bool GameNegativeObject::OnTrigger(GamePositiveObject* positive) {
    target_ = positive;
    Active();
    return Begin(kTriggerPhase);
}

void GameNegativeObject::OnCollisionComplete() {
    if (target()) target()->CollisionTargetComplete(this);
}

void GameNegativeObject::OnDoneEvent(int report) {
    if (report != kLooped) GoGone();
}

void GameNegativeObject::EnterState(int state) {
    GamePhaseObject::EnterState(state);
    if (state != kDone) return;
    Gone();
    target_ = {};
}

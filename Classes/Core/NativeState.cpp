/*
 * Runs a state's callbacks in a fixed order: Tick enters the state if it isn't running yet, then
 * calls transform and update. The running flag carries this from tick to tick. OnExit clears it,
 * but not in an inactive state.
 */
#include "Core/NativeState.h"

// A callback may remove the state from its machine, which would destroy it: functions that run callbacks hold
// a reference until they return.

bool NativeState::Init() {
    set_active(true);
    running_ = false;
    return true;
}

void NativeState::OnEnter() {
    if (!is_active()) return;
    const Ref<NativeState> kept(this);
    // Set before the callbacks, so that a Tick from within one doesn't enter the state again.
    running_ = true;
    info_.OnEnterCallback(this);
}

void NativeState::OnExit() {
    if (!is_active()) return;
    const Ref<NativeState> kept(this);
    info_.OnExitCallback(this);
    running_ = false;
}

bool NativeState::Tick(float dt) {
    if (!is_active()) return false;
    const Ref<NativeState> kept(this);
    if (!running_) OnEnter();
    info_.OnTransformCallback(dt, this);
    info_.OnUpdateCallback(dt, this);
    return true;
}

void NativeState::HandleEvent(int event_id) {
    if (!is_active()) return;
    const Ref<NativeState> kept(this);
    info_.OnEventCallback(event_id);
}

void NativeState::Clear() {
    info_.ClearOnUpdateInfos();
    info_.ClearOnEnterInfos();
    info_.ClearOnExitInfos();
    info_.ClearTransformInfo();
    running_ = false;
    set_active(false);
}

// Unlike Clear, this leaves the active and running flags alone.
void NativeState::ForgetCallbacks() {
    info_.ClearOnUpdateInfos();
    info_.ClearOnEnterInfos();
    info_.ClearOnExitInfos();
    info_.ClearTransformInfo();
    info_.ClearEventInfos();
}

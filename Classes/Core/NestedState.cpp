/*
 * Keeps child states by id and ticks the current one after this state's own callbacks. Selecting
 * or removing a child changes only the ids and the map; Tick later compares current_id_ with
 * running_id_ and makes the switch. The new child then runs its enter callbacks in its own Tick.
 */
#include "Core/NestedState.h"

NativeState* NestedState::AddNativeState(int id) {
    const Ref<NativeState> state = NativeState::Create(id);
    AddState(state);
    return state;
}

NestedState* NestedState::AddNestedState(int id) {
    const Ref<NestedState> state = Create(id);
    AddState(state);
    return state;
}

void NestedState::AddState(NativeState* state) {
    if (!state) return;
    const Ref<NativeState> kept(state);  // `state` may be the child that is removed here
    // Replacing the current child leaves none selected, so the caller must set the id again.
    RemoveState(state->state_id());
    children_[state->state_id()] = kept;
}

bool NestedState::RemoveState(int id) {
    const auto found = children_.find(id);
    if (found == children_.end()) return false;
    if (id == current_id_) current_id_ = -1;
    children_.erase(found);
    return true;
}

void NestedState::ClearNestedState() {
    children_.clear();
    current_id_ = -1;
}

NativeState* NestedState::GetState(int id) const {
    const auto found = children_.find(id);
    return found == children_.end() ? nullptr : found->second.get();
}

// Searches a child's whole subtree before the next sibling, in order of id. With children 1 and 5,
// where 1 holds another 5, the inner 5 is found.
NativeState* NestedState::FindNativeState(int id) const {
    for (const auto& [child_id, child] : children_) {
        if (child_id == id) return child;
        const auto* nested = dynamic_cast<const NestedState*>(child.get());
        if (NativeState* found = nested ? nested->FindNativeState(id) : nullptr) return found;
    }
    return nullptr;
}

NestedState* NestedState::FindNestedState(int id) const {
    return dynamic_cast<NestedState*>(FindNativeState(id));
}

void NestedState::set_current_state_id(int id) {
    if (id == current_id_) return;
    previous_id_ = current_id_;
    current_id_ = id;
}

void NestedState::ExitState(NativeState* state) {
    while (auto* nested = dynamic_cast<NestedState*>(state)) state = nested->GetCurrentState();
    if (state) state->OnExit();
}

void NestedState::RemoveStateInfoForTarget(void* target) {
    for (const auto& [id, child] : children_) {
        if (auto* nested = dynamic_cast<NestedState*>(child.get()))
            nested->RemoveStateInfoForTarget(target);
        else
            child->state_info()->RemoveAllTarget(target);
    }
    state_info()->RemoveAllTarget(target);
}

void NestedState::ForgetCallbacks() {
    for (const auto& [id, child] : children_) child->ForgetCallbacks();
    NativeState::ForgetCallbacks();
}

bool NestedState::Tick(float dt) {
    const Ref<NestedState> kept(this);
    if (!NativeState::Tick(dt)) return false;

    if (running_id_ == -1) {
        running_id_ = current_id_;
    } else if (running_id_ != current_id_) {
        ExitState(GetState(running_id_));
        // Read after the exit callbacks, which may choose again: if the exit of 1 on the way to 2
        // asks for 3, then 3 runs and 2 is never entered.
        running_id_ = current_id_;
        // Needed for a child that was left while inactive, as its OnExit didn't clear the flag.
        if (NativeState* next = GetCurrentState()) next->set_is_running(false);
    }
    NativeState* child = GetCurrentState();
    if (!child) return false;
    child->Tick(dt);
    return true;
}

void NestedState::HandleEvent(int event_id) {
    const Ref<NestedState> kept(this);
    NativeState::HandleEvent(event_id);
    // Looked up after this state's callbacks, so if they change the current id, the new child gets
    // the event, perhaps before it is entered.
    if (NativeState* child = GetCurrentState()) child->HandleEvent(event_id);
}

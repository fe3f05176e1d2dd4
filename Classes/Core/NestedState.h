// A state with states of its own, of which the current one runs. A change of the current id takes effect in
// the next tick, after this state's own callbacks. After several changes only the state that last ran is
// exited, and only the last one asked for is entered.
#pragma once

#include <map>

#include "Core/NativeState.h"

class NestedState : public NativeState {
public:
    using NativeState::NativeState;
    static Ref<NestedState> Create(int id) { return Make<NestedState>(id); }

    // A new child replaces one with the same id.
    NativeState* AddNativeState(int id);
    NestedState* AddNestedState(int id);
    void AddState(NativeState* state);
    // The child's exit callbacks don't run.
    bool RemoveState(int id);
    void ClearNestedState();

    NativeState* GetState(int id) const;
    NativeState* GetCurrentState() const { return GetState(current_id_); }
    // Search the children's children, too. FindNestedState gives null for a plain NativeState.
    NativeState* FindNativeState(int id) const;
    NestedState* FindNestedState(int id) const;

    int current_state_id() const { return current_id_; }  // -1: none
    int previous_state_id() const { return previous_id_; }
    void set_current_state_id(int id);

    // Runs the exit callbacks of the innermost current state in `state`, not those of the states around it.
    void ExitState(NativeState* state);
    void RemoveStateInfoForTarget(void* target);
    void ForgetCallbacks() override;

    // Returns false when no child ran.
    bool Tick(float dt) override;
    // Passes the event on to the current child, even if this state is inactive.
    void HandleEvent(int event_id) override;

private:
    std::map<int, Ref<NativeState>> children_;
    int current_id_ = -1;
    int running_id_ = -1;  // the child that ran in the last tick
    int previous_id_ = -1;
};

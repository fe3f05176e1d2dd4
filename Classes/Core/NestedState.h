// A state with states of its own, of which the current one runs. A change of the current id takes effect in
// the next tick, after this state's own callbacks: only the state that last ran is left, only the last one
// asked for is entered.
#pragma once

#include <map>

#include "Core/NativeState.h"

class NestedState : public NativeState {
public:
    using NativeState::NativeState;
    static Ref<NestedState> Create(int id) { return Make<NestedState>(id); }

    // Each takes the place of a child with the same id.
    NativeState* AddNativeState(int id);
    NestedState* AddNestedState(int id);
    void AddState(NativeState* state);
    // The child is not left: its exit callbacks don't run.
    bool RemoveState(int id);
    void ClearNestedState();

    NativeState* GetState(int id) const;
    NativeState* GetCurrentState() const { return GetState(current_id_); }
    // Also among the children's children; none when the id belongs to a state of the other kind.
    NativeState* FindNativeState(int id) const;
    NestedState* FindNestedState(int id) const;

    int current_state_id() const { return current_id_; }  // -1: none
    int previous_state_id() const { return previous_id_; }
    void set_current_state_id(int id);

    // Leaves the innermost running state of a branch. Those around it have no exit.
    void ExitState(NativeState* state);
    void RemoveStateInfoForTarget(void* target);
    void ForgetCallbacks() override;

    // False when no child ran.
    bool Tick(float dt) override;
    // Goes down the running branch, past inactive states.
    void HandleEvent(int event_id) override;

private:
    std::map<int, Ref<NativeState>> children_;
    int current_id_ = -1;
    int running_id_ = -1;  // the child of the last tick
    int previous_id_ = -1;
};

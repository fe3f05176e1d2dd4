// The state machine of one game object. FsmScheduler makes and ticks it; FsmHandle is the short way to one.
#pragma once

#include "Core/NestedState.h"

class Fsm final : public NestedState {
public:
    static constexpr int kItself = -2;  // as a `nested_id`: the machine itself

    explicit Fsm(bool active) : NestedState(kItself) { set_active(active); }
    static Ref<Fsm> Create(bool active) { return Make<Fsm>(active); }

    // Takes effect in the next tick. Returns the nested state that switches, or null if there is none.
    NestedState* GoState(int nested_id, int state_id);
    void GoState(int state_id) { set_current_state_id(state_id); }

    // Act after `secs` seconds of ticks. Each function keeps one request: a new call replaces the last.
    void GoStateDelay(int nested_id, int state_id, float secs);
    void HandleEventDelay(int event_id, float secs);

    bool Tick(float dt) override;

private:
    // Compares before it adds `dt`, so a delay of 0 ends in the next tick.
    struct Delay {
        float secs = 0, passed = 0;
        bool IsDue(float dt) {
            if (passed >= secs) return true;
            passed += dt;
            return false;
        }
    };

    Delay switch_delay_, event_delay_;
    int switch_nested_id_ = -1, switch_state_id_ = -1;
    int event_id_ = -1;
};

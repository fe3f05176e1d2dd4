/*
 * Sets a state at once or after a delay measured in ticks. Tick handles a due switch first, then a
 * due event, and the states themselves last, so a new state id is in place before the nested tick.
 */
#include "Core/Fsm.h"

NestedState* Fsm::GoState(int nested_id, int state_id) {
    NestedState* nested = nested_id == kItself ? this : FindNestedState(nested_id);
    if (nested) nested->set_current_state_id(state_id);
    return nested;
}

void Fsm::GoStateDelay(int nested_id, int state_id, float secs) {
    switch_nested_id_ = nested_id;
    switch_state_id_ = state_id;
    switch_delay_ = {secs};
}

void Fsm::HandleEventDelay(int event_id, float secs) {
    event_id_ = event_id;
    event_delay_ = {secs};
}

bool Fsm::Tick(float dt) {
    // A callback may have the machine removed; this reference keeps it alive until the return.
    const Ref<Fsm> kept(this);
    if (switch_nested_id_ != -1 && switch_state_id_ != -1 && switch_delay_.IsDue(dt)) {
        GoState(switch_nested_id_, switch_state_id_);
        switch_nested_id_ = switch_state_id_ = -1;
    }
    // Frees the slot before it sends the event: a callback may call HandleEventDelay again.
    if (event_id_ != -1 && event_delay_.IsDue(dt)) HandleEvent(std::exchange(event_id_, -1));
    return NestedState::Tick(dt);
}

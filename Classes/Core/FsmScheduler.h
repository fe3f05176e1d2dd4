// Ticks every state machine of the game once a frame, in the order of adding. Callbacks may add and remove
// machines: a new one runs from the next frame, a removed one not any more.
#pragma once

#include <vector>

#include "Core/Fsm.h"

class FsmScheduler {
public:
    static FsmScheduler* SharedFsmScheduler();

    Fsm* AddFsm();
    bool ExistFsm(Fsm* fsm) const;
    // None of the machine's callbacks runs any more, not even in the tick under way: its owner may be dying.
    bool RemoveFsm(Fsm* fsm);
    void Clear();
    void Tick(float dt);

private:
    std::vector<Ref<Fsm>> machines_;  // null where a machine was removed during a tick
    bool ticking_ = false;
};

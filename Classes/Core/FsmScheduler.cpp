/*
 * Holds the list of machines and walks it by index, as callbacks may lengthen it during the walk.
 * While a tick runs, removal only empties a slot, and the tick's end erases the empty ones.
 */
#include "Core/FsmScheduler.h"

#include <algorithm>

FsmScheduler* FsmScheduler::SharedFsmScheduler() {
    static FsmScheduler scheduler;
    return &scheduler;
}

Fsm* FsmScheduler::AddFsm() { return machines_.emplace_back(Fsm::Create(true)); }

bool FsmScheduler::ExistFsm(Fsm* fsm) const {
    return fsm && std::find(machines_.begin(), machines_.end(), fsm) != machines_.end();
}

bool FsmScheduler::RemoveFsm(Fsm* fsm) {
    if (!ExistFsm(fsm)) return false;
    fsm->ForgetCallbacks();
    const auto found = std::find(machines_.begin(), machines_.end(), fsm);
    if (ticking_)
        *found = nullptr;
    else
        machines_.erase(found);
    return true;
}

void FsmScheduler::Clear() {
    for (Ref<Fsm>& fsm : machines_) {
        if (fsm) fsm->ForgetCallbacks();
        fsm = nullptr;
    }
    if (!ticking_) machines_.clear();
}

void FsmScheduler::Tick(float dt) {
    ticking_ = true;
    // The count is fixed before the walk, so machines added by callbacks wait for the next tick.
    for (size_t i = 0, count = machines_.size(); i < count; ++i)
        if (const Ref<Fsm> fsm = machines_[i]) fsm->Tick(dt);
    ticking_ = false;
    std::erase(machines_, nullptr);
}

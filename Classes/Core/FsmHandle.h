// A state machine as its owner's member: made from one list that shows its whole behaviour, and removed with
// all its callbacks when the handle dies.
//
//     fsm_.Start(Ready, {{.id = Ready, .enter = [this] { ShowQueue(); }},
//                        {.id = Running, .update = [this](float dt) { TickPatience(dt); }}});
//     fsm_->GoState(Running);
#pragma once

#include "Core/FsmScheduler.h"

class FsmHandle {
public:
    struct State {
        int id;
        std::function<void()> enter = {};
        std::function<void(float dt)> update = {};
        std::function<void()> exit = {};
    };

    FsmHandle() = default;
    FsmHandle(const FsmHandle&) = delete;
    FsmHandle& operator=(const FsmHandle&) = delete;
    ~FsmHandle() { Stop(); }

    // Replaces a machine started before. The first state is entered in the next frame.
    void Start(int first, const std::vector<State>& states) {
        Stop();
        fsm_ = FsmScheduler::SharedFsmScheduler()->AddFsm();
        for (const State& state : states) {
            StateInfo* info = fsm_->AddNativeState(state.id)->state_info();
            if (state.enter) info->AddOnEnterInfo(this, [run = state.enter](BaseState*) { run(); });
            if (state.update)
                info->AddUpdateInfo(this, [run = state.update](float dt, BaseState*) { run(dt); });
            if (state.exit) info->AddOnExitInfo(this, [run = state.exit](BaseState*) { run(); });
        }
        fsm_->GoState(first);
    }
    void Stop() {
        if (fsm_) FsmScheduler::SharedFsmScheduler()->RemoveFsm(fsm_.get());
        fsm_ = {};
    }

    // Null before Start, and after FsmScheduler::Clear.
    Fsm* operator->() const { return fsm_.get(); }
    Fsm* get() const { return fsm_.get(); }
    explicit operator bool() const { return static_cast<bool>(fsm_); }

private:
    Weak<Fsm> fsm_;
};

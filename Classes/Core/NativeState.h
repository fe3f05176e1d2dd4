// A state without states of its own. It does nothing itself: its owners add callbacks to its StateInfo.
#pragma once

#include "Core/StateInfo.h"

class BaseState : public Object {
public:
    explicit BaseState(int id) : state_id_(id) {}

    int state_id() const { return state_id_; }  // its id in the parent; -2 for a machine (Fsm)
    // An inactive state calls nothing back and ticks no child.
    bool is_active() const { return active_; }
    void set_active(bool active) { active_ = active; }

private:
    int state_id_;
    bool active_ = false;
};

class NativeState : public BaseState {
public:
    explicit NativeState(int id) : BaseState(id) { Init(); }
    static Ref<NativeState> Create(int id) { return Make<NativeState>(id); }
    bool Init();

    StateInfo* state_info() { return &info_; }
    // Whether the enter callbacks have run since the state became the current one.
    bool IsRunning() const { return running_; }
    void set_is_running(bool running) { running_ = running; }

    void OnEnter();
    void OnExit();
    // Runs the enter callbacks if the state has just become the current one, then the transform and the
    // update callbacks. Returns false when inactive.
    virtual bool Tick(float dt);
    virtual void HandleEvent(int event_id);

    // Takes away all callbacks but those of events, and deactivates.
    void Clear();
    // Takes away all callbacks, those of nested states as well.
    virtual void ForgetCallbacks();

private:
    StateInfo info_;
    bool running_ = false;
};

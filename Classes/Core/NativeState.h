// A state of a machine without states of its own. It does nothing itself: owners hang their callbacks on
// its StateInfo.
#pragma once

#include "Core/StateInfo.h"

class BaseState : public Object {
public:
    explicit BaseState(int id) : state_id_(id) {}

    int state_id() const { return state_id_; }  // as the parent knows it; -2 is a machine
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
    // Whether the enter callbacks of the current stay have run.
    bool IsRunning() const { return running_; }
    void set_is_running(bool running) { running_ = running; }

    void OnEnter();
    void OnExit();
    // Enter callbacks at the start of each stay, then transforms, then updates. False when inactive.
    virtual bool Tick(float dt);
    virtual void HandleEvent(int event_id);

    // Takes away all callbacks but those of events, and deactivates.
    void Clear();
    // Takes away all callbacks, in the states below as well.
    virtual void ForgetCallbacks();

private:
    StateInfo info_;
    bool running_ = false;
};

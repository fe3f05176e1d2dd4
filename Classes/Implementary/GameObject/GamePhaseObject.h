// The base of props and monsters: six states, and phases that lead through them.
//
// A phase asks its On...Moment function whether it may begin, plays its animation, and passes the animation's
// reports to its On...Event function. If nothing plays, On...Event is called at once, with kSilent. Props and
// monsters override both, and choose the animations.
//
// An object's row lists numbered events. ExistFsmEvent tells whether one is listed; HandleFsmEvent raises
// one, which runs its reactions.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "Core/FsmHandle.h"
#include "Implementary/GameObject/GameAniEventObject.h"

class GamePhaseObject : public GameAniEventObject {
public:
    enum State { kReady, kActive, kControl, kOnTrigger, kOnHit, kDone, kAction = kControl };

    using GameAniEventObject::GameAniEventObject;

    int state() const { return fsm_ ? fsm_->current_state_id() : -1; }
    bool IsOnReady() const { return state() == kReady; }
    bool IsOnActive() const { return state() == kActive; }
    bool IsOnTrigger() const { return state() == kOnTrigger; }
    bool IsOnHit() const { return state() == kOnHit; }
    bool IsOnDone() const { return state() == kDone; }

    // GoActive after GoReady in the same frame: both states are entered, one after the other.
    virtual void GoReady();
    virtual void GoActive();
    void Clear() override;  // also drops the state machine, until the object is bound again

    virtual bool ExistFsmEvent(int id) const = 0;
    void HandleFsmEvent(int id);
    void HandleFsmEvents(std::initializer_list<int> ids) {
        for (const int id : ids) HandleFsmEvent(id);
    }

    void OnIdle() { Begin(kIdlePhase); }
    void OnDone() { Begin(kDonePhase); }

    // ShowArea draws a see-through box over the area in which the object meets others. Scripts switch it on.
    inline static bool shows_areas_ = false;

protected:
    enum Phase { kIdlePhase, kTouchPhase, kActionPhase, kTriggerPhase, kHitPhase, kReleasePhase, kDonePhase };
    // What an animation reports: a frame event's number, or one of these.
    enum Report { kSilent = -1, kUnknown = 0, kComplete = -2, kLooped = -3 };

    void Bind(Node* node, bool record);
    bool Begin(Phase phase);  // false: the phase's On...Moment function refused
    void GoState(int state);
    int previous_state() const { return fsm_ ? fsm_->previous_state_id() : -1; }
    void ShowArea(Color color);

    virtual int ani_id(Phase) const { return 0; }
    virtual bool OnIdleMoment();
    virtual bool OnTouchMoment() { return GoState(kControl), true; }
    virtual bool OnActionMoment() { return GoState(kAction), true; }
    virtual bool OnTriggerMoment() { return GoState(kOnTrigger), true; }
    virtual bool OnHitMoment() { return GoState(kOnHit), true; }
    virtual bool OnReleaseMoment() { return true; }
    virtual bool OnDoneMoment() { return true; }
    virtual void OnIdleEvent(int) {}
    virtual void OnTriggerEvent(int) {}
    virtual void OnHitEvent(int) {}
    virtual void OnReleaseEvent(int) {}
    virtual void OnDoneEvent(int) {}

    virtual void EnterState(int state);
    virtual void LeaveState(int) {}

    // Runs `run` when event `id` is raised in `state`, or in any state (-1).
    void React(int id, std::function<void()> run, int state = -1);
    // Reactions that run only if the object's row lists the event.
    template <class Kind>
    using Reactions = std::vector<std::pair<int, void (Kind::*)()>>;
    template <class Kind>
    void React(Kind* self, const Reactions<Kind>& reactions, int state = -1) {
        for (const auto& [id, run] : reactions)
            React(
                id,
                [self, id = id, run = run] {
                    if (self->ExistFsmEvent(id)) (self->*run)();
                },
                state);
    }
    virtual void AddReactions() {}

private:
    FsmHandle fsm_;
    bool ready_waits_ = false;  // kReady was asked for, but isn't entered yet
    int after_ready_ = -1;
};

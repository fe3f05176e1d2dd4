/*
 * Runs a monster that props trigger and hit, with the events in its row deciding how it reacts.
 * OnCollision starts a trigger or a hit, whose animation reports come back through OnTriggerEvent
 * and OnHitEvent. The sign frame of a trigger counts it, and the end frame either makes the
 * monster active or repeats the trigger through event 114. EnterState and LeaveState handle
 * further events on each change of state, and AddReactions ties event numbers to the methods at
 * the end.
 */
#include "Implementary/GameObject/Monster/GameLivelyMonster.h"

#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Monster/GameSkinMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"

void GameLivelyMonster::CopyFrom(const Object* other) {
    GameMonster::CopyFrom(other);
    if (const auto* from = dynamic_cast<const GameLivelyMonster*>(other)) CopyLook(*from, *this);
}

// If the monster counts triggers, this only puts it in its place. The first trigger makes it active.
void GameLivelyMonster::GoActive() {
    if (IsOnActive() || !ExistFsmEvent(115)) return GameMonster::GoActive();
    GoInitial();
}

bool GameLivelyMonster::UserTouchBegin(int, Vec2) {
    if (!ExistFsmEvent(5)) return false;
    HandleFsmEvent(119);
    return true;
}

// --- What props ask

bool GameLivelyMonster::IsMonsterCanTrigger(const GameProp* prop) const {
    const bool waits = IsOnReady() || (IsOnTrigger() && IsResting());
    // The first rule that applies decides. With events 115 and 101 a given prop must also be
    // allowed to trigger this monster. If no prop is given, the plain 101 rule below is used,
    // which doesn't ask.
    if (prop && ExistFsmEvent(115) && ExistFsmEvent(101)) return IsPropCanTriggerMonster(prop) && waits;
    if (ExistFsmEvent(101)) return waits || (IsOnActive() && ExistFsmEvent(111));
    if (ExistFsmEvent(102)) return (IsOnReady() || IsOnTrigger()) && IsPauseAni();
    return ExistFsmEvent(152);
}

bool GameLivelyMonster::IsMonsterCanHit() const {
    return IsOnActive() || state() == kAction || (IsOnHit() && IsResting());
}

bool GameLivelyMonster::IsMonsterCanCollision(const GameProp* prop) const {
    return GameMonster::IsMonsterCanCollision(prop) &&
           (IsMonsterCanTrigger(prop) || (ExistFsmEvent(107) && IsMonsterCanHit()));
}

bool GameLivelyMonster::IsMonsterStateComplete(const GameProp* prop) const {
    // For a prop that triggers this monster, being active or in action is already enough, and with
    // event 123 no state is required.
    if (ExistFsmEvent(101) && IsPropCanTriggerMonster(prop))
        return ExistFsmEvent(123) || IsOnActive() || state() == kAction;
    // Here the hits counted in info() decide, which the reaction to event 125 resets.
    if (!ExistFsmEvent(101) && ExistFsmEvent(125)) return info()->IsHitDone();
    return GameMonster::IsMonsterStateComplete(prop);
}

bool GameLivelyMonster::IsMonsterLogicComplete(const GameProp* prop) const {
    const bool is_triggered = ExistFsmEvent(115) && ExistFsmEvent(101) && IsPropCanTriggerMonster(prop);
    return is_triggered ? info()->IsTriggerDone() : GameMonster::IsMonsterLogicComplete(prop);
}

// --- Collisions

bool GameLivelyMonster::OnCollision(GamePositiveObject* positive) {
    if (!dynamic_cast<GameProp*>(positive)) return false;
    // A trigger takes precedence: an active monster with events 101 and 111 could take either, and
    // is triggered.
    if (IsMonsterCanTrigger()) return OnTrigger(positive);
    return IsMonsterCanHit() && OnHit(positive);
}

void GameLivelyMonster::OnCollisionStop() {
    GameMonster::OnCollisionStop();
    // Handled before GoActive below, because the reaction to event 122 tests IsOnHit, which may no
    // longer hold afterwards.
    HandleFsmEvent(122);
    if (ExistFsmEvent(109)) {
        EndAni();
        GoActive();
    }
    if (!target()) return;
    // A trigger cut short goes back to ready, from where IsMonsterCanTrigger lets it start again.
    if (ExistFsmEvent(111) && ExistFsmEvent(101)) {
        if (!IsOnTrigger()) return;
        OnStopAni();
        GoReady();
    } else if (ExistFsmEvent(152)) {
        target()->GoHome();
        GoActive();
    }
}

// --- Phases

bool GameLivelyMonster::OnHitMoment() {
    if (!GameMonster::OnHitMoment()) return false;
    HandleFsmEvent(121);
    RefreshAniResForEvent(resource_index());
    return true;
}

bool GameLivelyMonster::OnDoneMoment() {
    RefreshAniResForEvent(resource_index());
    return GameMonster::OnDoneMoment();
}

void GameLivelyMonster::OnHitEvent(int report) {
    if (report != kSilent) return GameMonster::OnHitEvent(report);
    // A silent report stands for the whole hit, so the three frames are passed on at once and in
    // order, and the steps tied to them still run.
    for (const int frame : {kHitStart, kHitSign, kHitEnd}) GameMonster::OnHitEvent(frame);
}

void GameLivelyMonster::OnTriggerEvent(int report) {
    constexpr float kFadeSecs = 0.4f;
    if (report == kTriggerStart) TellProp(kMonsterHitStart);
    if (report == kTriggerSign) OnTriggerAtSignFrame();
    if (report == kTriggerEnd) OnTriggerAtEndFrame();
    if (report == kSilent) Animations().FadeInNode(node(), true, kFadeSecs);
}

void GameLivelyMonster::OnTriggerAtSignFrame() {
    info()->TriggerOnce();
    // Without event 114 each trigger completes its collision here, and stops it first if more
    // triggers are needed. With event 114 the monster goes on by itself, so completion waits until
    // LeaveState leaves kOnTrigger.
    if (!ExistFsmEvent(114)) {
        if (!info()->IsTriggerDone()) OnCollisionStop();
        OnCollisionComplete();
    }
    TellProp(kMonsterHitSign);
}

void GameLivelyMonster::OnTriggerAtEndFrame() {
    if (info()->IsTriggerDone()) {
        OnIdle();
        IsOnActive() ? Active() : GoState(kActive);
    } else {
        HandleFsmEvent(114);
    }
    TellProp(kMonsterHitEnd);
}

void GameLivelyMonster::CauseMonsterTrigger(CauseMoment moment) {
    // EnterState calls this at three moments, and parameter 2 picks the one that counts.
    if (ExistFsmEvent(104) && Parm(104, 2) == moment) HandleFsmEvent(104);
}

void GameLivelyMonster::EnterState(int state) {
    GameMonster::EnterState(state);
    if (state == kActive) {
        HandleFsmEvent(116);
        // This enters kAction from within the call. Event 106 is handled there, as its reaction is
        // registered for kAction.
        if (ExistFsmEvent(106)) GoState(kAction);
    } else if (state == kAction) {
        HandleFsmEvent(106);
    } else if (state == kOnTrigger) {
        if (ExistFsmEvent(101) || ExistFsmEvent(102)) CauseMonsterTrigger(kCauseTrigger);
    } else if (state == kOnHit) {
        HandleFsmEvent(151);
        CauseMonsterTrigger(kCauseHit);
    } else if (state == kDone) {
        CauseMonsterTrigger(kCauseDone);
        // Event 125 can reset the counts, so it comes before event 100 makes the monster active
        // again. GoReady and GoActive change the state from within this call, so at event 13 it
        // may no longer be kDone.
        HandleFsmEvent(125);
        if (ExistFsmEvent(100)) {
            GoReady();
            GoActive();
        }
        HandleFsmEvent(13);
    }
}

void GameLivelyMonster::LeaveState(int state) {
    GameMonster::LeaveState(state);
    if (state == kOnTrigger && ExistFsmEvent(114)) OnCollisionComplete();
}

// --- Reactions

void GameLivelyMonster::AddReactions() {
    GameMonster::AddReactions();
    using M = GameLivelyMonster;
    React<M>(this, {{101, &M::monster_event_cause_appear},
                    {102, &M::monster_event_cause_appear},
                    {104, &M::monster_event_cause_monster_appear},
                    {114, &M::monster_onalive_loop_auto_onhit},
                    {116, &M::monster_onactive_cause_onhit_throw_into_prop},
                    {119, &M::monster_onactive_touch_begin_cause_onhit},
                    {121, &M::monster_event_onhit_cause_prop_onhit},
                    {122, &M::monster_event_onhitstop_cause_prop_onhitstop},
                    {125, &M::mosnter_event_ondonecomplete_cause_reset}});
    React<M>(this, {{106, &M::monster_on_alive_action}}, kAction);
    React<M>(this, {{151, &M::monster_event_sucked}}, kOnHit);
}

// Takes the prop from the event's first parameter. The result can be null, which each caller
// checks.
GameProp* GameLivelyMonster::OtherProp(int event) const {
    return LevelProps().Named(Parm(event, 1), "GameLivelyMonster event " + std::to_string(event));
}

void GameLivelyMonster::monster_event_cause_appear() { HandleFsmEvent(16); }

void GameLivelyMonster::monster_event_cause_monster_appear() {
    // The parameter is read as a list, so one row can wake several monsters. In a monster of this
    // class event 102 leads to monster_event_cause_appear, which passes on to event 16.
    for (const int id : row()->GetEventsParm(104, 1))
        if (GameMonster* other = LevelMonsters().Named(id, "GameLivelyMonster event 104"))
            other->HandleFsmEvent(102);
}

// Repeats the trigger after a delay, with the same prop as its target.
void GameLivelyMonster::monster_onalive_loop_auto_onhit() {
    // These checks end the loop: OnTriggerAtEndFrame handles event 114 after each unfinished
    // trigger, and nothing more is planned once the triggers are done or the state has changed.
    if (!IsOnTrigger() || info()->IsTriggerDone()) return;
    RunLater(static_cast<float>(Parm(114, 1)), [this] {
        StopAni();
        OnTrigger(target());
    });
}

void GameLivelyMonster::monster_onactive_cause_onhit_throw_into_prop() {
    if (GameProp* prop = OtherProp(116)) ThrowInto(prop);
}

void GameLivelyMonster::monster_onactive_touch_begin_cause_onhit() {
    if (IsOnActive()) OnHit(nullptr);
}

void GameLivelyMonster::monster_event_onhit_cause_prop_onhit() {
    if (GameProp* prop = OtherProp(121)) prop->OnHit();
}

void GameLivelyMonster::monster_event_onhitstop_cause_prop_onhitstop() {
    if (GameProp* prop = IsOnHit() ? OtherProp(122) : nullptr) prop->StopAni();
}

void GameLivelyMonster::mosnter_event_ondonecomplete_cause_reset() {
    GameProp* prop = OtherProp(125);
    if (!prop) return;
    // The type is passed one higher, so type 4 goes in as 5. If the prop isn't found, the return
    // above also skips the monster's own reset below.
    prop->ResetTargetInfo(PropTargetInfo::kMonsterTarget, type() + 1);
    prop->HideFuulfilSign();
    OnIdle();
    info()->Reset();
}

void GameLivelyMonster::monster_on_alive_action() {
    // An id of 0 means that there is no animation to play.
    if (const int ani = ani_id(kActionPhase)) PlayAni(ani);
}

void GameLivelyMonster::monster_event_sucked() {
    constexpr float kSecs = 0.25f;
    constexpr int kTag = 10000;
    if (!target() || !node() || !node()->Parent()) return;
    // MoveTo works in the space of the node's parent, so the middle of the target's world area is
    // converted first.
    const Vec2 place = node()->Parent()->FromWorld(target()->GetObjAreaInWorld().Middle());
    const Ref<Action> shrink = Together({MoveTo(place, kSecs), ScaleTo(0, kSecs)});
    shrink->SetTag(kTag);
    RunAction(shrink);
}

void GameLivelyMonster::monster_event_on_hit_cause_prop_hit_monster() {
    // The cast passes over other kinds of prop. The prop found gets this monster as the one to
    // hit.
    if (auto* prop = ExistFsmEvent(110) ? dynamic_cast<GameLivelyProp*>(OtherProp(110)) : nullptr)
        prop->OnHit(this);
}

void GameLivelyMonster::monster_ontrigger_cause_monster_sleep() {
    if (!row()) return;
    // One row can put several monsters to sleep, and ids that give no monster are skipped.
    for (const int id : row()->GetEventsParm(112, 1))
        if (GameMonster* other = LevelMonsters().Named(id, "GameLivelyMonster event 112")) other->Sleep();
}

// A monster that props trigger, hit, or both, as often as its row says.
//
// Its row lists numbered events, each of which adds some behaviour. "Prop 1" is the prop that the event's
// first parameter names.
//   while active        106 plays its action; 116 throws itself into prop 1; 119 is hit by a touch
//   can be triggered    101 by prop 1; 102 only while its animation pauses; 111 also while active; 152 always
//   while triggered     114 triggers itself again after a number of seconds
//   while hit           109 becomes active if the prop stops; 121 prop 1 hits too; 122 prop 1 stops too;
//                       151 is sucked into the prop
//   when done           100 starts again; 125 idles, and prop 1 can work on it again
// 104 raises event 102 of another monster when this one is hit, triggered or done (parameter 2: 1, 2 or 3).
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameLivelyMonster final : public GameMonster {
public:
    static Ref<GameLivelyMonster> Create() { return Make<GameLivelyMonster>(); }

    void CopyFrom(const Object* other) override;  // copies the picture too
    void GoActive() override;
    bool UserTouchBegin(int finger, Vec2 place) override;

    bool OnCollision(GamePositiveObject* positive) override;
    void OnCollisionStop() override;
    bool IsMonsterCanTrigger(const GameProp* prop = nullptr) const;
    bool IsMonsterCanHit() const;
    bool IsMonsterCanCollision(const GameProp* prop) const override;
    bool IsMonsterStateComplete(const GameProp* prop) const override;
    bool IsMonsterLogicComplete(const GameProp* prop) const override;

    // --- No event calls these
    void monster_event_on_hit_cause_prop_hit_monster();
    void monster_ontrigger_cause_monster_sleep();

protected:
    bool OnHitMoment() override;
    bool OnDoneMoment() override;
    void OnHitEvent(int report) override;
    void OnTriggerEvent(int report) override;
    void EnterState(int state) override;
    void LeaveState(int state) override;
    void AddReactions() override;

private:
    enum CauseMoment { kCauseHit = 1, kCauseTrigger, kCauseDone };
    bool IsResting() const { return !IsPlayAni() || IsPauseAni(); }  // between two hits or triggers
    void OnTriggerAtSignFrame();
    void OnTriggerAtEndFrame();
    void CauseMonsterTrigger(CauseMoment moment);
    GameProp* OtherProp(int event) const;

    void monster_event_cause_appear();
    void monster_event_cause_monster_appear();
    void monster_onalive_loop_auto_onhit();
    void monster_onactive_cause_onhit_throw_into_prop();
    void monster_onactive_touch_begin_cause_onhit();
    void monster_event_onhit_cause_prop_onhit();
    void monster_event_onhitstop_cause_prop_onhitstop();
    void mosnter_event_ondonecomplete_cause_reset();
    void monster_on_alive_action();
    void monster_event_sucked();
};

// A monster that props trigger, hit, or both, as often as its row says.
//
// Events, by the state in which they count. "Prop 1" is named by the event's first parameter, and so on:
//   active      106 plays its action; 116 throws itself into prop 1; 119 a touch hits it
//   triggered   101 by prop 1; 102 only while its animation pauses; 111 also while active; 152 always
//               114 triggers itself again after so many seconds
//   hit         109 active again if the prop breaks off; 151 sucked into the prop
//               121 122 prop 1 hits, and stops, together with it
//   done        100 starts again; 125 is an open target of prop 1 again, and idles
//   any         104 monster 1 raises its event 16, at the moment that parameter 2 names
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

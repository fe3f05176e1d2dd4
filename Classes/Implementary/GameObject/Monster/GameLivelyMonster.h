// A monster whose row tells how it behaves. A prop triggers it, hits it, or both, as often as it counts.
//
//   active      106 goes on to its action; 116 prop: throws itself into that one; 119 a touch hits it
//   triggered   101 prop may, 102 only while it pauses, 111 also while active, 152 any; 114 secs: once more
//   hit         109 is active again, 151 sucked in, 121 122 prop: hits and stops with it
//   done        100 comes back, 125 prop: forgets it and goes on
//   any of them 104 monster, moment: that one takes its other picture
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameLivelyMonster final : public GameMonster {
public:
    static Ref<GameLivelyMonster> Create() { return Make<GameLivelyMonster>(); }

    void CopyFrom(const Object* other) override;  // its picture as well
    void GoActive() override;
    bool UserTouchBegin(int finger, Vec2 place) override;

    bool OnCollision(GamePositiveObject* positive) override;
    void OnCollisionStop() override;
    bool IsMonsterCanTrigger(const GameProp* prop = nullptr) const;
    bool IsMonsterCanHit() const;
    bool IsMonsterCanCollision(const GameProp* prop) const override;
    bool IsMonsterStateComplete(const GameProp* prop) const override;
    bool IsMonsterLogicComplete(const GameProp* prop) const override;

    // --- No event leads here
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

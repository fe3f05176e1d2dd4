// A prop that reacts to numbered events, such as a touch or a hit. Its table rows list the events that count.
//
// When the prop raises each event (GameLivelyPropReactions.cpp shows what follows):
//   touched      100 101 102 103 123; while triggering only 111. With 127, the prop can't be taken up.
//   triggering   109 at the start; 115 116 107 128 136 138 at the target; 131 143 at the sign frame
//   hitting      118 134 at the start; 129 when moved; 132 at the end; 142 when the monster's animation ends;
//                125 if the target refuses
//   let go       113 while triggering, 124 while hitting; then 130
//   afterwards   139 140 141 when a hit or trigger has worked; 133 145 on release; 126 when done
//
// Events without a reaction switch behaviour on. GameLivelyProp.cpp asks whether the rows list them.
#pragma once

#include "Implementary/GameObject/Prop/GameHandlerProp.h"

// The moments of a hit: of the prop's own animation, of its monster's, and an end forced by another prop.
enum EGamePropOnHitTimeType {
    kPropHitStart = 1,
    kPropHitSign,
    kPropHitEnd,
    kMonsterHitStart,
    kMonsterHitSign,
    kMonsterHitEnd,
    kHitForcedEnd
};

class GameLivelyProp : public GameHandlerProp {
public:
    static Ref<GameLivelyProp> Create() { return Make<GameLivelyProp>(); }
    ~GameLivelyProp() override { StopListening(); }

    void Ready() override;
    void Clear() override;
    void GoPos(Vec2 place) override;
    void MoveTarget(GameNegativeObject* target, Callback done);  // glides onto `target`

    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchMove(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;

    void PropOnHitComplete(EGamePropOnHitTimeType moment);
    bool CollisionTarget() override;
    void CollisionTargetComplete(GameNegativeObject* target) override;

    bool is_completed() const { return completed_; }
    bool IsAwakeItemComplete() const override;
    bool IsUesedByAssignedRole(int role) const;
    bool IsSelectSkinProp() const { return ExistFsmEvent(147); }
    IntList GetSkinSelectIds() const;

    // --- No event calls these
    void prop_ontrigger_touchend_cause_reset_monster();
    void prop_ontrigger_delay_cause_onhit();

protected:
    bool OnHitMoment() override;
    bool OnTriggerMoment() override;
    bool OnReleaseMoment() override;
    void OnHitEvent(int report) override;
    void OnTriggerEvent(int report) override;
    void OnDoneEvent(int report) override;
    void EnterState(int state) override;
    void LeaveState(int state) override;
    void AddReactions() override;
    void event_prop_complete_logic() override;

private:
    void ReachTarget();
    void JumpHome();  // puts the prop in its initial place, and releases it
    void StopListening();
    bool IsFollowing() const { return !is_locked(); }  // a locked prop has left the finger

    // --- Reactions (GameLivelyPropReactions.cpp)
    int Parm(int event, int index) const { return handler() ? handler()->GetEventParm(event, index) : -1; }
    GameProp* Other(int event) const;  // the prop that the event names first
    GameMonster* TargetIfClear() const;
    void HitAllTargets();
    void SlideOut(int event);
    void FlyBackground(GameProp* prop, const Node* to, bool in);
    void prop_onidle_touchbegin_direct_hit();
    void prop_onidle_touchbegin_cause_prop_sleep();
    void prop_onidle_touchbegin_cause_prop_awake();
    void prop_clone_one_keep_in_situ();
    void prop_ontrigger_cause_monster_trigger();
    void prop_ontrigger_disappear_self();
    void prop_ontrigger_touchend_cause_hit();
    void prop_ontrigger_shake_device_cause_hit();
    void prop_ontrigger_refresh_ani_bone();
    void prop_onhit_disappear_self();
    void prop_onhitcomplete_cause_prop_in();
    void prop_onhitcomplete_cause_prop_out();
    void prop_touchbegin_cause_nodein();
    void prop_touchend_cause_nodeout();
    void prop_oncollision_complete_cause_nodeout();
    void prop_onhit_cause_prop_onhit();
    void prop_ondone_cause_prop_ondone();
    void prop_touch_begin_cause_onhit_or_ondone();
    void prop_ontrigger_cause_prop_ontrigger();
    void prop_onhit_moveover_target_range();
    void prop_ontrigger_touchend_cause_onrelease();
    void prop_ontrigger_cause_prop_onhit();
    void prop_onhitcomplete_cause_prop_onrelease();
    void prop_onrelease_cause_prop_onrelease();
    void prop_onhitani_refreshfrom_prop_onhitmonsterani();
    void prop_ontriggercomplete_cause_onhit();
    void prop_ontrigger_cause_prop_show();
    void prop_oncollision_complete_checkall_cause_prop_hide();
    void prop_oncollision_complete_checkall_cause_prop_onrelease();
    void prop_oncollision_complete_cause_monster_ondone();
    void prop_oncollision_complete_cause_prop_onrelease();

    bool completed_ = false, listens_ = false;  // listens_: to shakes of the device
};

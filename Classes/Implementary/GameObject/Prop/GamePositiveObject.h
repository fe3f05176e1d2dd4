// A level object that helps the player: the base of props. It works on one hindering object at a time.
//
// The player takes it up and lets it go; then it glides home, plays its release, and is active again. On the
// way it hits or triggers what it meets.
#pragma once

#include "Implementary/GameObject/GamePhaseObject.h"

class GameNegativeObject;

class GamePositiveObject : public GamePhaseObject {
public:
    GamePositiveObject() : GamePhaseObject(kProp) {}

    void Ready() override;
    void Clear() override;

    void OnTouch() { Begin(kTouchPhase); }
    void OnRelease() { Begin(kReleasePhase); }
    void OnHit(GameNegativeObject* target);
    void OnHit() { OnHit(target()); }
    void OnTrigger(GameNegativeObject* target);
    void OnTrigger() { OnTrigger(target()); }
    void OnHitStop();
    void OnHitComplete();  // returns from kOnHit to the state before it
    void GoHome();         // glides to its initial place, then calls OnRelease()

    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchMove(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;
    bool UserTouchCancelled(int finger, Vec2 place) override { return UserTouchEnd(finger, place); }

    GameNegativeObject* target() const { return target_.get(); }
    virtual bool CollisionTarget();  // false: the target refuses
    void CollisionTargetStop();
    virtual void CollisionTargetComplete(GameNegativeObject*) {}  // called by the target

protected:
    bool is_armed() const { return armed_; }
    void ForgetTarget();
    void RefuseHit();  // as if the hit had never begun

    bool OnHitMoment() override;
    bool OnReleaseMoment() override;
    void OnReleaseEvent(int report) override;
    void OnDoneEvent(int report) override;
    void EnterState(int state) override;

private:
    void Meet(Phase phase, GameNegativeObject* target);

    Weak<GameNegativeObject> target_;
    bool armed_ = false;  // from the start of a hit until its target is forgotten
};

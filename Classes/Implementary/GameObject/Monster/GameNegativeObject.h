// A level object that hinders the player: the base of monsters. A prop that hits or triggers it becomes its
// target, and is told when their meeting is over.
#pragma once

#include "Implementary/GameObject/GamePhaseObject.h"

class GamePositiveObject;

class GameNegativeObject : public GamePhaseObject {
public:
    GameNegativeObject() : GamePhaseObject(kMonster) {}

    void Ready() override;
    void Clear() override;
    virtual void Gone();
    void GoGone();

    void OnAction() { Begin(kActionPhase); }
    // OnHit and OnTrigger return false if the object refuses. `positive` is null if no prop is the cause.
    bool OnHit(GamePositiveObject* positive);
    bool OnTrigger(GamePositiveObject* positive);

    GamePositiveObject* target() const { return target_.get(); }
    // --- Called by the prop when it meets this object, and when it breaks off
    virtual bool OnCollision(GamePositiveObject*) { return true; }
    virtual void OnCollisionStop() { PauseAni(); }
    // --- Tells the prop that the meeting is over
    virtual void OnCollisionComplete();

    bool UserTouchBegin(int, Vec2) override { return !is_locked(); }
    bool UserTouchMove(int, Vec2) override { return !is_locked(); }
    bool UserTouchEnd(int, Vec2) override { return !is_locked(); }
    bool UserTouchCancelled(int, Vec2) override { return !is_locked(); }

protected:
    void OnDoneEvent(int report) override;
    void EnterState(int state) override;

private:
    Weak<GamePositiveObject> target_;
};

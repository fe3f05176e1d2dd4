// A monster of a level, bound to a row of the monster table and to a record that counts its hits. Derived
// classes say what happens when it meets a prop.
//
// Numbered events that the row of any monster may list. "Monster 1" is the monster that the event's first
// parameter names, "picture 2" the picture that the second one names, and so on:
//   5 6 7 takes touches: begin, move, end       10 touched at the bone of text 1
//   11 hidden, 12 see-through, 13 shown         14 bone of text 1 shows display 2
//   15 copies monster 1                         16 monster 1 takes picture 2
//   17 meets no prop while monster 1 is active  18 19 pictures to choose from
//   20 the bone of text 1 has a fixed place     21 bone of text 1 shows pictures 2 and on
//   101 prop 1 may trigger it                   107 takes so many hits, 115 so many triggers
#pragma once

#include "Implementary/Data/Dynamic/Core/Items/MonsterInfo.h"
#include "Implementary/GameObject/Monster/GameNegativeObject.h"

class GameProp;

class GameMonster : public GameNegativeObject {
public:
    enum AniKind { kTriggerAni, kIdleAni, kActionAni, kHitAni, kDoneAni };
    enum SoundKind { kHitSound, kTriggerSound, kDoneSound };

    virtual void InitMonster(int type, Node* node, bool record = true);
    int type() const { return type_; }
    MonsterInfo* info() const { return info_.get(); }
    const StaticMonster* row() const { return info_ ? info_->static_monster() : nullptr; }
    void CopyFrom(const Object* other) override;  // copies type and record, not the node

    void Ready() override;
    void Active() override;
    void Clear() override;
    void Sleep() { sleeping_ = true; }
    void Awake() { sleeping_ = false; }
    bool is_sleeping() const { return sleeping_; }

    bool ExistFsmEvent(int id) const override { return row() && row()->ExistEventId(id); }
    Rect GetObjAreaInWorld() const override;
    bool UserTouchBegin(int, Vec2) override { return ExistFsmEvent(5); }
    bool UserTouchMove(int, Vec2) override { return ExistFsmEvent(6); }
    bool UserTouchEnd(int, Vec2) override { return ExistFsmEvent(7); }
    bool UserTouchCancelled(int, Vec2) override { return false; }

    // --- What props ask
    virtual bool IsMonsterCanCollision(const GameProp*) const { return !sleeping_ && !CheckBlocked(); }
    virtual bool IsMonsterStateComplete(const GameProp* prop) const;
    virtual bool IsMonsterLogicComplete(const GameProp*) const { return info_ && info_->IsHitDone(); }
    bool IsPropCanTriggerMonster(const GameProp* prop) const;
    void OnCollisionRefused();  // goes back to its place if it was thrown into a prop

    // --- Looks. An animation that was started is only paused by EndAni, and goes on at the next start.
    void StartAni(AniKind kind, bool reversed = false);
    void EndAni();
    void OnStopAni();
    virtual void RefreshImgRes(int res);
    void RefreshImgResEvent(int index);     // shows picture `index` of those that the row's event 18 lists
    void RefreshAniResForEvent(int index);  // each bone that an event 19 names shows its picture `index`
    void PlaySound(int kind) const;

protected:
    // Frame events of the animations.
    enum Frame { kHitStart = 7, kHitSign, kHitEnd, kTriggerStart, kTriggerSign, kTriggerEnd };

    int Parm(int event, int index) const { return row() ? row()->GetEventParm(event, index) : -1; }
    GameMonster* Other(int event) const;  // the monster that the event names first
    int resource_index() const { return resource_index_; }
    // Reports a moment of EGamePropOnHitTimeType to the target, if that is a GameLivelyProp.
    void TellProp(int moment) const;
    // Flies in an arc into the prop, waits there until the prop is free, and is hit.
    void ThrowInto(GameProp* prop);

    int ani_id(Phase phase) const override;
    bool OnHitMoment() override;
    bool OnTriggerMoment() override;
    bool OnDoneMoment() override;
    void OnIdleEvent(int report) override;
    void OnHitEvent(int report) override;
    // Counts a hit and tells the prop at the sign frame; more hits may follow.
    virtual void OnHitAtSignFrame();
    virtual void OnHitAtEndFrame();
    void EnterState(int state) override;
    void AddReactions() override;

private:
    bool CheckBlocked() const;
    void LandIn(GameProp* prop);
    void event_monster_ani_on_touch();
    void event_monster_adjust_bone_pos();
    void event_monster_replace_bone_res();
    void event_monster_refresh_monster_img();

    int type_ = -1, resource_index_ = -1;
    Weak<MonsterInfo> info_;
    bool sleeping_ = false, started_ = false, thrown_ = false;
};

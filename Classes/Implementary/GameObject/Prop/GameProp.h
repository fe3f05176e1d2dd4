// A prop of a level, bound to a row of the prop table: which monsters it works on, how it sounds, what
// unlocks it, and numbered events that switch behaviour on. Its kinds add rows of their own.
//
// Events 0 to 63 belong to every prop. "Prop 1" is named by the event's first parameter, and so on:
//   50 hits what it meets, 51 triggers it     53 may be taken up, 54 moved, 55 let go
//   52 touched at the bone of text 1          56 waits until prop 1 has cleared its monsters
//   57 locks prop 1 with it                   59 meets nobody while monster 1 is awake and active
//   60 slides into the window, 61 out of it   62 is hidden at first
#pragma once

#include "Implementary/Data/Dynamic/Core/Items/PropInfo.h"
#include "Implementary/Data/Static/StaticPropTbl.h"
#include "Implementary/GameObject/Prop/GamePositiveObject.h"

class GameMonster;
class GameSpineSlotMonster;
class ImageView;

struct PropTargetInfo {
    enum Kind { kMonsterTarget = 4, kOtherTarget };  // nothing clears a kOtherTarget
    int type, value;                                 // for a monster, `value` is the "ID" of its row
    bool hit = false, clear = false;                 // `hit`: being hit now; `clear`: needs no more hits
};

struct PropTargetCountInfo {
    int cleared = 0, total = 0;
    bool tips = false;
};

class GameProp : public GamePositiveObject {
public:
    // `lock` lies over the prop while its shop item is locked.
    virtual void InitProp(int type, Node* node, Node* lock = nullptr, bool record = true);
    int type() const { return type_; }
    PropInfo* prop_info() const { return info_.get(); }
    const StaticProp* row() const { return info_ ? info_->static_prop() : nullptr; }

    void Ready() override;
    void Active() override;
    void Clear() override;
    void Sleep() { SetVisible(false); }
    void Awake();
    bool ExistFsmEvent(int id) const override { return row() && row()->ExistEventId(id); }

    // --- The lock. If the prop is locked, CheckPropLock offers its shop item and returns true.
    void SetLockInfo();
    void RefreshUnlockInfo();
    bool CheckPropLock();
    void LockProp();  // locks and greys the prop that event 57 names
    void UnlockProp();
    bool IsConditionPropComplete();  // false if another prop must be finished first, which then hops

    // --- The sign of a finished prop
    static ImageView* GetFulfilSign(const Node* node);
    ImageView* GetFulfilSign() const { return GetFulfilSign(node()); }
    void ShowFulfilSign();
    void HideFuulfilSign();

    // --- Targets. Searches find the first that matches.
    PropTargetInfo* GetTargetInfo(int kind, int value);
    PropTargetInfo* GetTargetInfo(const GameMonster& monster);
    bool AddTargetInfo(int kind, int value);  // false: it's there already
    bool RemoveTargetInfo(int kind, int value);
    void ResetTargetInfo(int kind, int value);
    void ResetTargetsInfo();
    std::vector<PropTargetInfo>& targets() { return targets_; }
    bool IsTargetsAllClear() const;
    bool IsOneTargetClear() const { return ClearTargets() >= 1; }
    bool IsOnlyOneTargetClear() const { return ClearTargets() == 1; }
    PropTargetCountInfo GetTargetCountInfo() const;
    bool IsClearMonsterComplete() const;
    virtual bool IsAwakeItemComplete() const { return true; }
    // For targets that are slots of a figure. A GameCellsProp shows clothes and other looks in them.
    bool IsSlotTargetAllClear() const;
    void ResetSlotTarget();
    virtual void SetPropTargetsDisplay(bool) {}

    // --- Meeting targets
    PropTargetInfo* CheckTarget();  // marks the target that it meets, and returns it
    void HandleCheckTarget(const PropTargetInfo& target);
    void HandleCheckTarget();
    void CollisionTargetComplete(GameNegativeObject* target) override;
    bool CollisionTarget() override;

    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchMove(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;
    bool UserTouchCancelled(int finger, Vec2 place) override;

    enum Sound { kTouchSound, kHitSound, kTriggerSound, kReleaseSound };
    void PlaySound(Sound sound) const;

protected:
    EAudioId SoundOf(Sound sound) const;  // 0: none

    std::vector<GameMonster*> TargetMonsters(const char* operation) const;
    bool OnTouchMoment() override;
    bool OnTriggerMoment() override;
    bool OnHitMoment() override;
    bool OnReleaseMoment() override;
    void EnterState(int state) override;
    void LeaveState(int state) override;
    void AddReactions() override;
    virtual void event_prop_complete_logic();
    virtual void ResetTargetMonster(PropTargetInfo& target, GameSpineSlotMonster& monster);

private:
    bool CheckBlocked() const;
    int ClearTargets() const;
    Vec2 BesideWindow() const;  // the place from which the prop slides in
    void event_prop_ani_on_touch();
    void event_prop_enter_window();
    void event_prop_exit_window();
    void event_prop_initial_hide();

    Weak<Node> lock_;
    int type_ = -1, parent_order_ = 0;
    bool raised_ = false;  // the prop's parent lies above all else
    Weak<PropInfo> info_;
    std::vector<PropTargetInfo> targets_;
};

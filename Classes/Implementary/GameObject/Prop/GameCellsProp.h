// A prop for dressing up: a cell with looks for the monster that is its first target. A look is a number that
// the monster understands. On purpose a tap alone dresses nobody: the code that listens to taps does that.
//
// Events of its second row:
//   302 the look at first (-1: none)   303 is to be removed
//   306 monsters undressed, 307 cells that forget their look, whenever this one dresses
// Events of its first row:
//   312 props of which one shows, at first the one at the index in 302
//   313 prop that shows, prop that hides (0: none); with 316 at first as well
#pragma once

#include "Implementary/GameObject/Prop/GameProp.h"

class GameCellsProp : public GameProp {
public:
    static Ref<GameCellsProp> Create() { return Make<GameCellsProp>(); }

    void InitProp(int type, Node* node, Node* lock = nullptr, bool record = true) override;
    void Active() override;
    void Clear() override;
    bool ExistFsmEvent(int id) const override;
    void SetSelect(bool selected);

    void DressUp(int look, bool sound = true);  // 0 undresses
    void DressDown();
    void DressupDefault();
    bool IsDress() const { return look_ != -1; }
    int GetDefaultDressupIndex() const { return cell() ? cell()->GetEventParm(302, 1) : -1; }
    GameMonster* GetOneTarget() const;
    void SetPropTargetsDisplay(bool show) override;
    bool IsNeedRemove() const { return cell() && cell()->ExistEventId(303); }

    void ChangeItemDefault();
    void ChangeItem(int index);  // shows one prop of event 312
    void ChangeItem();           // shows and hides the props of event 313

    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;

protected:
    void EnterState(int state) override;
    void ResetTargetMonster(PropTargetInfo& target, GameSpineSlotMonster& monster) override;

private:
    const StaticCellProp* cell() const { return prop_info() ? prop_info()->static_dressup_prop() : nullptr; }
    int look_ = -1;
};

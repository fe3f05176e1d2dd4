// A cell that dresses a monster, the first of the prop's targets. A look is a number that the monster
// understands. On purpose, a tap alone dresses nobody: code that listens to taps has to call DressUp().
//
// Events of cell():
//   302 the look at the start; -1: undressed
//   303 IsNeedRemove() is true
//   306 other monsters, which are undressed when this cell dresses its own
//   307 other cells, which forget their look when this cell dresses its monster
// Events of row():
//   312 props of which ChangeItem(index) shows one; ChangeItemDefault() takes the index in 302
//   313 the prop that ChangeItem() shows, and the one that it hides (0: none)
//   316 without 312: ChangeItemDefault() calls ChangeItem()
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

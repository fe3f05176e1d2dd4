/*
 * Puts looks on a monster and takes them off, and shows or hides other props, all by the events of
 * its two table rows. DressUp() writes the look into the monster's info, sends the monster its
 * event and then settles the rival monsters and cells. look_ is what this cell remembers to have
 * put on; it outlives DressDown(), so a look that was hidden can come back.
 */
#include "Implementary/GameObject/Prop/GameCellsProp.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Monster/GameMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Log.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr int kDressUp = 200, kDressDown = 201;  // events of monsters

void Undress(GameMonster* monster) {
    if (!monster) return;
    monster->HandleFsmEvent(kDressDown);
    if (monster->info()) monster->info()->look = -1;
}

}  // namespace

void GameCellsProp::InitProp(int type, Node* node, Node* lock, bool record) {
    GameProp::InitProp(type, node, lock, record);
    if (!widget_node()) return;
    // Holds the prop weakly, since the widget may outlive it. The handler passes on no finger or
    // place: -1 and an empty point stand in for them.
    widget_node()->SetTouchHandler([self = Weak<GameCellsProp>(this)](Widget*, TouchPhase phase) {
        constexpr int kNoFinger = -1;
        if (!self) return;
        if (phase == TouchPhase::Began) self->UserTouchBegin(kNoFinger, {});
        if (phase == TouchPhase::Moved) self->UserTouchMove(kNoFinger, {});
        if (phase == TouchPhase::Ended) self->UserTouchEnd(kNoFinger, {});
        if (phase == TouchPhase::Cancelled) self->UserTouchCancelled(kNoFinger, {});
    });
}

void GameCellsProp::Active() {
    GameProp::Active();
    SetSelect(false);
}

void GameCellsProp::Clear() {
    GameProp::Clear();
    look_ = -1;
}

bool GameCellsProp::ExistFsmEvent(int id) const {
    return GameProp::ExistFsmEvent(id) || (cell() && cell()->ExistEventId(id));
}

void GameCellsProp::SetSelect(bool selected) {
    if (node()) SetShown(node()->Child("Image_select"), selected);
}

bool GameCellsProp::UserTouchBegin(int, Vec2) {
    LevelProps().SetCurGameProp(this);
    return true;
}

bool GameCellsProp::UserTouchEnd(int finger, Vec2 place) {
    constexpr EAudioId kTap = 2;
    const bool taken = GameProp::UserTouchEnd(finger, place);
    Sounds().PlayEffect(kTap);
    return taken;
}

void GameCellsProp::EnterState(int state) {
    GameProp::EnterState(state);
    // Nothing is waited for: trigger leads on to hit, hit to done and done to active, one step for
    // each state entered.
    if (state == kOnTrigger) GoState(kOnHit);
    if (state == kOnHit) GoState(kDone);
    if (state == kDone) GoActive();
}

// --- Dressing

GameMonster* GameCellsProp::GetOneTarget() const {
    const auto& all = const_cast<GameCellsProp*>(this)->targets();
    return all.empty() || all[0].type != PropTargetInfo::kMonsterTarget
               ? nullptr
               : LevelMonsters().Named(all[0].value, "GameCellsProp GetOneTarget");
}

void GameCellsProp::DressUp(int look, bool sound) {
    constexpr int kDressSound = 1;
    GameMonster* monster = GetOneTarget();
    // Refused before look_ changes, so a cell that remembers nothing (-1) can be asked to dress
    // and leaves the monster alone.
    if (look == -1 || !cell() || !monster || !monster->info()) return;
    look_ = look;
    monster->info()->look = look;
    if (look == 0) {
        Undress(monster);
    } else {
        monster->HandleFsmEvent(kDressUp);
        if (sound) monster->PlaySound(kDressSound);
    }
    for (const int id : cell()->GetEventsParm(306, 1))
        Undress(LevelMonsters().Named(id, "GameCellsProp DressUp"));
    // With look_ at -1 those cells do nothing when SetPropTargetsDisplay(true) reaches them, and
    // so can't replace the look put on here.
    for (const int id : cell()->GetEventsParm(307, 1))
        if (auto* other = dynamic_cast<GameCellsProp*>(LevelProps().Named(id, "GameCellsProp DressUp")))
            other->look_ = -1;
    // Without sound the call doesn't count as a use either.
    if (sound) prop_info()->use();
}

// Undresses all target monsters, though DressUp() dresses just the first. look_ stays, for
// SetPropTargetsDisplay(true) to put on again.
void GameCellsProp::DressDown() {
    for (GameMonster* monster : TargetMonsters("GameCellsProp DressDown")) Undress(monster);
}

void GameCellsProp::DressupDefault() {
    // Without event 302 the monster keeps what it wears.
    if (!cell() || !cell()->ExistEventId(302)) return;
    const int look = GetDefaultDressupIndex();
    look == -1 ? DressDown() : DressUp(look);
}

void GameCellsProp::SetPropTargetsDisplay(bool show) { show ? DressUp(look_) : DressDown(); }

void GameCellsProp::ResetTargetMonster(PropTargetInfo&, GameSpineSlotMonster&) {
    DressDown();
    DressupDefault();
}

// --- Items

void GameCellsProp::ChangeItemDefault() {
    if (!row()) return;
    // Here 302 is read from row(), not from cell() as for looks.
    if (row()->ExistEventId(312))
        ChangeItem(row()->GetEventParm(302, 1));
    else if (row()->ExistEventId(316))
        ChangeItem();
}

void GameCellsProp::ChangeItem(int index) {
    const IntList items = row() ? row()->GetEventsParm(312, 1) : IntList();
    const int count = static_cast<int>(items.size());
    // A wrong index is logged and then matches no item, so all are hidden: of three items, 1 shows
    // the second and 3 shows none.
    if (count > 0 && (index < 0 || index >= count))
        LogFault("GameCellsProp ChangeItem: item %d of %d", index, count);
    for (int i = 0; i < count; ++i)
        if (GameProp* item = LevelProps().Named(EntryOr0(items, i), "GameCellsProp ChangeItem"))
            item->SetVisible(i == index);
}

void GameCellsProp::ChangeItem() {
    if (!row()) return;
    // Parameter 1 is shown before parameter 2 is hidden, so a prop named in both ends up hidden.
    for (const int index : {1, 2})
        for (const int id : row()->GetEventsParm(313, index))
            if (GameProp* item = id == 0 ? nullptr : LevelProps().Named(id, "GameCellsProp ChangeItem"))
                item->SetVisible(index == 1);
}

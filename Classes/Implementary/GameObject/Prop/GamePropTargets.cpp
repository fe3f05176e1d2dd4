// Which monsters a prop works on, and how far it has got with them.
#include <algorithm>

#include "Implementary/GameObject/Monster/GameLivelyMonster.h"
#include "Implementary/GameObject/Monster/GameSpineSlotMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameProp.h"

namespace {

// Looks up the monster that an entry names, with `value` as the monster's id. An entry of another
// type gives null, so code that walks the whole list has to cope with nulls.
GameMonster* MonsterOf(const PropTargetInfo& target, const char* operation) {
    return target.type == PropTargetInfo::kMonsterTarget ? LevelMonsters().Named(target.value, operation)
                                                         : nullptr;
}

}  // namespace

// The result points into `targets_` itself, so a change made through it sticks. Adding or removing
// a target can leave such a pointer dangling; don't keep one across either.
PropTargetInfo* GameProp::GetTargetInfo(int kind, int value) {
    const auto found = std::ranges::find_if(
        targets_, [=](const PropTargetInfo& t) { return t.type == kind && t.value == value; });
    return found == targets_.end() ? nullptr : &*found;
}

// Matches by the id in the monster's row, not by the object. A monster without a row matches
// nothing.
PropTargetInfo* GameProp::GetTargetInfo(const GameMonster& monster) {
    return monster.row() ? GetTargetInfo(PropTargetInfo::kMonsterTarget, monster.row()->id()) : nullptr;
}

// Keeps each pair of kind and value in the list once: a duplicate changes nothing and gives false.
bool GameProp::AddTargetInfo(int kind, int value) {
    if (GetTargetInfo(kind, value)) return false;
    targets_.push_back({kind, value});
    return true;
}

bool GameProp::RemoveTargetInfo(int kind, int value) {
    const PropTargetInfo* found = GetTargetInfo(kind, value);
    // The pointer's distance from `data()` is the entry's index. The third entry gives 2, so
    // `begin() + 2` is erased and the later ones move down.
    if (found) targets_.erase(targets_.begin() + (found - targets_.data()));
    return found != nullptr;
}

// Assigning a fresh entry puts each field other than type and value back to its default, `hit` and
// `clear` among them. The entry keeps its place in the list.
void GameProp::ResetTargetInfo(int kind, int value) {
    if (PropTargetInfo* found = GetTargetInfo(kind, value)) *found = {kind, value};
}

void GameProp::ResetTargetsInfo() {
    for (PropTargetInfo& target : targets_) target = {target.type, target.value};
}

// Entries without a monster are left out, so positions here needn't match those in `targets_`.
std::vector<GameMonster*> GameProp::TargetMonsters(const char* operation) const {
    std::vector<GameMonster*> monsters;
    for (const PropTargetInfo& target : targets_)
        if (GameMonster* monster = MonsterOf(target, operation)) monsters.push_back(monster);
    return monsters;
}

// --- How far it has got

bool GameProp::IsTargetsAllClear() const { return std::ranges::all_of(targets_, &PropTargetInfo::clear); }

// Counts by the present state of the monsters, while IsTargetsAllClear reads the stored `clear`
// flags. The two can differ at a given moment.
int GameProp::ClearTargets() const {
    return static_cast<int>(std::ranges::count_if(
        TargetMonsters("GameProp IsOneTargetClear"), [this](const GameMonster* monster) {
            return monster->type() != -1 && !monster->ExistFsmEvent(101) &&
                   monster->IsMonsterStateComplete(this);
        }));
}

bool GameProp::IsClearMonsterComplete() const {
    // An empty list passes, so a prop whose targets name no monster counts as complete.
    return std::ranges::all_of(
        TargetMonsters("GameProp IsClearMonsterComplete"),
        [this](const GameMonster* monster) { return monster->IsMonsterStateComplete(this); });
}

PropTargetCountInfo GameProp::GetTargetCountInfo() const {
    PropTargetCountInfo count;
    for (const PropTargetInfo& target : targets_) {
        const auto* monster =
            dynamic_cast<GameLivelyMonster*>(MonsterOf(target, "GameProp GetTargetCountInfo"));
        // Past this line, a monster with event 101 is one that this prop can't trigger.
        if (!monster || (monster->ExistFsmEvent(101) && monster->IsPropCanTriggerMonster(this))) continue;
        const bool tips = monster->ExistFsmEvent(101);
        count.tips |= tips;
        // A tips monster adds the same amount to both sums: it counts as done while active and not
        // at all otherwise. A cleared plain monster, an uncleared one and an active tips monster
        // give a total of 3 with 2 cleared.
        count.total += tips ? monster->IsOnActive() : 1;
        count.cleared += tips ? monster->IsOnActive() : target.clear;
    }
    return count;
}

bool GameProp::IsSlotTargetAllClear() const {
    return std::ranges::all_of(targets_, [](const PropTargetInfo& target) {
        const GameMonster* monster = MonsterOf(target, "GameProp IsSlotTargetAllClear");
        // A missing or sleeping monster counts as done, so it can't hold up the rest.
        return !monster || monster->is_sleeping() || target.clear;
    });
}

void GameProp::ResetSlotTarget() {
    // This has to come first. ResetTargetMonster sets `clear` again for sleeping monsters, and a
    // later reset would wipe that.
    ResetTargetsInfo();
    for (PropTargetInfo& target : targets_)
        if (auto* monster =
                dynamic_cast<GameSpineSlotMonster*>(MonsterOf(target, "GameProp ResetSlotTarget")))
            ResetTargetMonster(target, *monster);
}

void GameProp::ResetTargetMonster(PropTargetInfo& target, GameSpineSlotMonster& monster) {
    // Read before Disappear is called, so the flag tells how the monster stood until then.
    target.clear = monster.is_sleeping();
    monster.Disappear();
}

// --- Meeting them

bool GameProp::CheckBlocked() const {
    if (!row() || !row()->ExistEventId(59)) return false;
    const GameMonster* blocker = LevelMonsters().Named(row()->GetEventParm(59, 1), "GameProp CheckBlocked");
    // The monster named by parameter 1 of event 59 blocks only while it is awake and either active
    // or on trigger. If it can't be found, nothing is blocked.
    return blocker && !blocker->is_sleeping() && (blocker->IsOnActive() || blocker->IsOnTrigger());
}

// Reports at most one new contact per call. If several monsters overlap the prop, the first in
// list order wins and the others wait for a later call.
PropTargetInfo* GameProp::CheckTarget() {
    if (is_armed() || CheckBlocked()) return nullptr;
    const Rect area = GetObjAreaInWorld();
    for (PropTargetInfo& target : targets_) {
        // `hit` stays set until CollisionTarget or CollisionTargetComplete releases it, which
        // keeps one contact from being reported again in the meantime.
        if (target.hit || target.clear) continue;
        const GameMonster* monster = MonsterOf(target, "GameProp CheckTarget");
        if (!monster || !monster->IsMonsterCanCollision(this) || !area.Overlaps(monster->GetObjAreaInWorld()))
            continue;
        target.hit = true;
        return &target;
    }
    return nullptr;
}

void GameProp::HandleCheckTarget() {
    if (const PropTargetInfo* met = CheckTarget()) HandleCheckTarget(*met);
}

void GameProp::HandleCheckTarget(const PropTargetInfo& target) {
    if (!row()) return;
    GameMonster* monster = MonsterOf(target, "GameProp HandleCheckTarget");
    // Event 50 goes before 51: a row with both makes a hit and no trigger.
    if (row()->ExistEventId(50))
        OnHit(monster);
    else if (row()->ExistEventId(51))
        OnTrigger(monster);
}

bool GameProp::CollisionTarget() {
    // Fetched before the base call, so the monster is still known here even if that call changes
    // the target.
    GameNegativeObject* met = target();
    if (GamePositiveObject::CollisionTarget()) return true;
    if (auto* monster = dynamic_cast<GameMonster*>(met)) {
        // A refused collision releases the entry, so CheckTarget can meet the same monster again.
        if (PropTargetInfo* info = GetTargetInfo(*monster)) info->hit = false;
        monster->OnCollisionRefused();
    }
    return false;
}

void GameProp::CollisionTargetComplete(GameNegativeObject* negative) {
    const auto* monster = dynamic_cast<GameMonster*>(negative);
    PropTargetInfo* info = monster ? GetTargetInfo(*monster) : nullptr;
    if (!info) return;
    info->hit = false;
    // Without this the entry is only released, and the prop can meet the monster again. Once
    // `clear` is set, CheckTarget passes it over until a reset.
    if (monster->IsMonsterLogicComplete(this)) info->clear = true;
}

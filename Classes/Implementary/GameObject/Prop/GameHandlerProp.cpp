/*
 * Takes the touch area, animations and limits of movement from the handler row, with GameProp's
 * own area where the row gives none. Subclasses move the prop first and then call KeepInRange()
 * with the area that must stay inside.
 */
#include "Implementary/GameObject/Prop/GameHandlerProp.h"

#include "Implementary/Data/Static/Core/Entries.h"

void GameHandlerProp::InitProp(int type, Node* node, Node* lock, bool record) {
    GameProp::InitProp(type, node, lock, record);
    ShowArea({0, 0, 255, 102});
}

bool GameHandlerProp::ExistFsmEvent(int id) const {
    return GameProp::ExistFsmEvent(id) || (handler() && handler()->ExistEventId(id));
}

int GameHandlerProp::ani_id(Phase phase) const {
    // The order is that of ani_ids(): kHitPhase, for one, reads entry 3. Other phases give 0.
    constexpr Phase kKinds[] = {kIdlePhase, kTouchPhase, kTriggerPhase, kHitPhase, kReleasePhase, kDonePhase};
    for (int kind = 0; handler() && kind < static_cast<int>(std::size(kKinds)); ++kind)
        if (kKinds[kind] == phase) return EntryOr0(handler()->ani_ids(), kind);
    return 0;
}

Rect GameHandlerProp::GetObjAreaInWorld() const {
    if (!handler() || handler()->trigger_rect() == Rect{}) return GameProp::GetObjAreaInWorld();
    const Rect& area = handler()->trigger_rect();
    // The row's area is relative to the prop: at (200, 100), an origin of (-20, -10) gives the
    // corner (180, 90).
    const Vec2 corner = GetWorldPosAR() + area.Origin();
    return {corner.x, corner.y, area.w, area.h};
}

// Unlocks the prop: taking it up may have locked it.
bool GameHandlerProp::OnTouchMoment() {
    if (!GameProp::OnTouchMoment()) return false;
    UnLock();
    return true;
}

void GameHandlerProp::KeepInRange(const Rect& area) {
    if (!handler() || !node() || !node()->Parent()) return;
    const Rect& range = handler()->move_range();
    // With a range of 0 to 960, an area from 900 to 1000 gives -40. If both sides stick out, the
    // low one wins.
    const auto back = [](float low, float high, float from, float to) {
        return low < from ? from - low : high > to ? to - high : 0;
    };
    const Vec2 shift{back(area.x, area.Right(), range.x, range.Right()),
                     back(area.y, area.Top(), range.y, range.Top())};
    const Node& parent = *node()->Parent();
    // Calls GameProp's version by name, since the overrides of GoPos() call KeepInRange() and
    // would recurse.
    if (shift != Vec2{}) GameProp::GoPos(parent.FromWorld(parent.ToWorld(node()->Position()) + shift));
}

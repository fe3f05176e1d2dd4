/*
 * Drives a hand-held prop through control, trigger and hit, with numbered events that switch each
 * variation on. A touch moves the prop until CollisionTarget() accepts a target; the trigger state
 * then glides it there, the reports of the hit animation arrive in OnHitEvent(), and
 * CollisionTargetComplete() decides between going home and another hit. The base class is asked
 * first nearly throughout, and its refusal ends the step. completed_ gathers the result until
 * Ready() starts afresh.
 */
#include "Implementary/GameObject/Prop/GameLivelyProp.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/GameObject/Monster/GameMonster.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"

namespace {

constexpr int kPropTriggerSign = 6;  // frame event

}  // namespace

void GameLivelyProp::Ready() {
    GameHandlerProp::Ready();
    completed_ = false;
}

void GameLivelyProp::Clear() {
    // Done here too, so that the accelerometer doesn't stay on when the prop is cleared.
    StopListening();
    GameHandlerProp::Clear();
}

// --- Places

void GameLivelyProp::GoPos(Vec2 place) {
    GameHandlerProp::GoPos(place);
    if (!touching() || !ExistFsmEvent(53) || !handler()) return;
    const Rect& shown = handler()->display_rect();
    const Vec2 corner = GetWorldPos() + shown.Origin();
    // Event 53 keeps the drawn area in range as well, which may be larger than the touch area.
    KeepInRange({corner.x, corner.y, shown.w, shown.h});
}

// Glides the prop until the middles of both areas meet: from {0, 0, 40, 40} to {100, 50, 20, 20}
// the way is (90, 40). Without a target or node, done runs at once, before the call returns.
void GameLivelyProp::MoveTarget(GameNegativeObject* target, Callback done) {
    if (!target || !node()) return ::Run(done);
    const Rect own = GetObjAreaInWorld(), other = target->GetObjAreaInWorld();
    const Vec2 way = other.Origin() + other.Size() / 2 - own.Origin() - own.Size() / 2;
    // Has to be read before TurnPos(), which clears it.
    const bool is_held = touching();
    TurnPos(node()->Position() + way, WhileAlive(this, std::move(done)));
    // A prop that nobody holds stays locked on its way, unless it has event 130.
    if (!is_held && !ExistFsmEvent(130)) return;
    UnLock();  // TurnPos locked the prop, which made it forget the finger that holds it
    set_touching(is_held);
}

// --- Touches

bool GameLivelyProp::UserTouchBegin(int finger, Vec2 place) {
    // Event 127 replaces the touch: the prop reacts but is not taken up.
    if (ExistFsmEvent(127)) return HandleFsmEvent(127), false;
    if (!GameHandlerProp::UserTouchBegin(finger, place)) return false;
    // The trigger state can be touched again after CollisionTargetComplete() has unlocked the prop
    // for another hit.
    if (IsOnTrigger())
        HandleFsmEvent(111);
    else if (state() == kControl)
        HandleFsmEvents({100, 101, 102, 103, 123});
    return true;
}

bool GameLivelyProp::UserTouchMove(int finger, Vec2 place) {
    if (!GameHandlerProp::UserTouchMove(finger, place)) return false;
    // During the trigger the prop stays with the finger for event 112 alone, and 138, 111 or 113
    // overrule even that.
    if (IsOnTrigger())
        return !ExistFsmEvent(138) && !ExistFsmEvent(111) && !ExistFsmEvent(113) && ExistFsmEvent(112);
    if (IsOnHit()) {
        if (ExistFsmEvent(138) || ExistFsmEvent(111)) return false;
        HandleCheckTarget();
        HandleFsmEvent(129);
    } else if (state() == kControl) {
        HandleCheckTarget();
    }
    return IsFollowing();
}

bool GameLivelyProp::UserTouchEnd(int finger, Vec2 place) {
    // Kept because the base class may change the state while it ends the touch.
    const int before = state();
    if (!GameHandlerProp::UserTouchEnd(finger, place)) return false;
    if (before == kOnTrigger) {
        // The order counts: 147 leaves the trigger running, 138 stops everything, and neither
        // reaches 113 or the 130 below.
        if (ExistFsmEvent(147)) return false;
        if (ExistFsmEvent(138)) return StopAll(), false;
        if (ExistFsmEvent(137)) CollisionTargetStop();
        HandleFsmEvent(113);
    } else if (before == kOnHit) {
        if (ExistFsmEvent(111)) return node()->StopAllActions(), false;  // stays until the hit is over
        if (ExistFsmEvent(106)) JumpHome();
        HandleFsmEvent(124);
    }
    HandleFsmEvent(130);
    return false;  // nobody holds it any more
}

void GameLivelyProp::JumpHome() {
    node()->StopAllActions();  // a glide under way would go on
    GoInitialPos();
    OnRelease();
}

// --- Phases

bool GameLivelyProp::OnHitMoment() {
    if (!GameHandlerProp::OnHitMoment()) return false;
    if (!ExistFsmEvent(118)) return true;
    // Event 118 stands for a hit without animation: kSilent passes start, sign and end in one
    // call.
    OnHitEvent(kSilent);
    HandleFsmEvent(118);
    return false;
}

void GameLivelyProp::OnHitEvent(int report) {
    if (report == kPropHitStart || report == kSilent) PropOnHitComplete(kPropHitStart);
    if (report == kPropHitSign || report == kSilent) {
        // A failed collision breaks off here if it also ended the hit, so the end isn't reported.
        // If the prop is still in its hit, the moments go on.
        if (!CollisionTarget() && !IsOnHit()) return;
        PropOnHitComplete(kPropHitSign);
    }
    if (report == kPropHitEnd || report == kSilent) PropOnHitComplete(kPropHitEnd);
}

bool GameLivelyProp::OnTriggerMoment() {
    if (!GameHandlerProp::OnTriggerMoment()) return false;
    HandleFsmEvent(109);
    return true;
}

void GameLivelyProp::OnTriggerEvent(int report) {
    if (report != kPropTriggerSign && report != kSilent) return;
    // A silent report skips the hiding and still sends the events below.
    if (report == kPropTriggerSign && ExistFsmEvent(110)) {
        if (target())
            target()->SetVisible(false);
        else
            LogFault("GameLivelyProp OnTriggerEvent: no target to hide");
    }
    HandleFsmEvents({131, 143});
}

bool GameLivelyProp::OnReleaseMoment() {
    if (!GameHandlerProp::OnReleaseMoment()) return false;
    HandleFsmEvents({133, 145});
    return true;
}

void GameLivelyProp::OnDoneEvent(int report) {
    GameHandlerProp::OnDoneEvent(report);
    if (report == kComplete) HandleFsmEvent(126);
}

void GameLivelyProp::PropOnHitComplete(EGamePropOnHitTimeType moment) {
    // Parameter 1 of event 119 names the moment that completes the hit. At other moments just the
    // matching event below is sent.
    if (IsOnHit() && moment == Parm(119, 1)) {
        OnHitComplete();
        if (IsOnActive()) HandleFsmEvent(0);
        if (ExistFsmEvent(147)) JumpHome();
    }
    if (moment == kPropHitStart) HandleFsmEvent(134);
    if (moment == kPropHitEnd) HandleFsmEvent(132);
    if (moment == kMonsterHitEnd) HandleFsmEvent(142);
}

// --- Collisions

bool GameLivelyProp::CollisionTarget() {
    // Asked beforehand, as the base class may drop the target when it refuses. A miss without a
    // target sends 125 but has no hit to refuse.
    const bool has_target = target() != nullptr;
    if (!GameHandlerProp::CollisionTarget()) {
        HandleFsmEvent(125);
        if (has_target) RefuseHit();
        return false;
    }
    if (ExistFsmEvent(202)) UnLock();
    if (!ExistFsmEvent(111) && ExistFsmEvent(113)) GoHome();
    return true;
}

void GameLivelyProp::CollisionTargetComplete(GameNegativeObject* negative) {
    GameHandlerProp::CollisionTargetComplete(negative);
    // With no targets left the prop ends its own touch, as if the finger had been lifted; event
    // 142 prevents that.
    if (!ExistFsmEvent(142) && IsTargetsAllClear()) UserTouchEnd(0, {});
    if (const auto* monster = dynamic_cast<GameMonster*>(negative);
        monster && monster->info() && ExistFsmEvent(111)) {
        if (monster->info()->IsHitDone()) {
            GoHome();
        } else {
            // Back to the trigger, whose glide to the target locks the prop. That's why UnLock()
            // has to follow and not precede it.
            GoState(kOnTrigger);
            UnLock();  // for the next hit
        }
    }
    HandleFsmEvents({139, 140, 141});
}

// --- States

void GameLivelyProp::EnterState(int state) {
    GameHandlerProp::EnterState(state);
    if (state != kOnTrigger) return;
    // Event 113 in the handler row means no glide: the prop acts from where it is.
    if (handler() && handler()->ExistEventId(113)) return ReachTarget();
    MoveTarget(target(), [this] { ReachTarget(); });
}

void GameLivelyProp::ReachTarget() { HandleFsmEvents({115, 116, 107, 128, 136, 138}); }

void GameLivelyProp::LeaveState(int state) {
    GameHandlerProp::LeaveState(state);
    // Event 115 belongs to the accelerometer, which must not go on after the trigger; its target
    // disappears with it.
    if (state != kOnTrigger || !ExistFsmEvent(115)) return;
    StopListening();
    if (target()) target()->SetVisible(false);
}

void GameLivelyProp::StopListening() {
    // The exchange makes a second call do nothing, so Clear() and LeaveState() may both come here.
    if (!std::exchange(listens_, false)) return;
    Runtime().stop_acc();
    Accelerometer::Get().SwitchOff();
}

// --- Completion

void GameLivelyProp::event_prop_complete_logic() {
    GameHandlerProp::event_prop_complete_logic();
    // Once true it stays true, even if a target opens again, until Ready() resets it.
    completed_ = completed_ || IsTargetsAllClear() || ExistFsmEvent(148) ||
                 (ExistFsmEvent(147) && IsClearMonsterComplete());
}

bool GameLivelyProp::IsAwakeItemComplete() const {
    // Without event 103 there is nothing to wake, which counts as complete. A listed prop that
    // can't be found counts as not used.
    if (!ExistFsmEvent(103) || !handler()) return true;
    return std::ranges::all_of(handler()->GetEventsParm(103, 1), [](int id) {
        const GameProp* prop = LevelProps().Named(id, "GameLivelyProp IsAwakeItemComplete");
        return prop && prop->prop_info() && prop->prop_info()->is_used();
    });
}

bool GameLivelyProp::IsUesedByAssignedRole(int role) const {
    // Roles count from 0 but the table from 1: role 2 is looked up as 3. Without event 146 any
    // role will do.
    return !ExistFsmEvent(146) || (handler() && handler()->ExistEventParm(146, 1, role + 1));
}

IntList GameLivelyProp::GetSkinSelectIds() const {
    return handler() ? handler()->GetEventsParmsFromStart(147, 1) : IntList();
}

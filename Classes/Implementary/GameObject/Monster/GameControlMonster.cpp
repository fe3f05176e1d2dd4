/*
 * Turns touches into triggers, hits and throws, as the events in the monster's row choose. Either
 * the monster is held in state kOnTrigger and tested against its prop on each move, or, with event
 * 405, it stays put while a line is drawn to the partner of event 404. The blink action on the
 * monster's own node doubles as the mark that such a line has begun. The sign and end frames of a
 * hit are handled here if it has no target, and by the base class otherwise.
 */
#include "Implementary/GameObject/Monster/GameControlMonster.h"

#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "engine/base/Log.h"
#include "engine/render/Particles.h"
#include "engine/scene/Action.h"

namespace {

constexpr int kBlinkTag = 495748;

void Blink(Node* node) {
    constexpr float kSecs = 0.1f;
    // The tag keeps a second blink from being started on a node that already has one.
    if (!node || node->ActionByTag(kBlinkTag)) return;
    const Ref<Action> blink = RepeatForever(Together({Sequence({FadeTo(200, kSecs), FadeTo(255, kSecs)}),
                                                      Sequence({RotateTo(1, kSecs), RotateTo(-1, kSecs)})}));
    blink->SetTag(kBlinkTag);
    node->Run(blink);
}

void StopBlink(Node* node) {
    if (!node) return;
    node->StopActionsByTag(kBlinkTag);
    // The stopped action leaves the node at whatever tilt it had, up to one degree.
    node->SetRotation(0);
}

}  // namespace

void GameControlMonster::InitMonster(int type, Node* node, bool record) {
    GameOneHitMonster::InitMonster(type, node, record);
    RegisterTouchListener();
}

void GameControlMonster::AddReactions() {
    GameOneHitMonster::AddReactions();
    React<GameControlMonster>(
        this, {{400, &GameControlMonster::monster_on_hit_throw_into_prop},
               {402, &GameControlMonster::monster_ontouch_cause_onhit_ontrigger_keep_opposite},
               {404, &GameControlMonster::monster_onhit_cause_monster_onhit}});
}

// --- Touches

bool GameControlMonster::UserTouchBegin(int, Vec2 place) {
    constexpr int kOnTop = 100000;
    if (!ExistFsmEvent(5)) return false;
    PlaySound(kTriggerSound);
    // Event 402 replaces holding: the touch is spent on the hit or trigger, and the steps below
    // are skipped.
    if (ExistFsmEvent(402)) return HandleFsmEvent(402), true;
    if (IsOnActive()) {
        GoState(kOnTrigger);
        if (ExistFsmEvent(401)) GoZOrder(kOnTop);
    }
    // With event 405 the finger draws a line and holds nothing, hence the false at the end.
    if (!ExistFsmEvent(405)) return true;
    monster_locusmove_cause_blink(place);
    return false;
}

bool GameControlMonster::UserTouchMove(int, Vec2 place) {
    if (!ExistFsmEvent(6)) return false;
    if (ExistFsmEvent(405)) return monster_locusmove_replaceby_touchmove(place), false;
    if (IsOnTrigger()) HandleFsmEvent(400);
    return touchable();  // a thrown monster has left the finger
}

bool GameControlMonster::UserTouchEnd(int, Vec2) {
    if (!ExistFsmEvent(7)) return false;
    // The state and the z-order return in the callback, so the monster still counts as triggered
    // until TurnInitialPos runs it. A monster that has left kOnTrigger in the meantime isn't sent
    // back.
    if (IsOnTrigger())
        TurnInitialPos(WhileAlive(this, [this] {
            GoState(kActive);
            if (ExistFsmEvent(401)) GoInitialZOrder();
        }));
    monster_locusmove_cause_blinkstop();
    return false;  // nobody holds it any more
}

bool GameControlMonster::UserTouchCancelled(int finger, Vec2 place) { return UserTouchEnd(finger, place); }

void GameControlMonster::monster_on_hit_throw_into_prop() {
    GameProp* prop = LevelProps().Named(Parm(400, 1), "GameControlMonster event 400");
    if (prop && prop->GetObjAreaInWorld().Overlaps(GetObjAreaInWorld())) ThrowInto(prop);
}

void GameControlMonster::monster_ontouch_cause_onhit_ontrigger_keep_opposite() {
    IsOnHit() ? OnTrigger(nullptr) : OnHit(nullptr);
}

// --- Hits

bool GameControlMonster::OnHitMoment() {
    if (!GameOneHitMonster::OnHitMoment()) return false;
    HandleFsmEvent(404);
    return true;
}

void GameControlMonster::monster_onhit_cause_monster_onhit() {
    GameMonster* partner = Other(404);
    // Relies on the order of the state constants: a partner outside kActive to kOnTrigger is left
    // alone.
    if (partner && partner->state() >= kActive && partner->state() <= kOnTrigger) partner->OnHit(nullptr);
}

void GameControlMonster::LetPropHitMonster(int event) {
    if (!ExistFsmEvent(event)) return;
    const std::string name = "GameControlMonster event " + std::to_string(event);
    GameProp* prop = LevelProps().Named(Parm(event, 1), name);
    GameMonster* monster = LevelMonsters().Named(Parm(event, 2), name);
    if (prop && monster) prop->OnHit(monster);
}

void GameControlMonster::OnHitAtSignFrame() {
    if (target()) return GameOneHitMonster::OnHitAtSignFrame();
    LetPropHitMonster(403);
    LetPropHitMonster(406);
}

void GameControlMonster::OnHitAtEndFrame() {
    if (target()) return GameOneHitMonster::OnHitAtEndFrame();
    if (!ExistFsmEvent(100)) OnDone();
}

// --- The line to another monster

Particles* GameControlMonster::Trail() const {
    // The particles hang beside the monster under the same parent and are looked up by name on
    // each call. Lacking event 407 is normal and gives null silently, while a name that isn't
    // found is logged.
    if (!ExistFsmEvent(407) || !node() || !node()->Parent()) return nullptr;
    auto* trail = node()->Parent()->ChildAs<Particles>(Texts().str(Parm(407, 1)));
    if (!trail)
        LogFault("GameControlMonster event 407: no particles \"%s\"", Texts().str(Parm(407, 1)).c_str());
    return trail;
}

void GameControlMonster::monster_locusmove_cause_blink(Vec2 place) {
    GameMonster* partner = ExistFsmEvent(404) ? Other(404) : nullptr;
    // A line must start on the monster itself. Otherwise nothing blinks, and later moves of this
    // touch can't hit the partner.
    if (!partner || !GetObjAreaInWorld().Contains(place)) return;
    Blink(node());
    Blink(partner->node());
    if (Particles* trail = Trail()) {
        trail->SetPosition(trail->Parent()->FromWorld(place));
        trail->Show();
        trail->Restart();
    }
}

void GameControlMonster::monster_locusmove_replaceby_touchmove(Vec2 place) {
    if (Particles* trail = Trail()) trail->SetPosition(trail->Parent()->FromWorld(place));
    GameMonster* partner = ExistFsmEvent(404) ? Other(404) : nullptr;
    // Without the blink no line was begun, or it has already hit, so a finger passing over the
    // partner does nothing.
    if (!partner || !node()->ActionByTag(kBlinkTag) || !partner->GetObjAreaInWorld().Contains(place)) return;
    if (partner->state() < kActive || partner->state() > kOnTrigger) return;
    // Ending the line first removes the blink, so further moves over the partner don't hit it
    // again.
    monster_locusmove_cause_blinkstop();
    partner->OnHit(nullptr);
}

void GameControlMonster::monster_locusmove_cause_blinkstop() {
    if (!ExistFsmEvent(405)) return;
    StopBlink(node());
    if (const GameMonster* partner = ExistFsmEvent(404) ? Other(404) : nullptr) StopBlink(partner->node());
    if (Particles* trail = Trail()) {
        trail->StopEmission();
        trail->Hide();
    }
}

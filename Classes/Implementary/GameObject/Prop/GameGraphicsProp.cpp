/*
 * Turns the drag of a prop into strokes on the boards of monsters. A touch sets brush or eraser
 * and begins a stroke, GoPos() draws it on while the prop is in its hit state, and the end of the
 * touch closes it. Each step asks PaintedOnes() anew, so no pointer to a monster is kept between
 * touches.
 */
#include "Implementary/GameObject/Prop/GameGraphicsProp.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Monster/GameGraphicsMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "engine/base/Log.h"

// Lists the boards of event 310 before those of 317. An event with the parameters 7, 1, 3 gives
// monster 7, the eraser and picture 3; 310 names no picture, which leaves that at 0.
std::vector<GameGraphicsProp::Painted> GameGraphicsProp::PaintedOnes() const {
    std::vector<Painted> painted;
    if (!handler()) return painted;
    for (const int id : {310, 317})
        for (const IntList& event : handler()->GetEvents(id)) {
            GameMonster* named =
                LevelMonsters().Named(EntryOr0(event, 1), "GameGraphicsProp event " + std::to_string(id));
            if (auto* monster = dynamic_cast<GameGraphicsMonster*>(named))
                painted.push_back({monster, EntryOr0(event, 2) == 0, EntryOr0(event, 3)});
            else if (named)
                LogFault("GameGraphicsProp event %d: monster %d has no board", id, EntryOr0(event, 1));
        }
    return painted;
}

Vec2 GameGraphicsProp::Tip() const {
    const Rect area = GetObjAreaInWorld();
    return area.Origin() + area.Size() / 2;
}

void GameGraphicsProp::GoPos(Vec2 place) {
    GameHandlerProp::GoPos(place);
    if (!touching()) return;
    // Comes before the drawing, so that the stroke follows the place where the prop is held back
    // and not the finger.
    KeepInRange(GetObjAreaInWorld());
    if (!IsOnHit()) return;
    for (const Painted& one : PaintedOnes()) one.monster->DrawBoard(Tip());
}

bool GameGraphicsProp::UserTouchBegin(int finger, Vec2 place) {
    if (!GameHandlerProp::UserTouchBegin(finger, place)) return false;
    for (const Painted& one : PaintedOnes()) {
        // The mode has to be set before the stroke begins, as the same board may have been left in
        // the other one.
        one.monster->SetBrushOrEraser(one.brush);
        one.monster->BeginDrawing(Tip());
    }
    return true;
}

bool GameGraphicsProp::UserTouchMove(int finger, Vec2 place) {
    if (!GameHandlerProp::UserTouchMove(finger, place)) return false;
    // Looks for a target until the hit begins; from then on GoPos() does the work.
    if (state() == kControl) HandleCheckTarget();
    return !is_locked();
}

bool GameGraphicsProp::UserTouchEnd(int finger, Vec2 place) {
    if (!GameHandlerProp::UserTouchEnd(finger, place)) return false;
    for (const Painted& one : PaintedOnes()) one.monster->EndDrawing();
    return false;  // nobody holds it any more
}

bool GameGraphicsProp::OnTouchMoment() {
    if (!GameHandlerProp::OnTouchMoment()) return false;
    for (const Painted& one : PaintedOnes())
        if (one.picture != 0) one.monster->ChangeGraphicsBoard(one.picture, one.brush);
    return true;
}

void GameGraphicsProp::CollisionTargetComplete(GameNegativeObject* negative) {
    GameHandlerProp::CollisionTargetComplete(negative);
    const auto* monster = dynamic_cast<GameMonster*>(negative);
    PropTargetInfo* info = monster ? GetTargetInfo(*monster) : nullptr;
    // A monster whose hit isn't done stays an open target, and can be painted further.
    if (info && monster->info()->IsHitDone()) info->clear = true;
}

void GameGraphicsProp::ClearOverlayGraphics() {
    // Without event 319 the prop isn't locked either.
    if (!handler() || !handler()->ExistEventId(319)) return;
    for (const int id : handler()->GetEventsParm(319, 1))
        if (auto* monster = dynamic_cast<GameGraphicsMonster*>(
                LevelMonsters().Named(id, "GameGraphicsProp ClearOverlayGraphics")))
            monster->ClearBoardSlowly();
    Lock();
}

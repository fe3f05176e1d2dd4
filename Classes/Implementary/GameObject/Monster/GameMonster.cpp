/*
 * Turns the numbered events of a monster's table row into behaviour and runs its hits. InitMonster
 * has to come first, since row() is null without a record and many methods then do nothing or fall
 * back to the base. A hit passes through OnHitMoment and the frame reports of OnHitEvent, which
 * count it, tell the target prop and choose between done and idle. ThrowInto, LandIn and
 * OnCollisionRefused share thrown_, which marks a monster that has left its place for a prop.
 */
#include "Implementary/GameObject/Monster/GameMonster.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Dynamic/Core/Items/MonsterList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Monster/GameLivelyMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

void GameMonster::InitMonster(int type, Node* node, bool record) {
    type_ = type;
    // info_ is only a weak reference, so the record has to be kept alive elsewhere. With an
    // unknown type the monster is still bound, and row() returns null.
    info_ = PlayerLists::GetMonsterList()->monster(type);
    if (!info_) LogFault("GameMonster InitMonster: no record of monster %d", type);
    Bind(node, record);
}

// Both monsters then refer to the same record, so a hit counted on one counts for the other. Null,
// or an object that is no GameMonster, changes nothing.
void GameMonster::CopyFrom(const Object* other) {
    const auto* from = dynamic_cast<const GameMonster*>(other);
    if (!from) return;
    type_ = from->type_;
    info_ = from->info_;
    sleeping_ = from->sleeping_;
}

// --- Life

void GameMonster::Ready() {
    GameNegativeObject::Ready();
    // Makes the next StartAni play from the beginning instead of resuming.
    started_ = false;
    if (info_) info_->Reset();
    HandleFsmEvents({14, 21});
}

void GameMonster::Active() {
    GameNegativeObject::Active();
    StartAni(kIdleAni);
    // Event 20 is applied here and again at each loop of the idle animation, see OnIdleEvent.
    HandleFsmEvents({10, 12, 20});
    ShowArea({255, 0, 0, 102});
}

void GameMonster::Clear() {
    GameNegativeObject::Clear();
    info_ = {};
    type_ = -1;
}

// LandIn reads thrown_ again after prop->OnHit, so a monster that became active during that call
// is left where it is.
void GameMonster::EnterState(int state) {
    if (state == kActive) thrown_ = false;  // it stands in its place again
    GameNegativeObject::EnterState(state);
}

Rect GameMonster::GetObjAreaInWorld() const {
    if (!row() || row()->trigger_rect() == Rect{}) return GameNegativeObject::GetObjAreaInWorld();
    const Rect& area = row()->trigger_rect();
    // The rectangle is an offset from the monster's world position, scaled with it. With origin
    // (10, 20), size (30, 40), scale 2 and position (100, 100) the area is {120, 140, 60, 80}.
    const Vec2 corner = area.Origin() * initial_scale() + GetWorldPosAR(),
               size = area.Size() * initial_scale();
    return {corner.x, corner.y, size.x, size.y};
}

// --- What props ask

GameMonster* GameMonster::Other(int event) const {
    return LevelMonsters().Named(Parm(event, 1), "GameMonster event " + std::to_string(event));
}

// One active or triggered blocker is enough; a monster that is not found blocks nothing. The test
// for event 17 also makes sure that there is a row to read below.
bool GameMonster::CheckBlocked() const {
    if (!ExistFsmEvent(17)) return false;
    return std::ranges::any_of(row()->GetEventsParm(17, 1), [](int id) {
        const GameMonster* blocker = LevelMonsters().Named(id, "GameMonster CheckBlocked");
        return blocker && (blocker->IsOnActive() || blocker->IsOnTrigger());
    });
}

bool GameMonster::IsMonsterStateComplete(const GameProp*) const {
    return (ExistFsmEvent(101) && IsOnReady()) || IsOnDone();
}

bool GameMonster::IsPropCanTriggerMonster(const GameProp* prop) const {
    // Event 101 stores prop types plus one: a prop of type 4 matches parameter 5.
    return row() && row()->ExistEventParm(101, 1, prop->type() + 1);
}

// --- Meeting a prop

void GameMonster::TellProp(int moment) const {
    if (auto* prop = dynamic_cast<GameLivelyProp*>(target()))
        prop->PropOnHitComplete(static_cast<EGamePropOnHitTimeType>(moment));
}

bool GameMonster::OnHitMoment() {
    // The base decides first, so a refused hit makes no sound.
    if (!GameNegativeObject::OnHitMoment()) return false;
    PlaySound(kHitSound);
    return true;
}

bool GameMonster::OnTriggerMoment() {
    if (!GameNegativeObject::OnTriggerMoment()) return false;
    PlaySound(kTriggerSound);
    return true;
}

bool GameMonster::OnDoneMoment() {
    PlaySound(kDoneSound);
    return true;
}

void GameMonster::OnIdleEvent(int report) {
    if (report == kLooped) HandleFsmEvent(20);
}

void GameMonster::OnHitEvent(int report) {
    if (report == kHitStart) TellProp(kMonsterHitStart);
    if (report == kHitSign) OnHitAtSignFrame();
    if (report == kHitEnd) OnHitAtEndFrame();
}

void GameMonster::OnHitAtSignFrame() {
    // The hit has to be counted before IsHitDone is asked. If the row wants three hits, the first
    // two also call OnCollisionStop here, while the third lets the animation run on to its end.
    if (info_) info_->HitOnce();
    if (info_ && !info_->IsHitDone()) OnCollisionStop();
    OnCollisionComplete();
    HandleFsmEvent(120);
    TellProp(kMonsterHitSign);
}

void GameMonster::OnHitAtEndFrame() {
    // Without a record a single hit is enough. With hits still missing the monster goes back to
    // idle and waits for the next one.
    !info_ || info_->IsHitDone() ? OnDone() : OnIdle();
    TellProp(kMonsterHitEnd);
}

// --- Thrown into a prop

void GameMonster::ThrowInto(GameProp* prop) {
    constexpr float kSecs = 0.25f, kAbove = 200;
    // The node is tested first, so a monster without one is not marked as thrown. A second throw
    // during the flight is ignored.
    if (!node() || std::exchange(thrown_, true)) return;
    set_touchable(false);
    const Vec2 way = prop->GetWorldPosAR() - GetWorldPosAR();
    // Both moves run together, and only the sideways one is eased, which bends the path. A way of
    // (300, 200) becomes 300 sideways and 400 up, so the flight ends 200 above the prop.
    RunAction(Sequence({Together({MoveBy({way.x, 0}, kSecs, ExpoIn), MoveBy({0, way.y + kAbove}, kSecs)}),
                        Call([self = Weak<GameMonster>(this), prop = Weak<GameProp>(prop)] {
                            // Monster and prop may both disappear during the flight, hence the
                            // weak references. LandIn gets null if the prop is gone, and sends the
                            // monster back.
                            if (self) self->LandIn(prop.get());
                        })}));
}

void GameMonster::LandIn(GameProp* prop) {
    constexpr float kRetrySecs = 0.1f, kSinkSecs = 0.3f;
    constexpr int kOrder = 1000;
    if (!prop || !prop->node()) return OnCollisionRefused();
    // The prop is busy with a hit or another target, so the monster hangs above it and asks again
    // every 0.1 seconds.
    if (prop->IsOnHit() || prop->target())
        return RunLater(kRetrySecs, [this, prop = Weak<GameProp>(prop)] { LandIn(prop.get()); });
    // The world position is read before the parent changes and set again after it; otherwise the
    // monster would jump, as its own position is relative to the parent.
    const Vec2 place = GetWorldPosAR();
    node()->MoveUnder(prop->node(), kOrder);
    GoPosForWorld(place);
    prop->OnHit(this);
    // The hit may already have sent the monster back or made it active, and then it must not sink
    // into the prop.
    if (!thrown_) return;
    // A prop that did not take the monster as target, while the monster is neither hit, triggered
    // nor done, counts as a refusal.
    if (prop->target() != this && !IsOnHit() && !IsOnTrigger() && !IsOnDone()) return OnCollisionRefused();
    HandleFsmEvent(118);
    // The monster is now a child of the prop's node, so the goal is converted into that node's
    // space.
    RunAction(MoveTo(prop->node()->FromWorld(prop->GetWorldPosAR()), kSinkSecs));
}

void GameMonster::OnCollisionRefused() {
    // Does nothing for a monster that was not thrown, so a prop may call it without knowing, and a
    // second call has no effect.
    if (!node() || !std::exchange(thrown_, false)) return;
    const Vec2 place = GetWorldPosAR();
    // Ends a flight or sinking move that would pull against the way back.
    StopAll();
    SetInitialParent();
    GoPosForWorld(place);
    GoInitialZOrder();
    TurnInitialPos();
}

// --- Looks

int GameMonster::ani_id(Phase phase) const {
    if (!row()) return 0;
    // A phase not named here takes the animation of kDoneAni.
    const int kind = phase == kTriggerPhase  ? kTriggerAni
                     : phase == kIdlePhase   ? kIdleAni
                     : phase == kActionPhase ? kActionAni
                     : phase == kHitPhase    ? kHitAni
                                             : kDoneAni;
    return EntryOr0(row()->ani_ids(), kind);
}

void GameMonster::PlaySound(int kind) const {
    if (const EAudioId sound = row() ? EntryOr0(row()->sound_ids(), kind) : 0; sound > 0)
        Sounds().PlayEffect(sound);
}

void GameMonster::StartAni(AniKind kind, bool reversed) {
    constexpr int kWrap = 10;
    const int ani = row() ? EntryOr0(row()->ani_ids(), kind) : 0;
    // Number 0 means no animation; visibility and started_ then stay as they were.
    if (ani == 0) return;
    SetVisible(true);
    // A reversed start sets the flag too, so the next forward start resumes instead of playing
    // anew.
    const bool goes_on = std::exchange(started_, true);
    if (reversed)
        PlayReverseAni(ani, kWrap);
    else if (goes_on)
        ResumeAni();
    else
        PlayAni(ani);
}

// Leaves started_ set, so that StartAni resumes; OnStopAni clears it and forces a fresh start.
void GameMonster::EndAni() { started_ ? PauseAni() : StopAni(); }

void GameMonster::OnStopAni() {
    StopAni();
    started_ = false;
}

void GameMonster::RefreshImgRes(int res) {
    const StaticRes* picture = res == -1 ? nullptr : FindRes(res);
    // Comes before the check, so a monster that event 12 made see-through shows again even if no
    // picture is found.
    SetOpacity(255);
    if (!picture) return LogFault("GameMonster RefreshImgRes: no picture %d", res);
    if (ImageView* image = image_node()) image->SetFile(picture->file());
}

void GameMonster::RefreshImgResEvent(int index) {
    // Parameters count from 1, so index 0 reads parameter 1.
    if (ExistFsmEvent(18)) RefreshImgRes(Parm(18, index + 1));
}

void GameMonster::RefreshAniResForEvent(int index) {
    // Kept even without a row, because GameSpineSlotMonster chooses its attachment by it.
    resource_index_ = index;
    if (!row()) return;
    // The row may list event 19 once for each bone. Entry 1 is the bone and pictures start at
    // entry 2: with four entries index 1 reads entry 3, while index 2 leaves the bone alone.
    for (const IntList& event : row()->GetEvents(19))
        if (index >= 0 && static_cast<int>(event.size()) > index + 2)
            RefreshAniRes(Texts().str(event[1]), EntryOr0(event, index + 2));
}

// --- Reactions

void GameMonster::AddReactions() {
    React<GameMonster>(this, {{10, &GameMonster::event_monster_ani_on_touch},
                              {16, &GameMonster::event_monster_refresh_monster_img},
                              {20, &GameMonster::event_monster_adjust_bone_pos},
                              {21, &GameMonster::event_monster_replace_bone_res}});
    // Asks the row when the event fires, not when the reaction is added, so a row that was bound
    // or copied later counts.
    const auto react = [this](int id, std::function<void()> run) {
        React(id, [this, id, run = std::move(run)] {
            if (ExistFsmEvent(id)) run();
        });
    };
    react(11, [this] { SetVisible(false); });
    react(12, [this] { SetOpacity(0); });
    react(13, [this] { SetVisible(true); });
    react(14, [this] { RefreshAniRes(Texts().str(Parm(14, 1)), Parm(14, 2)); });
    react(15, [this] { CopyFrom(Other(15)); });
}

void GameMonster::event_monster_ani_on_touch() {
    // The event may be listed for several bones, and each gets its own listener.
    for (const int text : row()->GetEventsParm(10, 1)) RegisterTouchListener(Texts().str(text));
    set_touchable(true);
}

void GameMonster::event_monster_refresh_monster_img() {
    if (GameMonster* other = Other(16)) other->RefreshImgRes(Parm(16, 2));
}

void GameMonster::event_monster_adjust_bone_pos() {
    constexpr Vec2 kFirst{150, 150}, kRay{300, 150};
    const std::string bone = Texts().str(Parm(20, 1));
    if (!armature()) return;
    if (!armature()->HasBone(bone))
        LogFault("GameMonster event_monster_adjust_bone_pos: no bone \"%s\"", bone.c_str());
    armature()->MoveBone(bone, kFirst);
    armature()->MoveBone("ray_line_left", kRay);
}

void GameMonster::event_monster_replace_bone_res() {
    const std::string bone = Texts().str(Parm(21, 1));
    if (!armature() || !armature()->HasBone(bone))
        return LogFault("GameMonster event 21: no bone \"%s\"", bone.c_str());
    const IntList event = row()->GetEventsParms(21);
    // Entry 2 becomes display 0, entry 3 display 1. A picture that is not found is skipped without
    // shifting the numbers of the others.
    for (int i = 2; i < static_cast<int>(event.size()); ++i)
        if (const StaticRes* picture = FindRes(EntryOr0(event, i)))
            armature()->SetDisplay(bone, Make<Sprite>(picture->file()), i - 2);
}

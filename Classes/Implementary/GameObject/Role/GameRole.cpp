/*
 * Plays a role's animations and sounds and keeps track of which kind is running in `kind_`.
 * InitRole comes first, since without a role AniId gives 0 and no sound is played. Single
 * animations go through Begin, which cancels scheduled actions, and then Play; React adds the
 * sound. Chains start with BeginChain, hand the whole sequence to the spine player and move
 * `kind_` along with timers.
 */
#include "Implementary/GameObject/Role/GameRole.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/RoleCharacterTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace {

constexpr int kRestTag = 1;

RoleInfo* FindRole(int id) {
    RoleInfo* role = PlayerLists::GetRoleList()->role(id);
    if (!role) LogFault("there is no role %d", id);
    return role;
}

int Priority(ERoleAni kind) {
    // Indexed by ERoleAni, so a new kind needs its number at the same place. Timeout, at index 4,
    // has 6 and so outranks FoodFinish with 4 and MissionFinish with 5.
    constexpr int kPriorities[] = {0, 1, 2, 3, 6, 4, 5, 7, 8, 9};
    return kind == RoleAniNone ? -1 : kPriorities[kind];
}

}  // namespace

// --- Who it is

RoleInfo* GameRole::InitRole(EGameRoleType type) {
    role_type_ = type;
    // Types count from 0 and ids from 1: type 4 is role 5. An unknown role leaves `role_info_`
    // null.
    return role_info_ = FindRole(type + 1);
}

RoleInfo* GameRole::InitRole(EGameRoleType type, Node* figure) {
    InitObj(figure);
    InitRole(type);
    Ready();
    return role_info_;
}

Skeleton* GameRole::CreateSpineAni(int ani_id, Node* parent, bool cached, bool bind) {
    // Calls the base version on purpose of scope: GameRole::Clear would also wipe the role and
    // kind that CreateSpineAniForRole has just set.
    if (node()) GameAniEventObject::Clear();
    Skeleton* figure = ani_id == 0
                           ? nullptr
                           : SpineTools::SharedSpineTools()->AddAnimationAndPlay(ani_id, parent, {}, cached);
    if (figure && bind) InitSpineObj(figure);
    return figure;
}

Skeleton* GameRole::CreateSpineAniForRole(int role_id, Node* parent, bool cached) {
    InitRole(role_id - 1);
    kind_ = RoleAniIdle;
    return CreateSpineAni(AniId(RoleAniIdle), parent, cached, true);
}

Skeleton* GameRole::CreateSpineAniForCharacterId(int character_id, Node* parent, bool cached) {
    const RoleCharacter* character =
        RoleCharacterTbl::SharedRoleCharacterTbl()->static_role_character(character_id);
    if (!character) LogFault("there is no character %d", character_id);
    return CreateSpineAniForCharacter(character, parent, cached);
}

// A character's "RoleID" is the role's id plus 1.
Skeleton* GameRole::CreateSpineAniForCharacter(const RoleCharacter* character, Node* parent, bool cached) {
    // The role is looked up only for its idle animation. `role_info_` isn't set here, so the later
    // role animations still need InitRole.
    const RoleInfo* role = character ? FindRole(character->role_id() - 1) : nullptr;
    return CreateSpineAni(role ? role->ani_id(RoleAniIdle) : 0, parent, cached, true);
}

void GameRole::Clear() {
    role_type_ = -1;
    role_info_ = nullptr;
    kind_ = RoleAniNone;
    GameAniEventObject::Clear();
}

void GameRole::CopyFrom(const Object* other) {
    GameAniEventObject::CopyFrom(other);
    const auto* from = dynamic_cast<const GameRole*>(other);
    if (!from) return;
    // Only the identity is copied. The running kind and the pending greeting stay those of this
    // object.
    role_type_ = from->role_type_;
    role_info_ = from->role_info_;
}

// --- Playing

int GameRole::AniId(ERoleAni kind) const { return role_info_ ? role_info_->ani_id(kind) : 0; }
// The comparison is strict, so a kind doesn't outrank itself. With nothing running the priority is
// -1, and even Idle passes.
bool GameRole::CheckRoleAniPriority(ERoleAni kind) const { return Priority(kind_) < Priority(kind); }

float GameRole::Secs(ERoleAni kind, float given) const {
    return given > 0 ? given : SpineTools::SharedSpineTools()->GetAnimationDuration(spine_ani(), AniId(kind));
}

Callback GameRole::AsAction(Callback run) {
    if (!run) return {};
    // The animation's event only queues an action, so the callback is free to start another
    // animation. The weak pointer covers a role that is gone before the event comes.
    return [self = Weak<GameRole>(this), run = std::move(run)] {
        if (self) self->RunLater(0, run);
    };
}

void GameRole::Play(ERoleAni kind, bool loop, Callback on_complete, bool reset) {
    const Callback complete = AsAction(std::move(on_complete));
    if (armature()) {
        GameAniObject::PlayAni(AniId(kind), [complete](Armature::Event event) {
            // Every armature event but Start counts as an end, so a looping animation can call
            // back repeatedly.
            if (event != Armature::Event::Start) Run(complete);
        });
        return;
    }
    StopSpine();
    if (!PlaySpine(AniId(kind), {.complete = complete}, loop, reset) && !loop) Run(complete);
}

// Also drops what the previous animation had scheduled.
void GameRole::Begin(ERoleAni kind) {
    // Must be set before the sound is asked for, as PlayAudioFromAni ignores a kind that isn't the
    // running one.
    kind_ = kind;
    GameObject::StopAll();
}

void GameRole::React(ERoleAni kind, bool loop, Callback on_complete) {
    Begin(kind);
    Play(kind, loop, std::move(on_complete), kind != RoleAniMissionFinish);
    PlayAudioFromAni(kind);
}

void GameRole::ReactThenIdle(ERoleAni kind, Callback done) {
    PlayRoleAni(kind, false, std::move(done), true);
}

void GameRole::PlayRoleAni(ERoleAni kind, bool loop, Callback done, bool back_to_idle) {
    React(kind, loop, [=, this] {
        // Idle starts before `done` runs, so an animation started by `done` replaces it. The other
        // way round, idle would cut that animation off.
        if (!loop && back_to_idle) RoleIdleAniLoop();
        Run(done);
    });
}

void GameRole::PlayAudioFromAni(ERoleAni kind) {
    if (kind != kind_ || kind == RoleAniNone || !role_info_) return;
    // RoleOnEnter sets the flag and the first idle sound uses it up, so later returns to idle stay
    // silent.
    if (kind == RoleAniIdle && !std::exchange(greeting_due_, false)) return;
    Sounds().PlayEffect(role_info_->static_role()->audio_id(kind));
}

// --- Standing

void GameRole::RoleIdleAniLoop() {
    Begin(RoleAniIdle);
    Play(RoleAniIdle, true, {});
}

void GameRole::IdleWith(const Mood& mood) {
    RoleIdleAniLoop();
    const float round = Secs(RoleAniIdle);
    // With no duration the wait would be 0 and the gestures would follow each other without pause,
    // so the role just stands.
    if (round <= 0) return;
    // For an idle round of 2 seconds and a mood of 1 to 2 rounds, the gesture comes after 2 or 4
    // seconds.
    RunLater(round * static_cast<float>(Random::Get().Int(mood.least_rounds, mood.most_rounds)),
             [this, mood] {
                 const ERoleAni gesture =
                     mood.gestures[Random::Get().Int(0, static_cast<int>(mood.gestures.size()) - 1)];
                 // Play leaves `kind_` at Idle, so the gesture makes no sound and still counts as
                 // standing. Its end starts the next wait; Begin for another animation breaks the
                 // cycle.
                 Play(gesture, false, [this, mood] { IdleWith(mood); });
             });
}

void GameRole::RoleOnIdleWithExpression() {
    IdleWith({1, 2, {RoleAniExpression}});
    PlayAudioFromAni(RoleAniIdle);
}

void GameRole::RoleOnIdleWithHappy() {
    IdleWith({2, 3, {RoleAniExpression, RoleAniFoodFinish, RoleAniMissionFinish}});
}
void GameRole::RoleOnIdleWithUnhappy() { IdleWith({2, 5, {RoleAniUnhappy}}); }
void GameRole::RoleOnIdleWithAngry() { IdleWith({2, 5, {RoleAniAngry}}); }

void GameRole::CheckRoleRest() {
    constexpr float kSecs = 20;
    if (node()) node()->StopActionsByTag(kRestTag);
    RunLater(
        kSecs,
        [this] {
            if (Runtime().IsGamePlayScreen() && IsCurRoleAniIdle()) CheckRoleRest();
        },
        kRestTag);
}

// --- Reactions

void GameRole::RoleOnEnter() {
    greeting_due_ = true;
    React(RoleAniEnter, true);
}

void GameRole::RoleOnUnhappy(Callback each_round) {
    // A repeated call must not restart the loop, or calls in every frame would hold it at its
    // start. The new callback is dropped and the first one stays.
    if (kind_ != RoleAniUnhappy) React(RoleAniUnhappy, true, std::move(each_round));
}

void GameRole::RoleOnAngry(Callback each_round) {
    if (kind_ == RoleAniAngry) return;
    // Skips React, so this loop is silent. RoleOnMissionMistake does play the angry sound, through
    // ReactThenIdle.
    Begin(RoleAniAngry);
    Play(RoleAniAngry, true, std::move(each_round));
}

void GameRole::RoleOnTimeout(Callback done) {
    React(RoleAniTimeout, false, [this, done = std::move(done)] {
        // Comes before `done` for the same reason as in PlayRoleAni: what `done` starts must win.
        RoleOnAngry();
        Run(done);
    });
}

// --- Chains

bool GameRole::BeginChain(ERoleAni first) {
    // Chains exist only for spine figures. For others the callers return at once, and nothing is
    // changed.
    if (!spine_ani()) return false;
    Begin(first);
    StopSpine();
    PlayAudioFromAni(first);
    return true;
}

void GameRole::SwitchKindLater(float secs, ERoleAni to) {
    RunLater(secs, [this, to] {
        // Set directly, because Begin would stop the scheduled actions, including the second
        // switch of a chain of three.
        kind_ = to;
        PlayAudioFromAni(to);
    });
}

void GameRole::PlayMixRoleAni(ERoleAni first, ERoleAni second, bool mix, float delay, bool loop_second) {
    if (!BeginChain(first)) return;
    const Callback back = loop_second ? Callback() : AsAction([this] { RoleIdleAniLoop(); });
    PlayMixSpine(AniId(first), AniId(second), mix, delay, loop_second, {.complete = back});
    // A delay above 0 sets the moment of the switch; at 0 it is the full length of the first
    // animation.
    SwitchKindLater(Secs(first, delay), second);
}

void GameRole::PlayMix3RoleAni(ERoleAni first, ERoleAni second, ERoleAni third, SpineTools::Chain3 chain,
                               bool loop) {
    if (!BeginChain(first)) return;
    const Callback after = AsAction(
        [=, this] { loop ? PlayMix3RoleAni(first, second, third, chain, loop) : RoleIdleAniLoop(); });
    PlayMix3Spine(AniId(first), AniId(second), AniId(third), chain, SpineEvents{.complete = after});
    const float first_secs = Secs(first, chain.delay_second);
    SwitchKindLater(first_secs, second);
    // Counted from the start of the chain. If the first takes 2 seconds with no delay and
    // `delay_third` is 1.5, the kinds change at 2 and 3.5 seconds.
    SwitchKindLater(first_secs + Secs(second, chain.delay_third), third);
}

void GameRole::PlayMixBackRoleAni(ERoleAni first, ERoleAni second, bool mix, bool mix_back, float delay,
                                  bool loop) {
    if (!BeginChain(first)) return;
    const Callback again =
        loop ? AsAction([=, this] { PlayMixBackRoleAni(first, second, mix, mix_back, delay, loop); })
             : Callback();
    PlayMixBackSpine(AniId(first), AniId(second), mix, mix_back, delay, {.complete = again});
    SwitchKindLater(Secs(first, delay), second);
    // The chain ends on its first animation, so the kind goes back too: with lengths of 2 and 1
    // seconds and no delay, it changes at 2 and returns at 3.
    SwitchKindLater(Secs(first, delay) + Secs(second), first);
}

// --- Touching it

ERoleBoundingBoxType GameRole::SelectBoundingBox(Vec2 point) const {
    return IsSlotConsit(point, GetSlotName(RoleBoxCollision)) ? RoleBoxCollision : RoleBoxNone;
}

// The square around the figure's head. `kSide` and `kHeight` are in the figure's own units, before scaling.
Rect GameRole::GetObjAreaInWorld() const {
    constexpr float kSide = 800, kHeight = 1240;
    if (!spine_ani()) return GameAniEventObject::GetObjAreaInWorld();
    // At scale 0.5 the square is 400 wide and its centre lies 620 above the figure's position, so
    // the lower edge is at 420.
    const Vec2 size = node()->Scale() * kSide,
               corner = GetWorldPos() + Vec2{0, kHeight * node()->Scale().y} - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}

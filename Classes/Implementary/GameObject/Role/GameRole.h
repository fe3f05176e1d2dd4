// A character on the screen: turns what happens to it into an animation of its figure, with the sound of the
// same kind. A later animation replaces the running one, whose callback then never comes.
//
// Callbacks run as actions of the figure, never from inside its animation's events. If a skeleton lacks an
// animation that would play once, the callback runs all the same.
#pragma once

#include "Implementary/GameObject/GameAniEventObject.h"

class RoleCharacter;
class RoleInfo;

// The places in a role's lists of animations and sounds.
enum ERoleAni {
    RoleAniNone = -1,
    RoleAniIdle,
    RoleAniExpression,
    RoleAniUnhappy,
    RoleAniAngry,
    RoleAniTimeout,
    RoleAniFoodFinish,
    RoleAniMissionFinish,
    RoleAniEnter,
    RoleAniSuccessExit,
    RoleAniFailedExit
};
enum ERoleBoundingBoxType { RoleBoxNone = -1, RoleBoxCollision };
using EGameRoleType = int;  // a role's id less 1; -1: none

class GameRole : public GameAniEventObject {
public:
    GameRole() : GameAniEventObject(kRole) {}
    static Ref<GameRole> Create() { return Make<GameRole>(); }

    // --- Who it is, and its figure. `cached`: the figure is read once and kept.
    RoleInfo* InitRole(EGameRoleType type);
    RoleInfo* InitRole(EGameRoleType type, Node* figure);  // hidden until GoActive
    RoleInfo* role_info() const { return role_info_; }
    EGameRoleType role_type() const { return role_type_; }
    void GoReady() { Ready(); }
    void GoActive() { Active(); }
    Skeleton* CreateSpineAni(int ani_id, Node* parent, bool cached, bool bind);
    Skeleton* CreateSpineAniForRole(int role_id, Node* parent, bool cached);
    Skeleton* CreateSpineAniForCharacterId(int character_id, Node* parent, bool cached);
    Skeleton* CreateSpineAniForCharacter(const RoleCharacter* character, Node* parent, bool cached);

    bool IsCurRoleAni(ERoleAni kind) const { return kind_ == kind; }
    bool IsCurRoleAniIdle() const { return IsCurRoleAni(RoleAniIdle); }
    bool CheckRoleAniPriority(ERoleAni kind) const;  // whether `kind` matters more than the running animation

    // --- Standing. The functions with a mood add a gesture now and then.
    void RoleIdleAniLoop();
    void RoleOnIdleWithExpression();
    void RoleOnIdleWithHappy();
    void RoleOnIdleWithUnhappy();
    void RoleOnIdleWithAngry();
    void CheckRoleRest();

    // --- Walking
    void RoleOnEnter();
    void RoleOnSuccessExit() { React(RoleAniSuccessExit, true); }
    void RoleOnFailedExit() { React(RoleAniFailedExit, true); }

    // --- Reactions. Unhappy and Angry loop, call back after each round, and may be called in every frame.
    void RoleOnUnhappy(Callback each_round = {});
    void RoleOnAngry(Callback each_round = {});
    void RoleOnFoodFinish(Callback done) { React(RoleAniFoodFinish, false, std::move(done)); }
    void RoleOnMissionFinish(Callback done) { ReactThenIdle(RoleAniMissionFinish, std::move(done)); }
    void RoleOnMissionMistake(Callback done) { ReactThenIdle(RoleAniAngry, std::move(done)); }
    void RoleOnTimeout(Callback done);  // the role stays angry afterwards

    // --- Any animation, and chains of them, see SpineTools. A delay of 0 waits for the animation's end.
    void PlayRoleAni(ERoleAni kind, bool loop, Callback done = {}, bool back_to_idle = true);
    void PlayMixRoleAni(ERoleAni first, ERoleAni second, bool mix, float delay, bool loop_second);
    void PlayMix3RoleAni(ERoleAni first, ERoleAni second, ERoleAni third, SpineTools::Chain3 chain,
                         bool loop);
    void PlayMixBackRoleAni(ERoleAni first, ERoleAni second, bool mix, bool mix_back, float delay, bool loop);
    void PlayAudioFromAni(ERoleAni kind);  // only while the figure plays `kind`

    // --- Touching it
    static std::string GetSlotName(ERoleBoundingBoxType box) {
        return box == RoleBoxCollision ? "collision" : "";
    }
    ERoleBoundingBoxType SelectBoundingBox(Vec2 point) const;
    Rect GetObjAreaInWorld() const override;

    void Clear() override;
    void CopyFrom(const Object* other) override;

private:
    // After so many rounds of standing, the role makes one of the gestures.
    struct Mood {
        int least_rounds, most_rounds;
        std::vector<ERoleAni> gestures;
    };
    int AniId(ERoleAni kind) const;
    float Secs(ERoleAni kind, float given = 0) const;
    Callback AsAction(Callback run);
    void Play(ERoleAni kind, bool loop, Callback on_complete, bool reset = true);
    void Begin(ERoleAni kind);
    void React(ERoleAni kind, bool loop, Callback on_complete = {});
    void ReactThenIdle(ERoleAni kind, Callback done);
    void IdleWith(const Mood& mood);
    bool BeginChain(ERoleAni first);
    void SwitchKindLater(float secs, ERoleAni to);

    EGameRoleType role_type_ = -1;
    RoleInfo* role_info_ = nullptr;
    ERoleAni kind_ = RoleAniNone;
    bool greeting_due_ = false;  // the idle sound is played once for each arrival
};

/*
 * Relays an armature's movement and frame events to stored callbacks. A play started here first
 * goes to GameAniObject, which connects frame events and clears the movement hook; HearMovements
 * then sets that hook anew. Events come back through the two virtual listeners, whose defaults
 * hand them to MovementEventHandle and FrameEventHandle.
 */
#include "Implementary/GameObject/GameAniEventObject.h"

void GameAniEventObject::InitAniEventObj(Armature* armature, const std::string& bone, bool record) {
    InitAniObj(armature, record);
    RegisterTouchListener(bone);
}

void GameAniEventObject::InitAniEventObj(Armature* armature, const std::string& bone, int ani_id,
                                         bool record) {
    InitAniObj(armature, ani_id, record);
    RegisterTouchListener(bone);
}

bool GameAniEventObject::PlayAni(const AniRef& movement) {
    const bool plays = GameAniObject::PlayAni(movement);
    HearMovements();
    return plays;
}

bool GameAniEventObject::PlayAni(int first, int second) {
    const bool plays = GameAniObject::PlayAni(first, second, {});
    HearMovements();
    return plays;
}

// Has to run after the base PlayAni, which resets on_movement. The weak pointer covers an armature
// that outlives this object.
void GameAniEventObject::HearMovements() {
    if (!armature()) return;
    armature()->on_movement = [self = Weak<GameAniEventObject>(this)](Armature* figure, Armature::Event event,
                                                                      const std::string& movement) {
        if (self) self->AnimationMovementEventCallback(figure, event, movement);
    };
}

bool GameAniEventObject::PlayMovementEventAni(int id, OnMovement callback) {
    const AniRef movement = id;
    // The movement's name is stored as the filter, so an unknown id leaves the earlier name and
    // callback in place.
    if (movement.known && callback) SetEventMovementInfo({movement.name, std::move(callback)});
    return PlayAni(movement);
}

bool GameAniEventObject::PlayFrameEventAni(int id, OnFrameEvent callback) {
    if (callback) SetEventFrameInfo(std::move(callback));
    return PlayAni(id);
}

// No hook is set here: resuming relies on the ones left by the last successful play.
bool GameAniEventObject::ResumeFrameEventAni(OnFrameEvent callback) {
    if (callback) SetEventFrameInfo(std::move(callback));
    return ResumeAni();
}

// This and FrameEventHandle call a copy: the callback may replace itself.
void GameAniEventObject::MovementEventHandle(Armature::Event event, const std::string& movement) {
    if (const OnMovement callback = movement_.callback; callback && movement == movement_.name)
        callback(event);
}

void GameAniEventObject::FrameEventHandle(const std::string& name) {
    if (const OnFrameEvent callback = on_frame_) callback(name);
}

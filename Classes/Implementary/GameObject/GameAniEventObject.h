// A level object that passes its armature's events on to two callbacks: one gets the events of one movement,
// the other gets frame events. Each callback stays until it is replaced.
#pragma once

#include "Implementary/GameObject/GameControlObject.h"

struct AniEventMovementInfo {
    std::string name;
    AnimationTools::OnMovement callback;
};

class GameAniEventObject : public GameControlObject {
public:
    using GameControlObject::GameControlObject;

    void InitAniEventObj(Armature* armature, bool record = true) { InitAniObj(armature, record); }
    // The object is touched at `bone`.
    void InitAniEventObj(Armature* armature, const std::string& bone, bool record);
    void InitAniEventObj(Armature* armature, const std::string& bone, int ani_id, bool record);

    bool PlayAni(const AniRef& movement);
    bool PlayAni(int first, int second);
    // An empty callback keeps the earlier one.
    bool PlayMovementEventAni(int id, OnMovement callback);
    bool PlayFrameEventAni(int id, OnFrameEvent callback);
    bool ResumeFrameEventAni(OnFrameEvent callback);

    void SetEventMovementInfo(AniEventMovementInfo info) { movement_ = std::move(info); }
    void SetEventFrameInfo(OnFrameEvent callback) { on_frame_ = std::move(callback); }
    void MovementEventHandle(Armature::Event event, const std::string& movement);
    void FrameEventHandle(const std::string& name);

    virtual void AnimationMovementEventCallback(Armature*, Armature::Event event,
                                                const std::string& movement) {
        MovementEventHandle(event, movement);
    }
    void AnimationFrameEventListener(const std::string&, const std::string& name, int, int) override {
        FrameEventHandle(name);
    }

private:
    void HearMovements();

    AniEventMovementInfo movement_;
    OnFrameEvent on_frame_;
};

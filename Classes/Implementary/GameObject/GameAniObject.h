// A level object that plays animations: its node is an armature or a skeleton, or has a layout's timeline.
// Functions for a kind of node that it doesn't have do nothing, and return false.
#pragma once

#include <string>

#include "Implementary/GameObject/GameObject.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/SpineTools.h"
#include "engine/layout/Timeline.h"

class StaticRes;

class GameAniObject : public GameObject {
public:
    using GameObject::GameObject;
    using OnMovement = AnimationTools::OnMovement;
    using OnFrameEvent = std::function<void(const std::string& name)>;

    void InitAniObj(Armature* armature, bool record = true) { InitObj(armature, record); }
    void InitAniObj(Armature* armature, int ani_id, bool record);  // and plays `ani_id`
    void InitSpineObj(Skeleton* skeleton, bool record = true);
    void InitEditorAni(Node* node, const std::string& file, bool record = true);
    void InitEditorAni(Node* node, int ani_id, bool record = true);

    Armature* armature() const;
    Skeleton* spine_ani() const;
    Timeline* action_tl() const { return timeline_.get(); }
    bool IsEditorAni() const { return action_tl() != nullptr; }

    // --- Armatures. Playing an animation also makes the object visible.
    bool PlayAni(const AniRef& movement, OnMovement on_movement = {});
    // Plays `first` if the figure has both animations, otherwise `second`.
    bool PlayAni(int first, int second, OnMovement on_movement);
    bool PlayAniOnce(int id);  // then hides the object
    // With `wrap` 0, starts at the last frame; with -1, as far before it as the frame shown now is from the
    // first. Any other `wrap` starts later than -1 does, by the number of the shown frame modulo `wrap`.
    bool PlayReverseAni(int id, int wrap);
    bool PlayAniPauseToStart(int id);
    bool PlayGoToAniLastFrame(int id);
    bool IsPlayAni() const;
    bool IsPlayAni(int id) const;
    bool IsPauseAni() const;
    bool IsPauseAni(int id) const;
    bool IsCurrentAni(int id) const;
    virtual void AnimationFrameEventListener(const std::string& bone, const std::string& name, int frame,
                                             int shown_frame) {}

    // --- Armatures and skeletons
    void PauseAni();
    bool ResumeAni();
    void StopAni();
    void ShowAni() { SetVisible(true); }
    void HideAni() { SetVisible(false); }

    // --- What the bones of an armature show
    void SetAniBoneVisible(const std::string& bone, bool visible);
    void RefreshAniRes(const std::string& bone, int display);
    // `by_name`: the picture's file names one of the bone's own displays.
    void ChangeAniRes(const std::string& bone, int res_id, bool by_name = false);
    void ChangeAniRes(const std::string& bone, const StaticRes* res, bool by_name = false);
    void ChangeAniRes(const std::string& bone, const std::string& file, bool by_name = false);
    void RemoveAniRes(const std::string& bone);
    Sprite* GetBone(const std::string& bone) const;
    Rect GetBoneArea(const std::string& bone) const;
    Rect GetBoneAreaInWorld(const std::string& bone) const;

    // --- Skeletons, see SpineTools
    bool PlaySpine(const AniRef& ani, const SpineEvents& events = {}, bool loop = true, bool reset = true);
    bool PlaySpine(const AniRef& first, const AniRef& second, float delay, const SpineEvents& events = {});
    bool PlayMixSpine(const AniRef& first, const AniRef& second, bool mix, float delay, bool loop_second,
                      const SpineEvents& events = {});
    bool PlayMix2Spine(const AniRef& first, const AniRef& second, bool mix, float delay, bool loop_second,
                       const SpineEvents& events = {});  // plays `first` only once
    bool PlayMix3Spine(const AniRef& first, const AniRef& second, const AniRef& third,
                       const SpineTools::Chain3& chain, const SpineEvents& events);
    bool PlayMix3Spine(const AniRef& first, const AniRef& second, const AniRef& third,
                       const SpineTools::Chain3& chain, const SpineTools::After3& after);
    bool PlayMixBackSpine(const AniRef& first, const AniRef& second, bool mix, bool mix_back, float delay,
                          const SpineEvents& events = {});
    void StopSpine();
    void RefreshSpineSlotAttachment(const std::string& slot, const std::string& attachment);
    void RefreshSpineSkin(int formation, int res_id) { RefreshSpineSkin(spine_ani(), formation, res_id); }
    static void RefreshSpineSkin(Skeleton* skeleton, int formation, int res_id);
    void ReleaseSpineSkin(int formation);

    // --- The timeline: all of it, a range, or what a row of the animation table names
    void PlayEditorAction(bool loop, Callback on_last = {}, OnFrameEvent on_event = {});
    void PlayEditorAction(const std::string& range, bool loop, Callback on_last = {},
                          OnFrameEvent on_event = {});
    void PlayEditorAction(const char*, Callback = {}) = delete;  // a text would be taken for `loop`
    void PlayEditorAction(int ani_id, bool loop, Callback on_last = {}, OnFrameEvent on_event = {});
    void GoToEditorAction(int frame);
    void GoToEditorAction(const std::string& range, int frame = 0);  // `frame`: used if `range` is missing
    void StopEditorAction();
    bool IsEditorActionPlaying() const { return timeline_ && timeline_->Playing(); }
    bool IsEditorActionDone() const { return timeline_ && timeline_->Done(); }

    void StopAll() override;
    void Clear() override;
    void CopyFrom(const Object* other) override;  // without the timeline
    Rect GetObjArea() const override;
    Rect GetObjAreaInWorld() const override;

private:
    // Runs `play`. Unless that fails, the armature's frame events go to this object.
    bool StartAni(const std::function<bool(Armature*)>& play);
    Node* BoneDisplay(const std::string& bone) const;

    Ref<Timeline> timeline_;
};

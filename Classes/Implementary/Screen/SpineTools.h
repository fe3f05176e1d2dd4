// Figures with a skeleton: guests and hosts, mascots, effects. Makes them, plays animations one after the
// other, and changes what single slots show.
//
// - A new figure is hidden until it plays something. Place (0, 0) is the parent's anchor.
// - `mix` blends into the next animation over 0.15 of the previous one's length.
// - Playing returns false if an animation is unknown, or if the game is exiting.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "Implementary/Data/Static/Assets/AniRef.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Node;
class Skeleton;
struct Bone;
struct BoneSlot;

// Callbacks for the events of a playing animation. An empty callback leaves the figure's earlier one in
// place.
struct SpineEvents {
    Callback start, end, complete;  // complete: at the end of each loop
    std::function<void(const std::string& name)> event;
};

class SpineTools {
public:
    static SpineTools* SharedSpineTools();
    static void PurgeSpineTools();
    void Stop() { stopped_ = true; }
    void Start() { stopped_ = false; }

    // --- New figures. `cached`: read once, and kept for the next ones.
    Ref<Skeleton> CreateAnimation(int id, bool cached);  // on no node yet, and not hidden
    Skeleton* AddAnimation(int id, Node* parent, Vec2 place = {}, bool cached = false);
    Skeleton* AddAnimation(const std::string& file, const std::string& atlas, Node* parent, int tag,
                           Vec2 place = {}, bool cached = false);
    Skeleton* AddAnimationAndPlay(int id, Node* parent, Vec2 place = {}, bool cached = false);
    Skeleton* AddAnimationAndPlay(const std::string& file, const std::string& atlas, const std::string& name,
                                  Node* parent, int tag, Vec2 place = {}, bool cached = false);
    // Plays once, runs `done` and removes the figure.
    Skeleton* PlayAndRemoveAnimation(int id, Node* parent, Vec2 place, int order, Callback done = {},
                                     bool cached = false);

    // --- Playing. `reset` begins from the setup pose.
    bool PlayAnimation(Skeleton* figure, const AniRef& ani, const SpineEvents& events = {}, bool loop = true,
                       bool reset = true);
    // Plays `first` once, then loops `second`. After `delay` seconds both start again, unless it's below 0.
    bool PlayAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, float delay,
                       const SpineEvents& events = {}, bool reset = true);

    // Chains. A delay counts from the beginning of the previous animation; 0 waits for its end. The events
    // are those of the last animation.
    bool PlayMixAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, bool mix, float delay,
                          bool loop_second, const SpineEvents& events = {}, bool loop_first = true);
    struct Chain3 {
        bool mix_second = false, mix_third = false;
        float delay_second = 0, delay_third = 0;
    };
    bool PlayMix3Animation(Skeleton* figure, const AniRef& first, const AniRef& second, const AniRef& third,
                           const Chain3& chain, const SpineEvents& events = {});  // plays `third` once
    struct After3 {
        Callback first, second, third;  // when each has ended
        std::function<void(const std::string& name)> event;
    };
    bool PlayMix3Animation(Skeleton* figure, const AniRef& first, const AniRef& second, const AniRef& third,
                           const Chain3& chain, const After3& after);  // loops `third`
    // Loops `first`, plays `second` once after `delay`, then `first` once more.
    bool PlayMixBackAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, bool mix,
                              bool mix_back, float delay, const SpineEvents& events = {});

    void StopAnimation(Skeleton* figure);  // also drops its callbacks
    void PauseAnimation(Skeleton* figure);
    void ResumeAnimation(Skeleton* figure);
    float GetAnimationDuration(const Skeleton* figure, const AniRef& ani) const;  // seconds; 0: unknown

    // --- What slots show. Attachments are the pictures that the figure has for a slot; "" is none.
    BoneSlot* GetSlot(const Skeleton* figure, const std::string& slot) const;
    Bone* GetBone(const Skeleton* figure, const std::string& bone) const;
    bool UpdateSlotSkin(Skeleton* figure, const std::string& slot, const std::string& attachment);
    bool CopySlotSkin(Skeleton* to, const Skeleton* from, const std::string& slot);
    bool SetSlotDefaultSkin(Skeleton* figure, const std::string& slot);
    bool IsDisplaySkin(const Skeleton* figure, const std::string& slot) const;
    std::string GetDisplaySkinName(const Skeleton* figure, const std::string& slot) const;
    // Shows the picture `file` in place of whatever the slot shows, or in place of one attachment, until
    // ReleaseSlotAttachmentSkin.
    void ReplaceSlotSkin(Skeleton* figure, const std::string& file, const std::string& slot);
    void ReplaceSlotAttachmentSkin(Skeleton* figure, const std::string& slot, const std::string& attachment,
                                   const std::string& file);
    void ReleaseSlotAttachmentSkin(Skeleton* figure, const std::string& slot, const std::string& attachment);
    void UpdateSlotAlpha(Skeleton* figure, const std::string& slot, float alpha);  // 0 to 1
    void UpdateSlotScale(Skeleton* figure, const std::string& slot, Vec2 scale);
    // Place and angle of the slot's bone, relative to its parent; in degrees.
    static void SetSlotPos(BoneSlot* slot, Vec2 place);
    static Vec2 GetSlotPos(const BoneSlot* slot);
    static void SetSlotRotate(BoneSlot* slot, float angle);
    static float GetSlotRotate(const BoneSlot* slot);

    // --- Slots that come and go. `keep_scale`: full size is the bone's present scale, otherwise 1.
    void SlotAppearAction(Skeleton* figure, const std::string& slot, Callback done = {}, float delay = 0,
                          bool keep_scale = false);
    void SlotDisappearAction(Skeleton* figure, const std::string& slot, Callback done = {}, float delay = 0,
                             bool keep_scale = false);  // the figure is hidden at the end
    void SlotFadeIn(Skeleton* figure, const std::string& slot, float secs, Callback done = {});
    void SlotFadeOut(Skeleton* figure, const std::string& slot, float secs, Callback done = {});
    void SlotScaleIn(Skeleton* figure, const std::string& slot, float secs, Callback done = {});
    void SlotScaleOut(Skeleton* figure, const std::string& slot, float secs, Callback done = {});
    void SlotFadeScaleIn(Skeleton* figure, const std::string& slot, float secs, Callback done = {});
    void SlotFadeScaleOut(Skeleton* figure, const std::string& slot, float secs, Callback done = {});

    // --- Places on the screen
    Vec2 GetSlotWorldPos(const Skeleton* figure, const std::string& slot) const;
    // `name` is that of an outline drawn by the figure's author.
    bool IsPosInBoundingBox(const Skeleton* figure, const std::string& name, Vec2 point) const;
    Rect GetBoundingBox(const Skeleton* figure,
                        const std::string& name) const;  // around all pictures if no outline is called `name`

private:
    bool stopped_ = false;
};

inline SpineTools& Figures() { return *SpineTools::SharedSpineTools(); }

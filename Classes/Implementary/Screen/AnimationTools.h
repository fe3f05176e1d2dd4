// Adds and plays armatures, particles and the timelines of layouts. An armature's movement is given by its
// name, or by its id in the animation table. A new armature is hidden until it plays.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Data/Static/Assets/AniRef.h"
#include "engine/animation/Armature.h"

class ImageView;
class Particles;
class Sprite;
class Timeline;

class AnimationTools {
public:
    static AnimationTools* SharedAnimationTools();
    static void PurgeAnimationTools();

    // --- New armatures. `armature` is a name inside `file`; place (0, 0) is the parent's anchor.
    Armature* AddAnimation(const std::string& file, const std::string& armature, Node* parent, int tag,
                           Vec2 place = {});
    Armature* AddAnimation(int id, Node* parent, Vec2 place = {});
    Armature* AddAnimationAndPlay(int id, Node* parent, Vec2 place = {});
    Armature* AddAnimationAndPlay(const std::string& file, const std::string& armature,
                                  const std::string& movement, Node* parent, int tag, Vec2 place = {});
    // Removes the armature when its movement is complete; one that loops stays.
    Armature* PlayAndRemoveAnimation(int id, Node* parent, Vec2 place, int tag, int order, Callback done = {},
                                     float speed = 1);

    // --- Playing. Loop below 0: as the movement itself says.
    using OnMovement = std::function<void(Armature::Event)>;
    bool PlayAnimation(Armature* armature, const AniRef& movement, OnMovement on_movement = {},
                       float speed = 1, int loop = -1);
    bool GoToPlayAnimation(Armature* armature, int id, int frame);
    bool GoToLastFramePlayAnimation(Armature* armature, int id);
    bool GoToPauseAnimation(Armature* armature, int id, int frame);  // shows that frame
    void PauseAnimation(Armature* armature);
    void ResumeAnimation(Armature* armature);
    void StopAnimation(Armature* armature);

    int GetAnimationCurrentIndex(Armature* armature);  // frame
    int GetAnimationFrames(const Armature* armature, int id) const;
    float GetAnimationDuration(const Armature* armature, int id) const;  // seconds
    bool IsCurrentAnimation(const Armature* armature, int id) const;
    bool IsCurrentAnimationPause(const Armature* armature, int id) const;
    bool IsAnimationPlay(const Armature* armature, int id) const;
    bool IsAnimationPlay(const Armature* armature) const;
    bool IsAnimationPause(const Armature* armature) const;

    // Replaces the picture that a bone shows.
    void ChangeBoneSkin(Armature* armature, const std::string& bone, Ref<Sprite> sprite);
    void ChangeBoneSkin(Armature* armature, const std::string& bone, const ImageView* image);

    // --- Particles by number. Place (0, 0) is the parent's middle.
    Particles* AddParticle(int id, Node* parent, Vec2 place = {}, bool remove_old = false);
    Particles* GetParticle(int id, Node* parent) const;
    void RemoveParticle(int id, Node* parent);

    // --- Ranges of the timeline of a loaded view
    Timeline* GetUIAnimation(EViewId view, const std::string& range) const;  // null if it lacks the range
    void StopUIAnimation(EViewId view, const std::string& range);
    void PlayUIAnimation(EViewId view, const std::string& range, Callback done = {});
};

// How a figure stands: its bones and slots, and what animations do to them.
//
// Code may write bones and slots at any time. An animation overwrites only the parts that it keys. Parts that
// only the previous animation keyed go back to rest, once.
#pragma once

#include <vector>

#include "engine/animation/Model.h"
#include "engine/animation/Skeleton.h"

class Pose {
public:
    explicit Pose(const SkeletonData::Model& model);
    Pose(const Pose&) = delete;  // slots point at their bones
    Pose& operator=(const Pose&) = delete;

    void ToSetup();
    // Begins to blend from the current pose into an animation.
    void Begin(const Animation& animation);
    // `share` is how much of the blending is done; 1 is the animation alone.
    void Apply(const Animation& animation, float frame, float share = 1);
    // Places the bones in the figure's space. Code reads them in Bone::world.
    void FindWorlds();
    const Transform& World(int bone) const { return worlds_[bone]; }

    std::vector<Bone> bones;
    std::vector<BoneSlot> slots;

private:
    using Part = Animation::Part;
    // A part on its way back to rest. A change that code makes on the way stays.
    struct Leaving {
        int index;
        Part part;
        KeyChannel::Value last;
    };
    KeyChannel::Value Get(int index, Part part) const;
    void Set(int index, Part part, const KeyChannel::Value& value);
    KeyChannel::Value Setup(int index, Part part) const;
    void Put(int index, Part part, const KeyChannel::Value& target, float share);

    const SkeletonData::Model& model_;
    std::vector<Transform> worlds_;
    std::vector<uint8_t> bone_parts_, slot_parts_;  // bits: parts with keys in the current animation
    std::vector<Bone> from_bones_;                  // the pose from which the blending began
    std::vector<KeyChannel::Value> from_colors_;
    std::vector<Leaving> leaving_;
};

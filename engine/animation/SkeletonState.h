// What a skeleton keeps between frames. Only Skeleton's source files include this.
#pragma once

#include <array>
#include <deque>
#include <map>

#include "engine/animation/Pose.h"

struct Skeleton::Entry : Track {
    const Animation* data = nullptr;
    float delay = 0;  // frames after the previous entry's beginning; 0 or less: at its end
    float age = 0;    // frames since it began, over all loops
    bool begun = false, over = false;

    Playhead& Head() { return head_; }
};

struct Skeleton::State {
    explicit State(const SkeletonData::Model& model) : model(model), pose(model) {}

    // The skin's attachment that the slot shows; null for an unknown name.
    const Attachment* Shown(size_t slot) const {
        if (model.skins.empty() || pose.slots[slot].attachment.empty()) return nullptr;
        return FindAttachment(model.skins[skin].second[slot], pose.slots[slot].attachment);
    }

    const SkeletonData::Model& model;
    Pose pose;
    int skin = 0;

    Ref<Entry> current;
    std::deque<Ref<Entry>> queue;
    std::vector<std::pair<Ref<Entry>, Listener>> ended;  // each with the skeleton's listener for Event::End
    std::array<Listener, 4> listeners;

    std::map<std::pair<std::string, std::string>, float> mixes;  // seconds
    float mix = 0, mixed = 0;  // frames of the blending, and how many are done
    bool stale = true;         // Update or Play has run since the pose was last applied

    struct OwnPicture {
        size_t slot;
        std::string attachment;  // empty: in place of any attachment of the slot
        Ref<Picture> picture;
    };
    std::vector<OwnPicture> pictures;
};

// What a figure's files hold. Skeleton and Armature play it; nobody changes it.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/KeyChannel.h"
#include "engine/animation/SkeletonData.h"
#include "engine/render/Picture.h"

struct BoneSetup {
    std::string name;
    int parent = -1;
    Vec2 place;
    float rotation = 0;
    Vec2 scale{1, 1};
};

struct SlotSetup {
    std::string name;
    int bone = 0;
    std::string attachment;
    KeyChannel::Value rgba{1, 1, 1, 1};
};

// What a slot can show.
struct Attachment {
    enum class Kind : uint8_t { Picture, Polygon, Particles, Armature };

    std::string name;
    Kind kind = Kind::Picture;
    Ref<Picture> picture;  // the atlas, or a picture of its own
    Rect part;             // of the picture, 0..1, from the top
    Vec2 size;
    Transform place;            // from the attachment's middle to the bone
    std::vector<Vec2> polygon;  // in the bone's space
    std::string source;         // particles: the file; armature: its name
};

// One list for each slot.
using Skin = std::vector<std::vector<Attachment>>;

struct Animation {
    // What a track may key, as bits.
    enum Part : uint8_t { kMove = 1, kRotate = 2, kScale = 4, kAttachment = 8, kColor = 16 };
    struct BoneTrack {
        int bone;
        KeyChannel move, rotate, scale;
        uint8_t Parts() const {
            return (move.Empty() ? 0 : kMove) | (rotate.Empty() ? 0 : kRotate) | (scale.Empty() ? 0 : kScale);
        }
    };
    struct SlotTrack {
        int slot;
        Switches attachment;
        KeyChannel rgba;
        uint8_t Parts() const { return (attachment.Empty() ? 0 : kAttachment) | (rgba.Empty() ? 0 : kColor); }
    };

    std::string name;
    int frames = 1;
    bool loop = false;
    int blend = 0;  // frames that blending into this animation takes
    std::vector<BoneTrack> bones;
    std::vector<SlotTrack> slots;
    std::vector<FrameEvent> events;
};

struct SkeletonData::Model {
    std::string name;  // for log lines
    std::vector<BoneSetup> bones;
    std::vector<SlotSetup> slots;
    std::vector<std::pair<std::string, Skin>> skins;
    std::vector<Animation> animations;

    int BoneAt(std::string_view name) const;  // -1 for an unknown name, like SlotAt and SkinAt
    int SlotAt(std::string_view name) const;
    int SkinAt(std::string_view name) const;
    const Animation* FindAnimation(std::string_view name) const;
};

// The attachment `name` in the `list` of a skin's slot, or null.
const Attachment* FindAttachment(const std::vector<Attachment>& list, std::string_view name);

// The transform of a bone or an attachment within what it hangs on: it scales, then turns, then moves.
// Degrees clockwise.
Transform PlaceOf(Vec2 place, float rotation, Vec2 scale = {1, 1});

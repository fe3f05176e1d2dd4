/*
 * Holds the current bones and slots of a figure and blends animations into them. Begin notes the
 * pose and the parts that the new animation no longer keys. Apply mixes keyed parts toward the
 * animation and abandoned ones back to the model's setup, and FindWorlds turns the result into
 * transforms within the figure. Blending starts from the noted pose, not the current one, so
 * repeating Apply with the same frame and share changes nothing.
 */
#include "engine/animation/Pose.h"

namespace {

constexpr Animation::Part kBoneParts[] = {Animation::kMove, Animation::kRotate, Animation::kScale};

KeyChannel::Value ColorOf(const BoneSlot& slot) { return {slot.r, slot.g, slot.b, slot.a}; }

}  // namespace

Pose::Pose(const SkeletonData::Model& model)
    : bones(model.bones.size()),
      slots(model.slots.size()),
      model_(model),
      worlds_(bones.size()),
      bone_parts_(bones.size()),
      slot_parts_(slots.size()) {
    for (size_t i = 0; i < bones.size(); ++i) bones[i].name = model.bones[i].name;
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i].name = model.slots[i].name;
        // Points into `bones`, which therefore must not be resized afterwards.
        slots[i].bone = &bones[model.slots[i].bone];
    }
    ToSetup();
    FindWorlds();
}

void Pose::ToSetup() {
    for (size_t i = 0; i < bones.size(); ++i)
        for (const Part part : kBoneParts) Set(i, part, Setup(i, part));
    for (size_t i = 0; i < slots.size(); ++i) {
        Set(i, Part::kColor, Setup(i, Part::kColor));
        slots[i].attachment = model_.slots[i].attachment;
    }
    std::ranges::fill(bone_parts_, 0);
    std::ranges::fill(slot_parts_, 0);
    leaving_.clear();
}

// Unused numbers are 0, so that values of the same part can be compared whole, as Apply does.
KeyChannel::Value Pose::Get(int index, Part part) const {
    switch (part) {
        case Part::kMove:
            return {bones[index].place.x, bones[index].place.y};
        case Part::kRotate:
            return {bones[index].rotation};
        case Part::kScale:
            return {bones[index].scale.x, bones[index].scale.y};
        default:
            return ColorOf(slots[index]);
    }
}

void Pose::Set(int index, Part part, const KeyChannel::Value& value) {
    switch (part) {
        case Part::kMove:
            bones[index].place = {value[0], value[1]};
            break;
        case Part::kRotate:
            bones[index].rotation = value[0];
            break;
        case Part::kScale:
            bones[index].scale = {value[0], value[1]};
            break;
        default:
            slots[index].r = value[0], slots[index].g = value[1];
            slots[index].b = value[2], slots[index].a = value[3];
    }
}

KeyChannel::Value Pose::Setup(int index, Part part) const {
    switch (part) {
        case Part::kMove:
            return {model_.bones[index].place.x, model_.bones[index].place.y};
        case Part::kRotate:
            return {model_.bones[index].rotation};
        case Part::kScale:
            return {model_.bones[index].scale.x, model_.bones[index].scale.y};
        default:
            return model_.slots[index].rgba;
    }
}

void Pose::Begin(const Animation& animation) {
    from_bones_ = bones;
    from_colors_.resize(slots.size());
    std::ranges::transform(slots, from_colors_.begin(), ColorOf);

    // Parts still on their way back count as keyed by the old animation. Otherwise a second Begin
    // during the blending would leave them stuck halfway.
    for (const Leaving& leaving : leaving_)
        (leaving.part == Part::kColor ? slot_parts_ : bone_parts_)[leaving.index] |= leaving.part;
    leaving_.clear();
    const std::vector<uint8_t> old_bones = bone_parts_, old_slots = slot_parts_;
    std::ranges::fill(bone_parts_, 0);
    std::ranges::fill(slot_parts_, 0);
    for (const auto& track : animation.bones) bone_parts_[track.bone] |= track.Parts();
    for (const auto& track : animation.slots) slot_parts_[track.slot] |= track.Parts();

    // Finds parts that were keyed and no longer are. If the old animation moved and turned a bone
    // (1 | 2 = 3) and the new one only turns it (2), then 3 & ~2 leaves 1, the move.
    for (size_t i = 0; i < bones.size(); ++i)
        for (const Part part : kBoneParts)
            if (old_bones[i] & ~bone_parts_[i] & part) leaving_.push_back({int(i), part, Get(i, part)});
    for (size_t i = 0; i < slots.size(); ++i) {
        const int left = old_slots[i] & ~slot_parts_[i];
        if (left & Part::kColor) leaving_.push_back({int(i), Part::kColor, ColorOf(slots[i])});
        // An attachment can't be blended, so it returns to the setup at once.
        if (left & Part::kAttachment) slots[i].attachment = model_.slots[i].attachment;
    }
}

// Sets a part to a share of the way from where it began to the target. Turns go the shorter way.
void Pose::Put(int index, Part part, const KeyChannel::Value& target, float share) {
    // Sets the exact target, free of rounding errors.
    if (share >= 1) return Set(index, part, target);
    KeyChannel::Value from;
    switch (part) {
        case Part::kMove:
            from = {from_bones_[index].place.x, from_bones_[index].place.y};
            break;
        case Part::kRotate:
            // Moves the start by whole turns until it's within 180 degrees of the target. From 10
            // to 350, the difference of -340 becomes 20, so the way runs from 370 down to 350 and
            // is at 360 halfway.
            from = {target[0] + std::remainder(from_bones_[index].rotation - target[0], 360.f)};
            break;
        case Part::kScale:
            from = {from_bones_[index].scale.x, from_bones_[index].scale.y};
            break;
        default:
            from = from_colors_[index];
    }
    for (size_t i = 0; i < from.size(); ++i) from[i] += (target[i] - from[i]) * share;
    Set(index, part, from);
}

void Pose::Apply(const Animation& animation, float frame, float share) {
    std::erase_if(leaving_, [&](Leaving& leaving) {
        // Whatever has been set since the last Apply, for instance by Armature::MoveBone, then
        // stays and no longer drifts back to the setup.
        if (Get(leaving.index, leaving.part) != leaving.last) return true;  // code has changed it
        Put(leaving.index, leaving.part, Setup(leaving.index, leaving.part), share);
        leaving.last = Get(leaving.index, leaving.part);
        return share >= 1;
    });
    // Keys are relative to the setup: moves and turns are added, scales multiplied. A bone at x =
    // 10 with a key of 5 aims for 15; a scale of 2 with a key of 1.5 aims for 3.
    for (const auto& track : animation.bones) {
        const BoneSetup& rest = model_.bones[track.bone];
        // Marks the parts again, since ToSetup may have cleared the marks after Begin.
        bone_parts_[track.bone] |= track.Parts();
        if (!track.move.Empty()) {
            const auto way = track.move.At(frame);
            Put(track.bone, Part::kMove, {rest.place.x + way[0], rest.place.y + way[1]}, share);
        }
        if (!track.rotate.Empty())
            Put(track.bone, Part::kRotate, {rest.rotation + track.rotate.At(frame)[0]}, share);
        if (!track.scale.Empty()) {
            const auto factor = track.scale.At(frame);
            Put(track.bone, Part::kScale, {rest.scale.x * factor[0], rest.scale.y * factor[1]}, share);
        }
    }
    for (const auto& track : animation.slots) {
        slot_parts_[track.slot] |= track.Parts();
        // Switches at once, whatever the share.
        if (!track.attachment.Empty()) slots[track.slot].attachment = track.attachment.At(frame);
        if (!track.rgba.Empty()) {
            auto color = track.rgba.At(frame);
            // The key tints the slot's own colour: an alpha of 0.5 in both gives 0.25.
            for (size_t i = 0; i < color.size(); ++i) color[i] *= model_.slots[track.slot].rgba[i];
            Put(track.slot, Part::kColor, color, share);
        }
    }
}

// One pass is enough only if parents stand before their children in the model: a child uses the
// parent's world from this same pass. Has to run after any change to a bone, or World and
// bone.world stay behind.
void Pose::FindWorlds() {
    for (size_t i = 0; i < bones.size(); ++i) {
        Bone& bone = bones[i];
        Transform& world = worlds_[i];
        world = PlaceOf(bone.place, bone.rotation, bone.scale);
        if (const int parent = model_.bones[i].parent; parent >= 0) world = worlds_[parent] * world;
        bone.world = {world.tx, world.ty};
    }
}

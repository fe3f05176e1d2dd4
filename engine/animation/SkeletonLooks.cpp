// What a skeleton shows: skins, slots, drawing, outlines.
#include <limits>

#include "engine/animation/SkeletonState.h"
#include "engine/base/Log.h"
#include "engine/render/Painter.h"

namespace {

// Clamps, then rounds to the nearest step: 0.5 gives 127.5 + 0.5 = 128, and a share above 1 gives
// 255.
uint8_t Byte(float share) { return static_cast<uint8_t>(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); }

template <class List>
auto* Named(List& list, const std::string& name) {
    const auto found = std::ranges::find(list, name, [](const auto& item) { return item.name; });
    return found == list.end() ? nullptr : &*found;
}

constexpr Vec2 kCorners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};  // of the picture, from the top left

// A corner of an attachment in the figure's space.
Vec2 Corner(const Transform& middle, Vec2 size, Vec2 corner) {
    // Moves the origin to the middle and turns y upwards: for a size of 100 by 40, corner {0, 0}
    // becomes (-50, 20) before `middle` places it.
    return middle * (Vec2{corner.x - 0.5f, 0.5f - corner.y} * size);
}

}  // namespace

Color BoneSlot::color() const { return {Byte(r), Byte(g), Byte(b), Byte(a)}; }

bool Skeleton::SetSkin(const std::string& name) {
    const int skin = state_->model.SkinAt(name);
    if (skin >= 0) state_->skin = skin;
    return skin >= 0;
}

Bone* Skeleton::FindBone(const std::string& name) const { return Named(state_->pose.bones, name); }
BoneSlot* Skeleton::FindSlot(const std::string& name) const { return Named(state_->pose.slots, name); }

bool Skeleton::SetAttachment(const std::string& slot, const std::string& attachment) {
    const int at = state_->model.SlotAt(slot);
    if (at < 0) return false;
    const auto& skins = state_->model.skins;
    // Only the current skin is searched; an empty name passes without a search, since it hides the
    // slot.
    if (!attachment.empty() && (skins.empty() || !FindAttachment(skins[state_->skin].second[at], attachment)))
        return false;
    state_->pose.slots[at].attachment = attachment;
    return true;
}

Ref<Picture> Skeleton::SetSlotPicture(const std::string& slot, Ref<Picture> picture,
                                      const std::string& attachment) {
    const int at = state_->model.SlotAt(slot);
    if (at < 0) return {};
    auto& pictures = state_->pictures;
    // Slot and attachment must both match, so a picture for the whole slot, with an empty
    // attachment, and one for a single attachment are kept side by side.
    const auto own = std::ranges::find_if(pictures, [&](const State::OwnPicture& own) {
        return own.slot == static_cast<size_t>(at) && own.attachment == attachment;
    });
    Ref<Picture> before;
    if (own != pictures.end()) {
        before = own->picture;
        pictures.erase(own);
    }
    // Goes to the end of the list, and Draw takes the last match, so the newest picture wins.
    if (picture) pictures.push_back({static_cast<size_t>(at), attachment, std::move(picture)});
    return before;
}

void Skeleton::Draw(Painter& painter, const Transform& world, float opacity) {
    if (!data_) {
        if (DeveloperMode()) painter.Quad(nullptr, {-40, 0, 80, 160}, world, {255, 0, 255, 160}, opacity);
        return;
    }
    ApplyPose();
    const State& state = *state_;
    // Shared by all skeletons to reuse the memory, so two Draw calls must not overlap.
    static std::vector<Vertex> vertices;
    static std::vector<uint16_t> indices;
    Picture* picture = nullptr;  // of the vertices collected so far
    const auto flush = [&] {
        if (!vertices.empty()) painter.Triangles(picture, vertices, indices, world, opacity, {}, Program());
        vertices.clear(), indices.clear();
    };
    const Color tint = Tint();
    for (size_t i = 0; i < state.pose.slots.size(); ++i) {
        const BoneSlot& slot = state.pose.slots[i];
        const Attachment* shown = state.Shown(i);
        if (!shown || slot.a <= 0) continue;
        Picture* drawn = shown->picture.get();
        Rect part = shown->part;
        // A replacement is used whole and takes the attachment's size and place, so the slot must
        // show an attachment for it to appear.
        for (const State::OwnPicture& own : state.pictures)
            if (own.slot == i && (own.attachment.empty() || own.attachment == slot.attachment))
                drawn = own.picture.get(), part = {0, 0, 1, 1};
        if (!drawn) continue;
        // Slots are drawn in order, so only neighbours with the same picture share a call:
        // pictures A, A, B, A take three. The flush must come before `picture` changes, as it
        // draws the collected corners with the old one.
        if (drawn != picture) flush();
        picture = drawn;

        // The slot's colour is 0..1 and the tint 0..255: 0.5 with 128 gives about 0.251, stored as
        // 64. Alpha leaves out the tint, and opacity goes to the painter separately.
        const Color color{Byte(slot.r * tint.r / 255), Byte(slot.g * tint.g / 255),
                          Byte(slot.b * tint.b / 255), Byte(slot.a)};
        const Transform middle = state.pose.World(state.model.slots[i].bone) * shown->place;
        const auto first = static_cast<uint16_t>(vertices.size());
        for (const Vec2 corner : kCorners)
            vertices.push_back(
                {Corner(middle, shown->size, corner), part.Origin() + corner * part.Size(), color});
        // Two triangles for each rectangle. For the second rectangle collected `first` is 4, which
        // gives 4, 5, 6 and 4, 6, 7.
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<uint16_t>(first + corner));
    }
    flush();
}

std::vector<Vec2> Skeleton::Polygon(const std::string& slot) const {
    const State& state = *state_;
    const int at = state.model.SlotAt(slot);
    if (at < 0 || state.model.skins.empty()) return {};
    // Looks for the slot's own name, not for what the slot shows now, so an outline can be read
    // while the slot shows something else.
    const Attachment* polygon = FindAttachment(state.model.skins[state.skin].second[at], slot);
    if (!polygon) return {};
    ApplyPose();
    const Transform place = state.pose.World(state.model.slots[at].bone) * polygon->place;
    std::vector<Vec2> corners;
    for (const Vec2 corner : polygon->polygon) corners.push_back(place * corner);
    return corners;
}

Rect Skeleton::PictureBounds() const {
    ApplyPose();
    const State& state = *state_;
    constexpr float kFar = std::numeric_limits<float>::max();
    // Starts inside out, so the first corner sets both ends; if low.x still exceeds high.x after
    // the loop, no slot counted and the result is an empty Rect.
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};
    for (size_t i = 0; i < state.pose.slots.size(); ++i) {
        const Attachment* shown = state.Shown(i);
        if (!shown || !shown->picture || state.pose.slots[i].a <= 0) continue;
        const Transform middle = state.pose.World(state.model.slots[i].bone) * shown->place;
        for (const Vec2 corner : kCorners) {
            const Vec2 place = Corner(middle, shown->size, corner);
            low = {std::min(low.x, place.x), std::min(low.y, place.y)};
            high = {std::max(high.x, place.x), std::max(high.y, place.y)};
        }
    }
    return low.x > high.x ? Rect{} : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

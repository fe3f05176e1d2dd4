#include "engine/animation/Skeleton.h"

#include "engine/base/Log.h"

struct Skeleton::State {};

Color Slot::color() const {
    const auto byte = [](float v) { return static_cast<uint8_t>(std::clamp(v, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(r), byte(g), byte(b), byte(a)};
}

Skeleton::Skeleton(Ref<SkeletonData> data) : data_(std::move(data)) {}
Skeleton::~Skeleton() = default;
Skeleton::Track* Skeleton::Play(const std::string& animation, bool loop) { return nullptr; }
Skeleton::Track* Skeleton::Queue(const std::string& animation, bool loop, float delay) { return nullptr; }
Skeleton::Track* Skeleton::Current() const { return nullptr; }
void Skeleton::ClearTracks() {}
void Skeleton::SetMix(const std::string& from, const std::string& to, float secs) {}
void Skeleton::ToSetupPose() {}
void Skeleton::Update(float dt) {}
void Skeleton::SetListener(Listener listener) {}
bool Skeleton::SetSkin(const std::string& name) { return false; }
Bone* Skeleton::FindBone(const std::string& name) const { return nullptr; }
Slot* Skeleton::FindSlot(const std::string& name) const { return nullptr; }
bool Skeleton::SetAttachment(const std::string& slot, const std::string& attachment) { return false; }
Ref<Picture> Skeleton::SetSlotPicture(const std::string& slot, Ref<Picture> picture,
                                      const std::string& attachment) {
    return {};
}
std::vector<Vec2> Skeleton::Polygon(const std::string& slot) const { return {}; }
Rect Skeleton::PictureBounds() const { return {}; }
void Skeleton::OnEnter() { Node::OnEnter(); }
void Skeleton::OnExit() { Node::OnExit(); }
void Skeleton::Draw(Painter& painter, const Transform& world, float opacity) {}
Ref<Node> Skeleton::NewLikeThis() const { return Make<Skeleton>(data_); }
void Skeleton::CopyFrom(const Node& from) { Node::CopyFrom(from); }

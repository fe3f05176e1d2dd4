/*
 * Keeps the state of nodes for masks, render targets, progress pictures, trails and shapes,
 * leaving common work to Node. Saving a render target runs from its size to a pixel buffer, on to
 * a PNG, and ends with a report on the main thread. A progress node takes its size from its
 * sprite.
 */
#include "engine/render/Effects.h"

#include "engine/scene/Scheduler.h"

void ClipNode::SetMask(Ref<Node> mask) { mask_ = std::move(mask); }
void ClipNode::Visit(Painter& painter, const Transform& parent, float opacity) {
    Node::Visit(painter, parent, opacity);
}
void ClipNode::OnEnter() { Node::OnEnter(); }
void ClipNode::OnExit() { Node::OnExit(); }

// Whole sizes keep Size() equal to the int casts in Read(): 100.7 x 50.2 becomes 100 x 50.
RenderTarget::RenderTarget(Vec2 size, bool fine) { SetSize({std::floor(size.x), std::floor(size.y)}); }
RenderTarget::~RenderTarget() = default;
void RenderTarget::Clear(Color color) {}
void RenderTarget::Begin() {}
void RenderTarget::Draw(Node* node) {}
void RenderTarget::End() {}
Pixels RenderTarget::Read() {
    Pixels pixels;
    pixels.width = static_cast<int>(Size().x), pixels.height = static_cast<int>(Size().y);
    // The cast comes first, so the product is computed as size_t: 100 x 50 pixels need 20000
    // bytes.
    pixels.rgba.resize(static_cast<size_t>(pixels.width) * pixels.height * 4);
    return pixels;
}
void RenderTarget::Save(const std::string& file, std::function<void(bool, const std::string& path)> done) {
    const bool saved = WritePng(file, Read());
    // Captures copies, since `file` is a reference that may be gone when this runs. A failed write
    // is reported too.
    if (done) RunOnMainThread([=] { done(saved, file); });
}

Progress::Progress(Ref<Sprite> sprite) { SetSprite(std::move(sprite)); }
void Progress::SetPercent(float percent) { percent_ = std::clamp(percent, 0.f, 100.f); }
void Progress::SetSprite(Ref<Sprite> sprite) {
    sprite_ = std::move(sprite);
    // Reads the field, as the parameter has been moved from. Without a sprite the old size stays.
    if (sprite_) SetSize(sprite_->Size());
}
void Progress::SetColor(Color color) { Node::SetColor(color); }
void Progress::Draw(Painter& painter, const Transform& world, float opacity) {}
void Progress::CopyFrom(const Node& from) { Node::CopyFrom(from); }

Streak::Streak(float fade_secs, float min_segment, float width, Color color, Ref<Picture> picture)
    : fade_(fade_secs), min_segment_(min_segment), width_(width), picture_(std::move(picture)) {
    SetColor(color);
}
void Streak::SetPosition(Vec2 place) { Node::SetPosition(place); }
void Streak::Visit(Painter& painter, const Transform& parent, float opacity) {}
void Streak::OnEnter() { Node::OnEnter(); }

void Shapes::Polygon(const std::vector<Vec2>& corners, Color fill) {}
void Shapes::Dot(Vec2 middle, float radius, Color color) {}
void Shapes::Line(Vec2 from, Vec2 to, float width, Color color) {}
// Both go together, since indices count into the vertices.
void Shapes::Clear() { vertices_.clear(), indices_.clear(); }
void Shapes::Draw(Painter& painter, const Transform& world, float opacity) {}

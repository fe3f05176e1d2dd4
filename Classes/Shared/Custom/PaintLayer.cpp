#include "Shared/Custom/PaintLayer.h"

#include <vector>

void PaintLayer::SetBrush(Ref<Sprite> stamp, Color color, Blend blend) {
    if (stamp) stamp_ = std::move(stamp);
    if (!stamp_) return;
    stamp_->SetBlend(blend);
    stamp_->SetColor({color.r, color.g, color.b});
    stamp_->SetOpacity(color.a);
}

void PaintLayer::SetEraser(Ref<Sprite> stamp, bool cover) {
    if (stamp) stamp_ = std::move(stamp);
    if (stamp_) stamp_->SetBlend(kEraser);
    if (cover) Clear(kBlack);
}

void PaintLayer::Stamp(std::span<const Vec2> places) {
    if (!stamp_) return;
    target_->Begin();
    for (const Vec2 place : places) {
        stamp_->SetPosition(place);
        stamp_->Visit(Painter::Get(), {}, 1);
    }
    target_->End();
}

void PaintLayer::Stroke(Vec2 from, Vec2 to, float length) {
    if (length <= 1) return;
    std::vector<Vec2> places(static_cast<size_t>(length));
    for (size_t i = 0; i < places.size(); ++i)
        places[i] = from + (to - from) * (static_cast<float>(i) / static_cast<float>(places.size()));
    Stamp(places);
}

void PaintLayer::ClearSlowly(Node* owner, float secs, std::function<void()> done) {
    constexpr const char* kTimer = "clear slowly";
    owner->Cancel(kTimer);
    if (secs <= 0) return done();
    const auto fade = [layer = Ref<PaintLayer>(this), owner, secs, left = 1.f,
                       done = std::move(done)](float dt) mutable {
        left -= dt / secs;
        if (left <= 0) {
            const auto last = std::move(done);
            owner->Cancel(kTimer);
            return last();
        }
        // The blend multiplies the paint with the veil's alpha.
        const Vec2 size = layer->Size();
        auto veil = Make<Shapes>();
        veil->SetBlend({Factor::Zero, Factor::SrcAlpha});
        veil->Polygon({{0, 0}, {size.x, 0}, size, {0, size.y}}, {0, 0, 0, static_cast<uint8_t>(left * 255)});
        layer->Draw(veil);
    };
    owner->EveryFrame(kTimer, fade);
}

void PaintLayer::Replace(const Pixels& pixels) {
    Sprite copy(OwnPicture(pixels));
    copy.SetBlend({Factor::One, Factor::Zero});
    copy.SetPosition(Size() / 2);
    Draw(&copy);
}

Ref<Picture> OwnPicture(const Pixels& pixels) {
    return Picture::FromPixels(pixels, "painted", [pixels] { return pixels; });
}

Vec2 PointUnderFinger(const Node& node, const Node& child, Vec2 point) {
    return child.ToParent().Inverse() * (node.ToParent().Inverse() * point);
}

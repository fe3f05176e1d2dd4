// A layer of paint that belongs to a picture and has its size: a brush stamps colour into it, and an eraser
// takes colour away. Boards, palettes and blend sprites draw with it.
//
// Places are units of the layer from its lower left corner. Shaders get the layer upside down: its first row
// is the lowest.
#pragma once

#include <functional>
#include <span>
#include <string>

#include "engine/render/Effects.h"

class PaintLayer : public Object {
public:
    static constexpr Blend kBrush{Factor::One, Factor::OneMinusSrcAlpha},
        kEraser{Factor::Zero, Factor::OneMinusSrcAlpha};

    explicit PaintLayer(Vec2 size) : target_(Make<RenderTarget>(size)) {}
    RenderTarget* target() const { return target_.get(); }
    Picture* picture() const { return target_->GetPicture(); }
    Vec2 Size() const { return target_->Size(); }

    // --- The stamp. If `stamp` is null, the last one stays.
    void SetBrush(Ref<Sprite> stamp, Color color, Blend blend = kBrush);
    void SetEraser(Ref<Sprite> stamp, bool cover = false);  // `cover` fills the layer first
    Sprite* stamp() const { return stamp_.get(); }
    bool IsBrush() const { return stamp_ && stamp_->GetBlend().source != Factor::Zero; }

    void Click(Vec2 place) { Stamp({&place, 1}); }
    // Stamps once for each unit of `length`, but not at the end: the next stroke begins there.
    void Stroke(Vec2 from, Vec2 to, float length);

    // --- The whole layer
    void Clear(Color color = {0, 0, 0, 0}) { target_->Clear(color); }
    void Draw(const Ref<Node>& node) { target_->Draw(node); }
    // Fades the paint within `secs`, then runs `done`. Stops if `owner` is destroyed first.
    void ClearSlowly(Node* owner, float secs, std::function<void()> done);
    Pixels Read() const { return target_->Read(); }
    void Replace(const Pixels& pixels);

private:
    void Stamp(std::span<const Vec2> places);

    Ref<RenderTarget> target_;
    Ref<Sprite> stamp_;
};

// A new picture, which keeps its own copy of `pixels`.
Ref<Picture> OwnPicture(const Pixels& pixels);
// Converts a point from the space of `node`'s parent to that of `child`, which is a child of `node`.
Vec2 PointUnderFinger(const Node& node, const Node& child, Vec2 point);

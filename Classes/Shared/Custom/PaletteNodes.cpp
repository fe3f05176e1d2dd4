#include "Shared/Custom/PaletteNodes.h"

BasePaletteNode::BasePaletteNode(Ref<Sprite> brush, Vec2 size, Blend blend)
    : layer_(Make<PaintLayer>(size)), brush_(std::move(brush)), blend_(blend) {
    SetSize(layer_->Size());
    layer_->target()->SetPosition(Size() / 2);
}

void BasePaletteNode::ShowLayer() { AddChild(Ref<Node>(layer_->target())); }

Color BasePaletteNode::ColorOf(const Sprite& sprite) {
    Color color = sprite.Tint();
    color.a = static_cast<uint8_t>(sprite.Opacity());
    return color;
}

void BasePaletteNode::Print(Ref<Sprite> picture, Blend blend) {
    picture->SetBlend(blend);
    picture->SetPosition(Size() / 2);
    layer_->Draw(picture.get());
}

void BasePaletteNode::BrushClick(Vec2 point) {
    TakeUp();
    layer_->Click(PointUnderFinger(*this, *layer_->target(), point));
}

void BasePaletteNode::BrushMove(Vec2 from, Vec2 to) {
    TakeUp();
    layer_->Stroke(PointUnderFinger(*this, *layer_->target(), from),
                   PointUnderFinger(*this, *layer_->target(), to), (to - from).Length());
}

void BasePaletteNode::ClearRenderTextureSlowly() {
    constexpr float kSecs = 2;
    layer_->ClearSlowly(this, kSecs, [this] { ClearRenderTexture(); });
}

ColorPaletteNode::ColorPaletteNode(Ref<Sprite> brush, Ref<Sprite> palette)
    : BasePaletteNode(std::move(brush), palette->Size(), {Factor::DstAlpha, Factor::OneMinusSrcAlpha}) {
    ShowLayer();
    Print(std::move(palette), PaintLayer::kBrush);
}

StencilPaletteNode::StencilPaletteNode(Ref<Sprite> brush, Ref<Sprite> picture)
    : BasePaletteNode(std::move(brush), picture->Size(), PaintLayer::kBrush),
      clip_(Make<ClipNode>(Ref<Node>(layer_->target()))) {
    picture->SetPosition(Size() / 2);
    clip_->SetSize(Size());
    clip_->AddChild(std::move(picture));
    AddChild(clip_);
    setBrushInverted(false);
}

void StencilPaletteNode::setBrushInverted(bool inverted) {
    setBrushBlendFunc(inverted ? PaintLayer::kEraser : PaintLayer::kBrush);
    clip_->SetThreshold(inverted ? 0.15f : 0.85f);
}

EraserPaletteNode::EraserPaletteNode(Ref<Sprite> brush, Ref<Sprite> palette, Ref<Sprite> eraser, bool prefill)
    : BasePaletteNode(std::move(brush), palette->Size(), kAdd), eraser_(std::move(eraser)) {
    ShowLayer();
    if (prefill) Print(std::move(palette), PaintLayer::kBrush);
}

void EraserPaletteNode::TakeUp() { cleaning_ ? layer_->SetEraser(eraser_) : BasePaletteNode::TakeUp(); }

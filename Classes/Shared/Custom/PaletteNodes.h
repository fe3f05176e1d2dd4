// Paint surfaces that are simpler than a GraphicsBoard: they show the paint itself, or a picture through it.
// Points are in the space of the palette's parent.
#pragma once

#include "Shared/Custom/PaintLayer.h"

class BasePaletteNode : public Node {
public:
    RenderTarget* getRenderTexture() const { return layer_->target(); }
    Sprite* getBrush() const { return brush_.get(); }
    void setBrush(Ref<Sprite> brush) { brush_ = std::move(brush); }
    void setBrushBlendFunc(Blend blend) { blend_ = blend; }

    void BrushClick(Vec2 point);
    void BrushMove(Vec2 from, Vec2 to);
    void ClearRenderTexture() { layer_->Clear(); }
    void ClearRenderTextureSlowly();

protected:
    BasePaletteNode(Ref<Sprite> brush, Vec2 size, Blend blend);
    void ShowLayer();
    // Chooses the stamp for the next strokes, and how it blends.
    virtual void TakeUp() { layer_->SetBrush(brush_, ColorOf(*brush_), blend_); }
    static Color ColorOf(const Sprite& sprite);
    void Print(Ref<Sprite> picture, Blend blend);

    Ref<PaintLayer> layer_;

private:
    Ref<Sprite> brush_;
    Blend blend_;
};

// Colours land only where the palette's picture is.
class ColorPaletteNode final : public BasePaletteNode {
public:
    static Ref<ColorPaletteNode> create(Ref<Sprite> brush, Ref<Sprite> palette) {
        return Make<ColorPaletteNode>(std::move(brush), std::move(palette));
    }
    ColorPaletteNode(Ref<Sprite> brush, Ref<Sprite> palette);
};

// Painting shows a picture, or hides it again.
class StencilPaletteNode final : public BasePaletteNode {
public:
    static Ref<StencilPaletteNode> create(Ref<Sprite> brush, Ref<Sprite> picture) {
        return Make<StencilPaletteNode>(std::move(brush), std::move(picture));
    }
    StencilPaletteNode(Ref<Sprite> brush, Ref<Sprite> picture);
    void setBrushInverted(bool inverted);
    ClipNode* getClippingNode() const { return clip_.get(); }

private:
    Ref<ClipNode> clip_;
};

// The brush adds light, and the eraser takes it away.
class EraserPaletteNode final : public BasePaletteNode {
public:
    static Ref<EraserPaletteNode> create(Ref<Sprite> brush, Ref<Sprite> palette, Ref<Sprite> eraser,
                                         bool prefill) {
        return Make<EraserPaletteNode>(std::move(brush), std::move(palette), std::move(eraser), prefill);
    }
    EraserPaletteNode(Ref<Sprite> brush, Ref<Sprite> palette, Ref<Sprite> eraser, bool prefill);
    void setCleaning(bool cleaning) { cleaning_ = cleaning; }
    bool isCleaning() const { return cleaning_; }
    void setEraser(Ref<Sprite> eraser) { eraser_ = std::move(eraser); }
    Sprite* getEraser() const { return eraser_.get(); }

private:
    void TakeUp() override;

    Ref<Sprite> eraser_;
    bool cleaning_ = false;
};

// A picture that shows only where it has been painted on. Points are in the space of its parent.
#pragma once

#include "Shared/Custom/PaintLayer.h"

class BlendSprite final : public Sprite {
public:
    // Null if the picture can't be loaded.
    static Ref<BlendSprite> Create(const std::string& brush, const std::string& picture);
    // A plain, half transparent field, which painting doesn't change.
    static Ref<BlendSprite> Create(const std::string& brush, Color color, Vec2 size);

    void SetBrush(Ref<Sprite> brush, Color color) { layer_->SetBrush(std::move(brush), color); }
    void SetEraser(Ref<Sprite> eraser) { layer_->SetEraser(std::move(eraser)); }
    void BrushClick(Vec2 point) { layer_->Click(Under(point)); }
    void BrushMove(Vec2 from, Vec2 to) { layer_->Stroke(Under(from), Under(to), (to - from).Length()); }
    void ClearRenderTexture() { layer_->Clear(); }
    void ClearRenderTextureSlowly();
    void ShowStencil() { layer_->Clear(kBlack); }  // the whole picture, for an eraser

    void SetColorShader();
    void SetBlendShader();
    RenderTarget* render_texture() const { return layer_->target(); }

private:
    Vec2 Under(Vec2 point) const { return ToParent().Inverse() * point; }

    Ref<PaintLayer> layer_;
};

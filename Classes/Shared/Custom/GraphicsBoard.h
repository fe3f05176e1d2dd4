// A picture that can be painted on. Its mode says what the paint does to it.
//
// Points are in the space of the board's parent; paint lands under them, however the board is turned.
#pragma once

#include <deque>

#include "Shared/Custom/PaintLayer.h"

enum EGraphicsBoardMode {
    kBoardColor,              // paint lies over the picture
    kBoardColorWithPalette,   // paint shows only inside the picture's shape
    kBoardColorWithStencil,   // paint shows inside the picture's shape, with the picture's shading
    kBoardStencil,            // paint shows the picture
    kBoardEraserWithPalette,  // paint hides the picture
    kBoardOverlay,            // an OverlayGraphicsBoard, not this class
    kBoardColorAsBackground   // the paint alone, on white paper
};

class GraphicsBoard : public Node {
public:
    // Null without a picture.
    static Ref<GraphicsBoard> Create(Ref<Sprite> native, Ref<Sprite> brush, int mode, Color color);
    static Ref<GraphicsBoard> Create(const std::string& native, const std::string& brush, int mode,
                                     Color color);
    // White paper, with a grey field on it or plain.
    static Ref<GraphicsBoard> Create(Vec2 size, const std::string& brush, bool with_background, Color color);

    Sprite* native_sprite() const { return native_.get(); }
    PaintLayer& layer() { return *layer_; }
    int mode() const { return mode_; }
    void SetShader(int mode);
    void SetAnchor(Vec2 anchor) override;  // sets the picture's anchor too

    // --- Painting
    void SetBrush(Ref<Sprite> brush, Color color) { layer_->SetBrush(std::move(brush), color); }
    void SetEraser(Ref<Sprite> eraser, bool cover) { layer_->SetEraser(std::move(eraser), cover); }
    bool IsBrushOrEraser() const { return layer_->IsBrush(); }
    void BrushClick(Vec2 point);
    void BrushMove(Vec2 from, Vec2 to);
    // Spreads a long stroke over several frames.
    void BrushMoveIntelligent(Vec2 from, Vec2 to);
    bool IsBrushIntelligentDone() const { return strokes_.empty(); }

    // --- Clearing; this drops waiting strokes too
    void ClearRenderTexture();
    void ClearRenderTextureSlowly(float secs);
    void ReplaceDisplay(const Pixels& pixels) { layer_->Replace(pixels); }

    void CopyBoard(const GraphicsBoard& other);
    void SaveBlendTex(const std::string& file) { layer_->target()->Save(file); }

private:
    void Init(Ref<Sprite> native, int mode);

    Ref<Sprite> native_;
    Ref<PaintLayer> layer_;
    std::deque<std::pair<Vec2, Vec2>> strokes_;
    int mode_ = kBoardColor;
};

// Undoes strokes: it remembers the paint as it was before them.
class GraphicsBoardTool {
public:
    explicit GraphicsBoardTool(Ref<GraphicsBoard> board) : board_(std::move(board)) {}
    void PushRender() { renders_.push_back(board_->layer().Read()); }
    void PopRender();  // back to the last PushRender; does nothing without one
    void ClearRenders(bool clear_board);

private:
    Ref<GraphicsBoard> board_;
    std::vector<Pixels> renders_;
};

/*
 * Shows a picture through a shader that combines it with a paint layer of the same size; strokes
 * change the layer and leave the picture as it is. The Create methods end in Init, which builds
 * the layer and shader, and then set the brush. Points are converted to the picture's space before
 * they reach the layer. Long strokes wait in strokes_ and are painted one piece per frame, and
 * clearing the board empties that queue. GraphicsBoardTool sits on top and keeps copies of the
 * layer as a stack for undo.
 */
#include "Shared/Custom/GraphicsBoard.h"

#include "engine/base/Log.h"
#include "engine/render/Program.h"

namespace {

constexpr float kPaperMargin = 20;

// A grey field that leaves a margin of the white paper free.
Ref<Node> GreyField(Vec2 size) {
    const float m = kPaperMargin;
    auto field = Make<Shapes>();
    field->Polygon({{m, m}, {size.x - m, m}, {size.x - m, size.y - m}, {m, size.y - m}}, {230, 230, 230});
    return field;
}

const char* ShaderOf(int mode) {
    switch (mode) {
        case kBoardColor:
            return "GraphicsBoard_Color";
        case kBoardColorWithPalette:
            return "GraphicsBoard_ColorWithPalette";
        case kBoardColorWithStencil:
            return "GraphicsBoard_ColorWithStencil";
        case kBoardStencil:
            return "GraphicsBoard_Stencil";
        case kBoardEraserWithPalette:
            return "GraphicsBoard_EraserWithPalette";
        case kBoardColorAsBackground:
            return "GraphicsBoard_ColorAsBG";
        default:
            return nullptr;
    }
}

}  // namespace

Ref<GraphicsBoard> GraphicsBoard::Create(Ref<Sprite> native, Ref<Sprite> brush, int mode, Color color) {
    // Catches a sprite whose file gave no picture too, since Init takes the layer's size from it.
    if (!native || !native->GetPicture()) return {};
    auto board = Make<GraphicsBoard>();
    board->Init(std::move(native), mode);
    board->SetBrush(std::move(brush), color);
    return board;
}

Ref<GraphicsBoard> GraphicsBoard::Create(const std::string& native, const std::string& brush, int mode,
                                         Color color) {
    return Create(Make<Sprite>(native), Make<Sprite>(brush), mode, color);
}

Ref<GraphicsBoard> GraphicsBoard::Create(Vec2 size, const std::string& brush, bool with_background,
                                         Color color) {
    PaintLayer paper(size);
    paper.Clear(kWhite);
    if (with_background) paper.Draw(GreyField(size));
    return Create(Make<Sprite>(OwnPicture(paper.Read())), Make<Sprite>(brush),
                  with_background ? kBoardColorAsBackground : kBoardColor, color);
}

void GraphicsBoard::Init(Ref<Sprite> native, int mode) {
    if (native_) native_->Remove();
    native_ = std::move(native);
    AddChild(native_);
    // The order counts: SetShader binds the picture of this new layer, and ClearRenderTexture
    // needs the mode that SetShader stores.
    layer_ = Make<PaintLayer>(native_->Size());
    SetShader(mode);
    ClearRenderTexture();
}

void GraphicsBoard::SetShader(int mode) {
    mode_ = mode;
    const char* name = ShaderOf(mode);
    // Reached for kBoardOverlay and for numbers outside the enum.
    if (!name) return LogFault("GraphicsBoard: mode %d has no shader", mode);
    const std::string file = std::string("shaders/") + name;
    const Ref<ProgramState> program = ProgramState::FromFiles(file + ".vsh", file + ".fsh");
    // Bound to the present layer, so a board that gets a new layer has to set its shader again, as
    // Init does.
    program->Set("u_texture1", Ref<Picture>(layer_->picture()));
    if (mode == kBoardColorAsBackground) program->Set("filter_color", Vec4{1, 1, 1, 1});
    native_->SetProgram(program);
}

void GraphicsBoard::SetAnchor(Vec2 anchor) {
    Node::SetAnchor(anchor);
    if (native_) native_->SetAnchor(anchor);
}

// --- Painting

void GraphicsBoard::BrushClick(Vec2 point) { layer_->Click(PointUnderFinger(*this, *native_, point)); }

void GraphicsBoard::BrushMove(Vec2 from, Vec2 to) {
    // The length is measured before the points are converted, so the board's own scale doesn't
    // change it.
    layer_->Stroke(PointUnderFinger(*this, *native_, from), PointUnderFinger(*this, *native_, to),
                   (to - from).Length());
}

void GraphicsBoard::BrushMoveIntelligent(Vec2 from, Vec2 to) {
    constexpr float kPiece = 200;
    constexpr const char* kTimer = "long strokes";
    float left = (to - from).Length();
    // Also keeps the division by `left` below away from 0.
    if (left < 1) return;
    // A short stroke joins the queue while others wait, or it would be painted ahead of them.
    if (left <= kPiece && strokes_.empty()) return BrushMove(from, to);
    const Vec2 step = (to - from) * (kPiece / left);
    // A stroke of 500 becomes pieces of 200, 200 and 100. The last one ends exactly at `to`, so
    // rounding in the steps leaves no gap.
    for (; left > kPiece; left -= kPiece, from += step) strokes_.emplace_back(from, from + step);
    if (left > 0) strokes_.emplace_back(from, to);
    EveryFrame(kTimer, [this](float) {
        if (strokes_.empty()) return Cancel(kTimer);
        BrushMove(strokes_.front().first, strokes_.front().second);
        strokes_.pop_front();
    });
}

// --- Clearing

void GraphicsBoard::ClearRenderTexture() {
    // Strokes still waiting would otherwise be painted onto the cleared board in later frames.
    strokes_.clear();
    if (mode_ != kBoardColorAsBackground) return layer_->Clear();
    // In this mode the layer is all that shows, so the paper and its grey field have to be painted
    // back into it.
    layer_->Clear(kWhite);
    layer_->Draw(GreyField(layer_->Size()));
}

void GraphicsBoard::ClearRenderTextureSlowly(float secs) {
    strokes_.clear();
    // Ending with ClearRenderTexture brings back the paper in background mode and drops strokes
    // that were queued during the fade.
    layer_->ClearSlowly(this, secs, [this] { ClearRenderTexture(); });
}

void GraphicsBoard::CopyBoard(const GraphicsBoard& other) {
    // The copy gets its own sprite, because Init makes it a child of this board; the picture
    // behind it is shared.
    auto native = Make<Sprite>(Ref<Picture>(other.native_->GetPicture()));
    native->SetAnchor(other.native_->Anchor());
    Init(std::move(native), other.mode_);
    if (const Sprite* stamp = other.layer_->stamp())
        layer_->SetBrush(static_cast<Sprite*>(stamp->Clone().get()), kWhite, stamp->GetBlend());
    // Has to come last, as Init clears the new layer. Strokes still waiting on the other board
    // aren't copied.
    ReplaceDisplay(other.layer_->Read());
}

void GraphicsBoardTool::PopRender() {
    if (renders_.empty()) return;
    // Snapshots come back newest first, so PushRender has to run before the stroke that it should
    // undo.
    board_->ReplaceDisplay(renders_.back());
    renders_.pop_back();
}

void GraphicsBoardTool::ClearRenders(bool clear_board) {
    renders_.clear();
    if (clear_board) board_->ClearRenderTexture();
}

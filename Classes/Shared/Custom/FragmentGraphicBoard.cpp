/*
 * Stacks one GraphicsBoard for each fragment, all centred on this node, and sends painting to the
 * one that current_ points to. SelectCurGraphicsBoard picks it by the picture's alpha under the
 * finger and hands it the present colour and scale; until a board is chosen, painting does
 * nothing. The background is built from the fragments already added and has to be last in boards_,
 * because the selection falls back to the last board.
 */
#include "Shared/Custom/FragmentGraphicBoard.h"

#include "Shared/Custom/ImageDataSprite.h"
#include "engine/base/Log.h"

namespace {

enum Order { kPaper = 5, kBackground = 8, kFragment = 10, kOutline = 100000 };

}  // namespace

Ref<FragmentGraphicBoard> FragmentGraphicBoard::Create(const std::string& outline) {
    auto board = Make<FragmentGraphicBoard>();
    board->outline_ = Make<Sprite>(outline);
    board->AddChild(board->outline_, kOutline);
    return board;
}

void FragmentGraphicBoard::Add(Ref<GraphicsBoard> board, int order) {
    // A board whose picture failed to load is left out and takes no index, so later fragments move
    // up by one.
    if (!board) return;
    board->SetAnchor({0.5f, 0.5f});
    AddChild(board, order);
    boards_.push_back(std::move(board));
}

void FragmentGraphicBoard::AddFragment(const std::string& fragment, const std::string& brush, Color color) {
    // An ImageDataSprite keeps its pixels in memory, which SelectCurGraphicsBoard needs to test
    // the spot under the finger.
    Add(GraphicsBoard::Create(Ref<Sprite>(ImageDataSprite::Create(fragment)), Make<Sprite>(brush),
                              kBoardColorWithStencil, color),
        kFragment);
}

// A grey field without the shapes of the fragments and the outline, on white paper.
void FragmentGraphicBoard::AddBackground(Vec2 size, const std::string& brush, Color color) {
    constexpr float kMargin = 20;
    // The margin comes off on both sides: a size of 500 by 400 gives a field of 460 by 360.
    PaintLayer field(size - Vec2{kMargin, kMargin} * 2);
    field.Clear({230, 230, 230});
    const auto punch = [&](const Sprite& shape) {
        Sprite hole(Ref<Picture>(shape.GetPicture()));
        hole.SetBlend(PaintLayer::kEraser);
        hole.SetPosition(field.Size() / 2);
        field.Draw(&hole);
    };
    // The holes are cut only for boards that exist by now. With the palette mode below, paint on
    // the background shows only in what is left of the field.
    for (const Ref<GraphicsBoard>& board : boards_) punch(*board->native_sprite());
    punch(*outline_);
    Add(GraphicsBoard::Create(Make<Sprite>(OwnPicture(field.Read())), Make<Sprite>(brush),
                              kBoardColorWithPalette, color),
        kBackground);

    PaintLayer white(size);
    white.Clear(kWhite);
    // The paper is a plain child and not in boards_, so it can't be selected or painted.
    AddChild(Make<Sprite>(OwnPicture(white.Read())), kPaper);
}

// --- The fragment that is painted

void FragmentGraphicBoard::SelectCurGraphicsBoard(Vec2 world) {
    if (boards_.empty()) return LogFault("FragmentGraphicBoard: nothing to select");
    current_ = boards_.back().get();
    // The last board isn't tested, as it is already the fallback. Where fragments overlap, the one
    // added first wins.
    for (size_t i = 0; i + 1 < boards_.size(); ++i) {
        const auto* picture = dynamic_cast<ImageDataSprite*>(boards_[i]->native_sprite());
        const auto color = picture ? picture->GetPixelColor(world) : std::nullopt;
        if (!color || color->a == 0) continue;
        current_ = boards_[i].get();
        break;
    }
    RefreshGraphicsInfo();
}

void FragmentGraphicBoard::SetCurGraphicsBoard(int index) {
    // An index out of range keeps the current fragment.
    if (index >= 0 && index < graphics_boards_count()) current_ = boards_[static_cast<size_t>(index)].get();
}

void FragmentGraphicBoard::RefreshGraphicsInfo() {
    if (!current_) return;
    if (Sprite* stamp = current_->layer().stamp()) stamp->SetScale(scale_);
    brushes_ ? current_->SetBrush({}, color_) : current_->SetEraser({}, false);
}

// --- Painting

void FragmentGraphicBoard::SetBrush(Ref<Sprite> brush, Color color) {
    // Set even when no fragment is current, so that the next selection knows whether to hand over
    // a brush or an eraser.
    brushes_ = true;
    if (current_) current_->SetBrush(std::move(brush), color == kWhite ? color_ : color);
}

void FragmentGraphicBoard::SetEraser(Ref<Sprite> eraser, bool cover) {
    brushes_ = false;
    if (current_) current_->SetEraser(std::move(eraser), cover);
}

void FragmentGraphicBoard::BrushClick(Vec2 point) {
    if (!current_) return;
    if (!fills_) return current_->BrushClick(Under(point));
    // Clearing the layer to a colour is the fill. The point doesn't matter, since the stencil or
    // palette shader keeps the paint inside the shape.
    current_->layer().Clear(brushes_ ? color_ : Color{0, 0, 0, 0});
}

void FragmentGraphicBoard::BrushMove(Vec2 from, Vec2 to) {
    if (current_) current_->BrushMove(Under(from), Under(to));
}

void FragmentGraphicBoard::ClearGraphicsBoards() {
    for (const Ref<GraphicsBoard>& board : boards_) board->ClearRenderTexture();
}

void FragmentGraphicBoard::SaveBoard(const std::string& file, Vec2 size,
                                     std::function<void(RenderTarget*, const std::string&)> done) {
    if (!saved_) saved_ = Make<RenderTarget>(size);
    saved_->Clear(kBlack);
    saved_->Begin();
    const Vec2 middle = saved_->Size() / 2;
    // The children are drawn straight into the target with its middle as their origin, so this
    // node's own position, scale and rotation don't affect the saved picture.
    for (const Ref<Node>& child : Children())
        child->Visit(Painter::Get(), {1, 0, 0, 1, middle.x, middle.y}, 1);
    saved_->End();
    // The callback holds its own reference to the target, which keeps it alive until the save
    // ends, even if this board is gone by then.
    saved_->Save(file, [saved = saved_, done = std::move(done)](bool, const std::string& path) {
        if (done) done(saved.get(), path);
    });
}

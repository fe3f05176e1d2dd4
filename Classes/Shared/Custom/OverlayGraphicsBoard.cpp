#include "Shared/Custom/OverlayGraphicsBoard.h"

#include <algorithm>

#include "engine/scene/Action.h"

Ref<OverlayGraphicsBoard> OverlayGraphicsBoard::Create(const std::string& picture, const std::string& brush,
                                                       Color color) {
    auto overlay = Make<OverlayGraphicsBoard>();
    overlay->ChangeGraphicsBoard(picture, brush, color);
    return overlay;
}

void OverlayGraphicsBoard::Push(Ref<GraphicsBoard> board) {
    board->SetAnchor({0.5f, 0.5f});
    AddChild(board);
    boards_.push_back(std::move(board));
}

GraphicsBoard* OverlayGraphicsBoard::ChangeGraphicsBoard(const std::string& picture, const std::string& brush,
                                                         Color color) {
    Ref<GraphicsBoard> board = GraphicsBoard::Create(picture, brush, kBoardStencil, color);
    if (!board) return nullptr;
    if (erases_) board->SetEraser({}, false);
    if (boards_.empty()) first_ = picture;
    current_ = picture;
    Push(std::move(board));
    return top();
}

// --- Clearing

void OverlayGraphicsBoard::ClearGraphicsBoards() {
    for (const Ref<GraphicsBoard>& board : boards_) board->Remove();
    boards_.clear();
    current_.clear();
}

void OverlayGraphicsBoard::ClearGraphicsBoardsSlowly() {
    constexpr float kFadeSecs = 1.2f, kGoneSecs = 1.3f;
    for (const Ref<GraphicsBoard>& board : boards_) board->ClearRenderTextureSlowly(kFadeSecs);
    Run(Sequence({Wait(kGoneSecs), Call([this, gone = boards_] {
                      for (const Ref<GraphicsBoard>& board : gone) {
                          board->Remove();
                          std::erase(boards_, board);
                      }
                      if (boards_.empty()) current_.clear();
                  })}));
}

void OverlayGraphicsBoard::ClearPaint() {
    StopAllActions();  // a slow clear would remove the first picture too
    while (boards_.size() > 1) {
        boards_.back()->Remove();
        boards_.pop_back();
    }
    if (boards_.empty()) return;
    boards_.front()->ClearRenderTexture();
    current_ = first_;
}

// --- Painting

void OverlayGraphicsBoard::BrushClick(Vec2 point) {
    if (top()) top()->BrushClick(Under(point));
}

void OverlayGraphicsBoard::BrushMove(Vec2 from, Vec2 to) {
    if (top()) top()->BrushMove(Under(from), Under(to));
}

void OverlayGraphicsBoard::SetBrush(Ref<Sprite> brush, Color color) {
    erases_ = false;
    if (top()) top()->SetBrush(std::move(brush), color);
}

void OverlayGraphicsBoard::SetEraser(Ref<Sprite> eraser, bool cover) {
    erases_ = true;
    if (top()) top()->SetEraser(std::move(eraser), cover);
}

void OverlayGraphicsBoard::CopyBoards(const OverlayGraphicsBoard& other) {
    if (&other == this) return;
    ClearGraphicsBoards();
    for (const Ref<GraphicsBoard>& board : other.boards_) {
        auto copy = Make<GraphicsBoard>();
        copy->CopyBoard(*board);
        Push(std::move(copy));
    }
    first_ = other.first_, current_ = other.current_;
    erases_ = other.erases_;
}

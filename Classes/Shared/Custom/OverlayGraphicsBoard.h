// Pictures over each other in one place, each shown by painting. Paint goes to the last one. Points are in
// the space of this node's parent.
#pragma once

#include <vector>

#include "Shared/Custom/GraphicsBoard.h"

class OverlayGraphicsBoard final : public Node {
public:
    static Ref<OverlayGraphicsBoard> Create(const std::string& picture, const std::string& brush,
                                            Color color);

    // Lays another picture on top, with an eraser if one is in use. Null if the picture can't be loaded.
    GraphicsBoard* ChangeGraphicsBoard(const std::string& picture, const std::string& brush, Color color);
    bool IsCurrentNative(const std::string& picture) const { return picture == current_; }
    GraphicsBoard* top() const { return boards_.empty() ? nullptr : boards_.back().get(); }
    size_t size() const { return boards_.size(); }

    void ClearGraphicsBoards();
    void ClearGraphicsBoardsSlowly();  // pictures laid on top during the fade stay
    void ClearPaint();                 // also removes all pictures but the first

    void BrushClick(Vec2 point);
    void BrushMove(Vec2 from, Vec2 to);
    void SetBrush(Ref<Sprite> brush, Color color);
    void SetEraser(Ref<Sprite> eraser, bool cover);
    void CopyBoards(const OverlayGraphicsBoard& other);

private:
    void Push(Ref<GraphicsBoard> board);
    Vec2 Under(Vec2 point) const { return ToParent().Inverse() * point; }

    std::vector<Ref<GraphicsBoard>> boards_;
    std::string first_, current_;  // paths of picture files
    bool erases_ = false;
};

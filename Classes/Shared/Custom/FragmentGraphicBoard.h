// A colouring picture cut into fragments: the fragment under the finger takes the colour, and the area
// outside all fragments counts as one more fragment. Points are in the space of this node's parent.
#pragma once

#include <vector>

#include "Shared/Custom/GraphicsBoard.h"

class FragmentGraphicBoard final : public Node {
public:
    static Ref<FragmentGraphicBoard> Create(const std::string& outline);

    // Add all fragments before the background.
    void AddFragment(const std::string& fragment, const std::string& brush, Color color);
    void AddBackground(Vec2 size, const std::string& brush, Color color);
    GraphicsBoard* bg_graphics_board() const { return boards_.size() < 2 ? nullptr : boards_.back().get(); }
    int graphics_boards_count() const { return static_cast<int>(boards_.size()); }

    // --- The fragment that is painted
    void SelectCurGraphicsBoard(Vec2 world);
    void SetCurGraphicsBoard(int index);
    GraphicsBoard* cur_graphics_board() const { return current_; }

    // --- Painting. In fragment mode a click colours the whole fragment, or cleans it.
    void SetGraphicsScale(float scale) { scale_ = scale; }
    void SetGraphicsColor(Color color) { color_ = color; }
    void SetFragBrushMode(bool on) { fills_ = on; }
    bool IsFragBrushMode() const { return fills_; }
    bool IsBrushOrEraser() const { return brushes_; }
    void SetBrush(Ref<Sprite> brush, Color color);  // white stands for the colour of SetGraphicsColor
    void SetEraser(Ref<Sprite> eraser, bool cover);
    void BrushClick(Vec2 point);
    void BrushMove(Vec2 from, Vec2 to);
    void ClearGraphicsBoards();

    // Saves a PNG. On purpose: all calls use the first one's `size`. `done` runs in a later frame.
    void SaveBoard(const std::string& file, Vec2 size,
                   std::function<void(RenderTarget*, const std::string& path)> done = {});

private:
    void Add(Ref<GraphicsBoard> board, int order);
    void RefreshGraphicsInfo();
    Vec2 Under(Vec2 point) const { return ToParent().Inverse() * point; }

    Ref<Sprite> outline_;
    std::vector<Ref<GraphicsBoard>> boards_;
    GraphicsBoard* current_ = nullptr;
    Ref<RenderTarget> saved_;
    float scale_ = 1;
    Color color_ = kWhite;
    bool brushes_ = true, fills_ = false;
};

// A monster whose picture can be painted on: a board of its size lies over it. In modes 3 to 5 the paint
// shows or hides the picture, so the monster itself must be see-through (event 12).
//
// Event 300: mode of the board (EGraphicsBoardMode), picture of the brush, picture of the eraser (0: none)
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GraphicsBoard;
class OverlayGraphicsBoard;

class GameGraphicsMonster final : public GameMonster {
public:
    static Ref<GameGraphicsMonster> Create() { return Make<GameGraphicsMonster>(); }
    ~GameGraphicsMonster() override { RemoveBoards(); }

    void CopyFrom(const Object* other) override;  // copies picture and paint too
    void Ready() override;
    void Clear() override;
    void RefreshImgRes(int res) override;  // also makes a new board
    void InitGraphics();
    GraphicsBoard* board() const { return board_.get(); }
    OverlayGraphicsBoard* overlay() const { return overlay_.get(); }

    // --- One touch of a brush. Points are in the scene's space; strokes begin where the last one ended.
    void BeginDrawing(Vec2 place);
    void DrawBoard(Vec2 place);
    void EndDrawing() { drawing_ = false; }
    void SetBrushOrEraser(bool brush);  // does nothing if the row's event 300 lacks the tool's picture
    void ChangeGraphicsBoard(int res, bool brush);

    void ClearBoard();  // removes the paint
    void ClearBoardSlowly();

private:
    void RemoveBoards();
    void Follow();

    Weak<Node> frame_;  // holds the board or overlay, over the widget
    Weak<GraphicsBoard> board_;
    Weak<OverlayGraphicsBoard> overlay_;  // in mode kBoardOverlay, instead of `board_`
    Vec2 last_;
    bool drawing_ = false, brushes_ = true;
};

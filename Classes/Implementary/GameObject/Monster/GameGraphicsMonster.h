// A monster whose picture can be painted on: a board lies over it, as large and where it is. Modes 3 to 5
// show or hide the picture with the paint; those monsters carry event 12, or their own would show beneath.
//
//   300 mode of the board, picture of the brush, picture of the eraser (0: none)
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GraphicsBoard;
class OverlayGraphicsBoard;

class GameGraphicsMonster final : public GameMonster {
public:
    static Ref<GameGraphicsMonster> Create() { return Make<GameGraphicsMonster>(); }
    ~GameGraphicsMonster() override { RemoveBoards(); }

    void CopyFrom(const Object* other) override;  // its picture and paint as well
    void Ready() override;
    void Clear() override;
    void RefreshImgRes(int res) override;  // with a new board
    void InitGraphics();
    GraphicsBoard* board() const { return board_.get(); }
    OverlayGraphicsBoard* overlay() const { return overlay_.get(); }

    // --- One touch of a brush. Points are in the scene's space; strokes begin where the last one ended.
    void BeginDrawing(Vec2 place);
    void DrawBoard(Vec2 place);
    void EndDrawing() { drawing_ = false; }
    void SetBrushOrEraser(bool brush);  // nothing without a picture for it
    void ChangeGraphicsBoard(int res, bool brush);

    void ClearBoard();  // of its paint
    void ClearBoardSlowly();

private:
    void RemoveBoards();
    void Follow();

    Weak<Node> frame_;  // around either, where the widget is
    Weak<GraphicsBoard> board_;
    Weak<OverlayGraphicsBoard> overlay_;  // in mode 5, instead of the board
    Vec2 last_;
    bool drawing_ = false, brushes_ = true;
};

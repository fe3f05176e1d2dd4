/*
 * Lays a paintable board over the monster's picture and turns touch points into strokes on it.
 * InitGraphics builds a frame beside the image with either a single board or an overlay, and
 * Follow fits that frame to the widget. BeginDrawing sets the starting point, and DrawBoard then
 * paints from the last point to the new one until EndDrawing. The scene tree owns the frame and
 * boards, which are held weakly here.
 */
#include "Implementary/GameObject/Monster/GameGraphicsMonster.h"

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Monster/GameSkinMonster.h"
#include "Shared/Custom/FollowNode.h"
#include "Shared/Custom/OverlayGraphicsBoard.h"
#include "engine/base/Log.h"
#include "engine/widgets/ImageView.h"

namespace {

enum Setting { kMode = 1, kBrushPicture, kEraserPicture };  // parameters of event 300

std::string FileOf(int res) {
    // Callers take an empty name as no picture, which covers 0, negative and unknown ids alike.
    const StaticRes* picture = res > 0 ? FindRes(res) : nullptr;
    return picture ? picture->file() : "";
}

}  // namespace

void GameGraphicsMonster::CopyFrom(const Object* other) {
    GameMonster::CopyFrom(other);
    const auto* from = dynamic_cast<const GameGraphicsMonster*>(other);
    if (!from) return;
    // The look comes first, because InitGraphics builds the boards from the image's current file.
    // The paint is copied last, onto the new boards.
    CopyLook(*from, *this);
    InitGraphics();
    if (board_ && from->board_) board_->CopyBoard(*from->board_.get());
    if (overlay_ && from->overlay_) overlay_->CopyBoards(*from->overlay_.get());
}

void GameGraphicsMonster::Ready() {
    GameMonster::Ready();
    ClearBoard();
}

void GameGraphicsMonster::Clear() {
    ClearBoard();
    GameMonster::Clear();
    last_ = {};
    drawing_ = false;
}

void GameGraphicsMonster::RefreshImgRes(int res) {
    GameMonster::RefreshImgRes(res);
    InitGraphics();
}

// --- The boards

void GameGraphicsMonster::RemoveBoards() {
    if (frame_) frame_->Remove();
    frame_ = {};
    board_ = {};
    overlay_ = {};
}

void GameGraphicsMonster::InitGraphics() {
    if (!ExistFsmEvent(300)) return;
    const ImageView* image = image_node();
    const std::string brush = FileOf(Parm(300, kBrushPicture));
    if (!image || !image->Parent() || brush.empty())
        return LogFault("GameGraphicsMonster InitGraphics: no picture or no brush");
    // The old boards go only after the checks above, so a failed call leaves them in place.
    // Without this step a second call would add a new frame and leave the old one in the scene.
    RemoveBoards();
    // New boards start with the brush, and SetBrushOrEraser compares against this flag.
    brushes_ = true;
    const int mode = Parm(300, kMode);
    // The frame isn't a child of the widget, which may be see-through.
    auto frame = Make<FollowNode>([self = Weak<GameGraphicsMonster>(this)] {
        if (self) self->Follow();
    });
    if (mode == kBoardOverlay) {
        const auto overlay = OverlayGraphicsBoard::Create(image->File(), brush, kWhite);
        frame->AddChild(overlay);
        overlay_ = overlay.get();
    } else if (const auto board = GraphicsBoard::Create(image->File(), brush, mode, kWhite)) {
        // Centred on the frame's origin, which Follow puts on the middle of the widget.
        board->SetAnchor({0.5f, 0.5f});
        frame->AddChild(board);
        board_ = board.get();
    }
    frame_ = frame.get();
    image->Parent()->AddChild(frame, image->Order());
    Follow();
}

void GameGraphicsMonster::Follow() {
    const Widget* widget = widget_node();
    if (!widget) return frame_->Hide();
    const GraphicsBoard* board = overlay_ ? overlay_->top() : board_.get();
    const Vec2 picture = board ? board->native_sprite()->Size() : widget->Size();
    frame_->SetPosition(widget->ToParent() * (widget->Size() / 2));
    // Stretches the board's picture to the widget. A widget 200 wide at scale 0.5 over a picture
    // 100 wide gives 0.5 * 200 / 100 = 1, so both appear 100 wide.
    frame_->SetScale(widget->Scale() * Vec2{widget->Size().x / picture.x, widget->Size().y / picture.y});
    frame_->SetRotation(widget->Rotations());
    frame_->SetVisible(widget->Visible());
}

// --- Painting

void GameGraphicsMonster::BeginDrawing(Vec2 place) {
    drawing_ = true;
    last_ = place;
}

void GameGraphicsMonster::DrawBoard(Vec2 place) {
    constexpr float kLeast = 40;
    // Short moves leave last_ as it is, so slow ones add up: from (0, 0) a move to (30, 0) is
    // skipped, and the next to (45, 0) paints the whole way from (0, 0).
    if (!ExistFsmEvent(300) || !drawing_ || (place - last_).Length() < kLeast) return;
    // last_ moves on before the checks below, so a point outside the picture paints nothing yet
    // becomes the start of the next stroke.
    const Vec2 before = std::exchange(last_, place);
    const Widget* widget = widget_node();
    if (!widget || !widget->Parent()) return;
    if (!frame_ || !widget->Box().Contains(widget->Parent()->FromWorld(place))) return;
    // Brings the frame up to date before scene points are converted into its space.
    Follow();
    const Vec2 from = frame_->FromWorld(before), to = frame_->FromWorld(place);
    if (board_) board_->BrushMove(from, to);
    if (overlay_) overlay_->BrushMove(from, to);
}

void GameGraphicsMonster::SetBrushOrEraser(bool brush) {
    constexpr float kEraserScale = 2.4f;
    const std::string file = FileOf(Parm(300, brush ? kBrushPicture : kEraserPicture));
    if (brush == brushes_ || file.empty()) return;
    brushes_ = brush;
    const auto take = [&](auto* surface) {
        if (!surface) return;
        auto stamp = Make<Sprite>(file);
        if (!brush) stamp->SetScale(kEraserScale);
        brush ? surface->SetBrush(stamp, kWhite) : surface->SetEraser(stamp, false);
    };
    take(board_.get());
    take(overlay_.get());
}

void GameGraphicsMonster::ChangeGraphicsBoard(int res, bool brush) {
    const std::string picture = FileOf(res),
                      stamp = FileOf(Parm(300, brush ? kBrushPicture : kEraserPicture));
    if (overlay_ && !picture.empty() && !stamp.empty() && !overlay_->IsCurrentNative(picture))
        overlay_->ChangeGraphicsBoard(picture, stamp, kWhite);
}

void GameGraphicsMonster::ClearBoard() {
    if (board_) board_->ClearRenderTexture();
    if (overlay_) overlay_->ClearPaint();
}

void GameGraphicsMonster::ClearBoardSlowly() {
    constexpr float kSecs = 0.5f;
    if (board_) board_->ClearRenderTextureSlowly(kSecs);
    if (overlay_) overlay_->ClearGraphicsBoardsSlowly();
}

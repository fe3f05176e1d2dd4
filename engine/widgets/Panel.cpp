/*
 * Paints an optional colour and then an optional picture over it, and can clip what the panel and
 * its children draw to its box. The picture is an inner sprite that exists while a file is set;
 * changes of size and program are handed on to it.
 */
#include "engine/widgets/Panel.h"

#include "engine/render/Program.h"
#include "engine/widgets/InnerSprite.h"

Panel::Panel() { SetAnchor({}); }

void Panel::SetBack(std::optional<Color> color) { back_ = color; }

void Panel::SetBackOpacity(int opacity) {
    if (!back_) back_ = kBlack;
    // Clamped before the cast, which would turn 300 into 44.
    back_->a = static_cast<uint8_t>(std::clamp(opacity, 0, 255));
}

void Panel::SetBackPicture(const std::string& file, Sprite::Slice slice) {
    if (file.empty()) {
        picture_ = nullptr;
        return;
    }
    if (!picture_) {
        picture_ = InnerSprite();
        // A program set before this sprite existed hasn't reached it.
        picture_->SetProgram(Ref<ProgramState>(Program()));
    }
    picture_->SetFile(file, true);
    picture_->SetSlice(slice);
    picture_->SetSize(Size());
}

void Panel::SetProgram(Ref<ProgramState> program) {
    Widget::SetProgram(program);
    if (picture_) picture_->SetProgram(std::move(program));
}

Node* Panel::DrawnNode() { return picture_ ? picture_.get() : static_cast<Node*>(this); }

void Panel::OnSizeChanged(Vec2 old_size) {
    if (picture_) picture_->SetSize(Size());
    Widget::OnSizeChanged(old_size);
}

void Panel::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (!Visible()) return;
    // Hidden panels have returned by now, so this push is matched by the pop below. The box is in
    // the panel's own space, hence the transform with ToParent().
    if (clips_) painter.PushClip({0, 0, Size().x, Size().y}, parent * ToParent());
    Widget::Visit(painter, parent, opacity);
    if (clips_) painter.PopClip();
}

void Panel::Draw(Painter& painter, const Transform& world, float opacity) {
    if (back_ && back_->a > 0)
        painter.Quad(nullptr, {0, 0, Size().x, Size().y}, world, *back_, opacity, {}, Program());
    if (picture_) picture_->Visit(painter, world, opacity);
}

void Panel::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& panel = static_cast<const Panel&>(from);
    back_ = panel.back_;
    clips_ = panel.clips_;
    // A clone, so that a new file or size in one panel doesn't change the other's picture.
    picture_ = CloneInner(panel.picture_);
}

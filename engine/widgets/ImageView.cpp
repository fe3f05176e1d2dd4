/*
 * Draws a picture through one inner sprite, which exists from construction on, so the methods use
 * it unchecked. Size, flip, colour and program are set on the widget and handed on to the sprite;
 * the slice is kept in the sprite alone. SetFile and SetPicture both end by taking the picture's
 * size if the view adapts and there is a picture.
 */
#include "engine/widgets/ImageView.h"

#include "engine/render/Program.h"
#include "engine/widgets/InnerSprite.h"

ImageView::ImageView() : sprite_(InnerSprite()) {}

ImageView::ImageView(const std::string& file) : ImageView() { SetFile(file); }

void ImageView::SetFile(const std::string& file) {
    // Comes before the early return, so naming the same file again also drops the slice.
    sprite_->SetSlice({});
    Picture* shown = sprite_->GetPicture();
    if (file == file_ && shown && Pictures::Get().Find(file).get() == shown) return;
    file_ = file;
    sprite_->SetPicture(file.empty() ? nullptr : Pictures::Get().Load(file), true);
    if (adapts_ && sprite_->GetPicture()) SetSize(PictureSize());
}

void ImageView::SetPicture(Ref<Picture> picture) {
    sprite_->SetSlice({});
    // The name is read before the next line moves the reference away.
    file_ = picture ? picture->Name() : "";
    sprite_->SetPicture(std::move(picture), true);
    if (adapts_ && sprite_->GetPicture()) SetSize(PictureSize());
}

void ImageView::SetAdapts(bool adapts) {
    adapts_ = adapts;
    if (adapts_ && sprite_->GetPicture()) SetSize(PictureSize());
}

void ImageView::SetSlice(Sprite::Slice slice) { sprite_->SetSlice(slice); }

const Sprite::Slice& ImageView::GetSlice() const { return sprite_->GetSlice(); }

Vec2 ImageView::PictureSize() const { return sprite_->GetPicture() ? sprite_->GetPicture()->Size() : Vec2{}; }

void ImageView::SetFlip(bool x, bool y) {
    Widget::SetFlip(x, y);
    sprite_->SetFlip(x, y);
}

void ImageView::SetColor(Color color) {
    Widget::SetColor(color);
    sprite_->SetColor(color);
}

void ImageView::SetProgram(Ref<ProgramState> program) {
    Widget::SetProgram(program);
    sprite_->SetProgram(std::move(program));
}

Node* ImageView::DrawnNode() { return sprite_; }

void ImageView::Draw(Painter& painter, const Transform& world, float opacity) {
    sprite_->Visit(painter, world, opacity);
}

void ImageView::OnSizeChanged(Vec2 old_size) {
    sprite_->SetSize(Size());
    Widget::OnSizeChanged(old_size);
}

void ImageView::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& image = static_cast<const ImageView&>(from);
    file_ = image.file_;
    adapts_ = image.adapts_;
    // Replaces the constructor's sprite with a clone. Two views can't share one, because each sets
    // its own size and colour on it.
    sprite_ = CloneInner(image.sprite_);
}

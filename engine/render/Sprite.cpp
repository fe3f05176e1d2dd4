#include "engine/render/Sprite.h"

Sprite::Sprite() { SetAnchor({0.5f, 0.5f}); }
Sprite::Sprite(const std::string& file) : Sprite() { SetFile(file); }
Sprite::Sprite(Ref<Picture> picture) : Sprite() { SetPicture(std::move(picture)); }

void Sprite::SetPicture(Ref<Picture> picture, bool keep_size) {
    picture_ = std::move(picture);
    if (!keep_size) SetSize(picture_ ? picture_->Size() : Vec2{});
}

bool Sprite::SetFile(const std::string& file, bool keep_size) {
    auto picture = Pictures::Get().Load(file);
    const bool found = picture != nullptr;
    SetPicture(std::move(picture), keep_size);
    return found;
}

void Sprite::Draw(Painter& painter, const Transform& world, float opacity) {
    if (picture_)
        painter.Quad(picture_.get(), {0, 0, Size().x, Size().y}, world, Tint(), opacity, blend_, Program());
}

void Sprite::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    if (auto* sprite = dynamic_cast<const Sprite*>(&from)) {
        picture_ = sprite->picture_;
        slice_ = sprite->slice_;
        blend_ = sprite->blend_;
        flip_x_ = sprite->flip_x_, flip_y_ = sprite->flip_y_;
    }
}

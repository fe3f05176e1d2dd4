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
    if (!picture_) return;
    const Vec2 size = Size(), picture = picture_->Size();
    if (slice_.Empty() || size == picture) {
        // A side below 0 mirrors.
        const Rect box{flip_x_ ? size.x : 0, flip_y_ ? size.y : 0, flip_x_ ? -size.x : size.x,
                       flip_y_ ? -size.y : size.y};
        painter.Quad(picture_.get(), box, world, Tint(), opacity, blend_, Program());
        return;
    }

    // Borders that don't fit shrink together, so that round corners stay round.
    const Vec2 borders{slice_.left + slice_.right, slice_.top + slice_.bottom};
    const float k =
        std::min({1.f, borders.x > 0 ? size.x / borders.x : 1, borders.y > 0 ? size.y / borders.y : 1});
    const float x[] = {0, slice_.left * k, size.x - slice_.right * k, size.x};
    const float y[] = {0, slice_.bottom * k, size.y - slice_.top * k, size.y};
    const float u[] = {0, slice_.left / picture.x, 1 - slice_.right / picture.x, 1};
    const float v[] = {1, 1 - slice_.bottom / picture.y, slice_.top / picture.y, 0};
    std::array<Vertex, 16> vertices;
    for (size_t i = 0; i < 16; i++) {
        const Vec2 place{x[i % 4], y[i / 4]};
        vertices[i] = {{flip_x_ ? size.x - place.x : place.x, flip_y_ ? size.y - place.y : place.y},
                       {u[i % 4], v[i / 4]},
                       Tint()};
    }
    static const auto kIndices = [] {
        std::array<uint16_t, 54> indices{};
        auto to = indices.begin();
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                for (const int corner : {0, 1, 4, 4, 1, 5})
                    *to++ = static_cast<uint16_t>(row * 4 + column + corner);
        return indices;
    }();
    painter.Triangles(picture_.get(), vertices, kIndices, world, opacity, blend_, Program());
}

void Sprite::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& sprite = static_cast<const Sprite&>(from);
    picture_ = sprite.picture_;
    slice_ = sprite.slice_;
    blend_ = sprite.blend_;
    flip_x_ = sprite.flip_x_, flip_y_ = sprite.flip_y_;
}

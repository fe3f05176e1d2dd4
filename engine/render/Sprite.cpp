/*
 * Shows a picture on a node, and draws pictures into boxes for other callers too. Sprite keeps the
 * picture, slice, blend and flips, and its Draw passes them to DrawPicture. That function sends a
 * single quad where it can; if borders must keep their size or a shadow lies around the picture,
 * it cuts the picture along the lines that Lines works out for each axis and sends triangles.
 */
#include "engine/render/Sprite.h"

Sprite::Sprite() { SetAnchor({0.5f, 0.5f}); }
Sprite::Sprite(const std::string& file) : Sprite() { SetFile(file); }
Sprite::Sprite(Ref<Picture> picture) : Sprite() { SetPicture(std::move(picture)); }

void Sprite::SetPicture(Ref<Picture> picture, bool keep_size) {
    picture_ = std::move(picture);
    // No picture means size 0, unless the size is to be kept.
    if (!keep_size) SetSize(picture_ ? picture_->Size() : Vec2{});
}

bool Sprite::SetFile(const std::string& file, bool keep_size) {
    auto picture = Pictures::Get().Load(file);
    const bool found = picture != nullptr;
    // A file that isn't found still replaces the old picture, with none.
    SetPicture(std::move(picture), keep_size);
    return found;
}

void Sprite::Draw(Painter& painter, const Transform& world, float opacity) {
    DrawPicture(painter, picture_.get(), {0, 0, Size().x, Size().y}, slice_, world,
                {Tint(), opacity, blend_, Program(), flip_x_, flip_y_});
}

void Sprite::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& sprite = static_cast<const Sprite&>(from);
    // Both nodes share one picture.
    picture_ = sprite.picture_;
    slice_ = sprite.slice_;
    blend_ = sprite.blend_;
    flip_x_ = sprite.flip_x_, flip_y_ = sprite.flip_y_;
}

namespace {

// The four lines that cut a picture along one axis: outer edge, both borders, outer edge.
struct Lines {
    std::array<float, 4> place, share;  // the lines' positions in the box, and as shares of the picture

    // `fit` shrinks borders that the box has no room for.
    Lines(float length, float picture, float low, float high, float pad, float fit) {
        // The shadow scales like what it touches: with borders by their factor, without them by
        // the stretch of the whole picture. A picture of 100 with pad 5 and no borders, drawn at
        // 200, gets 10 on either side; with borders of 10 it keeps 5, and place is -5, 10, 190,
        // 205.
        const float outside = pad * (low + high > 0 ? fit : length / picture);
        place = {-outside, low * fit, length - high * fit, length + outside};
        // Shares below 0 and above 1 reach the shadow, which lies outside the picture's own area.
        share = {-pad / picture, low / picture, 1 - high / picture, 1 + pad / picture};
    }
};

// Corners are numbered in rows of four, so a cell's corners are its first plus 0, 1, 4 and 5. Two
// triangles for each of nine cells make 54 indices; the last cell starts at corner 10 and uses 10,
// 11, 14, 14, 11, 15.
constexpr std::array<uint16_t, 54> NineQuads() {
    std::array<uint16_t, 54> indices{};
    size_t at = 0;
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
            for (const int corner : {0, 1, 4, 4, 1, 5})
                indices[at++] = static_cast<uint16_t>(row * 4 + column + corner);
    return indices;
}

}  // namespace

void DrawPicture(Painter& painter, Picture* picture, const Rect& box, const Slice& own,
                 const Transform& world, const PictureLook& look) {
    if (!picture) return;
    const Slice& slice = own.Empty() ? picture->OwnSlice() : own;
    const float pad = picture->Pad();
    const Vec2 size = box.Size(), whole = picture->Size();
    // At its natural size a sliced picture looks the same as a plain one, so one quad is enough.
    if (pad == 0 && (slice.Empty() || size == whole)) {
        // A negative width or height mirrors the picture.
        const Rect drawn{look.flip_x ? box.Right() : box.x, look.flip_y ? box.Top() : box.y,
                         look.flip_x ? -size.x : size.x, look.flip_y ? -size.y : size.y};
        painter.Quad(picture, drawn, world, look.color, look.opacity, look.blend, look.program);
        return;
    }

    // Borders shrink together, so that round corners stay round.
    const Vec2 borders{slice.left + slice.right, slice.top + slice.bottom};
    // If 30 is left for borders of 20 and 20, fit is 0.75: both become 15 and the middle vanishes.
    // The tighter axis decides for both.
    const float fit =
        std::min({1.f, borders.x > 0 ? size.x / borders.x : 1, borders.y > 0 ? size.y / borders.y : 1});
    const Lines x(size.x, whole.x, slice.left, slice.right, pad, fit);
    const Lines y(size.y, whole.y, slice.bottom, slice.top, pad, fit);
    // A flip mirrors the place but not the share, so borders change sides together with their part
    // of the picture. Rows count from the bottom, texture coordinates from the top.
    const auto corner = [&](size_t column, size_t row) {
        const float across = look.flip_x ? size.x - x.place[column] : x.place[column];
        const float up = look.flip_y ? size.y - y.place[row] : y.place[row];
        return Vertex{{box.x + across, box.y + up}, {x.share[column], 1 - y.share[row]}, look.color};
    };
    if (slice.Empty()) {
        // Without borders the outermost lines suffice, as picture and shadow stretch alike.
        const Vertex vertices[] = {corner(0, 0), corner(3, 0), corner(0, 3), corner(3, 3)};
        static constexpr uint16_t kIndices[] = {0, 1, 2, 2, 1, 3};
        painter.Triangles(picture, vertices, kIndices, world, look.opacity, look.blend, look.program);
        return;
    }
    std::array<Vertex, 16> vertices;
    for (size_t i = 0; i < 16; i++) vertices[i] = corner(i % 4, i / 4);
    static constexpr auto kIndices = NineQuads();
    painter.Triangles(picture, vertices, kIndices, world, look.opacity, look.blend, look.program);
}

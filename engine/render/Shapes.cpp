/*
 * Collects coloured polygons, dots and lines and draws them in one call. Each shape is cut into
 * triangles when it is added, and Add appends them to one shared list of corners and indices; Draw
 * merely hands that list to the painter. Colours are stored with the corners, so the node's own
 * tint plays no part. Shapes stay until Clear.
 */
#include "engine/base/Angles.h"
#include "engine/render/Effects.h"

namespace {

// Needs a counterclockwise triangle. Points on an edge count as inside.
bool Inside(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}

// Ear clipping: works for any outline that doesn't cross itself.
std::vector<uint16_t> Triangulate(const std::vector<Vec2>& corners) {
    // `left` holds the corners not yet cut off. Each cut removes one, so n corners give n - 2
    // triangles; fewer than three give none.
    std::vector<uint16_t> left(corners.size()), triangles;
    float area = 0;
    for (size_t i = 0; i < corners.size(); i++) {
        left[i] = static_cast<uint16_t>(i);
        area += Cross(corners[i], corners[(i + 1) % corners.size()]);
    }
    // A negative area means clockwise; the tests below need the other direction.
    if (area < 0) std::ranges::reverse(left);
    for (size_t i = 0, missed = 0; left.size() > 2;) {
        const size_t n = left.size();
        const uint16_t ear[] = {left[(i + n - 1) % n], left[i % n], left[(i + 1) % n]};
        const Vec2 a = corners[ear[0]], b = corners[ear[1]], c = corners[ear[2]];
        // An ear is a corner that bends outwards and whose triangle holds no other remaining
        // corner. Cutting a corner with another inside would cover ground beyond the outline.
        const bool cuts = Cross(b - a, c - b) > 0 && std::ranges::none_of(left, [&](uint16_t other) {
                              return other != ear[0] && other != ear[1] && other != ear[2] &&
                                     Inside(corners[other], a, b, c);
                          });
        if (cuts || ++missed > n) {  // missed > n: the outline crosses itself, so any corner is cut off
            triangles.insert(triangles.end(), std::begin(ear), std::end(ear));
            left.erase(left.begin() + static_cast<long>(i % n));
            missed = 0;
        } else {
            i++;
        }
    }
    return triangles;
}

}  // namespace

void Shapes::Add(std::span<const Vec2> corners, std::span<const uint16_t> triangles, Color color) {
    const size_t first = vertices_.size();
    for (const Vec2 corner : corners) vertices_.push_back({corner, {}, color});
    // Indices arrive counted from the shape's own first corner. With 4 corners already stored, 0,
    // 1, 2 become 4, 5, 6.
    for (const uint16_t index : triangles) indices_.push_back(static_cast<uint16_t>(first + index));
}

void Shapes::Polygon(const std::vector<Vec2>& corners, Color fill) {
    Add(corners, Triangulate(corners), fill);
}

void Shapes::Dot(Vec2 middle, float radius, Color color) {
    // One side per unit of radius within limits: a radius of 5 gives 12 sides, 30 gives 30 and 200
    // gives 64.
    const int sides = std::clamp(static_cast<int>(radius), 12, 64);
    std::vector<Vec2> corners;
    std::vector<uint16_t> triangles;
    for (int i = 0; i < sides; i++) {
        const float angle = 2 * kPi * static_cast<float>(i) / static_cast<float>(sides);
        corners.push_back(middle + Vec2{std::cos(angle), std::sin(angle)} * radius);
        if (i > 1)
            triangles.insert(triangles.end(), {0, static_cast<uint16_t>(i - 1), static_cast<uint16_t>(i)});
    }
    Add(corners, triangles, color);
}

void Shapes::Line(Vec2 from, Vec2 to, float width, Color color) {
    const Vec2 way = to - from;
    // Without a length there is no direction, and the next line would divide by 0.
    if (way.Length() == 0) return;
    // A right angle to the line, half its width long: from {0, 0} to {10, 0} with width 4, side is
    // {0, 2}. The ends are cut flat at the given points.
    const Vec2 side = Vec2{-way.y, way.x} * (width / 2 / way.Length());
    const Vec2 corners[] = {from + side, from - side, to - side, to + side};
    constexpr uint16_t kTriangles[] = {0, 1, 2, 0, 2, 3};
    Add(corners, kTriangles, color);
}

void Shapes::Clear() { vertices_.clear(), indices_.clear(); }

void Shapes::Draw(Painter& painter, const Transform& world, float opacity) {
    painter.Triangles(nullptr, vertices_, indices_, world, opacity, blend_, Program());
}

void Shapes::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& shapes = static_cast<const Shapes&>(from);
    vertices_ = shapes.vertices_;
    indices_ = shapes.indices_;
    blend_ = shapes.blend_;
}

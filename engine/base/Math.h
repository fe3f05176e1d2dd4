// Points, boxes, colours and transforms. Origin bottom left, y up, degrees clockwise.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float k) const { return {x * k, y * k}; }
    Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    Vec2 operator/(float k) const { return {x / k, y / k}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::hypot(x, y); }
};

inline float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

struct Vec3 {
    float x = 0, y = 0, z = 0;
    bool operator==(const Vec3&) const = default;
};

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    bool operator==(const Vec4&) const = default;
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;

    Vec2 Origin() const { return {x, y}; }
    Vec2 Size() const { return {w, h}; }
    Vec2 Middle() const { return {x + w / 2, y + h / 2}; }
    float Right() const { return x + w; }
    float Top() const { return y + h; }
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x <= x + w && p.y <= y + h; }
    bool Overlaps(const Rect& b) const {
        return x < b.Right() && b.x < Right() && y < b.Top() && b.y < Top();
    }
    // The smallest box around this one and `b`.
    Rect With(const Rect& b) const {
        const float left = std::min(x, b.x), low = std::min(y, b.y);
        return {left, low, std::max(Right(), b.Right()) - left, std::max(Top(), b.Top()) - low};
    }
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    bool operator==(const Color&) const = default;
};
inline constexpr Color kWhite{255, 255, 255, 255};
inline constexpr Color kBlack{0, 0, 0, 255};

// x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // Applies `in` first, then this transform.
    Transform operator*(const Transform& in) const {
        return {a * in.a + c * in.b, b * in.a + d * in.b,        a * in.c + c * in.d,
                b * in.c + d * in.d, a * in.tx + c * in.ty + tx, b * in.tx + d * in.ty + ty};
    }
    // A transform that squeezes everything to a line has no inverse: the answer is all zero.
    Transform Inverse() const {
        const float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        const float k = 1 / det;
        return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
    }
    // The smallest upright box around the transformed one.
    Rect Bounds(const Rect& box) const {
        const Vec2 p[] = {*this * Vec2{box.x, box.y}, *this * Vec2{box.Right(), box.y},
                          *this * Vec2{box.x, box.Top()}, *this * Vec2{box.Right(), box.Top()}};
        const auto [x0, x1] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        const auto [y0, y1] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {x0, y0, x1 - x0, y1 - y0};
    }
    bool operator==(const Transform&) const = default;
};

/*
 * Copies areas of one colour from a source picture onto the canvas, row by row, starting at fixed
 * points. Colouring and clearing take the same path and differ only in the source, the finished
 * picture or the blank one. The source alone decides which pixels are taken, so what the canvas
 * holds doesn't alter the outcome. A point fills its own row and those below, and the rows above
 * it, each way until a row yields nothing.
 */
#include "Implementary/Screen/Menu/Activity/Progress/ColouringPicture.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

namespace {

struct Point {
    int x, y;  // from the upper left corner
};

const std::vector<Point> kPoints[ColouringPicture::kParts] = {
    {{295, 217}, {303, 204}, {291, 257}},
    {{276, 86}, {350, 278}, {366, 135}},
    {{303, 179}},
    {{341, 195}, {291, 303}, {209, 73}, {241, 132}, {346, 144}, {168, 315}, {374, 298}},
    {{396, 336}},
    {{116, 369}, {271, 375}},
    {{110, 195}, {462, 146}, {468, 110}, {243, 31}},
    {{530, 300}},
    {{52, 86}}};

bool IsLike(Color color, Color seed) {
    constexpr int kTolerance = 22;
    // Each channel is tested by itself: a seed with red 100 accepts red from 78 to 122, but one
    // channel out of range rejects the pixel.
    const auto near = [](int a, int b) { return std::abs(a - b) <= kTolerance; };
    return near(color.r, seed.r) && near(color.g, seed.g) && near(color.b, seed.b);
}

}  // namespace

void ColouringPicture::ColourOnly(int parts) {
    // Starting from the blank drawing removes parts coloured earlier; with `parts` at 0 or below,
    // the canvas stays blank.
    canvas_ = blank_;
    for (int part = 0; part < std::min(parts, kParts); ++part) Colour(part);
}

void ColouringPicture::Fill(int part, const Pixels& source) {
    if (part < 0 || part >= kParts) return;
    for (const Point& point : kPoints[part]) FillFrom(source, point.x, point.y);
}

void ColouringPicture::FillFrom(const Pixels& source, int x, int y) {
    if (x >= source.width || y >= source.height || canvas_.rgba.size() != source.rgba.size()) return;
    const Color seed = source.At(x, y);
    if (seed.r == 0 && seed.g == 0 && seed.b == 0) return;  // black: the point lies on a line
    // FillRow copies as a side effect of the loop condition. Row `y` is left to the second loop,
    // so it is filled once.
    for (int row = y - 1; row >= 0 && FillRow(source, row, seed);) --row;
    for (int row = y; row < source.height && FillRow(source, row, seed);) ++row;
}

// Copies the runs of the colour `seed` in row `y`, and the pixel after each, where soft edges would leave a
// gap. False: the row has no such run.
bool ColouringPicture::FillRow(const Pixels& source, int y, Color seed) {
    const int count = source.width * source.height;
    // Demands the exact colour, unlike IsLike, and refuses indexes outside the picture, so probing
    // around the first and last pixels stays inside it.
    const auto is_seed = [&](int at) {
        return at >= 0 && at < count && source.At(at % source.width, at / source.width) == seed;
    };
    bool follows = false, has_copied = false;
    for (int x = 0; x < source.width; ++x) {
        const Color color = source.At(x, y);
        const bool is_like = IsLike(color, seed);
        bool copies = is_like;
        // Only the pixel straight after a run is probed. If a run ends at x = 9, pixel 10 is
        // copied when one of 7 to 9 or 11 to 13 has exactly the seed colour.
        for (int way = 1; follows && !copies && way <= 3; ++way)
            copies = is_seed(y * source.width + x - way) || is_seed(y * source.width + x + way);
        if (copies) canvas_.Set(x, y, color);
        has_copied |= copies;
        follows = is_like;
    }
    return has_copied;
}

/*
 * Keeps a picture's pixels in memory next to its texture, so that they can be read and changed one
 * by one. ImageDataGraphics uses two such pictures: lines_ stays unchanged and decides where
 * colour may go, while shown_ is on screen and takes the colour. FillColor turns a touch into a
 * pixel, fills the area around it in memory and then uploads the texture once. Both pictures need
 * the same size, since one pair of coordinates serves both.
 */
#include "Shared/Custom/ImageDataSprite.h"

#include <vector>

#include "Shared/Custom/PaintLayer.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

constexpr int kLineAlpha = 200;  // pixels of this alpha and above are lines

}  // namespace

Ref<ImageDataSprite> ImageDataSprite::Create(const std::string& file) {
    auto sprite = Make<ImageDataSprite>();
    sprite->pixels_ = DecodePicture(Files::Get().Read(file));
    if (sprite->pixels_.Empty()) return LogFault("ImageDataSprite: no picture %s", file.c_str()), nullptr;
    sprite->UpdateTex();
    return sprite;
}

std::optional<Color> ImageDataSprite::GetPixelColor(int x, int y) const {
    if (x < 0 || y < 0 || x >= pixels_.width || y >= pixels_.height) return {};
    // y counts from the bottom but rows are stored from the top: in a picture 100 high, y = 0
    // reads row 99.
    return pixels_.At(x, pixels_.height - 1 - y);
}

ImageDataSprite::Spot ImageDataSprite::SpotAt(Vec2 world) const {
    const Vec2 point = FromWorld(world);
    // A plain cast would turn -0.5 into 0 and take a touch just outside for the first pixel. floor
    // gives -1, which GetPixelColor rejects.
    return {static_cast<int>(std::floor(point.x)), static_cast<int>(std::floor(point.y))};
}

std::optional<Color> ImageDataSprite::GetPixelColor(Vec2 world) const {
    const auto [x, y] = SpotAt(world);
    return GetPixelColor(x, y);
}

// Lays `paint` over `base` by the alpha of `paint` and keeps the alpha of `base`: black of alpha
// 51 over a red of 255 gives 204. Nothing changes on screen until UpdateTex.
void ImageDataSprite::SetPixelColor(int x, int y, Color paint, Color base) {
    const auto mix = [&](int a, int b) {
        return static_cast<uint8_t>((a * paint.a + b * (255 - paint.a)) / 255);
    };
    pixels_.Set(x, pixels_.height - 1 - y,
                {mix(paint.r, base.r), mix(paint.g, base.g), mix(paint.b, base.b), base.a});
}

void ImageDataSprite::CopyFromImage(const ImageDataSprite& other, bool update_texture) {
    if (other.pixels_.width != pixels_.width || other.pixels_.height != pixels_.height)
        return LogFault("ImageDataSprite CopyFromImage: pictures of different sizes");
    pixels_ = other.pixels_;
    if (update_texture) UpdateTex();
}

void ImageDataSprite::UpdateTex() { SetPicture(OwnPicture(pixels_)); }

// --- Colouring in

Ref<ImageDataGraphics> ImageDataGraphics::Create(const std::string& lines, const std::string& shown) {
    auto graphics = Make<ImageDataGraphics>();
    graphics->lines_ = ImageDataSprite::Create(lines);
    if (!shown.empty()) graphics->shown_ = ImageDataSprite::Create(shown);
    // Without a usable coloured picture the player starts from the bare lines. They are loaded a
    // second time because filling changes the pixels of shown_.
    if (!graphics->shown_) graphics->shown_ = ImageDataSprite::Create(lines);
    if (!graphics->lines_) return {};
    // lines_ is never added as a child, so touches have to be located through shown_.
    graphics->AddChild(graphics->shown_);
    return graphics;
}

bool ImageDataGraphics::IsInArea(int x, int y) const {
    const auto color = lines_->GetPixelColor(x, y);
    return color && color->a < kLineAlpha;
}

void ImageDataGraphics::CleanGraphics() { shown_->CopyFromImage(*lines_, true); }

bool ImageDataGraphics::FillColor(Vec2 world, Color color) {
    const auto [x, y] = shown_->SpotAt(world);
    if (!IsInArea(x, y)) return false;
    // Read before the fill, for the result: an opaque colour gives true on a blank spot, but false
    // when it recolours a filled one, though the fill is done both times.
    const auto before = shown_->GetPixelColor(x, y);
    FillAreaColor(x, y, color);
    shown_->UpdateTex();
    return before && before->a < kLineAlpha;
}

// Fills run by run: each as far as it goes in its row, then the runs that touch it above and below.
void ImageDataGraphics::FillAreaColor(int x0, int y0, Color fill) {
    const int width = lines_->pixels().width;
    // lines_ doesn't change during the fill, so without these marks the same pixels would stay
    // free and the loop would never end.
    std::vector<bool> filled(static_cast<size_t>(width) * static_cast<size_t>(lines_->pixels().height));
    const auto at = [=](int x, int y) {
        return static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
    };
    // IsInArea goes first because it rejects spots outside the picture, for which the index into
    // `filled` would be wrong.
    const auto is_free = [&](int x, int y) { return IsInArea(x, y) && !filled[at(x, y)]; };
    // A list instead of recursion, so a large area can't overflow the call stack.
    std::vector<ImageDataSprite::Spot> starts = {{x0, y0}};
    while (!starts.empty()) {
        const auto [x, y] = starts.back();
        starts.pop_back();
        // A run filled since this start was stored may have covered it already.
        if (!is_free(x, y)) continue;
        int left = x, right = x;
        while (is_free(left - 1, y)) --left;
        while (is_free(right + 1, y)) ++right;
        for (int i = left; i <= right; ++i) {
            filled[at(i, y)] = true;
            // The line pixel goes over the colour, so the faint edges of a line, with alpha below
            // 200, stay visible on top of the fill.
            shown_->SetPixelColor(i, y, *lines_->GetPixelColor(i, y), fill);
        }
        // Stores one start for each free stretch that touches the run, at its right end: below or
        // above a run from 2 to 9, free pixels 2 to 4 and 7 to 9 give starts at 4 and 9. Diagonal
        // neighbours don't count, so colour can't slip between two line pixels that meet at a
        // corner.
        for (const int row : {y + 1, y - 1})
            for (int i = left; i <= right; ++i)
                if (is_free(i, row) && (i == right || !is_free(i + 1, row))) starts.push_back({i, row});
    }
}

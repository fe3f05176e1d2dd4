/*
 * Puts decoded pixels on the graphics card and keeps track of which area of which texture shows
 * them. Fill() gives a large picture its own texture and a small one a place in a shared page; a
 * part borrows both from its whole. When `made_` differs from the shared `newest_`, Refresh()
 * leads through MakeAgain() back to Fill() or TakePart(). Sizes in units stay as they are through
 * this, while `uv_` is worked out anew.
 */
#include "engine/render/Picture.h"

#include <GLES2/gl2.h>

#include "engine/base/Log.h"
#include "engine/render/Decoding.h"
#include "engine/render/Painter.h"
#include "engine/render/TexturePages.h"

namespace {

// The pixels as a texture takes them: premultiplied, with `border` more on each side in the colours of the
// edge.
std::vector<uint8_t> ForTexture(const Pixels& pixels, int border) {
    const int width = pixels.width + 2 * border, height = pixels.height + 2 * border;
    std::vector<uint8_t> out;
    out.reserve(static_cast<size_t>(width) * height * 4);
    const size_t row_bytes = static_cast<size_t>(pixels.width) * 4;
    for (int y = 0; y < height; y++) {
        // Clamping repeats the first and last rows, as the two short loops repeat the end pixels:
        // with a border of 1, the row A B C becomes A A B C C.
        const uint8_t* row = &pixels.rgba[std::clamp(y - border, 0, pixels.height - 1) * row_bytes];
        for (int x = 0; x < border; x++) out.insert(out.end(), row, row + 4);
        out.insert(out.end(), row, row + row_bytes);
        for (int x = 0; x < border; x++) out.insert(out.end(), row + row_bytes - 4, row + row_bytes);
    }
    if (!pixels.premultiplied) Premultiply(out);
    return out;
}

// Cuts a rim of width `rim` off the area `uv` of a picture. `whole` is the picture's size with the rim.
Rect Within(const Rect& uv, float rim, Vec2 whole) {
    // A rim of 2 on a picture 20 wide is a share of 0.1: the area starts a tenth further in and
    // keeps 0.8 of its width.
    const Vec2 share{rim / whole.x, rim / whole.y};
    return {uv.x + uv.w * share.x, uv.y + uv.h * share.y, uv.w * (1 - 2 * share.x), uv.h * (1 - 2 * share.y)};
}

}  // namespace

Picture::Picture() = default;
Picture::~Picture() = default;

Ref<Picture> Picture::FromPixels(const Pixels& pixels, std::string name, MakePixels again) {
    if (pixels.Empty()) return {};
    auto picture = Make<Picture>();
    picture->name_ = std::move(name);
    picture->size_ =
        Vec2{static_cast<float>(pixels.width), static_cast<float>(pixels.height)} / pixels.density;
    picture->again_ = std::move(again);
    picture->Fill(pixels);
    return picture;
}

void Picture::Fill(const Pixels& pixels) {
    if (!HasGraphics()) return;
    const int longest = std::max(pixels.width, pixels.height);
    if (longest > LargestTexture()) {
        LogFault("%s: %d x %d is more than the graphics card takes", name_.c_str(), pixels.width,
                 pixels.height);
        return;
    }
    uv_ = {0, 0, 1, 1};
    room_ = {};
    if (longest > std::min(TexturePages::kLargest, LargestTexture() / 2)) {
        texture_ = Make<Texture>(pixels.width, pixels.height,
                                 pixels.premultiplied ? pixels.rgba.data() : ForTexture(pixels, 0).data());
    } else {
        constexpr int border = TexturePages::kBorder;
        const auto room = TexturePages::Get().Take(pixels.width + 2 * border, pixels.height + 2 * border);
        room->texture->Write(room->x, room->y, room->width, room->height, ForTexture(pixels, border).data());
        texture_ = room->texture;
        room_ = Ref<Object>(room.get());
        const float w = static_cast<float>(texture_->Width()), h = static_cast<float>(texture_->Height());
        uv_ = {static_cast<float>(room->x + border) / w, static_cast<float>(room->y + border) / h,
               static_cast<float>(pixels.width) / w, static_cast<float>(pixels.height) / h};
    }
    // `size_` is that of the box without its pad, so the pad is added back to get the whole.
    // Pixels that arrive after SetFrame() get their frame here; with a pad of 0 nothing changes.
    uv_ = Within(uv_, pad_, size_ + Vec2{2 * pad_, 2 * pad_});
}

void Picture::MakeAgain() {
    // Marked first, so that pixels which can't be made aren't asked for at each draw, but again
    // after the next Outdate().
    made_ = newest_;
    if (whole_) {
        // The whole goes first, or the part would take over its outdated texture.
        whole_->Refresh();
        TakePart();
    } else if (again_) {
        if (const Pixels pixels = again_(); !pixels.Empty()) Fill(pixels);
    }
}

void Picture::SetFrame(float pad, const Slice& slice) {
    const Vec2 whole = size_;
    if (whole.x <= 2 * pad || whole.y <= 2 * pad) return;
    const auto inner = [pad](float border) { return std::max(0.f, border - pad); };
    // The borders come measured from the outer edge: with a pad of 4, one of 12 becomes 8 and one
    // of 3 becomes 0.
    slice_ = {inner(slice.left), inner(slice.top), inner(slice.right), inner(slice.bottom)};
    pad_ = pad;
    size_ = whole - Vec2{2 * pad, 2 * pad};
    uv_ = Within(uv_, pad, whole);
}

void Picture::StandAlone() {
    Refresh();
    if (!texture_ || !texture_->Id()) return;
    const float w = static_cast<float>(texture_->Width()), h = static_cast<float>(texture_->Height());
    const Vec2 share{pad_ / size_.x, pad_ / size_.y};  // the copy includes the shadow of width `pad_`
    // For a box 92 pixels wide with a pad of 4, at one pixel for a unit, `grown` is 100 / 92, so
    // 100 pixels are copied. In its own texture the box then starts at 0.04 and is 0.92 wide.
    const Vec2 grown{1 + 2 * share.x, 1 + 2 * share.y};
    const int width = std::max(1, static_cast<int>(std::lround(uv_.w * grown.x * w)));
    const int height = std::max(1, static_cast<int>(std::lround(uv_.h * grown.y * h)));
    if (width == texture_->Width() && height == texture_->Height()) return;

    Painter::Get().Flush();
    unsigned buffer = 0;
    glGenFramebuffers(1, &buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_->Id(), 0);
    auto own = Make<Texture>(width, height, nullptr);  // also binds it, for the copy below
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, static_cast<int>(std::lround((uv_.x - uv_.w * share.x) * w)),
                        static_cast<int>(std::lround((uv_.y - uv_.h * share.y) * h)), width, height);
    glDeleteFramebuffers(1, &buffer);
    // Replaced after the copy, which still reads from the old texture.
    texture_ = std::move(own);
    room_ = {};
    uv_ = {share.x / grown.x, share.y / grown.y, 1 / grown.x, 1 / grown.y};
}

Ref<Picture> Picture::Part(const Rect& part) {
    // A new part counts as up to date from its birth, so the whole must be current before its
    // texture is taken.
    Refresh();
    auto picture = Make<Picture>();
    picture->name_ = name_;
    picture->size_ = part.Size();
    picture->whole_ = Ref<Picture>(this);
    picture->part_ = part;
    picture->TakePart();
    return picture;
}

void Picture::TakePart() {
    texture_ = whole_->texture_;
    room_ = whole_->room_;
    const Vec2 whole = whole_->size_;
    const Rect& uv = whole_->uv_;
    // Parts are measured from the bottom but `uv_` from the top: in a whole 100 high, a part at y
    // 0 with height 30 has its top at 30 and starts at 0.7.
    if (whole.x > 0 && whole.y > 0)
        uv_ = {uv.x + uv.w * part_.x / whole.x, uv.y + uv.h * (1 - part_.Top() / whole.y),
               uv.w * part_.w / whole.x, uv.h * part_.h / whole.y};
}

/*
 * Turns a drawn Cairo surface into RGBA pixels and lays outlines and shadows under them.
 * FromSurface() makes the pixels, AlphaOf() takes their coverage as a mask, Widen() grows it, and
 * PutBehind() paints it into the coverage still open. What lies nearer to the viewer must
 * therefore go in first, the outline before the shadow. Masks have one byte per pixel and must
 * have the picture's size; colours are premultiplied.
 */
#include "engine/widgets/TextInk.h"

Pixels FromSurface(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Pixels pixels;
    pixels.width = cairo_image_surface_get_width(surface);
    pixels.height = cairo_image_surface_get_height(surface);
    pixels.premultiplied = true;
    pixels.rgba.resize(static_cast<size_t>(pixels.width) * static_cast<size_t>(pixels.height) * 4);
    const int stride = cairo_image_surface_get_stride(surface);
    const unsigned char* from = cairo_image_surface_get_data(surface);
    uint8_t* to = pixels.rgba.data();
    // Cairo's rows may be padded, hence the stride; the result is packed. Without data the pixels
    // stay transparent.
    for (int y = 0; from && y < pixels.height; ++y, from += stride) {
        const auto* row = reinterpret_cast<const uint32_t*>(from);
        for (int x = 0; x < pixels.width; ++x, to += 4) {
            // Cairo's pixel is one native 32-bit word, so shifts work in either byte order:
            // 0x80402010 becomes 40 20 10 80.
            const uint32_t argb = row[x];
            to[0] = static_cast<uint8_t>(argb >> 16);
            to[1] = static_cast<uint8_t>(argb >> 8);
            to[2] = static_cast<uint8_t>(argb);
            to[3] = static_cast<uint8_t>(argb >> 24);
        }
    }
    return pixels;
}

std::vector<uint8_t> AlphaOf(const Pixels& pixels) {
    std::vector<uint8_t> alpha(pixels.rgba.size() / 4);
    for (size_t i = 0; i < alpha.size(); ++i) alpha[i] = pixels.rgba[i * 4 + 3];
    return alpha;
}

std::vector<uint8_t> Widen(const std::vector<uint8_t>& mask, int width, float radius) {
    const int height = static_cast<int>(mask.size()) / width, reach = static_cast<int>(std::ceil(radius));
    std::vector<uint8_t> wide = mask;
    for (int dy = -reach; dy <= reach; ++dy) {
        for (int dx = -reach; dx <= reach; ++dx) {
            // How much of this pixel the round brush covers.
            const float cover = radius + 0.5f - std::hypot(static_cast<float>(dx), static_cast<float>(dy));
            // With a radius of 2, the offset (2, 0) is half covered: weight 128 turns 255 into
            // 127. The full weight of 256 keeps 255 exactly.
            const auto weight = static_cast<uint16_t>(std::clamp(cover, 0.f, 1.f) * 256);
            if (weight == 0) continue;
            // Keeps x + dx inside the row: with dx = 2 and a width of 10, x runs from 0 to 7.
            const int x0 = std::max(0, -dx), x1 = width - std::max(0, dx);
            for (int y = std::max(0, -dy); y < height - std::max(0, dy); ++y) {
                const uint8_t* from = mask.data() + (y + dy) * width + dx;
                uint8_t* to = wide.data() + y * width;
                for (int x = x0; x < x1; ++x)
                    to[x] = std::max(to[x], static_cast<uint8_t>((from[x] * weight) >> 8));
            }
        }
    }
    return wide;
}

void PutBehind(Pixels& pixels, const std::vector<uint8_t>& mask, Color color, Vec2 offset) {
    const int dx = static_cast<int>(std::lround(offset.x)), dy = static_cast<int>(std::lround(offset.y));
    const int w = pixels.width, h = pixels.height;
    for (int y = std::max(0, -dy); y < std::min(h, h - dy); ++y) {
        // Rows run downwards but the offset upwards: for (3, 2), the pixel (x, y) takes its mask
        // from (x - 3, y + 2).
        const uint8_t* from = mask.data() + (y + dy) * w - dx;
        uint8_t* to = pixels.rgba.data() + static_cast<size_t>(y * w) * 4;
        for (int x = std::max(0, dx); x < std::min(w, w + dx); ++x) {
            const unsigned room = 255u - to[x * 4 + 3];
            // At most `room`, so no sum passes 255: over an alpha of 155, a full mask in an opaque
            // colour adds 100.
            const unsigned part = from[x] * color.a * room / (255 * 255);
            to[x * 4] = static_cast<uint8_t>(to[x * 4] + part * color.r / 255);
            to[x * 4 + 1] = static_cast<uint8_t>(to[x * 4 + 1] + part * color.g / 255);
            to[x * 4 + 2] = static_cast<uint8_t>(to[x * 4 + 2] + part * color.b / 255);
            to[x * 4 + 3] = static_cast<uint8_t>(to[x * 4 + 3] + part);
        }
    }
}

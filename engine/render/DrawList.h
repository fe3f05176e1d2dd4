// The triangles that the painter has collected, in drawing order, in as few batches as their looks allow.
#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/render/Painter.h"
#include "engine/render/Program.h"

// In pixels, from the surface's lower left corner.
struct PixelBox {
    int x = 0, y = 0, w = 0, h = 0;
    bool operator==(const PixelBox&) const = default;
};

// The window, or a render target.
struct Surface {
    unsigned buffer = 0;  // 0: the window
    PixelBox view;        // where the drawing space lies on the surface
    Vec2 size{1, 1};      // of the drawing space
    bool operator==(const Surface&) const = default;
};

// Reads pixels from the surface's lower left corner on. Premultiplied.
Pixels ReadSurface(unsigned buffer, int width, int height);

// Masks in the stencil buffer: each nested one has a bit of its own.
struct Stencil {
    uint8_t needed = 0;   // bits that must be set where something is drawn
    uint8_t written = 0;  // the bit that a mask being drawn writes; 0: colours are drawn
    bool value = true;    // what the written bit is set to
    float threshold = 0;  // the mask's alpha has to pass it
    bool operator==(const Stencil&) const = default;
};

struct Look {
    const Texture* texture = nullptr;
    Program* program = nullptr;
    const ProgramState* state = nullptr;  // null if the program has no uniforms
    Blend blend;
    PixelBox clip;
    Stencil stencil;
    bool fills = false;  // draws nothing, but sets the stencil's written bit to `value` everywhere
    bool operator==(const Look&) const = default;
};

// A corner of a triangle as the graphics card gets it.
struct Corner {
    Vec2 place, uv;
    Color color;
};

class DrawList {
public:
    // Returns room for the corners, to be filled before the next call. The indices join them to triangles.
    Corner* Add(const Look& look, size_t corners, std::span<const uint16_t> indices);
    void AddFill(const Look& look) { batches_.push_back({look, indices_used_, 0}); }
    // False once 16-bit indices can't reach all corners.
    bool HasRoomFor(size_t corners) const { return corners_used_ + corners <= 65536; }
    bool Empty() const { return batches_.empty(); }
    bool EndsWith(const Look& look) const { return !Empty() && batches_.back().look == look; }
    const Texture* LastTexture() const { return Empty() ? nullptr : batches_.back().look.texture; }
    void Clear();

    int Calls() const;  // how many draw calls Draw() makes
    void Draw(const Surface& surface);
    // Whether both lists draw the same picture. False for lists with uniforms, which may have changed.
    bool DrawsLike(const DrawList& other) const;

private:
    struct Batch {
        Look look;
        size_t first = 0, count = 0;  // indices
        bool operator==(const Batch&) const = default;
    };

    // Both vectors only grow; `corners_used_` and `indices_used_` say how much of them is in use.
    std::vector<Corner> corners_;
    std::vector<uint16_t> indices_;
    size_t corners_used_ = 0, indices_used_ = 0;
    std::vector<Batch> batches_;
    std::vector<Ref<const ProgramState>> states_;  // kept until they have drawn
};

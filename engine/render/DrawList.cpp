/*
 * Collects corners and indices in two arrays, cut into batches of equal look, and draws them with
 * OpenGL ES. Add() extends the last batch while the look stays the same. Draw() uploads both
 * arrays whole, then goes through the batches in order and sets just the state that differs from
 * the batch before. It also lets go of the uniform states, so a list that has some must be filled
 * anew before it is drawn again.
 */
#include "engine/render/DrawList.h"

#include <GLES2/gl2.h>

#include <cstddef>
#include <cstring>

#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

namespace {

unsigned GlFactor(Factor factor) {
    // Indexed by the value of Factor, so both must keep the same order.
    constexpr unsigned kFactors[] = {GL_ZERO,      GL_ONE,
                                     GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA,
                                     GL_DST_ALPHA, GL_ONE_MINUS_DST_ALPHA,
                                     GL_SRC_COLOR, GL_ONE_MINUS_SRC_COLOR,
                                     GL_DST_COLOR};
    return kFactors[static_cast<size_t>(factor)];
}

// Binds the card's memory for corners and indices, which is made anew for each drawing context.
void BindBuffers() {
    static unsigned buffers[2], context = 0;
    // Buffer names die with their drawing context, so the old ones are replaced and not deleted.
    if (context != GraphicsContext()) {
        context = GraphicsContext();
        glGenBuffers(2, buffers);
    }
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    // The offsets count from the start of the buffer bound above, so the binding has to come
    // first. Colour bytes are scaled so that 255 becomes 1; floats are taken as they are.
    const auto attribute = [](unsigned place, int count, unsigned type, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Corner, place));
    attribute(1, 2, GL_FLOAT, offsetof(Corner, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
}

// With `needed` 1 and `written` 2, the mask draws where bit 1 is set and stores 3, of which the
// stencil mask lets just bit 2 through; with `value` false it stores 1, which clears bit 2. While
// a mask is drawn, colours are switched off.
void ApplyStencil(const Stencil& stencil) {
    if (stencil.needed || stencil.written)
        glEnable(GL_STENCIL_TEST);
    else
        glDisable(GL_STENCIL_TEST);
    const bool colors = !stencil.written;
    glColorMask(colors, colors, colors, colors);
    glStencilMask(stencil.written);
    // The second argument serves twice: its needed bits are compared, its written bit is stored.
    glStencilFunc(GL_EQUAL, stencil.needed | (stencil.value ? stencil.written : 0), stencil.needed);
    glStencilOp(GL_KEEP, GL_KEEP, stencil.written ? GL_REPLACE : GL_KEEP);
}

void ApplyProgram(const Look& look, const Surface& surface) {
    Program* program = look.program;
    if (!program->Use()) {
        program = &Program::Standard();
        program->Use();
    }
    // Scale and shift from the drawing space to OpenGL's -1 to 1: at a width of 800, x = 400
    // becomes 400 * 2 / 800 - 1 = 0.
    program->SetView({2 / surface.size.x, 2 / surface.size.y, -1, -1});
    if (look.stencil.written) program->SetThreshold(look.stencil.threshold);
    program->SetUniforms(look.state);
}

}  // namespace

// Empty without a drawing context or with a size of zero or less. Rows are swapped from the
// outside inwards, so of three the middle one stays. `buffer` remains bound afterwards.
Pixels ReadSurface(unsigned buffer, int width, int height) {
    Pixels pixels;
    if (!GraphicsContext() || width <= 0 || height <= 0) return pixels;
    pixels.width = width, pixels.height = height, pixels.premultiplied = true;
    // Four bytes per pixel also fit OpenGL's usual row alignment of 4, so rows have no gaps.
    const size_t row = static_cast<size_t>(width) * 4;
    pixels.rgba.resize(row * static_cast<size_t>(height));
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    // The card gives the lowest row first.
    for (auto low = pixels.rgba.begin(), high = pixels.rgba.end() - static_cast<long>(row); low < high;
         low += static_cast<long>(row), high -= static_cast<long>(row))
        std::swap_ranges(low, low + static_cast<long>(row), high);
    return pixels;
}

// The caller must have asked HasRoomFor() first, since the shifted indices are cut to 16 bits. The
// returned pointer is lost when a later call enlarges the array.
Corner* DrawList::Add(const Look& look, size_t corners, std::span<const uint16_t> indices) {
    if (batches_.empty() || batches_.back().look != look) {
        batches_.push_back({look, indices_used_, 0});
        // A look has just a bare pointer to its state; this share keeps it alive until Draw().
        if (look.state) states_.push_back(look.state);
    }
    batches_.back().count += indices.size();

    // Grows to twice the need, so that not every call has to move the array.
    if (corners_used_ + corners > corners_.size()) corners_.resize((corners_used_ + corners) * 2);
    if (indices_used_ + indices.size() > indices_.size())
        indices_.resize((indices_used_ + indices.size()) * 2);
    // The caller counts from its own first corner: with 4 corners in use, 0, 1, 2 become 4, 5, 6.
    for (const uint16_t index : indices)
        indices_[indices_used_++] = static_cast<uint16_t>(corners_used_ + index);
    corners_used_ += corners;
    return &corners_[corners_used_ - corners];
}

void DrawList::Clear() {
    corners_used_ = indices_used_ = 0;
    batches_.clear();
    states_.clear();
}

// To be asked of a list before it is drawn, since Draw() empties `states_`. Equal batches imply
// equally many indices, so that count needs no check of its own. Bytes are compared, so 0 and -0
// count as different.
bool DrawList::DrawsLike(const DrawList& other) const {
    if (!states_.empty() || batches_ != other.batches_ || corners_used_ != other.corners_used_) return false;
    if (corners_used_ == 0) return true;
    return std::memcmp(corners_.data(), other.corners_.data(), corners_used_ * sizeof(Corner)) == 0 &&
           std::memcmp(indices_.data(), other.indices_.data(), indices_used_ * sizeof(uint16_t)) == 0;
}

int DrawList::Calls() const {
    return static_cast<int>(std::ranges::count(batches_, false, [](const Batch& b) { return b.look.fills; }));
}

void DrawList::Draw(const Surface& surface) {
    glBindFramebuffer(GL_FRAMEBUFFER, surface.buffer);
    glViewport(surface.view.x, surface.view.y, surface.view.w, surface.view.h);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glActiveTexture(GL_TEXTURE0);
    BindBuffers();
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(corners_used_ * sizeof(Corner)), corners_.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(indices_used_ * sizeof(uint16_t)),
                 indices_.data(), GL_STREAM_DRAW);
    // Null means that nothing is known to be set, and the next batch sets everything.
    const Look* before = nullptr;
    for (const Batch& batch : batches_) {
        const Look& look = batch.look;
        if (!before || before->clip != look.clip)
            glScissor(look.clip.x, look.clip.y, look.clip.w, look.clip.h);
        if (!before || before->stencil != look.stencil) ApplyStencil(look.stencil);
        if (look.fills) {
            // Clearing obeys the stencil mask and the clip: 0xff reaches just the written bit,
            // inside the clip box.
            glClearStencil(look.stencil.value ? 0xff : 0);
            glClear(GL_STENCIL_BUFFER_BIT);
            // The fill's blend, texture and program were not applied, so the next batch must not
            // be compared with it.
            before = nullptr;
            continue;
        }
        if (!before || before->blend != look.blend)
            glBlendFunc(GlFactor(look.blend.source), GlFactor(look.blend.target));
        if (!before || before->texture != look.texture)
            glBindTexture(GL_TEXTURE_2D, look.texture ? look.texture->Id() : 0);
        // The threshold is set along with the program's other values, so a change of it alone also
        // leads here.
        if (!before || before->program != look.program || before->state != look.state ||
            before->stencil.threshold != look.stencil.threshold)
            ApplyProgram(look, surface);
        before = &look;
        glDrawElements(GL_TRIANGLES, static_cast<int>(batch.count), GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(batch.first * sizeof(uint16_t)));
    }
    // Switches the stencil test off and colours on again. That also sets the stencil mask to 0, so
    // the next line opens all bits for later clears.
    ApplyStencil({});
    glStencilMask(0xff);
    states_.clear();
}

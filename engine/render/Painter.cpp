#include "engine/render/Painter.h"

#include <GLES2/gl2.h>

#include "engine/base/Log.h"
#include "engine/render/DrawList.h"
#include "engine/render/Effects.h"
#include "engine/render/Shader.h"
#include "engine/render/TexturePages.h"

namespace {

unsigned context = 0;
int largest_texture = TexturePages::kSide;

constexpr int kMostMasks = 8;  // bits of the stencil buffer
constexpr uint16_t kQuad[] = {0, 1, 2, 2, 1, 3};

// False for a picture that was lost with an earlier drawing context and can't be made again.
bool HasTexture(Picture* picture) {
    if (!picture) return true;
    picture->Refresh();
    return picture->GetTexture() && picture->GetTexture()->Id();
}

uint8_t Faded(uint8_t alpha, float opacity) {
    return static_cast<uint8_t>(std::clamp(static_cast<float>(alpha) * opacity + 0.5f, 0.f, 255.f));
}

// In pixels of the texture.
float AreaOf(const Rect& uv, const Texture* texture) {
    return uv.w * static_cast<float>(texture->Width()) * uv.h * static_cast<float>(texture->Height());
}

PixelBox Overlap(const PixelBox& a, const PixelBox& b) {
    const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0, std::min(a.x + a.w, b.x + b.w) - x),
            std::max(0, std::min(a.y + a.h, b.y + b.h) - y)};
}

}  // namespace

struct Painter::State {
    DrawList list, last;

    // Where things are drawn now, and through which clips and masks.
    struct Place {
        Surface surface;
        PixelBox clip;
        Rect visible;  // the clip in the drawing space
        Stencil stencil;
        int masks = 0;
    };
    Place place;
    std::vector<Place> outer_clips;
    std::vector<std::pair<Place, std::vector<Place>>> outer_targets;

    int drawing = 0;       // how many frames and targets have begun and not ended
    Vec2 pixels;           // of the window
    bool started = false;  // something of this frame has reached the card
    bool redraw = true;    // draw the next frame even if nothing has changed
    bool unseen = false;
    bool changed = true;  // the last frame differed from the one before
    Surface last_surface;
    unsigned last_changes = 0;
    int quads = 0, last_quads = 0, calls = 0, last_calls = 0;

    void Begin(const Surface& surface) {
        place = {};
        place.surface = surface;
        SetClip(surface.view);
        outer_clips.clear();
    }

    Vec2 PixelsPerUnit() const {
        const Surface& s = place.surface;
        return {static_cast<float>(s.view.w) / s.size.x, static_cast<float>(s.view.h) / s.size.y};
    }

    void SetClip(const PixelBox& clip) {
        const Vec2 scale = PixelsPerUnit();
        const PixelBox& view = place.surface.view;
        place.clip = clip;
        place.visible = {static_cast<float>(clip.x - view.x) / scale.x,
                         static_cast<float>(clip.y - view.y) / scale.y, static_cast<float>(clip.w) / scale.x,
                         static_cast<float>(clip.h) / scale.y};
    }

    // Each of the nested masks takes a bit of the stencil buffer. False if no bit is left.
    bool BeginMask(float threshold, bool inverted) {
        if (place.masks == kMostMasks) {
            LogFault("More than %d masks within each other: the innermost are left out", kMostMasks);
            return false;
        }
        const auto bit = static_cast<uint8_t>(1 << place.masks++);
        Look fill;
        fill.clip = place.clip;
        fill.stencil = {0, bit, inverted, 0};
        fill.fills = true;
        if (context) list.AddFill(fill);
        place.stencil = {place.stencil.needed, bit, !inverted, threshold};
        return true;
    }
    void EndMask(Stencil outer) {
        outer.needed |= place.stencil.written;
        place.stencil = outer;
    }

    // The look for this picture and program, with the current clips and masks. `uv` becomes the picture's
    // place in its texture.
    Look LookOf(Picture* picture, Blend blend, ProgramState* state, Rect& uv) {
        Look look;
        look.clip = place.clip;
        look.stencil = place.stencil;
        look.blend = blend;
        look.program = state ? state->GetProgram() : nullptr;
        if (place.stencil.written) look.program = &Program::Mask();
        if (!look.program) look.program = &Program::Standard();
        if (look.program->LooksAround() && picture) picture->StandAlone();
        if (state && look.program == state->GetProgram() && !state->Uniforms().empty()) {
            look.state = state;
            for (const auto& [name, value] : state->Uniforms())
                if (const auto* own = std::get_if<Ref<Picture>>(&value); own && *own) (*own)->StandAlone();
        }
        if (picture) {
            look.texture = picture->GetTexture();
            uv = picture->Uv();
        } else {
            // Plain colours use the last texture if it has a white place, to be drawn in the same call.
            look.texture = list.LastTexture();
            if (!look.texture || look.texture->white.x < 0) look.texture = TexturePages::Get().White();
            uv = {look.texture->white.x, look.texture->white.y, 0, 0};
        }
        // Light is drawn as colour without alpha, to share a call with other pictures. Not in a render
        // target, whose alpha has to grow with the light.
        if (blend == kAdd && look.program == &Program::Standard() && !place.surface.buffer) {
            look.blend = {};
            uv.y -= 2;  // marks light for the program
        }
        return look;
    }

    // Averages the picture's pixels where several fall into one of the surface. `texels` and `units` are the
    // areas that the same part covers in the texture and in the drawing space. A picture that needs no
    // averaging also uses Program::Shrunk() if the last picture did, to share its draw call.
    void Smooth(Look& look, Rect& uv, float texels, float units) const {
        constexpr float kMost = 1.5f;  // one sample is enough for up to so many texture pixels a side
        if (look.program != &Program::Standard()) return;
        const Vec2 scale = PixelsPerUnit();
        const bool is_shrunk = texels > kMost * kMost * scale.x * scale.y * units;
        Look smooth = look;
        smooth.program = &Program::Shrunk();
        if (is_shrunk || list.EndsWith(smooth)) look = smooth;
        if (is_shrunk) uv.x = -uv.x, uv.w = -uv.w;  // tells the program to average
    }

    // Whether anybody sees what is drawn. Render targets always count: they may be captured many frames
    // later.
    bool IsLookedAt() const { return place.surface.buffer || redraw || !unseen; }

    void Submit() {
        if (!place.surface.buffer && !started) {
            started = true;
            glBindFramebuffer(GL_FRAMEBUFFER, 0);
            glDisable(GL_SCISSOR_TEST);
            glClearColor(0, 0, 0, 1);
            glClear(GL_COLOR_BUFFER_BIT);
        }
        if (!list.Empty()) list.Draw(place.surface);
    }
};

Painter& Painter::Get() {
    static auto* painter = new Painter;  // never destroyed: textures that end later still flush it
    return *painter;
}
Painter::Painter() : state_(std::make_unique<State>()) {}
Painter::~Painter() = default;

void Painter::Quad(Picture* picture, const Rect& box, const Transform& world, Color color, float opacity,
                   Blend blend, ProgramState* program) {
    State& state = *state_;
    const Vec2 corner = world * box.Origin();
    const Vec2 along{world.a * box.w, world.b * box.w}, up{world.c * box.h, world.d * box.h};
    const Vec2 low{corner.x + std::min(along.x, 0.f) + std::min(up.x, 0.f),
                   corner.y + std::min(along.y, 0.f) + std::min(up.y, 0.f)};
    const Rect bounds{low.x, low.y, std::abs(along.x) + std::abs(up.x), std::abs(along.y) + std::abs(up.y)};
    if (!state.place.visible.Overlaps(bounds)) return;
    state.quads++;
    if (!context || !HasTexture(picture)) return;

    Rect uv;
    Look look = state.LookOf(picture, blend, program, uv);
    state.Smooth(look, uv, AreaOf(uv, look.texture), std::abs(Cross(along, up)));
    if (!state.list.HasRoomFor(4)) Flush();
    Corner* to = state.list.Add(look, 4, kQuad);
    color.a = Faded(color.a, opacity);
    to[0] = {corner, {uv.x, uv.Top()}, color};
    to[1] = {corner + along, {uv.Right(), uv.Top()}, color};
    to[2] = {corner + up, {uv.x, uv.y}, color};
    to[3] = {corner + along + up, {uv.Right(), uv.y}, color};
}

void Painter::Triangles(Picture* picture, std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                        const Transform& world, float opacity, Blend blend, ProgramState* program) {
    State& state = *state_;
    if (vertices.empty() || indices.empty()) return;
    state.quads++;
    if (!context || !HasTexture(picture)) return;

    Rect uv;
    Look look = state.LookOf(picture, blend, program, uv);
    // The first triangle that isn't squeezed to a line decides about smoothing all of them.
    for (size_t i = 0; picture && i + 2 < indices.size(); i += 3) {
        const Vertex &a = vertices[indices[i]], &b = vertices[indices[i + 1]], &c = vertices[indices[i + 2]];
        const float units = std::abs(Cross(b.place - a.place, c.place - a.place));
        if (units == 0) continue;
        const float texels = std::abs(Cross(b.uv - a.uv, c.uv - a.uv)) * AreaOf(uv, look.texture);
        state.Smooth(look, uv, texels, units * std::abs(Cross({world.a, world.b}, {world.c, world.d})));
        break;
    }
    if (!state.list.HasRoomFor(vertices.size())) Flush();
    if (!state.list.HasRoomFor(vertices.size())) {
        LogFault("More than 65536 corners in one shape: left out");
        return;
    }
    Corner* to = state.list.Add(look, vertices.size(), indices);
    for (const Vertex& vertex : vertices) {
        *to = {world * vertex.place, {uv.x + uv.w * vertex.uv.x, uv.y + uv.h * vertex.uv.y}, vertex.color};
        to->color.a = Faded(vertex.color.a, opacity);
        to++;
    }
}

void Painter::PushClip(const Rect& box, const Transform& world) {
    State& state = *state_;
    state.outer_clips.push_back(state.place);
    // Not exactly 0, since a full turn leaves a trace of rounding.
    const auto none = [](float a, float b) { return std::abs(a) < 1e-4f && std::abs(b) < 1e-4f; };
    if (none(world.b, world.c) || none(world.a, world.d)) {
        const Rect bounds = world.Bounds(box);
        const Vec2 scale = state.PixelsPerUnit();
        const PixelBox& view = state.place.surface.view;
        const int x = view.x + static_cast<int>(std::lround(bounds.x * scale.x));
        const int y = view.y + static_cast<int>(std::lround(bounds.y * scale.y));
        const int right = view.x + static_cast<int>(std::lround(bounds.Right() * scale.x));
        const int top = view.y + static_cast<int>(std::lround(bounds.Top() * scale.y));
        state.SetClip(Overlap(state.place.clip, {x, y, right - x, top - y}));
        return;
    }
    const Stencil outer = state.place.stencil;
    if (!state.BeginMask(0, false)) return;
    Quad(nullptr, box, world, kWhite, 1);
    state.EndMask(outer);
}

void Painter::PopClip() {
    State& state = *state_;
    if (state.outer_clips.empty()) return;
    state.place = state.outer_clips.back();
    state.outer_clips.pop_back();
}

void Painter::PushStencil(Node* mask, const Transform& parent, float threshold, bool inverted) {
    State& state = *state_;
    state.outer_clips.push_back(state.place);
    const Stencil outer = state.place.stencil;
    if (!state.BeginMask(threshold, inverted)) return;
    if (mask) mask->Visit(*this, parent, 1);
    state.EndMask(outer);
}

void Painter::PopStencil() { PopClip(); }

void Painter::BeginFrame(Vec2 pixels, Vec2 design, Vec2 offset, float scale) {
    State& state = *state_;
    state.list.Clear();
    state.outer_targets.clear();
    state.started = false;
    state.drawing = 1;
    state.quads = state.calls = 0;
    if (pixels != state.pixels) state.redraw = true;
    state.pixels = pixels;
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    state.Begin({0,
                 {whole(offset.x), whole(offset.y), std::max(1, whole(design.x * scale)),
                  std::max(1, whole(design.y * scale))},
                 {std::max(1.f, design.x), std::max(1.f, design.y)}});
}

void Painter::EndFrame() {
    State& state = *state_;
    const bool whole = !state.started;  // nothing has reached the card yet
    state.changed = state.redraw || !whole || state.last_changes != Texture::Changes() ||
                    state.last_surface != state.place.surface || !state.list.DrawsLike(state.last);
    if (state.changed) state.calls += state.list.Calls();
    if (context && state.changed && state.IsLookedAt()) state.Submit();
    state.redraw = !whole && !state.unseen;
    state.last_surface = state.place.surface;
    state.last_changes = Texture::Changes();
    std::swap(state.list, state.last);
    state.list.Clear();
    state.last_quads = state.quads;
    state.last_calls = state.calls;
    state.drawing = 0;
}

bool Painter::Drawing() const { return state_->drawing > 0; }
bool Painter::Changed() const { return state_->changed; }
void Painter::Redraw() { state_->redraw = true; }
void Painter::SetUnseen(bool unseen) { state_->unseen = unseen; }

void Painter::Flush() {
    State& state = *state_;
    if (state.list.Empty()) return;
    state.calls += state.list.Calls();
    if (state.IsLookedAt()) state.Submit();
    state.list.Clear();
}

void Painter::BeginTarget(RenderTarget* target) {
    State& state = *state_;
    Flush();
    state.drawing++;
    state.outer_targets.emplace_back(state.place, state.outer_clips);
    const Vec2 size{std::max(1.f, target->Size().x), std::max(1.f, target->Size().y)};
    state.Begin({target->Buffer(), {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}, size});
    // A target whose context is gone draws nothing: its buffer 0 would be the window.
    if (context && !target->Buffer()) state.SetClip({});
}

void Painter::EndTarget() {
    State& state = *state_;
    if (state.outer_targets.empty()) return;
    Flush();
    state.drawing--;
    Texture::NoteChange();
    std::tie(state.place, state.outer_clips) = std::move(state.outer_targets.back());
    state.outer_targets.pop_back();
}

Pixels Painter::Capture() {
    Pixels pixels = ReadSurface(0, static_cast<int>(state_->pixels.x), static_cast<int>(state_->pixels.y));
    for (size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;  // a window is never transparent
    return pixels;
}

int Painter::DrawCalls() const { return state_->last_calls; }
int Painter::Quads() const { return state_->last_quads; }

bool StartGraphics() {
    static unsigned contexts = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest_texture);
    context = largest_texture > 0 ? ++contexts : 0;
    Picture::Outdate();
    Painter::Get().Redraw();
    return context;
}

void StopGraphics() {
    Pictures::Get().DropAll();
    TexturePages::Get().Forget();
    context = 0;
}

bool HasGraphics() { return context; }
unsigned GraphicsContext() { return context; }
int LargestTexture() { return largest_texture; }

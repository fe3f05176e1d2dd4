#include "engine/render/Painter.h"

struct Painter::State {
    int quads = 0, last_quads = 0;
};

Painter& Painter::Get() {
    static Painter painter;
    return painter;
}
Painter::Painter() : state_(std::make_unique<State>()) {}
Painter::~Painter() = default;

void Painter::Quad(Picture* picture, const Rect& box, const Transform& world, Color color, float opacity,
                   Blend blend, ProgramState* program) {
    state_->quads++;
}
void Painter::Triangles(Picture* picture, std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                        const Transform& world, float opacity, Blend blend, ProgramState* program) {}
void Painter::PushClip(const Rect& box, const Transform& world) {}
void Painter::PopClip() {}
void Painter::PushStencil(Node* mask, const Transform& parent, float threshold, bool inverted) {}
void Painter::PopStencil() {}
void Painter::BeginFrame(Vec2 pixels, Vec2 design, Vec2 offset, float scale) { state_->quads = 0; }
void Painter::EndFrame() { state_->last_quads = state_->quads; }
void Painter::BeginTarget(RenderTarget* target) {}
void Painter::EndTarget() {}
void Painter::Flush() {}
Pixels Painter::Capture() { return {}; }
int Painter::DrawCalls() const { return 0; }
int Painter::Quads() const { return state_->last_quads; }

bool StartGraphics() { return false; }
void StopGraphics() {}
bool HasGraphics() { return false; }

// Collects what nodes draw and hands it to the graphics card in as few calls as possible. Without a
// graphics context it draws nothing, and only counts for Quads().
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/base/Math.h"
#include "engine/render/Picture.h"

class Node;
class ProgramState;
class RenderTarget;

enum class Factor {
    Zero,
    One,
    SrcAlpha,
    OneMinusSrcAlpha,
    DstAlpha,
    OneMinusDstAlpha,
    SrcColor,
    OneMinusSrcColor,
    DstColor
};
struct Blend {
    Factor source = Factor::One, target = Factor::OneMinusSrcAlpha;  // colours are premultiplied
    bool operator==(const Blend&) const = default;
};
inline constexpr Blend kAdd{Factor::One, Factor::One};  // brightens what lies below: for glows

struct Vertex {
    Vec2 place;   // before Triangles() applies its transform
    Vec2 uv;      // 0..1 of the picture
    Color color;  // multiplied with the picture, not premultiplied
};

class Painter {
public:
    static Painter& Get();
    Painter();
    ~Painter();

    // `opacity` is the product of the node and its ancestors, 0..1.
    void Quad(Picture* picture, const Rect& box, const Transform& world, Color color, float opacity,
              Blend blend = {}, ProgramState* program = nullptr);
    // Without a picture: plain colour. Three indices make a triangle.
    void Triangles(Picture* picture, std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                   const Transform& world, float opacity, Blend blend = {}, ProgramState* program = nullptr);

    // All that is drawn until PopClip() shows only inside the box. Upright boxes cost least.
    void PushClip(const Rect& box, const Transform& world);
    void PopClip();
    // All that is drawn until PopStencil() shows only where the mask's alpha passes the threshold.
    void PushStencil(Node* mask, const Transform& parent, float threshold, bool inverted);
    void PopStencil();

    void BeginFrame(Vec2 pixels, Vec2 design, Vec2 offset, float scale);
    void EndFrame();
    void BeginTarget(RenderTarget* target);
    void EndTarget();
    void Flush();
    bool Drawing() const;  // between a Begin and its End

    // False: the last frame was the same as the one before. It wasn't drawn, and needs no swap of buffers.
    bool Changed() const;
    void Redraw();  // draws the next frame even if nothing changes: the surface was lost, or will be captured

    // True: nobody looks, so frames reach the card only when Redraw() asks for one. All else goes on as ever.
    void SetUnseen(bool unseen);

    // The surface after the last frame, before the buffers are swapped.
    Pixels Capture();
    int DrawCalls() const;  // of the last frame
    int Quads() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

// The runner calls it when the window's drawing context has become current.
bool StartGraphics();
void StopGraphics();
bool HasGraphics();

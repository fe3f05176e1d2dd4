// Nodes that draw in special ways: through a mask, into a picture, a share of a picture, shapes.
#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/render/Sprite.h"

// Shows its children only where the mask's alpha passes the threshold, or only elsewhere when inverted.
class ClipNode : public Node {
public:
    explicit ClipNode(Ref<Node> mask = {}) : mask_(std::move(mask)) {}
    Node* Mask() const { return mask_.get(); }
    void SetMask(Ref<Node> mask);
    void SetThreshold(float alpha) { threshold_ = alpha; }
    void SetInverted(bool inverted) { inverted_ = inverted; }
    void Visit(Painter& painter, const Transform& parent, float opacity) override;
    void OnEnter() override;
    void OnExit() override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ClipNode>(); }
    void CopyFrom(const Node& from) override;

private:
    void TellMask(bool enter);

    Ref<Node> mask_;  // drawn in this node's space, but not its child; the mask may have another parent
    float threshold_ = 0.5f;
    bool inverted_ = false;
};

// A picture that nodes are drawn into. Sizes are cut to whole pixels. Its rows lie upside down: the target
// flips itself, and other sprites that show its picture must be flipped, too.
class RenderTarget : public Sprite {
public:
    RenderTarget(Vec2 size, bool fine = true);  // `fine`: 8 bits a channel, else 4
    ~RenderTarget() override;

    void Clear(Color color = {0, 0, 0, 0});
    void Begin();
    void Draw(Node* node);  // at once, at the node's place; the node needs no parent
    using Sprite::Draw;
    void End();
    Pixels Read();
    // The PNG lands in the writable folder. `done` always runs, after this call, and gets the full path.
    void Save(const std::string& file, std::function<void(bool, const std::string& path)> done = {});
    unsigned Buffer() const;  // 0: there is no drawing context, or it has gone

private:
    unsigned buffer_ = 0, stencil_ = 0, context_ = 0;
};

// Shows 0..100 % of a sprite: as a clock from the top, clockwise, or as a bar from its midpoint.
class Progress : public Node {
public:
    explicit Progress(Ref<Sprite> sprite = {});

    float Percent() const { return percent_; }
    void SetPercent(float percent);
    enum class Kind { Clock, Bar };
    void SetKind(Kind kind) { kind_ = kind; }
    void SetReversed(bool reversed) { reversed_ = reversed; }
    void SetMidpoint(Vec2 share) { midpoint_ = share; }       // 0..1 of the size
    void SetChangeRate(Vec2 share) { change_rate_ = share; }  // 0 on an axis: always shown whole
    Sprite* GetSprite() const { return sprite_.get(); }
    void SetSprite(Ref<Sprite> sprite);
    void SetColor(Color color) override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Progress>(); }
    void CopyFrom(const Node& from) override;

private:
    Ref<Sprite> sprite_;
    Kind kind_ = Kind::Clock;
    float percent_ = 0;
    bool reversed_ = false;
    Vec2 midpoint_{0.5f, 0.5f}, change_rate_{1, 1};
};

// A ribbon that trails the node's way over the screen, whether the node itself moves or one of its parents.
class Streak : public Node {
public:
    Streak(float fade_secs, float min_segment, float width, Color color, Ref<Picture> picture);
    void SetBlend(Blend blend) { blend_ = blend; }
    void Reset() { points_.clear(); }
    void Visit(Painter& painter, const Transform& parent, float opacity) override;
    void OnEnter() override;

protected:
    Ref<Node> NewLikeThis() const override;

private:
    struct Point {
        Vec2 place;  // in the design's space
        float age = 0;
    };
    void Age(float dt);

    std::vector<Point> points_;  // the oldest first
    float fade_, min_segment_, width_;
    Ref<Picture> picture_;
    Blend blend_;
};

// Plain colours: filled polygons, dots and lines.
class Shapes : public Node {
public:
    void Polygon(const std::vector<Vec2>& corners, Color fill);
    void Dot(Vec2 middle, float radius, Color color);
    void Line(Vec2 from, Vec2 to, float width, Color color);
    void Clear();
    void SetBlend(Blend blend) { blend_ = blend; }
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Shapes>(); }
    void CopyFrom(const Node& from) override;

private:
    void Add(std::span<const Vec2> corners, std::span<const uint16_t> triangles, Color color);

    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
    Blend blend_;
};

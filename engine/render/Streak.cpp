/*
 * Draws a fading band behind a moving node. Visit notes where the node is, and Age, run each frame
 * once the node has entered, makes the points older and drops those past the fade time. Points are
 * kept oldest first and in the coordinates of the whole scene, so the trail stays put when the
 * node or its parent moves, and is drawn without a transform.
 */
#include "engine/render/Effects.h"

Streak::Streak(float fade_secs, float min_segment, float width, Color color, Ref<Picture> picture)
    : fade_(fade_secs), min_segment_(min_segment), width_(width), picture_(std::move(picture)) {
    SetColor(color);
}

void Streak::OnEnter() {
    Node::OnEnter();
    EveryFrame("streak", [this](float dt) { Age(dt); });
}

void Streak::Age(float dt) {
    for (Point& point : points_) point.age += dt;
    std::erase_if(points_, [this](const Point& point) { return point.age >= fade_; });
}

void Streak::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (!Visible()) return;
    const Vec2 head = parent * Position();
    // Points closer than the minimum aren't stored, which keeps the list short when the node
    // creeps.
    if (points_.empty() || (head - points_.back().place).Length() >= min_segment_) points_.push_back({head});

    // A copy gets the present place at its end, so the band reaches the node between two stored
    // points.
    std::vector<Point> line = points_;
    if ((head - line.back().place).Length() > 0.01f) line.push_back({head});
    if (line.size() < 2) return;
    // The root of the determinant is the parent's mean scale. Twice the size gives a determinant
    // of 4 and a factor of 2, so a width of 10 has a half of 10.
    const float half =
        width_ / 2 * std::sqrt(std::abs(parent.a * parent.d - parent.b * parent.c)) * Scale().y;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    for (size_t i = 0; i < line.size(); i++) {
        // From the neighbour before to the one after, so both segments share one edge at a bend;
        // the ends use their single segment.
        const Vec2 way = line[std::min(i + 1, line.size() - 1)].place - line[i > 0 ? i - 1 : 0].place;
        const Vec2 side = Vec2{-way.y, way.x} * (half / std::max(way.Length(), 0.01f));
        Color color = Tint();
        // Age replaces the tint's alpha: halfway through the fade it is 127.
        color.a = static_cast<uint8_t>(255 * std::clamp(1 - line[i].age / fade_, 0.f, 1.f));
        const float along = 1 - static_cast<float>(i) / static_cast<float>(line.size() - 1);  // 0 at the head
        vertices.push_back({line[i].place + side, {0, along}, color});
        vertices.push_back({line[i].place - side, {1, along}, color});
        if (i == 0) continue;
        const auto at = static_cast<uint16_t>(2 * i);
        // Joins this pair of corners to the one before. For i = 1 the indices are 0, 1, 2, 2, 1,
        // 3.
        for (const int corner : {-2, -1, 0, 0, -1, 1}) indices.push_back(static_cast<uint16_t>(at + corner));
    }
    painter.Triangles(picture_.get(), vertices, indices, {}, opacity * static_cast<float>(Opacity()) / 255,
                      blend_, Program());
}

Ref<Node> Streak::NewLikeThis() const {
    // Settings are passed on, but not the points: the new streak starts without a trail.
    auto streak = Make<Streak>(fade_, min_segment_, width_, Tint(), picture_);
    streak->blend_ = blend_;
    return streak;
}

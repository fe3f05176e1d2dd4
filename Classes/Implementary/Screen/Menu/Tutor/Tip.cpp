/*
 * Works out where a tutorial's openings lie on the screen and where its text board fits beside
 * them. Box measures the widget anew at each call and gives nothing while CanSee rejects it;
 * ScrollIntoView uses the same test to decide whether a list must move. LayoutTipsBoard works on
 * plain rectangles and keeps no state.
 */
#include "Implementary/Screen/Menu/Tutor/Tip.h"

#include <algorithm>

#include "Implementary/Screen/View/ScrollMoves.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ScrollView.h"

namespace {

Rect Centred(Vec2 middle, Vec2 size) {
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}
Rect BoxOf(const Node& node) { return node.ToWorld().Bounds({0, 0, node.Size().x, node.Size().y}); }

// Clipping ancestors count as well as the screen, so a row scrolled out of its list is unseen.
bool CanSee(const Node& node, Vec2 point) {
    const Vec2 screen = Stage::Get().DesignSize();
    if (!node.ShownInScene() || !Rect{0, 0, screen.x, screen.y}.Contains(point)) return false;
    for (const Node* above = node.Parent(); above; above = above->Parent())
        if (const auto* widget = dynamic_cast<const Widget*>(above);
            widget && widget->ClipsTouches() && !BoxOf(*widget).Contains(point))
            return false;
    return true;
}

}  // namespace

std::optional<Rect> Hole::Box() const {
    if (!node) return place.w > 0 ? std::optional(place) : std::nullopt;
    const Rect own = BoxOf(*node.get());
    // Uses the parent's scale, so that the hole doesn't grow and shrink with the widget.
    const float unit = node->Parent() ? node->Parent()->ToWorld().Bounds({0, 0, 1, 1}).w : 1;
    const Vec2 middle = own.Middle() + shift * unit;
    if (!CanSee(*node.get(), middle)) return {};
    if (is_shaped && own.w > 0) return own;

    constexpr float kLeastWidth = 90, kUnsized = 200;
    const Vec2 wanted = size != Vec2{} ? size : node->Size() * node->RestScale() * grow;
    const float longest = std::max(std::abs(wanted.x), std::abs(wanted.y));
    // With a parent's scale of 0.5 and the default ratio, a longest side of 240 gives an oval 120
    // wide and 96 high. One of 100 would give 50 and is raised to 90.
    const float width = std::max((longest > 0 ? longest : kUnsized) * unit, kLeastWidth);
    return Centred(middle, {width, width * ratio});
}

void Hole::ScrollIntoView() const {
    // Moves only the nearest ScrollView, and only if one of two opposite corners is out of sight.
    for (Node* above = node ? node->Parent() : nullptr; above; above = above->Parent()) {
        auto* view = dynamic_cast<ScrollView*>(above);
        if (!view) continue;
        const Rect own = BoxOf(*node.get());
        if (CanSee(*node.get(), own.Origin()) && CanSee(*node.get(), own.Origin() + own.Size())) return;
        view->StopScrolling();
        return ScrollMoves::ScrollToItem(view, node.get(), false);
    }
}

BoardPlace LayoutTipsBoard(Vec2 screen, Vec2 home, Vec2 size, Rect hole, Rect second_hole) {
    const Vec2 half = size / 2;
    const bool is_left = hole.Middle().x < screen.x / 2;
    Vec2 middle{is_left ? screen.x - home.x : home.x, home.y};
    if (Centred(middle, size).Overlaps(hole)) {
        // For a hole that ends at x 300, a board 400 wide moves to 500, where their edges meet,
        // unless the screen's edge stops it sooner.
        middle.x =
            is_left ? std::min(hole.Right() + half.x, screen.x - half.x) : std::max(hole.x - half.x, half.x);
        if (hole.Middle().y < screen.y / 2) middle.y = std::min(hole.Top() + half.y, screen.y - half.y);
    }

    const float far = is_left ? screen.x - half.x : half.x, near = screen.x - far, top = screen.y - half.y;
    // The corners on the side away from the hole come first. If no place is clear, the board stays
    // at `middle` and overlaps.
    for (const Vec2 place :
         {middle, Vec2{far, half.y}, Vec2{far, top}, Vec2{near, half.y}, Vec2{near, top}}) {
        // Measured one unit smaller, so that lying edge to edge with a hole doesn't count as
        // overlapping.
        const Rect board = Centred(place, size - Vec2{1, 1});
        if (!board.Overlaps(hole) && !board.Overlaps(second_hole)) return {place, is_left};
    }
    return {middle, is_left};
}

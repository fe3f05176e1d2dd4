/*
 * Looks for places where a touch would really reach a widget, and makes strokes there through the
 * session. FreePoint is the base of it: Reachable filters the scene with it, and Tap refuses to
 * press without a point from it. The tutorial supplies its own point instead. While the stage
 * fades, neither source gives a point, so nothing is tapped.
 */
#include "host/player/Hand.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/input/Touches.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ScrollView.h"

namespace {

void Collect(Node* node, std::vector<Node*>& found) {
    if (!node->Visible()) return;
    if (const auto* widget = dynamic_cast<Widget*>(node);
        widget && widget->TouchOn() && Hand::FreePoint(node))
        found.push_back(node);
    for (const Ref<Node>& child : node->Children()) Collect(child, found);
}

const TutorView* Overlay() {
    return CurrentScreen() && !Stage::Get().Fading() ? Views().GetExistTutorView() : nullptr;
}

}  // namespace

std::optional<Vec2> Hand::FreePoint(const Node* target) {
    if (!target || !target->ShownInScene() || Stage::Get().Fading()) return {};
    const Rect box = VisibleBox(target);
    if (box.w <= 0) return {};
    // Tries the middle, then 30% of the height or width to each side. In a box of 100 by 50 that
    // is 15 units up or down and 30 across.
    for (const Vec2 aside : {Vec2{0, 0}, Vec2{0, 0.3f}, Vec2{0, -0.3f}, Vec2{0.3f, 0}, Vec2{-0.3f, 0}}) {
        const Vec2 point = box.Middle() + aside * Vec2{box.w, box.h};
        if (Touches::Get().At(point) == target) return point;
    }
    return {};
}

std::vector<Node*> Hand::Reachable() {
    std::vector<Node*> found;
    if (Node* scene = Stage::Get().Current()) Collect(scene, found);
    // Collect lists parents before their children, so the reverse puts what lies on top first.
    std::ranges::reverse(found);
    return found;
}

std::optional<Vec2> Hand::TapOfTutorial() {
    const TutorView* overlay = Overlay();
    return overlay ? overlay->GetWantedTouch() : std::nullopt;
}

bool Hand::FollowTutorial(Session& session) {
    const std::optional<Vec2> point = TapOfTutorial();
    if (!point) return false;
    // The point and the number of taps are read once, before the first tap can change or close the
    // tutorial.
    for (int taps = Overlay()->tip()->touches; taps > 0; --taps) session.Stroke(*point, *point, kPressSecs);
    return true;
}

bool Hand::Tap(Session& session, const Node* target) {
    const std::optional<Vec2> point = FreePoint(target);
    if (point) session.Stroke(*point, *point, kPressSecs);
    return point.has_value();
}

bool Hand::PullIntoView(Session& session, const Node* target) {
    if (!target || !target->ShownInScene()) return false;
    const Node* view = target->Parent();
    while (view && !dynamic_cast<const ScrollView*>(view)) view = view->Parent();
    if (!view) return false;
    const Rect box = VisibleBox(view);
    const Node* hit = Touches::Get().At(box.Middle());
    while (hit && hit != view) hit = hit->Parent();
    const Vec2 away = target->ToWorld(target->Size() / 2) - box.Middle();
    if (!hit || away.Length() < 20) return false;
    // Keeps the stroke inside the view: in one 500 wide the finger moves at most 200 sideways. A
    // distant target needs several calls.
    const Vec2 pull{std::clamp(away.x, -box.w * 0.4f, box.w * 0.4f),
                    std::clamp(away.y, -box.h * 0.4f, box.h * 0.4f)};
    session.Stroke(box.Middle(), box.Middle() - pull, 0.6);
    return true;
}

std::string Hand::PathOf(const Node* node) {
    return !node ? "nothing" : node->Parent() ? node->Parent()->Name() + "/" + node->Name() : node->Name();
}

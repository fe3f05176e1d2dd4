// Animations: nodes appear and disappear with a bounce, turn, point and drift.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/widgets/Widget.h"

namespace {

// Each beat gives a width and a height as factors of the full scale, then its seconds. At a full
// scale of 0.5 the first beat here goes to 0.45 by 0.55. The last one is 1 by 1, so the node
// settles at its full scale after 0.3 s.
const Beats kCuteAppear{{0.9f, 1.1f, 0.1f}, {1.1f, 0.9f, 0.1f}, {1, 1, 0.1f}};
const Beats kCuteDisappear{{1.3f, 0.7f, 0.1f}, {0.8f, 1.2f, 0.1f}, {0.3f, 1.1f, 0.1f}, {0, 0, 0.1f}};
const Beats kElasticAppear{{0, 0, 0},
                           {0.3f, 1.1f, 0.08f, RateInOut(1.2f)},
                           {0.8f, 1.1f, 0.08f, RateIn(1.3f)},
                           {1.1f, 0.6f, 0.14f, RateInOut(1.3f)},
                           {1, 1, 0.4f, ElasticOut()}};
// The first beat takes no time: it puts the node at full scale, so the squeeze starts there
// whatever scale the node had. The others add up to 0.38 s.
const Beats kElasticDisappear{
    {1, 1, 0}, {1.1f, 0.65f, 0.1f}, {0.75f, 1.1f, 0.1f}, {0.3f, 1.1f, 0.1f}, {0, 0, 0.08f}};

Vec2 FullScale(Node* node, bool keep_scale) { return keep_scale ? node->RestScale() : Vec2{1, 1}; }

// Shrinks the node to nothing, then hides it and gives it back its scale.
Ref<Action> ShrinkAway(Vec2 scale, const Beats& beats) {
    // The scale goes back after the hiding, or the node would flash up at full size.
    return Sequence({ScaleTimes(scale, beats), Vanish(), ScaleTo(scale, 0)});
}

void Disappear(Node* node, Ref<Action> shrink, Vec2 scale, float delay, Callback done) {
    Chain chain(node);
    node->Show();
    // The extra 0.1 s is spent only if there is a callback. By then the node is already hidden and
    // has its scale back.
    const Ref<Action> pause = done ? Wait(0.1f) : Ref<Action>();
    chain.Run({Wait(delay), std::move(shrink), pause}, {.scale = scale}, std::move(done));
}

void RotateScale(Node* node, float from, float to, float degrees, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->SetRotation(0);
    node->SetScale(from);
    // The end scale is also given as the scale at rest, so after turning out the node stays at
    // scale 0 without being hidden. Whoever shows it again has to set a scale.
    chain.Run({Together({RotateBy(degrees, 0.5f), ScaleTo(to, 0.5f)})}, {.scale = Vec2{to, to}},
              std::move(done));
}

void Turn(Node* node, Ref<Action> turn, int count) {
    if (!node) return;
    Chain chain(node);
    node->SetRotation3d({});
    // With a count of 0, or one below -1, nothing turns, but the 3D rotation has still been set to
    // zero.
    if (count == -1 || count > 0) chain.Run({Times(std::move(turn), count)});
}

}  // namespace

void ActionCollection::NodeAppear(Node* node, Callback done, bool stop, float delay) {
    if (!node) return;
    Chain chain(node, stop, true);
    // During a delay the node is hidden, and `Appear` shows it once the delay is over. Without a
    // delay it is visible from the start and that step stays empty. A node resting at 0.8 starts
    // at 0.4, grows a little past 0.8 and settles back.
    node->SetVisible(delay <= 0);
    node->SetScale(chain.scale * 0.5f);
    chain.Run({Wait(delay), delay > 0 ? Appear() : Ref<Action>(), ::ScaleTo(chain.scale, 0.3f, BackOut)},
              {.scale = chain.scale, .call_locked = true}, std::move(done));
}

void ActionCollection::NodeDisAppear(Node* node, Callback first, bool stop, Callback second) {
    if (!node) return;
    Chain chain(node, stop, true);
    node->Show();
    // BackIn swells the node slightly before it shrinks to half its size. It ends hidden but with
    // its full scale, so a later `NodeAppear` starts from the right size. Both callbacks run at
    // the end, one right after the other.
    chain.Run({::ScaleTo(chain.scale * 0.5f, 0.3f, BackIn)},
              {.scale = chain.scale, .hide = true, .call_locked = true},
              [first = std::move(first), second = std::move(second)] {
                  Run(first);
                  Run(second);
              });
}

void ActionCollection::NodeQuickDisAppear(Node* node, Callback done, bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    node->Show();
    // This one grows by a fifth before it hides, and it doesn't lock the widget meanwhile.
    chain.Run({::ScaleTo(chain.scale * 1.2f, 0.3f)}, {.scale = chain.scale, .hide = true}, std::move(done));
}

void ActionCollection::NodeCuteAppear(Node* node, Callback at_start, float delay, bool keep_scale,
                                      bool enable) {
    if (!node) return;
    const Vec2 scale = FullScale(node, keep_scale);
    Chain chain(node);
    node->Show();
    // At scale 0 the node can't be seen during the delay although it counts as visible, so
    // `at_start` runs before the first beat brings it into sight.
    node->SetScale(0);
    if (auto* widget = dynamic_cast<Widget*>(node); widget && enable) widget->SetEnabled(true);
    chain.Run({Wait(delay), Call(std::move(at_start)), ScaleTimes(scale, kCuteAppear)}, {.scale = scale});
}

void ActionCollection::NodeCuteDisAppear(Node* node, Callback done, float delay, bool keep_scale,
                                         bool disable) {
    if (!node) return;
    const Vec2 scale = FullScale(node, keep_scale);
    if (auto* widget = dynamic_cast<Widget*>(node); widget && disable) {
        // The widget stays disabled once the node has gone; nothing here enables it again.
        widget->SetEnabled(false);
        widget->StopAllActions();  // also drops an earlier animation's lock, which would re-enable the widget
    }
    Disappear(node, ShrinkAway(scale, kCuteDisappear), scale, delay, std::move(done));
}

void ActionCollection::NodeElasticAppear(Node* node, Callback done, float delay, bool keep_scale) {
    if (!node) return;
    const Vec2 scale = FullScale(node, keep_scale);
    Chain chain(node);
    node->Show();
    node->SetScale(0);
    chain.Run({Wait(delay), genBounceShowAction(scale)}, {.scale = scale}, std::move(done));
}

void ActionCollection::NodeElasticDisAppear(Node* node, Callback done, float delay, bool keep_scale) {
    if (!node) return;
    const Vec2 scale = FullScale(node, keep_scale);
    Disappear(node, genBounceDisappearAction(scale), scale, delay, std::move(done));
}

Ref<Action> ActionCollection::genBounceShowAction(Vec2 scale) { return ScaleTimes(scale, kElasticAppear); }

// The action itself hides the node and restores its scale, so whoever runs it needs no extra step
// for that.
Ref<Action> ActionCollection::genBounceDisappearAction(Vec2 scale) {
    return ShrinkAway(scale, kElasticDisappear);
}

void ActionCollection::RotateScaleOut(Node* node, Callback done) {
    RotateScale(node, 1, 0, 360, std::move(done));
}

void ActionCollection::RotateScaleIn(Node* node, Callback done) {
    RotateScale(node, 0, 1, -360, std::move(done));
}

// --- Turning, pointing and drifting

void ActionCollection::NodeRotate(Node* node, float turn_secs, int count) {
    Turn(node, count == -1 ? RotateBy(-360, turn_secs) : Rotate3dBy({0, -360, 0}, turn_secs), count);
}

void ActionCollection::NodeRotate3D(Node* node, float turn_secs, int count) {
    Turn(node, Rotate3dBy({0, -360, 0}, turn_secs), count);
}

void ActionCollection::NodeArrow(Node* node, Vec2 by, float from, float to, bool forever, float secs) {
    if (!node) return;
    Chain chain(node);
    node->SetScale(from);
    // The jump back to the first place and scale makes the rounds line up. `MoveBy` is relative:
    // with `by` 20 to the right, the third round would otherwise begin 40 too far over.
    chain.Run({Together({MoveBy(by, secs), ::ScaleTo(to, secs)}), Place(chain.place), ::ScaleTo(from, 0)},
              {.scale = Vec2{from, from}, .place = chain.place}, {}, forever);
}

void ActionCollection::NodeFlutter(Node* node, Vec2 middle, Vec2 area, bool stop) {
    if (!node) return;
    const auto below = [](float size) {
        // The divisor is at least 1, so an area smaller than 1 gives 0 instead of a division by
        // zero.
        return static_cast<float>(Random::Get().C() % std::max(1, static_cast<int>(size)));
    };
    const float secs = 3 + below(4);
    const float x = middle.x - area.x / 2 + below(area.x);
    // The node flies to the upper and the lower half of `area` in turn.
    const float y = below(area.y / 2) + (node->Position().y > middle.y ? middle.y - area.y / 2 : middle.y);
    // With `middle.y` 100 and `area.y` 60, a node at 120 heads for 70 to 99, and one at 80 for 100
    // to 129. Each arrival picks a new goal and sets off again. `stop` counts for the first flight
    // only; later ones pass false, so they leave other animations of the node alone.
    Chain(node, stop).Run({::MoveTo({x, y}, secs, QuadInOut)}, {}, [node, middle, area] {
        SharedActionCollection()->NodeFlutter(node, middle, area, false);
    });
}

void ActionCollection::NodeFlutterLight(Node* node, float base_y, float rise, float growth, float secs,
                                        bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    // The node keeps its own x but takes its height from `base_y`, wherever it stands now.
    // `growth` is added, not multiplied: 0.1 turns a scale of 0.5 into 0.6.
    const Vec2 base{chain.place.x, base_y}, large = chain.scale + Vec2{growth, growth};
    // Going back is quicker than rising, so a round takes 1.8 times `secs`.
    chain.Run({Together({::MoveTo(base + Vec2{0, rise}, secs), ::ScaleTo(large, secs)}),
               Together({::MoveTo(base, 0.8f * secs), ::ScaleTo(chain.scale, 0.8f * secs)})},
              {.scale = chain.scale, .place = base}, {}, true);
}

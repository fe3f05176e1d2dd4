// Won rewards scatter and fly to where they are counted.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/render/Effects.h"
#include "engine/render/Particles.h"

namespace {

// MakeCopy sets these tags and RemoveArrived finds the children by them, so the two must differ
// from each other and be used in both places.
constexpr int kIconTag = 34839755, kTrailTag = 73945938;

// Flight lengths are given in frames at 45 a second, so 30 frames are about 0.67 seconds. The cast
// matters: 30 / 45 in whole numbers would be 0.
float Secs(int frames) { return static_cast<float>(frames) / 45; }

// After `delay` the node flies to where `target` is at that moment; until then it may go on floating. `way`
// gets the node's place, its goal, and its scale at rest.
void Fly(Ref<Node> target, Node* node, float delay, Vec2 offset,
         std::function<Ref<Action>(Vec2 from, Vec2 to, Vec2 scale)> way, Callback done) {
    if (!node || !target) return;
    // The lambda holds its own Ref to the target, taken by value, because it runs long after Fly
    // has returned.
    ActionCollection::SharedActionCollection()->DelayTimeFunc(node, delay, [=, way = std::move(way)] {
        const Vec2 place = target->AnchorToWorld();
        // The node's position counts in its parent's space, so the target's world place is
        // converted to that space; without a parent the world place is used as it is. `offset` is
        // added after the conversion and is therefore measured in the parent's space too.
        const Vec2 to = (node->Parent() ? node->Parent()->FromWorld(place) : place) + offset;
        // Made when the flight starts and not when Fly is called, so `chain.scale` is the scale
        // the node has after its scatter and not the one it began with.
        Chain chain(node);
        node->Show();
        chain.Run({way(node->Position(), to, chain.scale)}, {}, done);
    });
}

// --- Copies of a picture, each with its trail

struct Copy {
    Ref<Node> node;  // what flies: the icon, or a holder of trail and icon
    Ref<Sprite> icon;
};

// With a trail, a holder carries trail and icon as tagged children. Without one, the icon itself
// is what flies, and both fields of the Copy point to it.
Copy MakeCopy(const std::string& picture, const Ref<Node>& trail) {
    constexpr Vec2 kMiddle{0.5f, 0.5f};
    const auto icon = Make<Sprite>(picture);
    icon->SetTag(kIconTag);
    icon->SetAnchor(kMiddle);
    if (!trail) return {icon, icon};
    trail->SetTag(kTrailTag);
    trail->SetAnchor(kMiddle);
    const auto holder = Make<Node>();
    holder->AddChild(trail);
    holder->AddChild(icon);
    return {holder, icon};
}

// An empty texture name gives an empty Ref, which MakeCopy takes to mean that there is no trail.
Ref<Streak> MakeStreak(const std::string& texture, float min_segment) {
    if (texture.empty()) return {};
    auto streak = Make<Streak>(0.3f, min_segment, 15, kWhite, Pictures::Get().Load(texture));
    streak->SetBlend(kAdd);
    return streak;
}

// The icon is gone at once, its trail fades out.
void RemoveArrived(Node* copy, float trail_secs) {
    Node* trail = copy->ChildByTag(kTrailTag);
    // No tagged trail means there is nothing to wait for: `copy` is a bare icon, or a holder with
    // only an icon, and goes at once with all it holds.
    if (!trail) return copy->Remove();
    if (Node* icon = copy->ChildByTag(kIconTag)) icon->Remove();
    // Only new particles are stopped; those already in the air live on until the holder is removed
    // after `trail_secs`.
    if (auto* particles = dynamic_cast<Particles*>(trail)) particles->StopEmission();
    copy->Run(Sequence({Wait(trail_secs), RemoveSelf()}));
}

// Holds plain pointers and a reference to the caller's string, so it is good only during the call
// to Collect. Whatever is needed later is copied into the `arrive` callback.
struct Collection {
    Node *source, *parent, *target;
    const std::string& picture;
    int count;
    float step, delay;
    Rect scatter;  // in the same space as the source's position
    float scale;
    ActionCollection::OnArrival on_arrival;
    // Runs once, after the last copy has arrived, while `on_arrival` runs for each copy with its
    // index.
    Callback done;
    float trail_secs, done_delay;
};

// `scatter` and `fly` start the two halves of a copy's way.
template <class MakeTrail, class Scatter, class Start>
float Collect(const Collection& c, MakeTrail make_trail, Scatter scatter, Start fly) {
    // If one of the three nodes is missing, no copies are made, neither callback runs and the
    // returned time is 0.
    if (!c.source || !c.parent || !c.target) return 0;
    // The middle of the source, taken through world space into the parent's space, where the
    // copies live.
    const Vec2 middle = c.parent->FromWorld(c.source->ToWorld(c.source->Size() / 2));
    // Turns the scatter area into an offset from the source and lays it around `middle`. With the
    // source at (100, 200), a scatter origin of (50, 250) and a middle of (300, 300), the corner
    // is (-50, 50) + (300, 300) = (250, 350).
    const Vec2 corner = c.scatter.Origin() - c.source->Position() + middle;
    const Rect area{corner.x, corner.y, c.scatter.w, c.scatter.h};
    std::vector<Ref<Node>> copies;
    for (int k = 0; k < c.count; ++k) {
        const Ref<Node> copy = MakeCopy(c.picture, make_trail()).node;
        copy->SetScale(c.scale);
        c.parent->AddChild(copy);
        scatter(copy.get(), middle, area, static_cast<float>(k) * c.step);
        copies.push_back(copy);
    }
    for (int i = 0; i < c.count; ++i) {
        // The copy and its parent are held weakly, since either may be gone by the time the flight
        // ends; both are tested before use.
        const auto arrive = [=, on_arrival = c.on_arrival, done = c.done, count = c.count,
                             secs = c.trail_secs, done_delay = c.done_delay, copy = Weak(copies[i]),
                             parent = Weak(c.parent)] {
            if (on_arrival) on_arrival(i);
            if (copy) RemoveArrived(copy.get(), secs);
            // Only the copy with the highest index goes on to `done`. It is the last to set off
            // and all fly equally long in CollectNodeSprite and its Bezier form, so the others are
            // there before it.
            if (i + 1 < count) return;
            // The extra wait needs the parent to run its timer. With no wait, or with the parent
            // gone, `done` runs at once.
            if (done_delay > 0 && parent)
                ActionCollection::SharedActionCollection()->DelayTimeFunc(parent.get(), done_delay, done);
            else
                Run(done);
        };
        // Flights begin after `count` steps, so that every copy has had its turn to scatter. With
        // 5 copies, a step of 0.1 and a delay of 0.5, the first leaves at 1.0 second and the last
        // at 1.4.
        fly(copies[i].get(), static_cast<float>(c.count + i) * c.step + c.delay, arrive);
    }
    // A time worked out beforehand from count, step and delay plus a fixed 2/3 second; for the 5
    // copies above it is 1 + 0.5 + 0.67 = 2.17 seconds. With a count of 0 or less nothing is
    // created and neither callback runs, and max keeps a negative count from shortening the sum.
    return 2 * static_cast<float>(std::max(c.count, 0)) * c.step + c.delay + 2 / 3.f;
}

}  // namespace

void ActionCollection::FlyToNode(Node* node, Node* target, float delay, Callback done, int frames,
                                 Vec2 offset) {
    const auto way = [secs = Secs(frames)](Vec2, Vec2 to, Vec2 scale) {
        // Shrinks to 0.8 of the scale the node had at the start of the flight. The `::` takes the
        // global functions, whatever names the class itself has.
        return Together({::MoveTo(to, secs, CircleIn), ::ScaleTo(scale * 0.8f, secs, QuartIn)});
    };
    Fly(target, node, delay, offset, way, std::move(done));
}

// `to_scale` is the final scale itself, not a factor on the node's own scale as in FlyToNode.
void ActionCollection::FlyBezierToNode(Node* node, Node* target, float to_scale, float delay, Callback done,
                                       int frames, Vec2 offset) {
    const auto way = [to_scale, secs = Secs(frames)](Vec2 from, Vec2 to, Vec2) {
        // Curves to the left or right at random, and wider to the left.
        const Vec2 way = to - from;
        const float side = Random::Get().Int(0, 1) == 0 ? 1 : -1;
        // `side` mirrors the control points and `wide` pushes them out by one more width if they
        // then lie to the left. From (0, 0) to (100, 200), side 1 gives (65, 70) and (35, 130),
        // while side -1 gives (-165, 70) and (-135, 130). If way.x is 0 both points lie on the
        // straight line and there is no curve.
        const float wide = way.x * side < 0 ? 1 : 0;
        const auto control = [&](float across, float up) {
            return from + Vec2{(wide + across) * side * way.x, up * way.y};
        };
        return Together({BezierTo(control(0.65f, 0.35f), control(0.35f, 0.65f), to, secs),
                         ::ScaleTo(to_scale, secs, QuartIn)});
    };
    Fly(target, node, delay, offset, way, std::move(done));
}

void ActionCollection::FlyBendToNode(Node* node, Node* target, float delay, Callback done, bool rise_first,
                                     bool fixed_time) {
    const auto way = [=](Vec2 from, Vec2 to, Vec2) {
        const Vec2 way = to - from;
        // Longer ways take longer, 25 frames for every 300 units but never fewer than 25. A way of
        // 600 takes 50 frames, or 1.11 seconds; one of 120 would come to 10 and is raised to 25,
        // or 0.56 seconds.
        const int frames = fixed_time ? 25 : std::max(25, static_cast<int>(way.Length() * 25 / 300));
        const float secs = Secs(frames);
        // The bend comes from moving across and up at the same time with different eases; with the
        // same ease on both the way would be straight. The final scale is 0.8 itself, whatever
        // scale the node had.
        return Together({MoveBy({way.x, 0}, secs, rise_first ? BackInOut : ExpoIn),
                         MoveBy({0, way.y}, secs, rise_first ? Linear : BackIn),
                         ::ScaleTo(0.8f, secs, QuartIn)});
    };
    Fly(target, node, delay, {}, way, std::move(done));
}

float ActionCollection::CollectNodeSprite(Node* source, Node* parent, const std::string& picture, int count,
                                          float step, Rect scatter, Vec2 float_area, float delay,
                                          Node* target, OnArrival on_arrival, Callback done, float,
                                          float scale, int frames, const std::string& particles,
                                          float particle_scale, bool pop, Vec2 offset) {
    const auto make_trail = [&]() -> Ref<Node> {
        if (particles.empty()) return {};
        auto trail = Make<Particles>(particles);
        trail->SetScale(particle_scale);
        return trail;
    };
    const auto spread = [&](Node* copy, Vec2 from, const Rect& area, float wait) {
        // Copies what it needs, because it runs after this method has returned. The lambdas that
        // capture by reference are called only inside Collect. The 40 frames make FloatIdleNode go
        // there and back in its first round, and with `pop` that round takes half the time.
        const auto float_about = [=, this] { FloatIdleNode(copy, float_area, 40, pop ? 0.5f : 1); };
        // With `pop` the copies are not hidden while they wait in the middle and start from 0.8 of
        // their scale; otherwise each stays hidden until its turn and grows from 0.4.
        if (pop)
            MoveNode(copy, from, area, 0.8f * scale, scale, wait, float_about);
        else
            MoveAppearNode(copy, from, area, 0.4f * scale, scale, wait, float_about);
    };
    const auto fly = [&](Node* copy, float wait, Callback arrive) {
        FlyToNode(copy, target, wait, std::move(arrive), frames, offset);
    };
    return Collect({source, parent, target, picture, count, step, delay, scatter, scale,
                    std::move(on_arrival), std::move(done), 0.8f, pop ? 0 : 0.3f},
                   make_trail, spread, fly);
}

float ActionCollection::CollectNodeSpriteForBezier(Node* source, Node* parent, const std::string& picture,
                                                   int count, float step, Rect scatter, Vec2 float_area,
                                                   float delay, Node* target, OnArrival on_arrival,
                                                   Callback done, float, float scale, float to_scale,
                                                   int frames, const std::string& streak, float) {
    const auto spread = [&](Node* copy, Vec2 from, const Rect& area, float wait) {
        MoveAppearNode(copy, from, area, 0.4f * scale, scale, wait,
                       [=, this] { FloatIdleNode(copy, float_area); });
    };
    const auto fly = [&](Node* copy, float wait, Callback arrive) {
        FlyBezierToNode(copy, target, to_scale, wait, std::move(arrive), frames);
    };
    // The trail gets 1.5 seconds to fade after an arrival, and with a `done_delay` of 0 `done`
    // runs as soon as the last copy is there.
    return Collect(
        {source, parent, target, picture, count, step, delay, scatter, scale, std::move(on_arrival),
         std::move(done), 1.5f, 0},
        [&] { return MakeStreak(streak, 10); }, spread, fly);
}

void ActionCollection::ApearAndFlySpriteForBezier(Node* parent, const std::string& picture, int order,
                                                  Vec2 place, Vec2 area, float from_scale, float scale,
                                                  Vec2 float_area, float float_secs, Node* target,
                                                  float to_scale, const std::string& streak, Callback done) {
    if (!parent) return;
    const Ref<Streak> trail = MakeStreak(streak, 5);
    const auto [copy, icon] = MakeCopy(picture, trail);
    // There is a holder in either case, so the code below can move the icon inside it and run
    // timers on it without asking whether there is a trail.
    const Ref<Node> holder = trail ? copy : Make<Node>();
    if (!trail) holder->AddChild(icon);
    parent->AddChild(holder, order);

    const auto arrive = [node = holder.get(), done = std::move(done)] {
        RemoveArrived(node, 1.5f);
        Run(done);
    };
    // Runs after the icon has floated for `float_secs`. The target is held weakly because it may
    // go during that time.
    const auto fly = [=, this, node = holder.get(), icon = icon.get(), trail = trail.get(),
                      target = Weak(target)] {
        FlyBezierToNode(icon, target.get(), to_scale, 0, arrive);
        if (!trail) return;
        // The streak is put where the icon is now and reset, so that it begins there and not at
        // the place where it was made.
        trail->SetPosition(icon->Position());
        trail->Reset();
        // The icon moves inside the holder and the trail is its sibling, so the trail has to be
        // carried along each frame. Once the icon is removed on arrival the trail stays at its
        // last place and fades.
        node->EveryFrame("streak_node", [icon = Weak(icon), trail](float) {
            if (icon) trail->SetPosition(icon->Position());
        });
    };
    // `place` is the middle of the area: with (200, 100) and an area of (80, 40) the corner is
    // (160, 80).
    const Vec2 corner = place - area / 2;
    // Three stages, each started by the end of the one before: the icon appears somewhere in the
    // area, floats for `float_secs`, then flies to the target.
    MoveAppearNode(icon, place, {corner.x, corner.y, area.x, area.y}, from_scale, scale, 0,
                   [=, this, node = holder.get(), icon = icon.get()] {
                       FloatIdleNode(icon, float_area);
                       DelayTimeFunc(node, float_secs, fly);
                   });
}

// Hops, rocking, pulses and swells.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Node.h"

namespace {

// Nine turns of 0.1 seconds, 0.9 in all, swinging less each time. The angles are absolute and the
// last is 0, so the node ends upright whatever its rotation was before.
Ref<Action> DampedWobble() {
    Actions turns;
    for (const float angle : {4, -4, 3, -3, 2, -2, 1, -1, 0}) turns.push_back(RotateTo(angle, 0.1f));
    return Sequence(std::move(turns));
}

void Swell(Node* node, std::optional<Vec2> base, float amount, float secs, bool spin, bool forever, bool stop,
           Callback done) {
    if (!node) return;
    Chain chain(node, stop);
    // A given `base` makes the resting scale independent of the node's scale at this moment;
    // without one the present scale is the rest.
    const Vec2 rest = base.value_or(chain.scale);
    // Amounts added to the resting scale: up in the first half, back in the second. At rest 1 with
    // an amount of 0.2 and 1 second, the scale is 1.2 after half a second and 1 again at the end.
    const Beats beats{{amount, amount, secs / 2}, {0, 0, secs / 2}};
    Actions steps{ScalePlus(rest, beats)};
    // Two swells and then one full turn, each `secs` long, so a round takes three times `secs`.
    // The list copies steps[0] before the assignment replaces the old contents.
    if (spin) steps = {steps[0], ScalePlus(rest, beats), RotateBy(-360, secs)};
    chain.Run(std::move(steps), {.scale = rest}, std::move(done), forever);
}

void Bulge(Node* node, std::optional<Vec2> from, Vec2 to, float secs, Ease ease, Callback done) {
    if (!node) return;
    Chain chain(node);
    // Without `from` the node grows or shrinks from the scale it has now.
    if (from) node->SetScale(*from);
    chain.Run({ScaleTo(to, secs, ease)}, {.scale = to}, std::move(done));
}

}  // namespace

// --- Idle motion, hops and rocking

void ActionCollection::FloatNode(Node* node, float, float) {
    if (!node) return;
    Chain chain(node);
    const float angle = node->Rotation();
    // One sway takes 8 seconds and is run twice, which matches the 16 seconds of the drift below,
    // so both end together and the loop has no pause. Change the times of one and the other must
    // follow.
    const Ref<Action> sway = Sequence({RotateTo(angle + 5, 4), RotateTo(angle - 10, 4)});
    const Ref<Action> drift =
        Sequence({::MoveTo(chain.place + Vec2{0, 5}, 8), ::MoveTo(chain.place - Vec2{0, 5}, 8)});
    // The drift ends 5 below the starting place, and the next round moves on from there. The Rest
    // names the place from before the floating.
    chain.Run({Together({Repeat(sway, 2), drift})}, {.place = chain.place}, {}, true);
}

// The fade takes 0.2 seconds and the fall 0.54, so the node is fully visible well before it lands.
// No place is given in the Rest, as the node is to stay at `to`.
void ActionCollection::FallJeteNode(Node* node, Vec2 to, float delay) {
    if (node)
        Chain(node).Run({Wait(delay), Together({FadeIn(0.2f), ::MoveTo(to, 0.54f, BounceOut)})},
                        {.opacity = 255});
}

void ActionCollection::ShowNodeAction(Node* node, float delay, float secs, float from, float to,
                                      Callback done, bool fade) {
    if (!node) return;
    Chain chain(node);
    // Set before the wait, so without `fade` the node can be seen at scale `from` during the
    // delay. With `fade` the opacity of 0 below keeps it invisible until then.
    node->SetScale(from);
    // BackOut carries the scale a little past `to` before it settles.
    Actions show{::ScaleTo(to, secs, BackOut)};
    Rest rest{.scale = Vec2{to, to}};
    if (fade) {
        node->SetOpacity(0);
        show.push_back(FadeIn(secs));
        rest.opacity = 255;
    }
    chain.Run({Wait(delay), Together(std::move(show))}, rest, std::move(done));
}

void ActionCollection::JeteNode(Node* node, bool forever, float delay) {
    JeteNode3(node, 25, 0.24f, forever, delay);
}

// Equal moves up and down bring the node back to where it began. `secs` is the time of one half,
// so a hop of 0.24 takes 0.48 seconds without the delay.
void ActionCollection::JeteNode3(Node* node, float height, float secs, bool forever, float delay) {
    if (!node) return;
    Chain chain(node);
    chain.Run({Wait(delay), MoveBy({0, height}, secs, ExpoIn), MoveBy({0, -height}, secs, BounceOut)},
              {.place = chain.place}, {}, forever);
}

void ActionCollection::JeteNode3Scale(Node* node, float scale, float peak, float secs, bool forever,
                                      float delay, bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    // The first and last scale must be the same, or the scale would jump at the start of each new
    // round.
    node->SetScale(scale);
    chain.Run({Wait(delay), ::ScaleTo(peak, secs, ExpoIn), ::ScaleTo(scale, secs, BounceOut)},
              {.scale = Vec2{scale, scale}}, {}, forever);
}

void ActionCollection::JeteNode2Angle(Node* node, bool forever, float delay, bool stop, Callback done) {
    if (!node) return;
    Chain chain(node, stop);
    // The wobble ends at angle 0, so the hop starts upright as well.
    node->SetRotation(0);
    const Ref<Action> rise = MoveBy({0, 25}, 0.5f, ExpoIn), fall = MoveBy({0, -25}, 0.5f, BounceOut);
    const Rest rest{.place = chain.place};
    // In the endless form `done` is a step of the round and runs at the top of each hop, and the
    // node wobbles as it comes down. A single hop has no wobble and calls `done` once, after
    // landing.
    if (forever)
        chain.Run({Wait(delay), rise, Call(std::move(done)), Together({fall, DampedWobble()})}, rest, {},
                  true);
    else
        chain.Run({Wait(delay), rise, fall}, rest, std::move(done));
}

void ActionCollection::RockNode(Node* node, float angle, bool forever, float swing_secs, bool stop,
                                Callback done) {
    if (!node) return;
    Chain chain(node, stop);
    node->SetRotation(0);
    Actions swings;
    // Adds one swing to each side, so it takes 2 * `swing_secs`.
    const auto swing = [&](float a) {
        swings.push_back(RotateTo(a, swing_secs));
        swings.push_back(RotateTo(-a, swing_secs));
    };
    // The comma operator guarantees that `swing` has filled the list before it is moved into Run.
    // The endless form keeps the full angle and does not use `done`.
    if (forever) return swing(angle), chain.Run(std::move(swings), {}, {}, true);
    // Each pair of swings is one degree smaller. An angle of 3 gives 3, -3, 2, -2, 1, -1 and then
    // 0, seven turns in all; an angle of 0 or less leaves only the turn back to 0.
    for (float a = angle; a > 0; --a) swing(a);
    swings.push_back(RotateTo(0, swing_secs));
    chain.Run(std::move(swings), {}, std::move(done));
}

// Swings without end between `angle` and `angle - delta`: 10 and 20 give 10 and -10. The rotation
// is not reset, so the first turn starts from wherever the node is.
void ActionCollection::RockNode2(Node* node, float angle, float delta, bool, float swing_secs, bool stop) {
    if (node)
        Chain(node, stop)
            .Run({RotateTo(angle, swing_secs), RotateTo(angle - delta, swing_secs)}, {}, {}, true);
}

// One move with a bounce at the end; the node stays at `to`, and nothing here brings it back.
void ActionCollection::PingpongNode(Node* node, Vec2 to, float delay, Callback done) {
    if (node) Chain(node).Run({Wait(delay), ::MoveTo(to, 0.5f, BounceOut)}, {}, std::move(done));
}

// The blinks share half a second, so a higher count makes them faster and not longer.
void ActionCollection::BlinkNode(Node* node, int count, bool forever) {
    if (node) Chain(node).Run({Blink(count, 0.5f)}, {}, {}, forever);
}

void ActionCollection::SwapSlot(Node* node, Node* other, Callback done) {
    if (!node || !other) return;
    // Both chains are made before either node moves, so that each still holds the place the other
    // one has to go to.
    Chain first(node), second(other);
    const auto go = [](Chain& chain, Vec2 to, Callback done) {
        chain.Run({Together({::MoveTo(to, 0.5f, BackInOut), DampedWobble()})}, {.place = to},
                  std::move(done));
    };
    // Only the second node gets `done`, so it is called once for the pair. The wobble lasts 0.9
    // seconds against 0.5 for the move, so it goes on after the nodes have changed places.
    go(first, second.place, {});
    go(second, first.place, std::move(done));
}

// --- Pulses and swells

void ActionCollection::PulseNode(Node* node, float first, float second, float secs, bool forever, float delay,
                                 bool stop, Callback done, Callback middle) {
    if (!node) return;
    Chain chain(node, stop);
    // Without a delay the node is shown right now. With one, Appear shows it after the wait, and
    // an empty Ref takes that step's place when it is not needed.
    if (delay <= 0) node->Show();
    // `secs` is split 0.4 to 0.6, so with 1 second the scale reaches `first` after 0.4, where
    // `middle` runs, and `second` at the end.
    chain.Run({Wait(delay), delay > 0 ? Appear() : Ref<Action>(), ::ScaleTo(first, 0.4f * secs, ExpoIn),
               Call(std::move(middle)), ::ScaleTo(second, 0.6f * secs, ExpoOut)},
              {.scale = Vec2{second, second}}, std::move(done), forever);
}

void ActionCollection::ScaleNode(Node* node, float first, float second, float secs, bool forever, bool stop,
                                 Callback done) {
    if (node)
        Chain(node, stop)
            .Run({::ScaleTo(first, 0.4f * secs), ::ScaleTo(second, 0.6f * secs)},
                 {.scale = Vec2{second, second}}, std::move(done), forever);
}

void ActionCollection::ScaleAvgNode(Node* node, Vec2 base, float amount, float secs, bool forever, bool stop,
                                    Callback done) {
    Swell(node, base, amount, secs, false, forever, stop, std::move(done));
}

void ActionCollection::ScaleAvgNode(Node* node, float amount, float secs, bool forever, bool stop,
                                    Callback done) {
    Swell(node, {}, amount, secs, false, forever, stop, std::move(done));
}

void ActionCollection::ScaleAvgSpinNode(Node* node, float amount, float secs, bool forever, bool stop,
                                        Callback done) {
    Swell(node, {}, amount, secs, true, forever, stop, std::move(done));
}

void ActionCollection::ScaleToNode(Node* node, float from, float to, float secs, Callback done, float delay,
                                   bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    node->Show();
    // Applied before the wait, so the node is visible at scale `from` during the delay.
    node->SetScale(from);
    chain.Run({Wait(delay), ::ScaleTo(to, secs)}, {.scale = Vec2{to, to}}, std::move(done));
}

void ActionCollection::BulgeNode(Node* node, float scale, Callback done) {
    Bulge(node, {}, {scale, scale}, 0.5f, BackOut, std::move(done));
}

void ActionCollection::BulgeNode(Node* node, float from, float to, Callback done) {
    // The explicit Vec2s choose the overload below; plain floats would make this one call itself.
    BulgeNode(node, Vec2{from, from}, Vec2{to, to}, std::move(done));
}

void ActionCollection::BulgeNode(Node* node, Vec2 from, Vec2 to, Callback done) {
    Bulge(node, from, to, 0.5f, BackOut, std::move(done));
}

// `to` comes before `from` here, the other way round from BulgeNode. Both are floats, so the
// compiler does not notice when they are swapped.
void ActionCollection::BulgeNodeReverse(Node* node, float to, float from, Callback done) {
    Bulge(node, Vec2{from, from}, {to, to}, 0.4f, BackIn, std::move(done));
}

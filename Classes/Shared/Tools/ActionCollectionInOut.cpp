// Animations that show a node for a while, drop it, scatter it or keep it floating.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/widgets/Widget.h"

namespace {

// Factors for width and height with the time for each: stretched in the fall, squashed on impact,
// then ever smaller swings. The whole takes 22/45, or about 0.49 seconds. The last entry must be
// 1, 1 for the node to end at its own scale, and the first one's time is also the time of the fall
// in NodeFalling.
const Beats kLanding{{0.9f, 1.1f, 1 / 15.f},
                     {1.3f, 0.7f, 2 / 45.f},
                     {0.9f, 1.1f, 4 / 45.f, SineOut},
                     {1.05f, 0.95f, 4 / 45.f, SineOut},
                     {0.98f, 1.02f, 4 / 45.f, SineOut},
                     {1, 1, 1 / 9.f, SineOut}};

// Returns a callback that keeps the node for `hold` seconds, then fades it out.
Callback HoldThenLeave(Node* node, float hold, float rise, Callback done) {
    return [=, done = std::move(done)] {
        ActionCollection* actions = ActionCollection::SharedActionCollection();
        // The way out takes half a second; a positive `rise` moves the node up and a negative one
        // down. FadeOutMoveNode ends with the node hidden and its former place and opacity named
        // in the Rest.
        actions->DelayTimeFunc(node, hold, [=] { actions->FadeOutMoveNode(node, {0, rise}, 0.5f, done); });
    };
}

Vec2 RandomPlace(const Rect& area) {
    const float x = area.x + Random::Get().Fraction() * area.w;
    return {x, area.y + Random::Get().Fraction() * area.h};
}

}  // namespace

void ActionCollection::NodeScaleInOut(Node* node, float from, float to, float hold, Callback done,
                                      bool rise) {
    // The parts follow one another: 0.3 seconds in, `hold`, 0.5 seconds out. With a hold of 2
    // `done` comes after about 2.8 seconds.
    ScaleToNode(node, from, to, 0.3f, HoldThenLeave(node, hold, rise ? 30 : -30, std::move(done)));
}

void ActionCollection::NodeInOut(Node* node, float hold, Callback done, bool rise, float distance, bool,
                                 Callback middle, float delay) {
    // Grows from 0 to exactly 1, so a node with another scale of its own does not keep it.
    // `middle` runs when the node is fully in, just before the hold begins.
    FadeInScaleNode(
        node, 0, 1, 0.3f,
        [middle = std::move(middle),
         leave = HoldThenLeave(node, hold, rise ? distance : -distance, std::move(done))] {
            Run(middle);
            leave();
        },
        delay);
}

void ActionCollection::NodeInOut2(Node* node, float hold, Callback done) {
    // dynamic_cast gives null for a null node as well as for one that is no Widget. Both go to
    // NodeInOut, where a null node is turned away by FadeScale.
    if (!dynamic_cast<Widget*>(node)) return NodeInOut(node, hold, std::move(done));
    UIRewardBtnEaseIn(node, 0, false, HoldThenLeave(node, hold, 30, std::move(done)));
}

void ActionCollection::NodeInOut3(Node* node, float hold, Callback done) {
    if (!dynamic_cast<Widget*>(node)) return NodeInOut(node, hold, std::move(done));
    UIBtnEaseIn(node, 0, true, false, HoldThenLeave(node, hold, 30, std::move(done)));
}

void ActionCollection::NodeFalling(Node* node, float height, float delay, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->Hide();
    node->SetOpacity(0);
    // Must come after the chain is made: `chain.place` is where the node lands, and it now waits
    // `height` above that, hidden.
    node->SetPosition(chain.place + Vec2{0, height});
    // Fall and fade both last 1/15 second, the length of the first landing beat, so the squash
    // begins just as the node touches down.
    const float fall = kLanding[0].secs;
    chain.Run({Wait(delay), Appear(),
               Together({ScaleTimes(chain.scale, kLanding), FadeIn(fall), MoveBy({0, -height}, fall)})},
              {.scale = chain.scale, .opacity = chain.opacity, .place = chain.place}, std::move(done));
}

void ActionCollection::MoveAppearNode(Node* node, Vec2 from, Rect area, float from_scale, float to_scale,
                                      float delay, Callback done) {
    if (!node) return;
    Chain chain(node);
    // Hidden, transparent and at `from` for the whole delay; Appear shows it when its turn comes.
    node->Hide();
    node->SetOpacity(0);
    node->SetScale(from_scale);
    node->SetPosition(from);
    const float secs = 1 / 3.f;
    // RandomPlace is called now, while the steps are built, so the goal is fixed before the delay.
    // The Rest gives no place, since the node is to stay where chance has put it.
    chain.Run({Wait(delay), Appear(),
               Together({FadeIn(secs), ::MoveTo(RandomPlace(area), secs, QuadInOut),
                         ::ScaleTo(to_scale, secs, BackOut)})},
              {.scale = Vec2{to_scale, to_scale}, .opacity = 255}, std::move(done));
}

// Unlike MoveAppearNode it does not hide the node, which keeps its present scale and opacity
// during the delay. It then takes 1/9 second to reach `first_scale` and 1/3 for the move, 4/9 in
// all.
void ActionCollection::MoveNode(Node* node, Vec2 from, Rect area, float first_scale, float to_scale,
                                float delay, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->SetPosition(from);
    const float secs = 1 / 3.f;
    chain.Run({Wait(delay), ::ScaleTo(first_scale, 1 / 9.f),
               Together({::ScaleTo(to_scale, secs, BackOut), ::MoveTo(RandomPlace(area), secs, QuadInOut)})},
              {.scale = Vec2{to_scale, to_scale}}, std::move(done));
}

void ActionCollection::FloatIdleNode(Node* node, Vec2 area, int frames, float time_factor) {
    if (!node) return;
    constexpr int kThereAndBack = 40;
    node->Show();
    // Read afresh in each round, so the floating goes on from wherever the node is at that time.
    const Vec2 from = node->Position();
    // To the side it goes by chance up to half of area.x either way, upward by the full area.y. An
    // area of (20, 10) gives a shift between -10 and 10 across and 10 up.
    const Vec2 to = from + Vec2{(Random::Get().Fraction() - 0.5f) * area.x, area.y};
    const float secs = time_factor * static_cast<float>(frames) / 45;
    Actions drift{::MoveTo(to, secs, SineInOut)};
    // Puts the node back exactly, or it would drift away whenever another action moves it.
    if (frames == kThereAndBack) drift.insert(drift.end(), {::MoveTo(from, secs, SineInOut), Place(from)});
    // The last step starts the next round with a new random side, so the floating goes on until
    // the node's action is stopped. `frames` and `time_factor` count only for the first round:
    // with any number but 40 that one goes one way only, and the later rounds go there and back
    // from its end.
    drift.push_back(
        Call([node, area] { SharedActionCollection()->FloatIdleNode(node, area, kThereAndBack, 1); }));
    node->Run(Sequence(std::move(drift)));
}

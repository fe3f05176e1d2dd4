// Animations: nodes bounce, and buttons answer a finger.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Node.h"

namespace {

const Beats kCute{{0.2f, -0.2f, 0.3f, BackIn}, {0, 0, 0.3f, BackOut}};
const Beats kCuteLightly{{0.05f, -0.05f, 0.3f, BackIn}, {0, 0, 0.3f, BackOut}};
const Beats kCuteQuickly{
    {0.1f, -0.1f, 0.16f, ExpoOut}, {-0.08f, 0.08f, 0.12f, ExpoOut}, {0, 0, 0.1f, BackOut}};
// Width and height swing against each other, and from the third beat on each swing is smaller than
// the one before. All eight take 46/60 s, about 0.77 s.
const Beats kConfigCute{{0.3f, -0.3f, 1 / 12.f, SineOut},     {-0.2f, 0.2f, 7 / 60.f, SineOut},
                        {0.25f, -0.25f, 2 / 15.f, SineInOut}, {-0.1f, 0.1f, 1 / 12.f, SineInOut},
                        {0.1f, -0.1f, 1 / 12.f, SineInOut},   {-0.05f, 0.05f, 1 / 12.f, SineInOut},
                        {0.03f, -0.03f, 1 / 12.f, SineInOut}, {0, 0, 0.1f, SineInOut}};
// Factors for ScaleTimes, so these end at 1, 1 and can't be exchanged with the tables above. They
// take 0.4 s.
const Beats kTouchEnd{{0.85f, 1.15f, 0.04f, ElasticIn()},
                      {0.92f, 1.08f, 0.04f, RateIn(1.2f)},
                      {1.08f, 0.92f, 0.08f, RateOut(1.2f)},
                      {0.97f, 1.03f, 0.06f},
                      {1.03f, 0.97f, 0.06f},
                      {1, 1, 0.12f, ElasticOut()}};

void Bounce(Node* node, const Beats& beats, Callback done, bool lock = true, bool stop = true,
            float delay = 0) {
    if (!node) return;
    // Chain takes `stop` before `lock`, Bounce the other way round. Both are bool, so a mix-up
    // would compile.
    Chain chain(node, stop, lock);
    chain.Run({Wait(delay), ScalePlus(chain.scale, beats)}, {.scale = chain.scale, .call_locked = true},
              std::move(done));
}

// Brings the button back to its scale at rest.
void Release(Node* node, const Beats& beats, Callback done, Vec2 base, bool lock) {
    // The target is the caller's `base` and not chain.scale as in Bounce, so it doesn't depend on
    // how far the press had got.
    if (node) Chain(node, true, lock).Run({ScaleTimes(base, beats)}, {.scale = base}, std::move(done));
}

}  // namespace

void ActionCollection::NodeCute(Node* node, Callback done) {
    // Ends at scale 1 whatever the node's scale was, while the overloads below return to the scale
    // the chain has read.
    if (node) Chain(node).Run({ScalePlus({1, 1}, kCute)}, {.scale = Vec2{1, 1}}, std::move(done));
}

void ActionCollection::NodeCute(Node* node, Callback done, bool stop) {
    Bounce(node, kCute, std::move(done), true, stop);
}

void ActionCollection::NodeCute(Node* node, float delay, Callback done) {
    Bounce(node, kCute, std::move(done), true, true, delay);
}

void ActionCollection::NodeCuteLightly(Node* node, Callback done, bool lock) {
    Bounce(node, kCuteLightly, std::move(done), lock);
}

void ActionCollection::NodeCuteQuickly(Node* node, Callback done) {
    Bounce(node, kCuteQuickly, std::move(done));
}

void ActionCollection::NodeCuteForever(Node* node, float amount, float secs, float pause) {
    if (!node) return;
    Chain chain(node);
    // With `secs` of 1 the node squashes for 0.4 s and bounces back for 0.6 s, then rests for
    // `pause`. The beats end at an offset of 0, so the rounds don't add up.
    const Beats beats{{amount, -amount, 0.4f * secs, BackIn}, {0, 0, 0.6f * secs, BounceOut}};
    chain.Run({ScalePlus(chain.scale, beats), Wait(pause)}, {}, {}, true);
}

void ActionCollection::NodeConfigCute(Node* node, float delay, Callback done) {
    Bounce(node, kConfigCute, std::move(done), false, true, delay);
}

void ActionCollection::NodeTouchBegin(Node* node, Callback done) {
    if (!node) return;
    Chain chain(node);
    // The rest names no scale, so the button stays enlarged until NodeTouchEnd or NodeTouchCancel
    // brings it to `base`.
    chain.Run({::ScaleTo(chain.scale * 1.1f, 0.2f, ExpoOut)}, {}, std::move(done));
}

void ActionCollection::NodeTouchEnd(Node* node, Callback done, Vec2 base) {
    Release(node, kTouchEnd, std::move(done), base, true);
}

void ActionCollection::NodeTouchCancel(Node* node, Callback done, Vec2 base) {
    Release(node, {{1, 1, 0.2f, ExpoIn}}, std::move(done), base, true);
}

void ActionCollection::NodeTouchBegin2(Node* node, Callback done, Vec2 base, bool animate) {
    if (!node) return;
    Actions press;
    // Measured from `base` and not from the current scale, so repeated presses don't shrink the
    // button further. Without `animate` the list stays empty, but the chain still stops the
    // earlier animation and takes `done`.
    if (animate) press.push_back(::ScaleTo(base * 0.9f, 0.2f, SineIn));
    Chain chain(node);
    node->SetOpacity(chain.opacity);  // the press may cut off the button's fade-in
    chain.Run(std::move(press), {}, std::move(done));
}

void ActionCollection::NodeTouchEnd2(Node* node, Callback done, Vec2 base, bool lock, float bounce,
                                     bool animate) {
    // A `bounce` of 0.1 swells to 1.1 times `base` in 0.11 s and settles in 0.09 s. Without
    // `animate` there are no beats, and the rest alone sets the scale to `base`.
    const Beats swell{{1 + bounce, 1 + bounce, 0.11f, BackOut}, {1, 1, 0.09f, SineIn}};
    Release(node, animate ? swell : Beats{}, std::move(done), base, lock);
}

void ActionCollection::NodeTouchCancel2(Node* node, Callback done, Vec2 base, bool lock) {
    Release(node, {{1, 1, 0.2f, SineOut}}, std::move(done), base, lock);
}

// Fades, alone or with a scale or a move.
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Node.h"

namespace {

// Shows the node at scale `scales.x` and `from_opacity`, and brings it to scale `scales.y` and the opposite
// opacity.
void FadeScale(Node* node, Vec2 scales, int from_opacity, float secs, Ease ease, Callback done, float delay,
               bool stop) {
    // A null node ends the call before anything is set up, and `done` is not called. The other
    // fades here treat null the same way.
    if (!node) return;
    Chain chain(node, stop);
    const auto [from, to] = scales;
    // The callers pass only 255 and 0, so this turns 255 into 0 for a fade-out and 0 into 255 for
    // a fade-in.
    const int opacity = 255 - from_opacity;
    // This happens before the wait, so during `delay` the node already stands at its starting
    // scale and opacity.
    node->Show({from, from}, from_opacity);
    // `ease` shapes only the scale; the opacity has none. After a fade-in the Rest names the final
    // scale and opacity 255, while a fade-out passes an empty Rest and so asks for nothing to be
    // put back.
    chain.Run({Wait(delay), Together({FadeTo(opacity, secs), ScaleTo(to, secs, ease)})},
              opacity ? Rest{.scale = Vec2{to, to}, .opacity = opacity} : Rest{}, std::move(done));
}

// The Rest names the opacity and place the chain holds from before the move, together with `hide`.
// A node at (10, 20) moved by {0, 30} fades on its way to (10, 50), but its place at rest is (10,
// 20), ready for the next time it is shown.
void FadeOutMove(Node* node, Vec2 by, float secs, Ease ease, Callback done, float delay, bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    node->Show();
    chain.Run({Wait(delay), Together({FadeOut(secs), MoveBy(by, secs, ease)})},
              {.opacity = chain.opacity, .place = chain.place, .hide = true}, std::move(done));
}

}  // namespace

// Without `from_transparent` the fade starts from whatever opacity the node has now; either way it
// ends at 255.
void ActionCollection::FadeInNode(Node* node, bool from_transparent, float secs, Callback done, bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    node->Show();
    if (from_transparent) node->SetOpacity(0);
    chain.Run({FadeIn(secs)}, {.opacity = 255}, std::move(done));
}

// With `hide` the Rest names opacity 255 as well, because a node that was only hidden would still
// be transparent when something shows it again. Without `hide` the Rest is empty.
void ActionCollection::FadeOutNode(Node* node, float secs, Callback done, bool stop, float delay, bool hide) {
    // The Chain is a temporary that lives until the end of this statement, so Run has to be called
    // on it right here.
    if (node)
        Chain(node, stop)
            .Run({Wait(delay), FadeOut(secs)}, hide ? Rest{.opacity = 255, .hide = true} : Rest{},
                 std::move(done));
}

// A round is one fade in and one fade out, so it takes twice `secs`: a count of 3 with 0.5 gives 3
// seconds. The last step is a fade-out, and the node is not shown first as in FadeInNode.
void ActionCollection::FadeInOut(Node* node, int count, bool from_transparent, float secs, bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    if (from_transparent) node->SetOpacity(0);
    chain.Run({Times(Sequence({FadeIn(secs), FadeOut(secs)}), count)});
}

// A round goes to `to` and back to `from`, so the node finishes at `from`. With a count of 2 and
// steps of 0.3 there are four steps and 1.2 seconds. Without `set_from` the first step starts at
// the present opacity.
void ActionCollection::FadeFromTo(Node* node, int from, int to, bool set_from, int count, float step_secs,
                                  bool stop) {
    if (!node) return;
    Chain chain(node, stop);
    if (set_from) node->SetOpacity(from);
    chain.Run({Times(Sequence({FadeTo(to, step_secs), FadeTo(from, step_secs)}), count)});
}

void ActionCollection::FadeOutScaleNode(Node* node, float from, float to, float secs, Callback done,
                                        float delay, bool stop) {
    FadeScale(node, {from, to}, 255, secs, Linear, std::move(done), delay, stop);
}

// Differs from FadeOutScaleNode only in BackIn, which first pulls the scale a little the wrong way
// before it heads for `to`.
void ActionCollection::FadeOutScaleNode2(Node* node, float from, float to, float secs, Callback done,
                                         float delay, bool stop) {
    FadeScale(node, {from, to}, 255, secs, BackIn, std::move(done), delay, stop);
}

void ActionCollection::FadeInScaleNode(Node* node, float from, float to, float secs, Callback done,
                                       float delay, bool stop) {
    FadeScale(node, {from, to}, 0, secs, Linear, std::move(done), delay, stop);
}

// Goes through FadeInScaleNode and so scales with Linear too; a change to that method shows here
// as well.
void ActionCollection::FadeInScaleNode2(Node* node, float from, float to, float secs, Callback done,
                                        float delay, bool stop) {
    FadeInScaleNode(node, from, to, secs, std::move(done), delay, stop);
}

void ActionCollection::FadeInMoveNode(Node* node, Vec2 from_offset, float secs, Callback done, float delay,
                                      bool stop) {
    if (!node) return;
    // The chain must be made before SetPosition below, since `chain.place` is both the base of the
    // offset and the place to end at.
    Chain chain(node, stop);
    node->Show();
    // With a place of (100, 50) and an offset of (0, -30) the node starts at (100, 20), and
    // MoveBy(0, 30) brings it back to (100, 50).
    node->SetPosition(chain.place + from_offset);
    // Set before the wait, so the node stays invisible at its offset place until `delay` is over.
    node->SetOpacity(0);
    chain.Run({Wait(delay), Together({FadeIn(secs), MoveBy(-from_offset, secs)})},
              {.opacity = 255, .place = chain.place}, std::move(done));
}

void ActionCollection::FadeOutMoveNode(Node* node, Vec2 by, float secs, Callback done, float delay,
                                       bool stop) {
    FadeOutMove(node, by, secs, Linear, std::move(done), delay, stop);
}

// SineIn starts the move slowly and speeds it up; otherwise this is FadeOutMoveNode.
void ActionCollection::FadeOutEaseSineInMoveNode(Node* node, Vec2 by, float secs, Callback done, float delay,
                                                 bool stop) {
    FadeOutMove(node, by, secs, SineIn, std::move(done), delay, stop);
}

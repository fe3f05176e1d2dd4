// What the animations of ActionCollection are made of.
//
//     Chain chain(node, stop, lock);
//     node->SetOpacity(0);
//     chain.Run({Wait(delay), FadeIn(secs)}, {.opacity = 255}, done);
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "Core/Callback.h"
#include "engine/scene/Action.h"

class Node;
class TouchHold;

// One step of a scale animation. ScaleTimes multiplies the scale at rest by `x` and `y`; ScalePlus adds them.
struct Beat {
    float x, y, secs;
    Ease ease = Linear;
    bool call = false;  // runs `middle` before this step
};
using Beats = std::vector<Beat>;
Ref<Action> ScaleTimes(Vec2 rest, const Beats& beats, Callback middle = {});
Ref<Action> ScalePlus(Vec2 rest, const Beats& beats, Callback middle = {});

// How the node looks when a chain has ended. The next chain starts from this look even if it cuts this chain
// off half-way; where `scale` or `opacity` is empty, it starts from the node's earlier value.
struct Rest {
    std::optional<Vec2> scale;
    std::optional<int> opacity;
    // Also set when the chain is cut off or stopped, unless code outside the chain has moved the node.
    std::optional<Vec2> place;
    bool hide = false;
    bool call_locked = false;  // the callback runs before the node takes touches again
};

// Runs one chain of actions on a node, which must not be null.
class Chain {
public:
    explicit Chain(Node* node, bool stop = true, bool lock = false);

    void Run(Actions steps, const Rest& rest = {}, Callback done = {}, bool forever = false);

    // How the node looks at rest.
    Vec2 scale, place;
    int opacity;

private:
    Node* node_;
    bool stop_;
    std::shared_ptr<TouchHold> hold_;
    std::shared_ptr<class Still> still_;  // shared with a chain that goes on beside this one
};

// Repeats the action `count` times; -1: forever.
Ref<Action> Times(Ref<Action> action, int count);

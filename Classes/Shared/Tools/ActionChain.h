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

// One step of a scale animation: factors of the scale at rest, or what is added to it.
struct Beat {
    float x, y, secs;
    Ease ease = Linear;
    bool call = false;  // the middle callback comes first
};
using Beats = std::vector<Beat>;
Ref<Action> ScaleTimes(Vec2 rest, const Beats& beats, Callback middle = {});
Ref<Action> ScalePlus(Vec2 rest, const Beats& beats, Callback middle = {});

// How the node is put when a chain has ended. A chain that cuts this one off starts from there, not from
// half-way; without a scale or an opacity, from what the node had before.
struct Rest {
    std::optional<Vec2> scale;
    std::optional<int> opacity;
    // Also when the chain is cut off or stopped, unless somebody else has moved the node meanwhile.
    std::optional<Vec2> place;
    bool hide = false;
    bool call_locked = false;  // the callback comes before the touches are given back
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
    std::shared_ptr<class Still> still_;  // of a chain that goes on beside this one
};

// Once, as often as `count` says, or forever for -1.
Ref<Action> Times(Ref<Action> action, int count);

// Pop-ins: the node appears small or large, transparent, and swings into its scale.
#pragma once

#include "Shared/Tools/ActionChain.h"

struct Pop {
    Vec2 from;   // factors of the scale at rest
    float wait;  // before it starts, when the caller names no delay
    float fade;  // seconds until it is opaque
    Ease fade_ease;
    Beats beats;
};

struct PopOptions {
    float delay = -1;  // negative: the pop-in's own `wait`
    bool lock = false;
    std::optional<int> opacity = {};  // at the end, instead of the node's own
};
// Returns the delay used. The node must not be null.
float PopIn(Node* node, const Pop& pop, const PopOptions& options, Callback middle, Callback done);

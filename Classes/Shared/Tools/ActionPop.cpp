/*
 * Shrinks a node and makes it transparent, waits, then runs its swings and its fade-in side by
 * side until it is back at its scale at rest.
 */
#include "Shared/Tools/ActionPop.h"

#include "engine/scene/Node.h"

float PopIn(Node* node, const Pop& pop, const PopOptions& options, Callback middle, Callback done) {
    Chain chain(node, true, options.lock);
    const float delay = options.delay < 0 ? pop.wait : options.delay;
    // Only after the chain has read the scale at rest, which this line changes.
    node->Show(chain.scale * pop.from, 0);
    chain.Run({Wait(delay), Together({ScaleTimes(chain.scale, pop.beats, std::move(middle)),
                                      FadeIn(pop.fade, pop.fade_ease)})},
              {.scale = chain.scale, .opacity = options.opacity.value_or(chain.opacity)}, std::move(done));
    return delay;
}

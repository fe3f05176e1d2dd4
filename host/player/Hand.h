// Where the automatic player's finger can go.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"

class Node;
class Session;

namespace Hand {

inline constexpr float kPressSecs = 0.04f;

// A point of `target` where nothing else takes the touch, preferably its middle.
std::optional<Vec2> FreePoint(const Node* target);
std::vector<Node*> Reachable();  // every widget with a free point, topmost first
// Where a running tutorial wants a tap now: in its hole, or anywhere. Empty while none waits for a tap.
std::optional<Vec2> TapOfTutorial();
bool FollowTutorial(Session& session);  // taps there, as often as the tutorial asks

bool Tap(Session& session, const Node* target);  // false: it can't be reached
// Drags the scrolling view around `target` once, to bring `target` to its middle. False: there is no such
// view, `target` is there already, or the view is covered.
bool PullIntoView(Session& session, const Node* target);
std::string PathOf(const Node* node);

}  // namespace Hand

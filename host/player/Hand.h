// Finds what the automatic player can touch, and taps or drags it.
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
// Where the tutorial wants a tap now: in the hole of its mask, or anywhere. Empty if it waits for none.
std::optional<Vec2> TapOfTutorial();
bool FollowTutorial(Session& session);  // taps where the tutorial wants, as often as it asks

bool Tap(Session& session, const Node* target);  // false if `target` can't be reached
// Drags the scrolling view around `target` once, to bring `target` to its middle. False: there is no such
// view, `target` is there already, or the view is covered.
bool PullIntoView(Session& session, const Node* target);
std::string PathOf(const Node* node);

}  // namespace Hand

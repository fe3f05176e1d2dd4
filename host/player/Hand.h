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

// A point of the target at which nothing else takes the touch; its middle if that will do.
std::optional<Vec2> FreePoint(const Node* target);
std::vector<Node*> Reachable();  // every widget that has one, topmost first
// Where a running tutorial wants a tap now: its hole, or anywhere. None while none waits for one.
std::optional<Vec2> TapOfTutorial();
bool FollowTutorial(Session& session);  // taps there, twice where that is asked for

bool Tap(Session& session, const Node* target);  // false: it can't be reached
// Pulls once at the view that it stands in. False: there is none, it is in view, or the view is covered.
bool PullIntoView(Session& session, const Node* target);
std::string PathOf(const Node* node);

}  // namespace Hand

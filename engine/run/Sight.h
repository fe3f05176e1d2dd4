// What the player sees now: finds things by their names or texts, and describes the screen in words.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

class Node;

// The part of the node's box that is in view, in the design's space; empty if nothing of it is.
Rect VisibleBox(const Node* node);

// All visible things that `what` names, in drawing order:
//   Button_ok           a name
//   Panel_gift/Button   a name below another, at any depth
//   Item[2]/Button      below the second visible one of that name
//   "Play"              its whole text; if nothing shows just that, a part of its text
std::vector<Node*> FindVisible(std::string_view what);

// The texts of the node and of everything below it, parted by spaces.
std::string TextOf(const Node* node);

// All visible things with a name or a text, a line each.
std::string DescribeScreen();

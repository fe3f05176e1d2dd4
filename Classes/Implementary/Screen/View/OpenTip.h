// The bubble that explains a thing. Only one is open at a time. Touching the thing again closes it, and so
// does a touch elsewhere, or another size of the window.
#pragma once

#include "engine/base/Math.h"

class Node;

class OpenTip {
public:
    // Shows `tip`, for the caller to fill. False if `tip` was open for `thing`: it has closed instead.
    static bool Toggle(Node* tip, const Node* thing);
    static void TouchScreen(Vec2 point);
    static void Close();
};

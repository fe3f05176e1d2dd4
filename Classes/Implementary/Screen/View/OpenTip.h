// The bubble that tells of a thing while it is open. There is one at a time: a second touch of its thing
// closes it, and so does a touch elsewhere, or another size of the window.
#pragma once

#include "engine/base/Math.h"

class Node;

class OpenTip {
public:
    // Shows it, for the caller to fill. False: it was open for this thing, and has closed.
    static bool Toggle(Node* tip, const Node* thing);
    static void TouchScreen(Vec2 point);
    static void Close();
};

// Touches, from the surface to widgets and listeners.
//
// Nodes get a touch in reverse drawing order, the topmost first. A node that claims a touch keeps it until
// the touch ends, even if the node is disabled or covered meanwhile. With `swallow` on, nothing below gets
// the touch; off, nodes below get it as well, so one touch can have several owners. The mouse is one finger.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Node;

struct Touch {
    int id = 0;
    Vec2 start, previous, now;  // in the design's space, origin bottom left
    // The finger has left the screen. A Cancelled touch that isn't `lifted` was taken away.
    bool lifted = false;
    Vec2 NowFromTop() const;  // origin top left
};

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// Listens at a node's place in the drawing order, while that node is in the running scene and visible.
class TouchListener : public Object {
public:
    bool swallow = false;
    std::function<bool(const Touch&)> began;  // true claims the touch; if not set, none is claimed
    std::function<void(const Touch&)> moved, ended, cancelled;
    // If set, replaces `began`, `moved`, `ended` and `cancelled`. Gets every touch without claiming it, and
    // all its touches together when one moves.
    std::function<void(const std::vector<Touch>&, TouchPhase)> many;
};

class Touches {
public:
    static Touches& Get();
    Touches();
    ~Touches();

    void Add(Node* node, Ref<TouchListener> listener);
    void Remove(Node* node);  // all listeners of the node
    void Remove(TouchListener* listener);

    // From the window or a script, in the design's space.
    void Begin(int id, Vec2 place);
    void Move(int id, Vec2 place);
    void End(int id);
    void Cancel(int id);
    void CancelAll();
    // `by`, a view that scrolls, takes the touch over: owners inside `by` get "cancelled", others keep it.
    void TakeOver(int id, Node* by);
    // The topmost widget that a touch at `place` would reach. For scripts and tests.
    Node* At(Vec2 place) const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

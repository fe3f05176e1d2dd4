// Keeps a widget untouchable while an animation moves it.
//
//     auto hold = HoldTouches(node);  // before StopAllActions(): takes over an earlier animation's hold
//     node->StopAllActions();
//     node->Run(Sequence({..., Call([hold] { if (hold) hold->End(); })}));
//
// Only End gives touches back. An animation that is merely stopped leaves its widget disabled: callers rely
// on that.
#pragma once

#include <memory>

#include "engine/base/Object.h"

class Node;
class Widget;

class TouchHold {
public:
    explicit TouchHold(Widget* widget) : widget_(widget) {}
    void End();                      // the first call gives touches back, further ones do nothing
    void Leave() { ended_ = true; }  // makes End() do nothing
    bool Ended() const { return ended_; }

private:
    Weak<Widget> widget_;
    bool ended_ = false;
};

// Null if the node is no widget, or a widget that something else has disabled.
std::shared_ptr<TouchHold> HoldTouches(Node* node);

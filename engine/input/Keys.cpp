/*
 * Passes released keys to the listeners of nodes in the current scene, and keeps track of the one
 * receiver that has the keyboard. Listeners hold their nodes weakly, so a node may go away without
 * signing off. Attaching and detaching change the current receiver before they send the event, so
 * a handler of the event already sees the new state.
 */
#include "engine/input/Keys.h"

#include <algorithm>
#include <vector>

#include "engine/base/Events.h"
#include "engine/run/Stage.h"
#include "engine/scene/Ancestors.h"

struct Keys::State {
    struct Listener {
        Weak<Node> node;
        std::function<void(Key)> released;
    };
    std::vector<Listener> listeners;
};

Keys& Keys::Get() {
    static Keys keys;
    return keys;
}

Keys::Keys() : state_(std::make_unique<State>()) {}
Keys::~Keys() = default;

void Keys::Listen(Node* node, std::function<void(Key)> released) {
    Remove(node);
    state_->listeners.push_back({Weak<Node>(node), std::move(released)});
}

void Keys::Remove(Node* node) {
    // Sweeps out entries of destroyed nodes as well. Since Listen calls this first, a node has at
    // most one listener.
    std::erase_if(state_->listeners, [node](const State::Listener& listener) {
        return !listener.node || listener.node == node;
    });
}

void Keys::Release(Key key) {
    const Node* scene = Stage::Get().Current();
    const auto now = state_->listeners;  // a listener may add or remove others
    // If nodes with a global order above 0 listen, only the topmost of them get the key.
    float top = 0;
    // With orders 0, 5 and 9, `top` becomes 9 and only nodes at 9 pass the test below. If it stays
    // 0, nobody is held back.
    for (const auto& listener : now)
        if (listener.node && RootOf(listener.node.get()) == scene)
            top = std::max(top, listener.node->GlobalOrder());
    for (const auto& listener : now) {
        // Keeps the node alive while its own listener runs.
        const Ref<Node> node(listener.node.get());
        if (top > 0 && node && node->GlobalOrder() < top) continue;
        // During a fade the old scene still runs; keys are for the new one.
        if (node && RootOf(node) == scene && node->Running() && listener.released) listener.released(key);
    }
}

Accelerometer& Accelerometer::Get() {
    static Accelerometer accelerometer;
    return accelerometer;
}

namespace {

TextReceiver* current_receiver = nullptr;

}  // namespace

TextReceiver::~TextReceiver() {
    // Detached isn't called here, since the derived object is already gone.
    if (current_receiver != this) return;
    current_receiver = nullptr;
    EventDispatcher::OfEngine().Send("keyboard_hide");
}

TextReceiver* TextReceiver::Current() { return current_receiver; }

bool TextReceiver::AttachKeyboard() {
    if (current_receiver == this) return true;
    // The former receiver gets its hide event and Detached before this one is announced.
    if (current_receiver) current_receiver->DetachKeyboard();
    current_receiver = this;
    EventDispatcher::OfEngine().Send("keyboard_show");
    Attached();
    return true;
}

bool TextReceiver::DetachKeyboard() {
    if (current_receiver != this) return false;
    current_receiver = nullptr;
    EventDispatcher::OfEngine().Send("keyboard_hide");
    Detached();
    return true;
}

/*
 * Turns the positions of fingers into calls on widgets and listeners. Begin offers a touch to the
 * nodes from the top down and stores those that claim it as the finger's owners; Move, End and
 * Cancel then deliver to these owners. After the owners, Forward tells the widgets around them,
 * and a view that scrolls can answer with TakeOver. Handlers may change listeners, fingers and the
 * scene at any point, so the code loops over copies and looks a finger up again after calling out.
 */
#include "engine/input/Touches.h"

#include <map>
#include <set>

#include "engine/input/Keys.h"
#include "engine/run/Stage.h"
#include "engine/scene/Ancestors.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float kRest = 10;  // units that a finger moves without meaning to

// A widget, or a listener on a node, that can get a touch and keeps it until it ends.
struct Owner {
    Weak<Node> node;
    Ref<TouchListener> listener;  // null if the owner is the node itself, a widget

    // Both parts count, since one node can have several listeners as well as being an owner
    // itself.
    bool operator==(const Owner& b) const { return node.get() == b.node.get() && listener == b.listener; }
};

struct Finger {
    Touch touch;
    std::vector<Owner> owners;
    // End compares this with the receiver at that time, so a field that gets the keyboard during
    // the touch doesn't lose it again at once.
    const TextReceiver* typing = TextReceiver::Current();  // when the finger came down
    bool taken = false;  // by a view that scrolls: the touch is no longer forwarded
};

bool Takes(const Widget& widget, Vec2 place) {
    return widget.Enabled() && widget.TouchOn() && widget.HitThroughClips(place);
}

}  // namespace

Vec2 Touch::NowFromTop() const { return {now.x, Stage::Get().DesignSize().y - now.y}; }

struct Touches::State {
    std::map<int, Finger> fingers;
    std::vector<Owner> listeners;

    // Asked right before a call, because the loops run over copies in which a removed listener
    // still stands.
    bool Listens(const Owner& owner) const { return std::ranges::count(listeners, owner) > 0; }

    bool HasFinger(const Node* widget) const {
        for (const auto& [id, finger] : fingers)
            for (const Owner& owner : finger.owners)
                if (!owner.listener && owner.node == widget) return true;
        return false;
    }

    // The nodes that may claim a touch, topmost first.
    std::vector<Ref<Node>> Candidates() const {
        std::set<const Node*> listening;
        for (const Owner& entry : listeners) listening.insert(entry.node.get());
        // The references keep the nodes alive while handlers of upper nodes remove lower ones;
        // Begin then skips what no longer runs.
        std::vector<Ref<Node>> nodes;
        if (Scene* scene = Stage::Get().Current())
            scene->InDrawingOrder([&](Node* node) {
                const auto* widget = dynamic_cast<Widget*>(node);
                if ((widget && widget->Enabled() && widget->TouchOn()) || listening.contains(node))
                    nodes.emplace_back(node);
            });
        std::reverse(nodes.begin(), nodes.end());
        return nodes;
    }

    // Both return true if nothing below gets the touch.
    bool OfferToListeners(Node* node, int id);
    bool OfferToWidget(Widget* widget, int id);

    void Deliver(const Finger& finger, TouchPhase phase);
    void Call(const Owner& owner, const Touch& touch, TouchPhase phase);
    void Forward(const Finger& finger, TouchPhase phase, const Node* by = nullptr);
};

bool Touches::State::OfferToListeners(Node* node, int id) {
    // The copy also holds a reference to each listener, so one that removes itself survives its
    // own handler.
    const std::vector<Owner> now = listeners;  // a listener may add or remove others
    for (const Owner& owner : now) {
        if (owner.node != node || !Listens(owner) || !fingers.contains(id)) continue;
        // A copy, since a handler may cancel the finger and a reference into the map would then
        // dangle.
        const Touch touch = fingers[id].touch;
        TouchListener& listener = *owner.listener;
        if (listener.many) {
            // Recorded before the call, so that a Cancel from inside the handler reaches this
            // owner too. Such a listener doesn't stop the touch, whatever its `swallow` says.
            fingers[id].owners.push_back(owner);
            Call(owner, touch, TouchPhase::Began);
            continue;
        }
        const auto began = listener.began;
        if (!began || !began(touch)) continue;
        // `began` may have cancelled the finger. Without the check, [] would create a new, empty
        // one under this id.
        if (fingers.contains(id)) fingers[id].owners.push_back(owner);
        if (listener.swallow) return true;
    }
    return false;
}

bool Touches::State::OfferToWidget(Widget* widget, int id) {
    const Touch touch = fingers[id].touch;
    if (!widget->ShownInScene() || !Takes(*widget, touch.now)) return false;
    const bool swallows = widget->Swallows();
    // The second finger isn't delivered to the widget, but a widget that swallows still keeps it
    // from the nodes below.
    if (HasFinger(widget)) return swallows;  // one finger for each widget
    // Stored before OnTouch, so that a TakeOver or Cancel from inside it finds this owner.
    fingers[id].owners.push_back({Weak<Node>(widget), nullptr});
    widget->OnTouch(touch, TouchPhase::Began);
    return swallows;
}

void Touches::State::Call(const Owner& owner, const Touch& touch, TouchPhase phase) {
    const Ref<Node> node(owner.node.get());  // may be removed inside the call
    // A node that has stopped running gets no further phase, not even Cancelled.
    if (!node || !node->Running()) return;
    if (!owner.listener) {
        // An owner without a listener comes from OfferToWidget or TakeOver, so the node given to
        // TakeOver must be a widget.
        auto* widget = static_cast<Widget*>(node.get());
        // A button that shrinks under the finger is still pressed by it, also at its edge.
        const bool rested = (touch.now - touch.start).Length() < kRest;
        // Letting go beside the widget counts as Cancelled. A finger that moved 6 units still ends
        // normally even if the hit test fails now; one that moved 30 and is off the widget
        // doesn't. `lifted` stays true in both cases.
        const bool left = phase == TouchPhase::Ended && !rested && !widget->Hit(touch.now);
        widget->OnTouch(touch, left ? TouchPhase::Cancelled : phase);
        return;
    }
    if (!Listens(owner)) return;
    const Ref<TouchListener> listener = owner.listener;
    if (const auto many = listener->many) {
        // The touch that moved comes first, followed by the other fingers that this listener owns.
        std::vector<Touch> touches{touch};
        if (phase == TouchPhase::Moved)
            for (const auto& [id, finger] : fingers)
                if (id != touch.id && std::count(finger.owners.begin(), finger.owners.end(), owner) > 0)
                    touches.push_back(finger.touch);
        many(touches, phase);
        return;
    }
    // Began doesn't arrive here, as OfferToListeners calls `began` itself. The function is copied
    // so that the handler may replace it.
    const auto run = phase == TouchPhase::Moved   ? listener->moved
                     : phase == TouchPhase::Ended ? listener->ended
                                                  : listener->cancelled;
    if (run) run(touch);
}

void Touches::State::Deliver(const Finger& finger, TouchPhase phase) {
    // Copied because a handler can change the owners through TakeOver, or erase the finger that
    // the reference points to.
    const std::vector<Owner> now = finger.owners;
    const Touch touch = finger.touch;
    for (const Owner& owner : now) Call(owner, touch, phase);
}

// Tells the widgets that contain the owners about the touch, each once.
void Touches::State::Forward(const Finger& finger, TouchPhase phase, const Node* by) {
    if (finger.taken) return;
    const int id = finger.touch.id;
    const Touch touch = finger.touch;
    // The owners have had the touch directly and `by` is the one taking it over, so none of them
    // is told here.
    std::vector<const Node*> told{by};
    for (const Owner& owner : finger.owners)
        if (!owner.listener) told.push_back(owner.node.get());
    const std::vector<Owner> now = finger.owners;
    for (const Owner& owner : now) {
        const Ref<Node> node(owner.node.get());
        auto* from = owner.listener ? nullptr : static_cast<Widget*>(node.get());
        if (!from || !from->Forwards() || !from->Running()) continue;
        for (Ref<Node> above(node->Parent()); above; above = above->Parent()) {
            auto* widget = dynamic_cast<Widget*>(above.get());
            if (!widget || std::count(told.begin(), told.end(), widget) > 0) continue;
            told.push_back(widget);
            widget->OnForwarded(from, touch, phase);
            // Once a view has taken the touch or the finger is gone, views further out must not
            // scroll for the same move. Only Moved is checked, because End and Cancel have already
            // taken the finger out of the map.
            const auto found = fingers.find(id);
            if (phase == TouchPhase::Moved && (found == fingers.end() || found->second.taken)) return;
            // A widget that doesn't forward is still told, but the way up ends with it.
            if (!widget->Forwards()) break;
        }
    }
}

Touches& Touches::Get() {
    static Touches touches;
    return touches;
}

Touches::Touches() : state_(std::make_unique<State>()) {}
Touches::~Touches() = default;

void Touches::Add(Node* node, Ref<TouchListener> listener) {
    if (!node || !listener) return;
    // Nodes needn't sign off when they are destroyed, so their entries are cleared at the next
    // Add.
    std::erase_if(state_->listeners, [](const Owner& entry) { return !entry.node; });
    state_->listeners.push_back({Weak<Node>(node), std::move(listener)});
}

void Touches::Remove(Node* node) {
    std::erase_if(state_->listeners, [node](const Owner& entry) { return entry.node == node; });
}

void Touches::Remove(TouchListener* listener) {
    std::erase_if(state_->listeners,
                  [listener](const Owner& entry) { return entry.listener.get() == listener; });
}

void Touches::Begin(int id, Vec2 place) {
    // Touches that are already down go on during a fade; only new ones are ignored.
    if (Stage::Get().Fading()) return;
    Cancel(id);  // an earlier touch whose end was lost
    state_->fingers[id].touch = {.id = id, .start = place, .previous = place, .now = place};
    for (const Ref<Node>& node : state_->Candidates()) {
        // A handler cancelled the finger, so there is nothing left to offer or forward.
        if (!state_->fingers.contains(id)) return;
        if (!node->Running()) continue;  // removed by a node above it
        // A node's listeners come before the node itself as a widget, so a listener that swallows
        // also keeps the touch from its own widget.
        if (state_->OfferToListeners(node, id)) break;
        if (!state_->fingers.contains(id)) return;
        auto* widget = dynamic_cast<Widget*>(node.get());
        if (widget && state_->OfferToWidget(widget, id)) break;
    }
    if (const auto found = state_->fingers.find(id); found != state_->fingers.end())
        state_->Forward(found->second, TouchPhase::Began);
}

void Touches::Move(int id, Vec2 place) {
    const auto found = state_->fingers.find(id);
    if (found == state_->fingers.end() || found->second.touch.now == place) return;
    // With `now` at x 40 and a new place at x 55, `previous` becomes 40 and `now` 55.
    found->second.touch.previous = std::exchange(found->second.touch.now, place);
    state_->Deliver(found->second, TouchPhase::Moved);
    if (const auto still = state_->fingers.find(id); still != state_->fingers.end())
        state_->Forward(still->second, TouchPhase::Moved);
}

void Touches::End(int id) {
    // The finger leaves the map before any handler runs. A nested Cancel of the same id then finds
    // nothing, and HasFinger already counts its widgets as free.
    const auto ended = state_->fingers.extract(id);
    if (!ended) return;
    Finger& finger = ended.mapped();
    finger.touch.lifted = true;
    // Worked out before the delivery, since a handler may destroy the field and owners hold their
    // nodes weakly.
    const bool on_field = std::any_of(finger.owners.begin(), finger.owners.end(), [&](const Owner& owner) {
        return finger.typing && dynamic_cast<const TextReceiver*>(owner.node.get()) == finger.typing;
    });
    state_->Deliver(finger, TouchPhase::Ended);
    state_->Forward(finger, TouchPhase::Ended);
    // A tap beside the field closes the keyboard. This comes last, because panels move when it closes.
    if (finger.typing && finger.typing == TextReceiver::Current() && !on_field && !finger.taken)
        TextReceiver::Current()->DetachKeyboard();
}

void Touches::Cancel(int id) {
    const auto ended = state_->fingers.extract(id);
    if (!ended) return;
    state_->Deliver(ended.mapped(), TouchPhase::Cancelled);
    state_->Forward(ended.mapped(), TouchPhase::Cancelled);
}

// Starts from the first finger again each time, because a handler may remove others and make a
// kept iterator invalid.
void Touches::CancelAll() {
    while (!state_->fingers.empty()) Cancel(state_->fingers.begin()->first);
}

void Touches::TakeOver(int id, Node* by) {
    const auto found = state_->fingers.find(id);
    if (found == state_->fingers.end() || found->second.taken) return;
    // Must come before `taken` is set, since Forward does nothing for a taken finger.
    state_->Forward(found->second, TouchPhase::Cancelled, by);  // parents that could have scrolled too
    Finger& finger = found->second;
    finger.taken = true;
    const Touch touch = finger.touch;
    const std::vector<Owner> before = finger.owners;
    // Only widgets inside `by` lose the touch. Listeners keep it, even on nodes inside `by`.
    const auto loses = [by](const Owner& owner) {
        return !owner.listener && owner.node.get() != by && IsUnder(owner.node.get(), by);
    };
    // The owners are changed before the losers hear of it, so their handlers already find `by` as
    // the holder.
    std::erase_if(finger.owners, loses);
    const Owner taker{Weak<Node>(by), nullptr};
    // As an owner, `by` gets the later moves from Deliver, which a taken finger still uses.
    if (std::count(finger.owners.begin(), finger.owners.end(), taker) == 0) finger.owners.push_back(taker);
    for (const Owner& owner : before)
        if (loses(owner)) state_->Call(owner, touch, TouchPhase::Cancelled);
}

Node* Touches::At(Vec2 place) const {
    // Keeps Begin's order but passes over nodes that only have a listener, as asking `began` would
    // run its code.
    for (const Ref<Node>& node : state_->Candidates())
        if (const auto* widget = dynamic_cast<Widget*>(node.get()); widget && Takes(*widget, place))
            return node;
    return nullptr;
}

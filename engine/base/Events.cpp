/*
 * Keeps listeners by event name and calls them in order. Send runs over a copy of the list, so
 * removal also clears a listener's `active_` flag, which the copy shares and Send checks before
 * each call.
 */
#include "engine/base/Events.h"

#include <algorithm>

EventDispatcher& EventDispatcher::OfEngine() {
    static EventDispatcher events;
    return events;
}

EventDispatcher::Handle EventDispatcher::Add(const std::string& name, Run run) {
    auto listener = std::make_shared<Listener>(name, std::move(run));
    listeners_[name].push_back(listener);
    return listener;
}

void EventDispatcher::Remove(const Handle& listener) {
    if (!listener) return;
    // Reaches a Send that is under way; erasing from the list alone would not.
    listener->active_ = false;
    auto found = listeners_.find(listener->name_);
    if (found != listeners_.end()) std::erase(found->second, listener);
}

void EventDispatcher::RemoveAll(const std::string& name) {
    auto found = listeners_.extract(name);
    if (!found) return;
    for (auto& listener : found.mapped()) listener->active_ = false;
}

void EventDispatcher::RemoveAll() {
    // The table is emptied before the listeners are switched off and released.
    for (auto& [name, listeners] : std::exchange(listeners_, {}))
        for (auto& listener : listeners) listener->active_ = false;
}

void EventDispatcher::Send(const std::string& name, void* data) {
    auto found = listeners_.find(name);
    if (found == listeners_.end()) return;
    // The copied handles also keep a listener alive while it removes itself.
    const std::vector<Handle> now = found->second;  // a listener may add or remove others
    for (const Handle& listener : now)
        if (listener->active_ && listener->run_) listener->run_(data);
}

// Named events with one value. Delivery is synchronous, in the order of adding. Listeners may be added and
// removed while an event is delivered: a removed one is not called any more, a new one from the next event.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class EventDispatcher {
public:
    using Run = std::function<void(void* data)>;

    // Stays added until it is removed, whether or not somebody keeps its handle.
    class Listener {
    public:
        Listener(std::string name, Run run) : name_(std::move(name)), run_(std::move(run)) {}
        const std::string& Name() const { return name_; }

    private:
        friend class EventDispatcher;
        std::string name_;
        Run run_;
        bool active_ = true;
    };
    using Handle = std::shared_ptr<Listener>;

    // The engine's own events: "network_change", "keyboard_show", "keyboard_hide".
    static EventDispatcher& OfEngine();

    Handle Add(const std::string& name, Run run);
    void Remove(const Handle& listener);
    void RemoveAll(const std::string& name);
    void RemoveAll();
    void Send(const std::string& name, void* data = nullptr);

private:
    std::map<std::string, std::vector<Handle>> listeners_;
};

// Removes its listener when it is destroyed.
class ScopedListener {
public:
    ScopedListener() = default;
    ScopedListener(EventDispatcher& events, const std::string& name, EventDispatcher::Run run)
        : events_(&events), listener_(events.Add(name, std::move(run))) {}
    ScopedListener(ScopedListener&& other) noexcept { *this = std::move(other); }
    ScopedListener& operator=(ScopedListener&& other) noexcept {
        std::swap(events_, other.events_);
        std::swap(listener_, other.listener_);
        return *this;
    }
    ~ScopedListener() {
        if (events_) events_->Remove(listener_);
    }

private:
    EventDispatcher* events_ = nullptr;
    EventDispatcher::Handle listener_;
};

// A service's listeners for events of the game and its host. They are removed together with the service.
#pragma once

#include <string>
#include <vector>

#include "Core/ZREventDispatcher.h"

class HostEvents {
public:
    HostEvents() = default;
    HostEvents(const HostEvents&) = delete;
    ~HostEvents() {
        for (const auto& listener : listeners_) ZREventDispatcher::RemoveEventListener(listener);
    }

    template <class Data>
    void On(const std::string& event, std::function<void(const Data&)> hear) {
        listeners_.push_back(ZREventDispatcher::AddEventListener(event, [hear = std::move(hear)](void* data) {
            if (data) hear(*static_cast<const Data*>(data));
        }));
    }
    void OnText(const std::string& event, std::function<void(const std::string&)> hear) {
        On(event, std::move(hear));
    }
    bool IsEmpty() const { return listeners_.empty(); }

private:
    std::vector<EventDispatcher::Handle> listeners_;
};

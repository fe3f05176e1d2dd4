#include "Core/ZREventDispatcher.h"

#include "engine/scene/Scheduler.h"

namespace {

std::unique_ptr<EventDispatcher> s_dispatcher;

EventDispatcher& Dispatcher() {
    ZREventDispatcher::InitDispatcher();
    return *s_dispatcher;
}

}  // namespace

void ZREventDispatcher::InitDispatcher() {
    if (!s_dispatcher) s_dispatcher = std::make_unique<EventDispatcher>();
}

void ZREventDispatcher::PurgeDispatcher() { s_dispatcher.reset(); }

void ZREventDispatcher::DispatchEvent(const std::string& name, void* data) { Dispatcher().Send(name, data); }

EventDispatcher::Handle ZREventDispatcher::AddEventListener(const std::string& name,
                                                            EventDispatcher::Run run) {
    return Dispatcher().Add(name, std::move(run));
}

void ZREventDispatcher::RemoveEventListener(const EventDispatcher::Handle& listener) {
    Dispatcher().Remove(listener);
}

void ZREventDispatcher::DispatchFromHost(std::string name, std::string data) {
    RunOnMainThread(
        [name = std::move(name), data = std::move(data)]() mutable { DispatchEvent(name, &data); });
}

// Notices that a service has stopped telling of a download, which would count as running until the next
// start. Goes by the game's time, so an absence of the player is no silence. Main thread.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "engine/scene/Scheduler.h"

class SilenceWatch {
public:
    static constexpr float kPatienceSecs = 120;  // well above the time-outs of the services' own tries
    static constexpr int kError = -1;            // reported in place of the service's code

    SilenceWatch() = default;
    SilenceWatch(const SilenceWatch&) = delete;
    ~SilenceWatch() { Scheduler::Get().CancelAll(this); }

    // At the request and at each sign of life: the patience begins anew.
    void Expect(const std::string& download, Callback on_silence) {
        Scheduler::Get().Once(this, download, kPatienceSecs, [on_silence](float) { on_silence(); });
    }
    void End(const std::string& download) { Scheduler::Get().Cancel(this, download); }
};

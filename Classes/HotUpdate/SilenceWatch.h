// Notices when a service stops reporting on a download, which would otherwise count as running until the next
// launch. Time while the player is away doesn't count. Main thread.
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

    // Call it when the download is requested and at each sign of life: the wait starts again.
    void Expect(const std::string& download, Callback on_silence) {
        Scheduler::Get().Once(this, download, kPatienceSecs, [on_silence](float) { on_silence(); });
    }
    void End(const std::string& download) { Scheduler::Get().Cancel(this, download); }
};

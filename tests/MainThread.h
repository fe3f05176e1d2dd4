// For tests that wait for other threads.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "engine/scene/Scheduler.h"

// Runs what they leave to the main thread until the condition holds; false when it doesn't in half a minute.
inline bool RunQueueUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 30000 && !condition(); i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        RunMainThreadQueue();
    }
    return condition();
}

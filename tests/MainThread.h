// Lets a test wait for other threads and programs.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "engine/scene/Scheduler.h"

// Repeats `work` until `condition` holds. Returns false after two minutes without success: other threads may
// be slow on a busy machine.
inline bool WorkUntil(const std::function<bool()>& condition, const std::function<void()>& work) {
    using Real = std::chrono::steady_clock;
    const auto end = Real::now() + std::chrono::minutes(2);
    while (!condition()) {
        if (Real::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        work();
    }
    return true;
}

// Runs the work that other threads leave to the main thread, until `condition` holds.
inline bool RunQueueUntil(const std::function<bool()>& condition) {
    return WorkUntil(condition, RunMainThreadQueue);
}

// For tests that wait for other threads and programs.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "engine/scene/Scheduler.h"

// Goes on with the test's own work until the condition holds. False when it doesn't in two minutes: a busy
// machine may keep the others waiting for long, and where all is well it takes no time.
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

// Runs what they leave to the main thread.
inline bool RunQueueUntil(const std::function<bool()>& condition) {
    return WorkUntil(condition, RunMainThreadQueue);
}

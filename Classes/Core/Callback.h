#pragma once

#include <functional>

using Callback = std::function<void()>;

// An empty callback is skipped.
inline void Run(const Callback& callback) {
    if (callback) callback();
}

#pragma once

#include <memory>
#include <utility>

#include "Core/Callback.h"

// Wraps a callback that several paths may call: the first call of any copy runs it and frees what it holds,
// all later calls do nothing.
inline Callback Once(Callback callback) {
    return [held = std::make_shared<Callback>(std::move(callback))] { Run(std::exchange(*held, {})); };
}

// Returns a callback to call at the end of each of `count` parallel tasks: the last call runs `done`.
inline Callback AfterAll(int count, Callback done) {
    return [left = std::make_shared<int>(count), done = std::move(done)] {
        if (--*left == 0) Run(done);
    };
}

#pragma once

#include <memory>
#include <utility>

#include "Core/Callback.h"

// A continuation that may be handed to several ways out: the first copy that is called runs it and lets go
// of what it holds, all later calls do nothing.
inline Callback Once(Callback callback) {
    return [held = std::make_shared<Callback>(std::move(callback))] { Run(std::exchange(*held, {})); };
}

// A callback for each of `count` things that run side by side; the last one to end runs `done`.
inline Callback AfterAll(int count, Callback done) {
    return [left = std::make_shared<int>(count), done = std::move(done)] {
        if (--*left == 0) Run(done);
    };
}

// Wraps a callback so that it does nothing once `owner` has died.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Object.h"

inline Callback WhileAlive(Object* owner, Callback callback) {
    return [owner = Weak<Object>(owner), callback = std::move(callback)] {
        if (owner) Run(callback);
    };
}

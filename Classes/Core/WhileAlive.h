// Wraps a callback that may come after its `owner` has died: it does nothing then.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Object.h"

inline Callback WhileAlive(Object* owner, Callback callback) {
    return [owner = Weak<Object>(owner), callback = std::move(callback)] {
        if (owner) Run(callback);
    };
}

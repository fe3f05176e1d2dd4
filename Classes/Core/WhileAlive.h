// For an answer that may come after the one who asked has gone: it is dropped then.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Object.h"

inline Callback WhileAlive(Object* owner, Callback callback) {
    return [owner = Weak<Object>(owner), callback = std::move(callback)] {
        if (owner) Run(callback);
    };
}

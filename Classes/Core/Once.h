#pragma once

#include <memory>
#include <utility>

#include "Core/Callback.h"

// A continuation that may be handed to several ways out: the first copy that is called runs it and lets go
// of what it holds, all later calls do nothing.
inline Callback Once(Callback callback) {
    return [held = std::make_shared<Callback>(std::move(callback))] { Run(std::exchange(*held, {})); };
}

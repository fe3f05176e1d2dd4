#include "engine/scene/Action.h"

Ref<Action> Action::Reverse() const { return {}; }

bool Action::Step(float dt) {
    // Allows for the rounding of summed frame times, so that no action ends a frame late.
    constexpr double kTolerance = 1e-6;
    elapsed_ += dt;
    if (elapsed_ + kTolerance < secs_) {
        Update(static_cast<float>(elapsed_ / secs_));
        return false;
    }
    left_over_ = static_cast<float>(elapsed_ - secs_);
    Update(1);
    return true;
}

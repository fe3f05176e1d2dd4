#include "engine/scene/Action.h"

Ref<Action> Action::Reverse() const { return {}; }

bool Action::Step(float dt) {
    // Sums of frame times miss round durations by rounding only; no step is a frame late for that.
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

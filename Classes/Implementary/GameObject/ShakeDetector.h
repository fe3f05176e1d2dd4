// Detects a shake of the device. The first sample is taken as the device at rest.
#pragma once

#include "engine/input/Keys.h"

class ShakeDetector {
public:
    void use_acc(const Shake& sample) {
        if (rest_.time < 0) rest_ = sample;
    }
    void stop_acc() { rest_.time = -1; }
    bool is_shake(const Shake& sample) const;

private:
    Shake rest_{0, 0, 0, -1};
};

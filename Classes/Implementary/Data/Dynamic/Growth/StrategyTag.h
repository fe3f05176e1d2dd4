// A growth strategy while it runs.
#pragma once

struct StrategyTag {
    void ResetActive();  // its window begins anew

    float active_left_secs_ = 0;  // of its window, for display
};

// A growth strategy while it runs.
#pragma once

#include <string>

struct StrategyTag {
    void ResetActive();                                                // its window begins anew
    const std::string& active_start() const { return active_start_; }  // a date text; empty: no window
    float GetActiveLeftSecs() const { return active_left_secs_; }
    std::string GetActiveTimeStr() const;
    float GetActiveTimeUpdateDelta() const;  // seconds until that text changes

    std::string active_start_;
    float active_left_secs_ = 0;  // of its window, for display
};

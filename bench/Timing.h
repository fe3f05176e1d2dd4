/*
 * Runs a piece of work against a clock that never goes back, and boils repeated times down to one
 * number.
 */
#pragma once

#include <algorithm>
#include <chrono>
#include <vector>

double SecondsOf(auto run) {
    const auto start = std::chrono::steady_clock::now();
    run();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// The fastest of several rounds: other programs may slow some rounds down.
double BestSecondsOf(int rounds, auto run) {
    double best = SecondsOf(run);
    while (--rounds > 0) best = std::min(best, SecondsOf(run));
    return best;
}

// Needs at least one time. Of an even count it takes the upper middle one: index 100 of 200.
inline double Median(std::vector<double> times) {
    const auto middle = times.begin() + static_cast<long>(times.size() / 2);
    std::nth_element(times.begin(), middle, times.end());
    return *middle;
}

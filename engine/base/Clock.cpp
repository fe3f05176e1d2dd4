/*
 * Gives wall time and steady time from the system, or, while fixed, both from one counter of
 * microseconds that only Advance moves.
 */
#include "engine/base/Clock.h"

#include <chrono>

Clock& Clock::Get() {
    static Clock clock;
    return clock;
}

int64_t Clock::Microseconds() const {
    if (fixed_) return now_us_;
    using namespace std::chrono;
    return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
}

std::tm Clock::Local(int64_t seconds) const {
    const std::time_t time = seconds;
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

double Clock::Steady() const {
    if (fixed_) return static_cast<double>(now_us_ - start_us_) / 1e6;
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}

void Clock::Fix(int64_t seconds) {
    fixed_ = true;
    now_us_ = start_us_ = seconds * 1'000'000;
}

// The whole text must match, with nothing after the seconds.
bool Clock::Fix(const char* local_text) {
    std::tm local{};
    const char* end = strptime(local_text, "%Y-%m-%d %H:%M:%S", &local);
    if (!end || *end) return false;
    // Lets mktime find out whether summer time applies on that date.
    local.tm_isdst = -1;
    Fix(static_cast<int64_t>(std::mktime(&local)));
    return true;
}

// Rounds to the nearest microsecond: 1/60 second adds 16667.
void Clock::Advance(double secs) { now_us_ += static_cast<int64_t>(secs * 1e6 + 0.5); }

void Clock::Release() { fixed_ = false; }

// All time that the game reads. Tests fix it and step it.
#pragma once

#include <cstdint>
#include <ctime>

class Clock {
public:
    static Clock& Get();

    // Wall clock.
    int64_t Seconds() const { return Microseconds() / 1'000'000; }
    int64_t Milliseconds() const { return Microseconds() / 1000; }
    int64_t Microseconds() const;
    std::tm Local(int64_t seconds) const;
    std::tm Local() const { return Local(Seconds()); }

    // For durations: never goes back, and stands still only while the clock is fixed.
    double Steady() const;

    // From now on time moves only through Advance. The steady clock starts at 0.
    void Fix(int64_t seconds);
    bool Fix(const char* local_text);  // "2026-12-26 10:00:00"; false, without effect, for another form
    void Advance(double secs);
    void Release();
    bool IsFixed() const { return fixed_; }

private:
    bool fixed_ = false;
    int64_t now_us_ = 0;
    int64_t start_us_ = 0;
};

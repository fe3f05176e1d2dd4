// Count-downs that are read from the clock, so that neither the background nor long frames make them drift.
#pragma once

#include <cstdint>
#include <string>

namespace Utils {

// What is left of `length` seconds since the date text `start`; 0 if they are over or `start` is empty.
int64_t SecondsLeft(const std::string& start, int64_t length);
// What is left of `length` seconds since `start`, a time in seconds since 1970; 0 if they are over or `start`
// lies in the future.
int64_t SecondsLeft(int64_t start, int64_t length);
// Whether `start` lies in the future, but by less than a day: a flight westwards or the end of summer time
// has set the clock back.
bool IsClockAfterFlight(const std::string& start);
// Sets `start` to now if it lies in the future: time counted from it would stand still until then. Returns
// whether it has changed `start`. BeginAnewAfterFlight changes it only if IsClockAfterFlight().
bool BeginAnewIfAhead(std::string& start);
bool BeginAnewAfterFlight(std::string& start);
int SecondsToMidnight();

inline bool IsLastMinute(double left) { return left <= 60; }
// Seconds until a count-down's text changes. It shows minutes, and in the last minute seconds.
float SecondsUntilTextChanges(double left);

// Lets work that depends on the clock alone run once a second instead of in each frame.
class EachSecond {
public:
    bool IsDue();

private:
    int64_t last_ = -1;
};

}  // namespace Utils

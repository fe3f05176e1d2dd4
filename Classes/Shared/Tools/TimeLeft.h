// Count-downs that are read from the clock, so that neither the background nor long frames make them drift.
#pragma once

#include <cstdint>
#include <string>

namespace Utils {

// Of a span that began at the date text; 0 when it is over or there is no date.
int64_t SecondsLeft(const std::string& start, int64_t length);
// Of one that began at that second; 0 also when the clock was ahead then.
int64_t SecondsLeft(int64_t start, int64_t length);
// Whether that date lies ahead by less than a day: a flight westwards or the end of summer time set the clock
// back.
bool IsClockAfterFlight(const std::string& start);
// A start that lies ahead becomes now, or nothing would go on until then. True: it did. `AfterFlight` leaves
// it if the clock was set back further.
bool BeginAnewIfAhead(std::string& start);
bool BeginAnewAfterFlight(std::string& start);
int SecondsToMidnight();

inline bool IsLastMinute(double left) { return left <= 60; }
// Until a text changes that shows minutes, and seconds in the last minute.
float SecondsUntilTextChanges(double left);

// Lets work that depends on the clock alone run once a second instead of in each frame.
class EachSecond {
public:
    bool IsDue();

private:
    int64_t last_ = -1;
};

}  // namespace Utils

/*
 * Compares start times with the clock to tell what is left and to repair starts that lie ahead of
 * it. A negative distance means a start in the future.
 */
#include "Shared/Tools/TimeLeft.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace Utils {

int64_t SecondsLeft(const std::string& start, int64_t length) {
    return start.empty() ? 0 : std::max<int64_t>(length - getSecondsDistanceDate(start), 0);
}

int64_t SecondsLeft(int64_t start, int64_t length) {
    const int64_t passed = Clock::Get().Seconds() - start;
    return passed < 0 ? 0 : std::max<int64_t>(length - passed, 0);
}

bool IsClockAfterFlight(const std::string& start) {
    constexpr int64_t kDay = 24 * 3600;
    const int64_t passed = start.empty() ? 0 : getSecondsDistanceDate(start);
    return passed < 0 && passed > -kDay;
}

bool BeginAnewIfAhead(std::string& start) {
    if (start.empty() || getSecondsDistanceDate(start) >= 0) return false;
    start = getSystemTimeFormatForDay(0);
    return true;
}

bool BeginAnewAfterFlight(std::string& start) { return IsClockAfterFlight(start) && BeginAnewIfAhead(start); }

int SecondsToMidnight() { return 24 * 3600 - static_cast<int>(SecondsOfToday()); }

float SecondsUntilTextChanges(double left) {
    // With 150 seconds left the text changes in 30, at 120. At exactly 120 the remainder is 0, so
    // the wait is raised to 1.
    return IsLastMinute(left) ? 1 : static_cast<float>(std::max(std::fmod(left, 60), 1.0));
}

bool EachSecond::IsDue() {
    const int64_t now = Clock::Get().Seconds();
    // Stores the new second while comparing the old one, so a clock set back also counts as due.
    return std::exchange(last_, now) != now;
}

}  // namespace Utils

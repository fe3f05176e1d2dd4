// Durations, amounts and colours as the game shows and edits them.
#pragma once

#include <algorithm>
#include <climits>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace Utils {

// Parts of a count-down, with a leading "0" below 10. Fractions of a second are dropped; below zero is "00".
std::string toStringForHourTime(float seconds, bool plain = false);  // also above 23; `plain`: no leading "0"
std::string toStringForMinuteTime(float seconds);                    // within the hour
std::string toStringForSecondTime(float seconds);                    // within the minute
std::string toStringForMinSecTime(float seconds);                    // all minutes: "61:05"
// For a count-down in days and hours.
std::string toStringGetTimeDaysFromDayHour(float seconds);
std::string toStringGetTimeHoursFromDayHour(float seconds);
// For a count-down in hours and minutes.
std::string toStringGetTimeHoursFromHourMinute(float seconds);
std::string toStringGetTimeMinutesFromHourMinute(float seconds);
// For a count-down in minutes and seconds.
std::string toStringGetTimeMinutesFromMinuteSeconds(float seconds);
std::string toStringGetTimeSecondsFromMinuteSeconds(float seconds);

// Leading zeros up to 2, 3 or 4 digits; all zeros below 1.
std::string toStringForTime00Int(int value);
std::string toStringForTime000Int(int value);
std::string toStringForTime0000Int(int value);

// The nearest int: amounts come from the live team and from players' records, and mustn't wrap round.
constexpr int ToAmount(int64_t number) {
    return static_cast<int>(std::clamp<int64_t>(number, INT_MIN, INT_MAX));
}

std::string toStringFromIntForDigits(int64_t value, int group_size);  // 1,234,567
// Six significant digits, and from a million up a whole number. `cut`: the integer part and ".00", whatever
// the fraction.
std::string toStringFromFloat(float value, bool cut = false);
float RoundToTwoDecimalPlaces(float value);
int getIntFirstNDigits(int value, int n);

// "{255,128,0}"; missing channels are 0.
Color toColor3B(std::string_view text);

}  // namespace Utils

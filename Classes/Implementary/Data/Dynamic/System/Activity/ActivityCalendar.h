// The windows in which an event may live, by the dates of its row. Each opens at local midnight, as its first
// day begins, and lasts the row's duration.
#pragma once

#include <cstdint>
#include <optional>

class StaticActivity;

namespace ActivityCalendar {

inline constexpr int kDay = 86400, kHour = 3600;

int SecondsLeft(const StaticActivity& row);  // until the open window closes; 0: none is open
// Seconds since the window opened (of a yearly row, this year's); below 0 before that. Only for rows with a
// calendar date.
std::optional<int64_t> SecondsSinceDate(const StaticActivity& row);
// Days until the next window opens, if it's near enough to be announced; otherwise 0.
int DaysToAnnouncedStart(const StaticActivity& row);

}  // namespace ActivityCalendar

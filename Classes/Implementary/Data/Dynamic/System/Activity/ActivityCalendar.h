// When the dates of an event's row let it live. A window opens at the midnight before its first day, in local
// time, and lasts the row's duration.
#pragma once

#include <cstdint>
#include <optional>

class StaticActivity;

namespace ActivityCalendar {

inline constexpr int kDay = 86400, kHour = 3600;

int SecondsLeft(const StaticActivity& row);  // of the window that is open; 0: none is
// Of a row with a calendar date: since this year's window opened, below 0 before that.
std::optional<int64_t> SecondsSinceDate(const StaticActivity& row);
// Until the next window, where that is near enough to be announced; else 0.
int DaysToAnnouncedStart(const StaticActivity& row);

}  // namespace ActivityCalendar

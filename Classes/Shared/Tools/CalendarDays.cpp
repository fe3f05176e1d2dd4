/*
 * Counts the seconds between the midnight on which something begins and the present, in local
 * time: whole days times 86400, plus the seconds since today's midnight. WeekDay and
 * GetDistanceMonthDaySecs get the current day from the caller and subtract plain day numbers. The
 * other dated functions go through DaysSince, which also works across years. A negative result
 * means that the beginning is still to come.
 */
#include "Shared/Tools/CalendarDays.h"

#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace {

constexpr int64_t kDay = 86400;

std::tm Now() { return Clock::Get().Local(); }

int64_t DaysSince(int year, int month, int day) {
    const std::tm now = Now();
    return Utils::DayNumber(now.tm_year + 1900, now.tm_yday) -
           Utils::DayNumber(year, Utils::DayOfYear(year, month, day));
}

}  // namespace

// tm_wday counts from Sunday as 0: Sunday gives 6 % 7 + 1 = 7, Monday 7 % 7 + 1 = 1.
WeekDay::WeekDay() : week(Utils::week_num_of_year()), weekday((Now().tm_wday + 6) % 7 + 1) {}

// A begun day counts as a whole one. From Saturday, 6, a span of 86400 s reaches 7 and stays in
// the week; 86401 s make two days and reach 8.
bool WeekDay::IsAcrossWeek(int secs) const { return weekday + (secs + kDay - 1) / kDay > 7; }

bool WeekDay::IsStepWeek(int secs, int day) const { return IsAcrossWeek(secs) && day < weekday; }

// In that two-day span from Saturday, Monday becomes 8, so IsInWeek can test 6 <= 8 <= 8.
int WeekDay::Unwrapped(int secs, int day) const { return IsStepWeek(secs, day) ? day + 7 : day; }

bool WeekDay::IsInWeek(int secs, int day) const {
    const int at = Unwrapped(secs, day);
    return weekday <= at && at <= weekday + (secs + kDay - 1) / kDay;
}

int WeekDay::GetLeftDays(int secs, int day) const { return std::max(weekday - Unwrapped(secs, day), 0); }

int64_t WeekDay::GetDistanceWeekDaySecs(int day) const {
    return (day - weekday) * kDay + Utils::SecondsOfToday();
}

int64_t WeekDay::GetDistanceWeekDaySecs(int secs, int day) const {
    return GetDistanceWeekDaySecs(Unwrapped(secs, day));
}

int64_t WeekDay::GetDistanceEverydaySecs() const { return Utils::SecondsOfToday(); }

MonthDay::MonthDay() : month(Now().tm_mon + 1), day(Now().tm_mday) {}

int64_t MonthDay::GetDistanceNowSecs() const { return YearMonthDay(*this).GetDistanceNowSecs(); }

int64_t MonthDay::GetDistanceMonthDaySecs(int target) const {
    return (target - day) * kDay + Utils::SecondsOfToday();
}

YearMonthDay::YearMonthDay() : YearMonthDay(MonthDay()) {}

YearMonthDay::YearMonthDay(const MonthDay& date)
    : year(Now().tm_year + 1900), month(date.month), day(date.day) {}

int64_t YearMonthDay::GetDistanceNowSecs() const {
    return DaysSince(year, month, day) * kDay + Utils::SecondsOfToday();
}

DetailTimeInfo::DetailTimeInfo() {
    const std::tm now = Now();
    second = now.tm_sec;
    minute = now.tm_min;
    hour = now.tm_hour;
    day = now.tm_mday;
    month = now.tm_mon;
}

int64_t DetailTimeInfo::GetDistanceNowSecs() const {
    // `month` counts from 0 here, but DaysSince wants 1 to 12.
    return DaysSince(Now().tm_year + 1900, month + 1, day) * kDay + Utils::SecondsOfToday() -
           (hour * 3600 + minute * 60 + second);
}

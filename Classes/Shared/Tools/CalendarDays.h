// The days on which timed events and shop offers begin, as their tables give them. A new object stands for
// today; its functions compare it with the time at which they're called.
#pragma once

#include <cstdint>

struct WeekDay {
    WeekDay();

    // For a span of `secs` that begins on this weekday: whether it reaches into the next week (IsAcrossWeek),
    // and whether `weekday` lies in that part (IsStepWeek) or anywhere in the span (IsInWeek).
    bool IsAcrossWeek(int secs) const;
    bool IsStepWeek(int secs, int weekday) const;
    bool IsInWeek(int secs, int weekday) const;
    int GetLeftDays(int secs, int weekday) const;

    // Seconds from this weekday's midnight to the current time of day on `weekday`. The form with
    // `secs` takes next week's `weekday` if IsStepWeek(secs, weekday).
    int64_t GetDistanceWeekDaySecs(int weekday) const;
    int64_t GetDistanceWeekDaySecs(int secs, int weekday) const;
    int64_t GetDistanceEverydaySecs() const;  // since midnight

    int week = -1;     // of the year; weeks begin on Monday, the days before the first Monday are week 0
    int weekday = -1;  // 1 Monday to 7 Sunday

private:
    int Unwrapped(int secs, int weekday) const;
};

// A date without a year: it comes back every year.
struct MonthDay {
    MonthDay();

    int64_t GetDistanceNowSecs() const;  // since the day's midnight this year; negative before the day
    int64_t GetDistanceMonthDaySecs(int day) const;

    int month = -1;  // 1 to 12
    int day = -1;
};

struct YearMonthDay {
    YearMonthDay();
    explicit YearMonthDay(const MonthDay& date);  // of this year

    int64_t GetDistanceNowSecs() const;

    int year = 0, month = 0, day = 0;
};

// A moment of this year.
struct DetailTimeInfo {
    DetailTimeInfo();

    int64_t GetDistanceNowSecs() const;

    int second = 0, minute = 0, hour = 0, day = 0;
    int month = 0;  // 0 to 11
};

/*
 * Checks arithmetic on date stamps, distances from the current time, and calendar conditions. A
 * stamp is the year, the day of the year counted from 0 in three digits, then hours, minutes and
 * seconds. Tests that depend on the present fix the shared clock first, and the fixture releases
 * it afterwards.
 */
#include "Shared/Tools/UtilsTime.h"

#include "Shared/Tools/CalendarDays.h"
#include "engine/base/Clock.h"

using namespace Utils;

namespace {

constexpr int kDay = 86400;

struct UtilsTime : testing::Test {
    // The clock is shared, so a time left fixed would reach into the tests that follow.
    ~UtilsTime() override { Clock::Get().Release(); }
};
using CalendarDays = UtilsTime;

}  // namespace

TEST_F(UtilsTime, DatesMoveOverYearEnds) {
    EXPECT_EQ(getSystemTimeFormatForDay("2024000000000", 1), "2023364235959");
    // 2024 is a leap year, so its last day is number 365, while that of 2023 is 364.
    EXPECT_EQ(getSystemTimeFormatForDay("2025000000000", kDay), "2024365000000");
    EXPECT_EQ(getSystemTimeFormatForDayAddSec("2023364235959", 1), "2024000000000");
    EXPECT_EQ(getSystemTimeFormatForDayAddSec("2024365120000", 43200), "2025000000000");
    // A negative distance leaves the stamp unchanged, and an empty stamp stays empty.
    EXPECT_EQ(getSystemTimeFormatForDay("2024000000000", -5), "2024000000000");
    EXPECT_EQ(getSystemTimeFormatForDay("", 5) + getSystemTimeFormatForDayAddSec("", 5), "");
    // Moves by a year and more.
    EXPECT_EQ(getSystemTimeFormatForDay("2024060000000", 366 * kDay), "2023059000000");
    // One second leads to the start of 2025, and its 365 days on to the start of 2026.
    EXPECT_EQ(getSystemTimeFormatForDayAddSec("2024365235959", 365 * kDay + 1), "2026000000000");
}

TEST_F(UtilsTime, EveryMoveBelowAYearBorrowsAndCarriesLikeOnPaper) {
    // Saves hold dates that these functions have computed, so their results must stay the same.
    const auto text = [](int year, int day, int hour, int minute, int second) {
        char out[64];
        std::snprintf(out, sizeof out, "%04d%03d%02d%02d%02d", year, day, hour, minute, second);
        return std::string(out);
    };
    const auto length = [](int year) { return IsLeapYear(year) ? 366 : 365; };
    for (int year : {2023, 2024, 2025}) {
        // Days 58 to 60 lie around the end of February; 0 and 364 are at or next to the ends of
        // the year.
        for (int day : {0, 58, 59, 60, 200, 364}) {
            for (int days = 0; days < 365; ++days) {
                const int secs = days * kDay + 45296;  // 12:34:56
                // Starting one second below the time part of secs makes the way back cross
                // midnight by exactly one second.
                const std::string start = text(year, day, 12, 34, 55);

                int back = day - days - 1, back_year = year;  // to 23:59:59 of the day before
                // The borrowed days are those of the year before, so the year goes down first: day
                // -1 of 2024 becomes day 364 of 2023. One borrow is enough, as the lowest value is
                // -365.
                if (back < 0) back += length(--back_year);
                ASSERT_EQ(getSystemTimeFormatForDay(start, secs), text(back_year, back, 23, 59, 59)) << secs;

                int ahead = day + days + 1, ahead_year = year;  // to 01:09:51 of the next day
                // Here the year being left gives the length, so it goes up only afterwards. The
                // time comes from 12:34:55 + 12:34:56 = 25:09:51.
                if (ahead >= length(year)) ahead -= length(ahead_year++);
                ASSERT_EQ(getSystemTimeFormatForDayAddSec(start, secs), text(ahead_year, ahead, 1, 9, 51))
                    << secs;
            }
        }
    }
}

TEST_F(UtilsTime, DistancesFromNow) {
    Clock::Get().Fix("2024-01-01 00:00:00");
    // The distance is now minus the stamp, so the past is positive and the future negative.
    EXPECT_EQ(getSecondsDistanceDate("2023364235959"), 1);
    EXPECT_EQ(getSecondsDistanceDate("2024000000001"), -1);
    // With a span the result is what remains of it: 60 seconds, plus the one until it starts.
    EXPECT_EQ(getSecondsDistanceDate("2024000000001", 60), 61);
    EXPECT_EQ(getSecondsDistanceDate("2023364235900", 60), 0) << "the span is over";
    EXPECT_EQ(getSecondsDistanceDate("2023364235930", 60), 30);
    EXPECT_EQ(getSecondsBetweenDatas("2020000000000", "2024000000000"), (366 + 3 * 365) * int64_t{kDay});
    EXPECT_TRUE(curSystemTimeIsBeforeTime("2024000000001"));
    // The very same moment does not count as before.
    EXPECT_FALSE(curSystemTimeIsBeforeTime("2024000000000"));
    EXPECT_TRUE(compareTwoSystemTime("2024000000000", "2023364235959"));

    Clock::Get().Fix("2024-02-01 11:00:00");
    // Changes of the clock's hour count, not full hours: from 10:59 to 11:00 is already 1. Minutes
    // work alike, where a single second is enough.
    EXPECT_EQ(getHoursDistanceDate("2024031105900"), 1);
    EXPECT_EQ(getMinutesDistanceDate("2024031105959"), 1);
    EXPECT_EQ(getHoursDistanceDate("") + getMinutesDistanceDate(""), 0);
}

TEST_F(UtilsTime, StampsOfNow) {
    Clock::Get().Fix("2024-03-07 12:34:56");  // a Thursday
    // 7 March is day 31 + 29 + 6 = 66, counted from 0.
    EXPECT_EQ(getSystemTimeFormatForDay(0), "2024066123456");
    EXPECT_EQ(getSystemYearDay(), "2024066");
    // The day stamp is followed by the weekday in two digits, 04 for Thursday.
    EXPECT_EQ(getSystemYearDayForWeek(), "202406604");
    EXPECT_EQ(getNowYearMonthDay(), "20240307");
    // Here the month and a three-digit day of the month replace the day of the year.
    EXPECT_EQ(getSystemTimeFormat(), "202403007123456");
    EXPECT_EQ(week_num_of_year(), 10);
    Clock::Get().Fix("2023-01-01 00:00:00");  // a Sunday, before the year's first Monday
    EXPECT_EQ(week_num_of_year(), 0);
}

TEST_F(UtilsTime, MonthsOfAYear) {
    // This function counts days from 1, so 31 is still January; monthday_of_days counts from 0,
    // where 31 is 1 February. Both return 0 for a day outside the year.
    EXPECT_EQ(month_of_days(2023, 31), 1);
    EXPECT_EQ(month_of_days(2023, 32), 2);
    EXPECT_EQ(month_of_days(2023, 366), 0);
    EXPECT_EQ(month_of_days(2024, 366), 12);
    EXPECT_EQ(monthday_of_days(2023, 31), 1);
    EXPECT_EQ(monthday_of_days(2024, 59), 29);
    EXPECT_EQ(monthday_of_days(2023, 365), 0);
    EXPECT_EQ(getSystemTimeFormatForDisplay("2024031090507", 1), "2024/2/1, 9:05");
    EXPECT_EQ(getSystemTimeFormatForDisplay("2024031090507", 0), "2024/1/1, 9:05");
}

TEST_F(UtilsTime, ConfigurationDatesBeginAtMidnight) {
    const auto at = [](const char* now) {
        Clock::Get().Fix(now);
        // With a span the result is 1 before the date, 0 within the span and 2 after it; without
        // one it only says whether the date has come.
        return IsExceedData("2024|3|1", kDay);
    };
    EXPECT_EQ(at("2024-02-29 23:59:59"), 1);
    EXPECT_FALSE(IsExceedData("2024|3|1"));
    EXPECT_EQ(at("2024-03-01 00:00:00"), 0);
    EXPECT_TRUE(IsExceedData("2024|3|1"));
    // The end of the span still belongs to it; one second later it is over.
    EXPECT_EQ(at("2024-03-02 00:00:00"), 0);
    EXPECT_EQ(at("2024-03-02 00:00:01"), 2);
    // A missing date counts as passed.
    EXPECT_EQ(IsExceedData(nullptr, 5), 2);
    EXPECT_TRUE(IsExceedData(nullptr));
}

TEST_F(UtilsTime, InSummerTooConfigurationDatesBeginAtMidnight) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    Clock::Get().Fix("2024-07-01 00:00:00");
    // Midnight taken as winter time would be 01:00 on the summer clock, and the result would be 1.
    EXPECT_EQ(IsExceedData("2024|7|1", kDay), 0);
    // Later tests expect UTC, and a failed EXPECT does not keep this line from running.
    setenv("TZ", "UTC0", 1);
}

TEST_F(CalendarDays, WeeklySpansReachIntoTheNextWeek) {
    Clock::Get().Fix("2024-03-09 01:00:00");  // a Saturday
    const WeekDay saturday;
    EXPECT_EQ(saturday.weekday, 6);
    // The object's weekday starts the span and the last argument is the day in question: three
    // days from Saturday include Monday, one day does not, and Friday lies outside.
    EXPECT_TRUE(saturday.IsInWeek(3 * kDay, 1));
    EXPECT_TRUE(saturday.IsStepWeek(3 * kDay, 1));
    EXPECT_FALSE(saturday.IsInWeek(kDay, 1));
    EXPECT_FALSE(saturday.IsInWeek(3 * kDay, 5));
    // Monday is two days after Saturday, and the hour comes from the clock; without a span the
    // days are simply 1 - 6 = -5.
    EXPECT_EQ(saturday.GetDistanceWeekDaySecs(3 * kDay, 1), 2 * kDay + 3600);
    EXPECT_EQ(saturday.GetDistanceWeekDaySecs(1), -5 * kDay + 3600);
}

TEST_F(CalendarDays, DatesCountLeapDays) {
    Clock::Get().Fix("2024-03-01 00:00:10");
    MonthDay date;
    date.month = 2;
    date.day = 28;
    // 28 and 29 February make two days.
    EXPECT_EQ(date.GetDistanceNowSecs(), 2 * kDay + 10);
    YearMonthDay last_year(date);
    last_year.year = 2023;
    // A year earlier adds 365 days to those two.
    EXPECT_EQ(last_year.GetDistanceNowSecs(), 367 * kDay + 10);
    DetailTimeInfo moment;
    // The moment was taken before the clock moves, so its distance is exactly this advance.
    Clock::Get().Advance(kDay - 5);
    EXPECT_EQ(moment.GetDistanceNowSecs(), kDay - 5);
}

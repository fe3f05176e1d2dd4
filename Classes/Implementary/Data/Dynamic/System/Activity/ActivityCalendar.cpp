/*
 * Works out from an event's date type and numbers when it last began, how long it still runs and
 * how many days to announce until its start. SecondsLeft goes through SinceStart, which picks the
 * calculation for the type; an empty result means no usable start. What `date_numbers` holds
 * depends on the type, so each branch reads its own positions.
 */
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"

#include <algorithm>

#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Shared/Tools/CalendarDays.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace ActivityCalendar {

namespace {

int64_t SecondsSince(int year, int month, int day) {
    YearMonthDay date;
    date.year = year, date.month = month, date.day = day;
    return date.GetDistanceNowSecs();
}

int RotaWeeks(const StaticActivity& row) {
    return StaticActivityTbl::SharedStaticActivityTbl()->GetWeekNumDayActivityCount(&row);
}

// Uses the week number of the event's first day, `days_ago`: a new year may have begun since.
bool HasItsTurn(const StaticActivity& row, int days_ago) {
    const std::tm now = Clock::Get().Local();
    int day_of_year = now.tm_yday - days_ago;
    // Below 0 the first day lies in last year, whose length is added; `tm_year` counts from 1900,
    // so adding 1899 gives that year.
    if (day_of_year < 0) day_of_year += Utils::IsLeapYear(now.tm_year + 1899) ? 366 : 365;
    const int days_after_monday = (WeekDay().weekday - 1 - days_ago + 7) % 7;
    // Weeks begin on Monday. On Wednesday, 10 January, this is (9 + 7 - 2) / 7 = 2, and with a
    // cycle of 3 weeks the row numbered 2 % 3 + 1 = 3 has its turn.
    const int week = (day_of_year + 7 - days_after_monday) / 7, weeks = RotaWeeks(row);
    return weeks >= 1 && week % weeks + 1 == row.date_numbers()[0];
}

std::optional<int64_t> SinceWeekday(const StaticActivity& row) {
    const int weekday = row.date_numbers()[1];
    if (weekday < 1 || weekday > 7) return {};
    // For an event that begins on weekday 5, weekday 2 gives (2 - 5 + 7) % 7 = 4 days ago.
    const int days_ago = (WeekDay().weekday - weekday + 7) % 7;
    if (row.date_type() == StaticActivity::kRota && !HasItsTurn(row, days_ago)) return {};
    return days_ago * kDay + Utils::SecondsOfToday();
}

std::optional<int64_t> SinceDayOfMonth(int day) {
    const YearMonthDay today;
    if (day < 1) return {};
    if (today.day >= day) return SecondsSince(today.year, today.month, day);
    const int64_t since = today.month == 1 ? SecondsSince(today.year - 1, 12, day)
                                           : SecondsSince(today.year, today.month - 1, day);
    // On 10 May, 30 April passes with 10 days, but a 31 April that runs over to 1 May is only 9
    // days back and fails.
    const bool last_month_had_it = since >= int64_t{today.day} * kDay;
    return last_month_had_it ? std::optional(since) : std::nullopt;
}

// Seconds since the event last began by the dates of its row.
std::optional<int64_t> SinceStart(const StaticActivity& row) {
    const auto date = row.date_numbers();
    if (row.date_type() == StaticActivity::kWeekly || row.date_type() == StaticActivity::kRota)
        return SinceWeekday(row);
    if (row.date_type() == StaticActivity::kMonthly) return SinceDayOfMonth(date[1]);
    const std::optional<int64_t> since = SecondsSinceDate(row);
    // This year's date is still ahead, so last year's counts: an event from 30 December may still
    // run on 2 January.
    if (since && *since < 0 && row.date_type() == StaticActivity::kYearly)
        return SecondsSince(YearMonthDay().year - 1, date[0], date[1]);
    return since;
}

}  // namespace

int SecondsLeft(const StaticActivity& row) {
    const std::optional<int64_t> since = SinceStart(row);
    return since && *since >= 0 && *since < row.duration() ? static_cast<int>(row.duration() - *since) : 0;
}

std::optional<int64_t> SecondsSinceDate(const StaticActivity& row) {
    auto date = row.date_numbers();
    if (row.date_type() == StaticActivity::kYearly)
        date = {YearMonthDay().year, date[0], date[1]};
    else if (row.date_type() != StaticActivity::kOnce)
        return {};
    const auto [year, month, day] = date;
    if (month < 1 || month > 12 || day < 1) return {};
    return SecondsSince(year, month, day);
}

int DaysToAnnouncedStart(const StaticActivity& row) {
    const auto date = row.date_numbers();
    const YearMonthDay today;
    int days = 0;
    switch (row.date_type()) {
        case StaticActivity::kWeekly:
            days = date[1] - WeekDay().weekday;
            break;
        case StaticActivity::kRota:
            if (HasItsTurn(row, 0)) days = date[1] - WeekDay().weekday;
            // The day has passed in this week's turn, so the next is a full cycle away: weekday 2
            // seen from weekday 5 in a cycle of 3 weeks gives -3 + 21 = 18.
            if (days < 0) days += RotaWeeks(row) * 7;
            break;
        case StaticActivity::kMonthly:
            days = date[1] - today.day;
            break;
        case StaticActivity::kYearly:
            if (date[0] == today.month) days = date[1] - today.day;
            break;
        case StaticActivity::kOnce:
            if (date[0] == today.year && date[1] == today.month) days = date[2] - today.day;
            break;
    }
    // Apart from a rota, a start that has passed gives 0; so does a yearly or single date in
    // another month.
    return std::max(days, 0);
}

}  // namespace ActivityCalendar

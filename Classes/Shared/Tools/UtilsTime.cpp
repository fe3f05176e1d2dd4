/*
 * Converts between date texts, std::tm and seconds counted from 1970, and compares the results
 * with the clock. Most calls go through Date, which is built from either form, turned into one
 * number by Seconds() and written back as text by Moved(). That arithmetic takes the local clock's
 * fields as they are and gives each day 86400 seconds, so it knows no summer time. Only
 * IsExceedData with `secs` asks mktime for real elapsed time.
 */
#include "Shared/Tools/UtilsTime.h"

#include <chrono>
#include <compare>
#include <cstdio>

#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"

namespace Utils {
namespace {

// 64 bits wide, so that the products in Seconds() are too; in int they would overflow for dates
// after January 2038.
constexpr int64_t kMinute = 60, kHour = 3600, kDay = 86400;

std::chrono::year_month_day CalendarDay(int day_number) {
    return std::chrono::sys_days(std::chrono::days(day_number));
}

// A text shorter than `needed` lacks the field.
int Field(const std::string& date, size_t at, size_t length, size_t needed) {
    // `needed` is one more than `at`, so substr never starts past the end, and a field that is cut
    // short is read from the digits it has: the day of "202431" is 31.
    return date.size() < needed ? 0 : ToInt(Text(date).substr(at, length));
}

// The fields stand from the largest unit to the smallest because the defaulted comparison goes
// through them in this order.
struct Date {
    int year = 0, day = 0, hour = 0, minute = 0, second = 0;

    Date(const std::tm& time)
        : year(time.tm_year + 1900),
          day(time.tm_yday),
          hour(time.tm_hour),
          minute(time.tm_min),
          second(time.tm_sec) {}
    // Not explicit, so that the lambdas below that take a Date accept a date text as well.
    Date(const std::string& date)
        : year(getYearFromDate(date)),
          day(getDayFromDate(date)),
          hour(getHourFromDate(date)),
          minute(getMinFromDate(date)),
          second(getSecondFromDate(date)) {}

    static Date Now() { return Clock::Get().Local(); }
    auto operator<=>(const Date&) const = default;

    int DayNumber() const { return Utils::DayNumber(year, day); }
    int64_t Seconds() const { return DayNumber() * kDay + hour * kHour + minute * kMinute + second; }

    // With `secs` 0 the fields are written as they were read, without carrying values that are too
    // large into the next unit.
    std::string Moved(int64_t secs) const {
        Date to = *this;
        if (secs != 0) {
            const int64_t moved = Seconds() + secs;
            // Rounds down, not towards zero, so that `rest` stays within 0 to 86399 before 1970
            // too: -1 second is day -1, second 86399.
            const auto days = std::chrono::floor<std::chrono::days>(std::chrono::seconds(moved));
            const int day_number = static_cast<int>(days.count());
            const int rest = static_cast<int>(moved - day_number * kDay);
            to.year = static_cast<int>(CalendarDay(day_number).year());
            // What remains after 1 January of the new year. Moving "2024000000005" back by 10
            // gives day number 19722 and rest 86395, hence "2023364235955".
            to.day = day_number - Utils::DayNumber(to.year, 0);
            to.hour = rest / kHour;
            to.minute = rest % kHour / kMinute;
            to.second = rest % kMinute;
        }
        return toStringForTime0000Int(to.year) + toStringForTime000Int(to.day) +
               toStringForTime00Int(to.hour) + toStringForTime00Int(to.minute) +
               toStringForTime00Int(to.second);
    }
};

std::string YearAndDay(const std::tm& now) {
    return toStringForTime0000Int(now.tm_year + 1900) + toStringForTime000Int(now.tm_yday);
}

}  // namespace

bool IsLeapYear(int year) { return std::chrono::year(year).is_leap(); }

// The day isn't checked and runs on into the next year: day 366 of 2024 is day 0 of 2025.
int DayNumber(int year, int day_of_year) {
    const std::chrono::sys_days first = std::chrono::year(year) / std::chrono::January / 1;
    return static_cast<int>(first.time_since_epoch().count()) + day_of_year;
}

// `month` must be 1 to 12, but `day` may run past the month's end: 30 February 2024 gives 60,
// which is 1 March.
int DayOfYear(int year, int month, int day) {
    const std::chrono::sys_days first = std::chrono::year(year) / std::chrono::month(month) / 1;
    return static_cast<int>(first.time_since_epoch().count()) + day - 1 - DayNumber(year, 0);
}

int64_t SecondsOfToday() {
    const Date now = Date::Now();
    return now.hour * kHour + now.minute * kMinute + now.second;
}

std::string getSystemTimeFormatForDay(int secs) { return Date::Now().Moved(-std::max(secs, 0)); }

std::string getSystemTimeFormatForDay(const std::tm* time, int secs) {
    return time ? Date(*time).Moved(-std::max(secs, 0)) : std::string();
}

// An empty date stays empty; Date would read it as the start of 1900.
std::string getSystemTimeFormatForDay(const std::string& date, int secs) {
    return date.empty() ? date : Date(date).Moved(-std::max(secs, 0));
}

std::string getSystemTimeFormatForDayAddSec(const std::string& date, int secs) {
    return date.empty() ? date : Date(date).Moved(std::max(secs, 0));
}

int getYearFromDate(const std::string& date) { return date.empty() ? 1900 : Field(date, 0, 4, 1); }
int getDayFromDate(const std::string& date) { return Field(date, 4, 3, 5); }
int getHourFromDate(const std::string& date) { return Field(date, 7, 2, 8); }
int getMinFromDate(const std::string& date) { return Field(date, 9, 2, 10); }
int getSecondFromDate(const std::string& date) { return Field(date, 11, 2, 12); }

// Compares fields, not characters, so "2024031" equals "2024031000000", and neither is later.
bool compareTwoSystemTime(const std::string& a, const std::string& b) { return Date(a) > Date(b); }
bool curSystemTimeIsBeforeTime(const std::string& date) { return Date::Now() < Date(date); }

int64_t getSecondsDistanceDate(const std::string& date, int limit) {
    const int64_t passed = Date::Now().Seconds() - Date(date).Seconds();
    // A date still to come makes `passed` negative, so more than `limit` can be left: 10 seconds
    // ahead with limit 60 gives 70.
    return limit == 0 ? passed : std::max<int64_t>(limit - passed, 0);
}

// An empty date gives 0 here and in getHoursDistanceDate, whereas getSecondsDistanceDate counts
// from 1900.
int64_t getMinutesDistanceDate(const std::string& date) {
    const auto minutes = [](const Date& d) { return d.DayNumber() * int64_t{1440} + d.hour * 60 + d.minute; };
    return date.empty() ? 0 : minutes(Date::Now()) - minutes(date);
}

int64_t getHoursDistanceDate(const std::string& date) {
    const auto hours = [](const Date& d) { return d.DayNumber() * int64_t{24} + d.hour; };
    return date.empty() ? 0 : hours(Date::Now()) - hours(date);
}

int64_t getSecondsBetweenDatas(const std::string& a, const std::string& b) {
    return Date(b).Seconds() - Date(a).Seconds();
}

std::string LocalTimeText(const char* format) {
    const std::tm now = Clock::Get().Local();
    char text[64];
    // strftime returns 0 when the result doesn't fit into the buffer, which makes the text empty.
    return {text, std::strftime(text, sizeof text, format, &now)};
}

std::string getSystemYearDay() { return YearAndDay(Clock::Get().Local()); }

std::string getSystemYearDayForWeek() {
    // Read once, so that day and weekday belong together even at midnight.
    const std::tm now = Clock::Get().Local();
    return YearAndDay(now) + toStringForTime00Int(now.tm_wday);
}

// Unlike getYearFromDate, gives 0 for an empty stamp.
int getYearFromDateForWeek(const std::string& stamp) { return Field(stamp, 0, 4, 1); }
int getDayFromDateForWeek(const std::string& stamp) { return Field(stamp, 4, 3, 5); }

std::string getNowYearMonthDay() { return LocalTimeText("%Y%m%d"); }

// Not a date text: the month comes before the day, so getDayFromDate would misread it.
std::string getSystemTimeFormat() {
    const std::tm now = Clock::Get().Local();
    return toStringForTime0000Int(now.tm_year + 1900) + toStringForTime00Int(now.tm_mon + 1) +
           toStringForTime000Int(now.tm_mday) + toStringForTime00Int(now.tm_hour) +
           toStringForTime00Int(now.tm_min) + toStringForTime00Int(now.tm_sec);
}

std::string getSystemTimeFormatForDisplay(const std::string& date, int month_offset) {
    if (date.empty()) return {};
    const Date d(date);
    const auto text = [](int number) { return std::to_string(number); };
    // d.day counts from 0 and month_of_days from 1, which an offset of 1 evens out: day 31 of 2024
    // is passed as 32 and gives February.
    return text(d.year) + '/' + text(month_of_days(d.year, d.day + month_offset)) + '/' +
           text(monthday_of_days(d.year, d.day)) + ", " + text(d.hour) + (d.minute < 10 ? ":0" : ":") +
           text(d.minute);
}

int month_of_days(int year, int day) {
    if (day > 365 + IsLeapYear(year)) return 0;
    // Days below 1 count as 1 January, so an offset of 0 still shows January on that day.
    return static_cast<int>(unsigned(CalendarDay(DayNumber(year, std::max(day, 1) - 1)).month()));
}

int monthday_of_days(int year, int day) {
    // The last valid day is 364, or 365 in a leap year, one less than in month_of_days, as the
    // count starts at 0.
    if (day >= 365 + IsLeapYear(year)) return 0;
    return static_cast<int>(unsigned(CalendarDay(DayNumber(year, std::max(day, 0))).day()));
}

int IsExceedData(const char* date, int secs) {
    std::tm start{};
    if (!date || std::sscanf(date, "%d|%d|%d", &start.tm_year, &start.tm_mon, &start.tm_mday) != 3) return 2;
    start.tm_year -= 1900;
    start.tm_mon -= 1;
    start.tm_isdst = -1;  // midnight by the clock of that day, also in summer
    const int64_t begin = std::mktime(&start), now = Clock::Get().Seconds();
    // Both ends belong to the period: exactly `secs` seconds after midnight is still 0.
    return now < begin ? 1 : now > begin + secs ? 2 : 0;
}

bool IsExceedData(const char* date) {
    int year = 0, month = 0, day = 0;
    if (!date || std::sscanf(date, "%d|%d|%d", &year, &month, &day) != 3) return true;
    const std::tm now = Clock::Get().Local();
    return std::tuple(now.tm_year + 1900, now.tm_mon + 1, now.tm_mday) >= std::tuple(year, month, day);
}

int week_num_of_year() {
    const std::tm now = Clock::Get().Local();
    // (tm_wday + 6) % 7 counts the weekday from Monday. Thursday, 1 February 2024, has tm_yday 31
    // and weekday 3: (31 + 7 - 3) / 7 is week 5.
    return (now.tm_yday + 7 - (now.tm_wday + 6) % 7) / 7;
}

}  // namespace Utils

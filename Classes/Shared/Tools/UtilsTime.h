// Points in time as the game stores them, always the device's local time.
//
// Date text: year, day of the year from 0, hour, minute, second, 13 digits in all. "2024031090507" is
// 1 February 2024, 09:05:07. Fields that a text lacks read as 0, the year as 1900.
#pragma once

#include <cstdint>
#include <ctime>
#include <string>

namespace Utils {

// The date text of a time, moved back by `secs`; a negative `secs` moves nothing.
std::string getSystemTimeFormatForDay(int secs);  // from now
std::string getSystemTimeFormatForDay(const std::tm* time, int secs);
std::string getSystemTimeFormatForDay(const std::string& date, int secs);
// `date` moved forward by `secs`; a negative `secs` moves nothing.
std::string getSystemTimeFormatForDayAddSec(const std::string& date, int secs);

int getYearFromDate(const std::string& date);
int getDayFromDate(const std::string& date);  // of the year, from 0
int getHourFromDate(const std::string& date);
int getMinFromDate(const std::string& date);
int getSecondFromDate(const std::string& date);

bool compareTwoSystemTime(const std::string& a, const std::string& b);  // whether a is later
bool curSystemTimeIsBeforeTime(const std::string& date);

// Seconds from the date until now, below 0 if the date is still to come. With `limit`: how many of the
// `limit` seconds after the date are left.
int64_t getSecondsDistanceDate(const std::string& date, int limit = 0);
int64_t getMinutesDistanceDate(const std::string& date);  // seconds don't count: 10:00:59 to 10:01:00 is 1
int64_t getHoursDistanceDate(const std::string& date);    // minutes don't count: 10:59 to 11:00 is 1
int64_t getSecondsBetweenDatas(const std::string& a, const std::string& b);

// Stamps of today and now.
std::string LocalTimeText(const char* format);  // as strftime writes it
std::string getSystemYearDay();                 // year and day of the year
std::string getSystemYearDayForWeek();          // year, day of the year, weekday; "00" is Sunday
int getYearFromDateForWeek(const std::string& stamp);
int getDayFromDateForWeek(const std::string& stamp);
std::string getNowYearMonthDay();   // "20240307"
std::string getSystemTimeFormat();  // "202403007123456", the day with three digits; names files

// "2024/2/1, 9:05". The month is that of the day `month_offset - 1` days later: 1 shows the date's own month,
// 0 is a month early on the first of each month except January.
std::string getSystemTimeFormatForDisplay(const std::string& date, int month_offset);
int month_of_days(int year, int day);     // `day` counts from 1; returns 0 past the year's end
int monthday_of_days(int year, int day);  // `day` counts from 0; returns 0 past the year's end

// Whether now lies before (1), within (0) or after (2) the `secs` seconds from a date such as "2024|3|1"; 2
// also for a missing date.
int IsExceedData(const char* date, int secs);
// Whether today is `date` or later; true also for a missing date.
bool IsExceedData(const char* date);

int week_num_of_year();  // weeks begin on Monday; 0 before the year's first Monday

// For comparing calendar days of different years.
bool IsLeapYear(int year);
int DayNumber(int year, int day_of_year);     // days since 1 January 1970
int DayOfYear(int year, int month, int day);  // from 0
int64_t SecondsOfToday();

}  // namespace Utils

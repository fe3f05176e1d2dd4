// Dates that lie ahead of the clock: either it was wrong when it wrote them, or it is now.
#pragma once

#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsTime.h"

// It stands before the player's first day, as after an empty battery. What runs then waits until it is right.
// In a year in which the game was played already, that first day is the wrong date.
inline bool IsClockBehind() {
    constexpr int kFirstYear = 2026;
    return User().DistanceNowDays() < -1 &&
           Utils::getYearFromDate(Utils::getSystemTimeFormatForDay(0)) < kFirstYear;
}

// By more than a flight westwards sets the clock back. What comes once a day then counts from today, or it
// would stay away until that date.
inline bool IsFarAhead(const std::string& date) {
    return !date.empty() && DaysSince(date) < -1 && !IsClockBehind();
}

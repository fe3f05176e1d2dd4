// Stored dates that lie in the future: either the clock was wrong when they were written, or it is wrong now.
#pragma once

#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsTime.h"

// True if the clock stands before the player's first day, as after an empty battery: running periods wait
// until it's right again. A clock in kFirstYear or later is believed: then the first day is the wrong date.
inline bool IsClockBehind() {
    constexpr int kFirstYear = 2026;
    return User().DistanceNowDays() < -1 &&
           Utils::getYearFromDate(Utils::getSystemTimeFormatForDay(0)) < kFirstYear;
}

// True if `date` lies further ahead than a change of time zone explains. Callers replace it by today:
// otherwise daily gifts would stay away until `date`.
inline bool IsFarAhead(const std::string& date) {
    return !date.empty() && DaysSince(date) < -1 && !IsClockBehind();
}

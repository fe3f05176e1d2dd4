// Dates that lie ahead of the clock: either it was wrong when it wrote them, or it is now.
#pragma once

#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

// It stands before the player's first day, as after an empty battery. What runs then waits until it is right.
inline bool IsClockBehind() { return User().DistanceNowDays() < -1; }

// By more than a flight westwards sets the clock back. What comes once a day then counts from today, or it
// would stay away until that date.
inline bool IsFarAhead(const std::string& date) {
    return !date.empty() && DaysSince(date) < -1 && !IsClockBehind();
}

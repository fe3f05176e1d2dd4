// Dates that a clock has left behind which was ahead for a while.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/User/GameDays.h"

// By more than a flight westwards sets the clock back. What comes once a day then counts from today, or it
// would stay away until that date.
inline bool IsFarAhead(const std::string& date) { return !date.empty() && DaysSince(date) < -1; }

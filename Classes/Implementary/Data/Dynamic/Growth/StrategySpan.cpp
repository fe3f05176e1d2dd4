/*
 * Measures a span by the clock or by a counter, with both kept in one text: a start date for time
 * units, a number of events for the others. Restart sets it, Count advances it, and the questions
 * compare it with the length.
 */
#include "Implementary/Data/Dynamic/Growth/StrategySpan.h"

#include <algorithm>

#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"

void StrategySpan::Restart() {
    if (IsTime())
        start_ = Utils::getSystemTimeFormatForDay(0);
    else if (unit_ >= kRuns && unit_ <= kNever)
        start_ = "0";
}

bool StrategySpan::Count(Unit unit) {
    if (unit_ != unit || !IsStarted()) return false;
    start_ = std::to_string(Utils::ToLong(start_) + 1);
    return true;
}

int64_t StrategySpan::LengthInSeconds() const {
    // 2 hours give 7200. The product is taken in 64 bits because 30000 days already exceed 32.
    return int64_t{length_} * (unit_ == kDays ? 86400 : unit_ == kHours ? 3600 : 1);
}

int64_t StrategySpan::SecondsPassed() const {
    return std::max<int64_t>(Utils::getSecondsDistanceDate(start_), 0);
}

// A count of length 0 is over at once, as 0 < 0 is false.
bool StrategySpan::IsRunning(int64_t at_least) const {
    return IsTime() ? SecondsLeft(at_least) > 0 : IsStarted() && Utils::ToLong(start_) < length_;
}

int64_t StrategySpan::SecondsLeft(int64_t at_least) const {
    if (!IsTime() || !IsStarted()) return 0;
    return std::max<int64_t>(LengthInSeconds() - std::max(SecondsPassed(), at_least), 0);
}

int64_t StrategySpan::SecondsOver() const {
    return IsTime() && IsStarted() ? std::max<int64_t>(SecondsPassed() - LengthInSeconds(), 0) : 0;
}

bool StrategySpan::Field(RecordFields& fields) {
    constexpr size_t kDateLength = 13;
    fields.Text(start_);
    if (!fields.IsReading() || !IsTime() || !IsStarted()) return true;
    if (start_.size() < kDateLength) return false;
    // Otherwise a clock that was set back would stretch the span.
    if (Utils::getSecondsDistanceDate(start_) < 0) Restart();
    return true;
}

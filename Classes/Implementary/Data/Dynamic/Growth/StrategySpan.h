// A strategy's window, trigger or pause: a length in some unit, and since when it is measured.
#pragma once

#include <cstdint>
#include <string>

class RecordFields;

class StrategySpan {
public:
    enum Unit {
        kRuns,  // the strategy's runs; only its window counts them. As trigger or pause, 0 runs mean no wait
        kDays,
        kHours,
        kSeconds,
        kLevels,  // passed levels
        kLogins,
        kNever,  // a count that nothing advances
    };

    void Set(int unit, int length) { unit_ = unit, length_ = length; }
    int unit() const { return unit_; }
    bool IsTime() const { return unit_ >= kDays && unit_ <= kSeconds; }

    void Restart();
    void Forget() { start_.clear(); }
    bool IsStarted() const { return !start_.empty(); }
    const std::string& start() const { return start_; }
    bool Count(Unit unit);  // adds 1; false: `unit` isn't the span's, or the span hasn't started

    // `at_least`: seconds that count as passed, however late the span was started.
    bool IsRunning(int64_t at_least = 0) const;
    int64_t SecondsLeft(int64_t at_least = 0) const;  // 0 unless the unit is a time
    int64_t SecondsOver() const;                      // since the span's end; 0 before its end

    // False: the stored text is a count, but the unit needs a date. A date in the future becomes now.
    bool Field(RecordFields& fields);

private:
    int64_t LengthInSeconds() const;
    int64_t SecondsPassed() const;

    int unit_ = kRuns, length_ = 0;
    std::string start_;  // a date text, or the count so far; empty: not started
};

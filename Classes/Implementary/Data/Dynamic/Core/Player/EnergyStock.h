// Tries at levels that come back by the clock. The owner saves what a call has changed.
#pragma once

#include <string>

#include "Core/Ids.h"

class RecordFields;

class EnergyStock {
public:
    static constexpr int kFull = 5;

    // The constant holds the seconds in which one comes back.
    explicit EnergyStock(EConstantID interval) : interval_(interval) {}
    void Fields(RecordFields& fields);

    int count() const { return count_; }
    bool IsFull() const { return count_ >= kFull; }
    bool IsRecovering() const { return !since_.empty() && !IsFull(); }
    int Interval() const;
    float SecondsLeft() const;  // until the next one; 0: none is on its way
    float SecondsUntilFull() const;

    // `offset`: so many seconds ago.
    bool Consume(int offset);
    bool Recover(int count, bool keep_clock, int offset);
    void Set(int count);
    void StartClock(int offset);

    struct Gain {
        int count = 0;
        bool overflowed = false;  // the time was enough for more than there was room for
        bool changed = false;
    };
    Gain CatchUp();

    int shown = kFull;  // lags behind while the home screen animates a loss

private:
    EConstantID interval_;
    int count_ = kFull;
    std::string since_;  // date text from which the next one is counted
};

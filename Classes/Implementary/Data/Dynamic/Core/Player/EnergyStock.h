// A stock of energy: tries at levels, which come back with time. Its owner saves the changes.
#pragma once

#include <string>

#include "Core/Ids.h"

class RecordFields;

class EnergyStock {
public:
    static constexpr int kFull = 5;

    // `interval`: the constant with the seconds that one point of energy takes to come back.
    explicit EnergyStock(EConstantID interval) : interval_(interval) {}
    void Fields(RecordFields& fields);

    int count() const { return count_; }
    bool IsFull() const { return count_ >= kFull; }
    bool IsRecovering() const { return !since_.empty() && !IsFull(); }
    int Interval() const;
    float SecondsLeft() const;  // until the next point comes back; 0: none is on its way
    float SecondsUntilFull() const;

    // `offset`: how many seconds ago the wait for the next point began.
    bool Consume(int offset);
    bool Recover(int count, bool keep_clock, int offset);
    void Set(int count);
    void StartClock(int offset);

    struct Gain {
        int count = 0;
        bool overflowed = false;  // more points would have come back than there was room for
        bool changed = false;
    };
    Gain CatchUp();

    int shown = kFull;  // lags behind count() while the home screen animates a loss

private:
    EConstantID interval_;
    int count_ = kFull;
    std::string since_;  // date text: when the wait for the next point began
};

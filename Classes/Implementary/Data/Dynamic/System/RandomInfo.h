// A choice whose weight sinks when it is picked. Every change but Reset and SetWeight is saved at once.
#pragma once

#include "engine/base/Object.h"

class GameRandom;

class RandomInfo : public Object {
public:
    explicit RandomInfo(const GameRandom* row) : row_(row) { Reset(); }
    const GameRandom* game_random() const { return row_; }
    int weight() const { return weight_; }
    void SetWeight(int weight) { weight_ = weight; }  // from the record; doesn't save
    void Reset();

    void Use();
    void Adjust(int amount);
    // A weight below its minimum starts again at its maximum. Returns whether, or how often, it did.
    bool UseAndAdjust() { return UseAndAdjustForTimes(1) > 0; }
    int UseAndAdjustForTimes(int times);
    bool IsLessMin() const;
    int GetDistanceMax() const;
    int GetSysytemRandomValue() const;  // a random number between the row's least and greatest weight

private:
    const GameRandom* row_;
    int weight_ = 0;
};

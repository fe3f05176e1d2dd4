// Checks whether players of every speed get through the campaign, and shows where they lose.
#pragma once

#include <map>
#include <string>
#include <utility>

class LevelInfo;

// A player who taps 1.5 times a second may lose now and then, but never three times in a row. One tap a
// second is enough too, since a level gets easier with each failure.
class Losses {
public:
    explicit Losses(float taps_a_second) : taps_a_second_(taps_a_second) {}

    std::string Note(const LevelInfo& level, bool won);  // counts a play; returns what is wrong
    void Print() const;

private:
    const float taps_a_second_;
    int plays_ = 0, in_a_row_ = 0;
    struct Count {
        int lost = 0, most_in_a_row = 0;
    };
    std::map<std::pair<int, int>, Count> levels_;  // by chapter and level
};

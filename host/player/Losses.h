// Whether people of every speed get through the campaign, and meet some resistance on the way.
#pragma once

#include <map>
#include <string>
#include <utility>

class LevelInfo;

// Who taps 1.5 times a second loses now and then, but never three times in a row. Once a second is enough as
// well, since a level gives way with each failure.
class Losses {
public:
    explicit Losses(float taps_a_second) : taps_a_second_(taps_a_second) {}

    std::string Note(const LevelInfo& level, bool won);  // what is wrong
    void Print() const;

private:
    const float taps_a_second_;
    int plays_ = 0, in_a_row_ = 0;
    struct Count {
        int lost = 0, most_in_a_row = 0;
    };
    std::map<std::pair<int, int>, Count> levels_;  // by chapter and level
};

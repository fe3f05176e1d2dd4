/*
 * Counts lost plays for each level and complains when a player of the given speed loses too often.
 * Note must be called once after every play, in order, because a win ends the row of losses; Print
 * sums up at the end.
 */
#include "host/player/Losses.h"

#include <algorithm>
#include <cstdio>

#include "Implementary/Data/Dynamic/Level/LevelInfo.h"

std::string Losses::Note(const LevelInfo& level, bool won) {
    constexpr int kBeginnersLevels = 7;
    const std::pair place{level.static_level()->chapter_id(), level.GetLevelId()};
    ++plays_;
    in_a_row_ = won ? 0 : in_a_row_ + 1;
    if (won) return {};
    Count& count = levels_[place];
    ++count.lost;
    count.most_in_a_row = std::max(count.most_in_a_row, in_a_row_);
    if (place.first == 1 && place.second <= kBeginnersLevels) return "a beginner's level was lost";
    const int most = taps_a_second_ < 1.5f ? 8 : 2;
    // At one tap a second the ninth loss in a row is reported, at two taps the third.
    return in_a_row_ > most ? "a level was lost more than " + std::to_string(most) + " times in a row" : "";
}

void Losses::Print() const {
    int lost = 0;
    for (const auto& [place, count] : levels_) {
        std::printf("%d-%-2d lost %d times, %d in a row\n", place.first, place.second, count.lost,
                    count.most_in_a_row);
        lost += count.lost;
    }
    std::printf("%g taps a second: %d of %d plays lost\n", taps_a_second_, lost, plays_);
}

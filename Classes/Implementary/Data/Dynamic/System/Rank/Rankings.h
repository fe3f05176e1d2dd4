// All six rankings, for what concerns each of them.
#pragma once

#include <array>

#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

std::array<Ranking*, 6> AllRankings();
// When the player returns. The others keep what their rivals may score at most, which isn't stored.
std::array<Ranking*, 4> RankingsToReadAgain();

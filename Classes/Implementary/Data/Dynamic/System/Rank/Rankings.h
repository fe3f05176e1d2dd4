// All six rankings, for changes that concern each of them.
#pragma once

#include <array>

#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

std::array<Ranking*, 6> AllRankings();
// The rankings to read again when the player returns. Not the cooking contest, nor SinglePlayerList: reading
// it drops its opponents' score caps.
std::array<Ranking*, 4> RankingsToReadAgain();

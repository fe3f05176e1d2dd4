// All six rankings, for what concerns each of them.
#pragma once

#include <array>

#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

std::array<Ranking*, 6> AllRankings();

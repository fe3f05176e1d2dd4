// Chef-race opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/RankPlayerList.h"

// A RankPlayerList under its own type, with nothing added.
class ChefRaceRankPlayerList : public RankPlayerList {};

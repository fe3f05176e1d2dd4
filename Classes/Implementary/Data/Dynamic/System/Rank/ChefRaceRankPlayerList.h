// Chef-race opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class ChefRaceRankPlayerList : public RankPlayerList {};

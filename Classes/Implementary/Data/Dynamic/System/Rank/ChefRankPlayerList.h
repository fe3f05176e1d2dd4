// Chef-rank opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class ChefRankPlayerList : public RankPlayerList {};

// Chef-rank opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/RankPlayerList.h"

// A RankPlayerList under its own type, with nothing changed.
class ChefRankPlayerList : public RankPlayerList {};

// Drink-master opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/RankPlayerList.h"

// Has no members of its own, just a type apart from RankPlayerList.
class DrinkMasterRankPlayerList : public RankPlayerList {};

// Single-party ranking opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class SinglePlayerList : public RankPlayerList {};

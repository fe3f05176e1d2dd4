// Single-party ranking opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/RankPlayerList.h"

class SinglePlayerList : public RankPlayerList {};

// The opponents of one ranking event, and the player's standing among them.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RankPlayerList : public RuntimeList {
public:
    void CheckNeedSave();
    void ReadRankPlayersInfo();
};

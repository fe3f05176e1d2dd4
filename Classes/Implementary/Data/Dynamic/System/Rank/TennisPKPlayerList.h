// Tennis PK opponents.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class TennisPKPlayerList : public RuntimeList {
public:
    void CheckNeedSave();
    void ReadRankPlayersInfo();
    void SaveRankPlayersInfo(bool force);
    void SaveRankStateInfo();
};

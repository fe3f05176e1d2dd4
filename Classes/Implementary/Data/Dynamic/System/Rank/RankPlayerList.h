// The opponents of one ranking event, and the player's standing among them.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ActivityInfo;

class RankPlayerList : public RuntimeList {
public:
    void CheckNeedSave();
    void ReadRankPlayersInfo();
    virtual void SaveRankPlayersInfo(bool force, ActivityInfo* activity);
    virtual void SaveRankStateInfo(bool remove);
    void CheckUserRanking();
    void RefreshPrevenientUserRankInfo();
};

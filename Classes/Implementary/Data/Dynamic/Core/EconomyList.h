// The wallet.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class EconomyList : public RuntimeList {
public:
    void Reset();
    void SaveRecordUserEconomy(bool at_once);
    bool CheckUserGemNeedDiscover(int gems) const;
};

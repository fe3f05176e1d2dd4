// Gift-pack offers.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GiftList : public RuntimeList {
public:
    void SaveDayGotGiftInfo();
    void SaveGifts();
};

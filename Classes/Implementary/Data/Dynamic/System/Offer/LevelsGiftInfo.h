// The levels gift.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LevelsGiftInfo : public RuntimeList {
public:
    void SaveLevelsGiftInfo();
    void PassKeyLevel(int level, bool key_got);
    void FailedKeyLevel();
    void QuitKeyLevel();
};

// Per-level progress and streaks.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LevelList : public RuntimeList {
public:
    void CheckChapterIsOpen();
};

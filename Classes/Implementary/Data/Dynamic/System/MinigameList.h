// Mini-games.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ChapterInfo;
class LevelInfo;

class MinigameList : public RuntimeList {
public:
    void UpdateCurPlayMinigameId();
    LevelInfo* GetCurPlayMinigameProgressLevel(const ChapterInfo* chapter) const;
};

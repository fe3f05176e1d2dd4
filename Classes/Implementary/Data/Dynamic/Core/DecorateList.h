// Restaurant decorations and their timers.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DecorateInfo;

class DecorateList : public RuntimeList {
public:
    void ReadDecorationInfo();
    int GetChapterDecorationsNum(int chapter) const;
    // Null whatever the index, so callers test the result or stay below GetChapterDecorationsNum,
    // which is 0.
    DecorateInfo* GetChapterDecorate(int chapter, int index) const;
    void GetChapterDecorations(int chapter, std::vector<DecorateInfo*>& out) const;
};

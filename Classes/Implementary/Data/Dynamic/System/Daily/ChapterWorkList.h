// Chapter works.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ChapterWorkInfo;

class LevelInfo;

class ChapterWorkList : public RuntimeList {
public:
    void SaveChapterWorkInfo();
    ChapterWorkInfo* GetChapterWorkInfoForKey(int kind, int key) const;
    bool UpdateChapterWorkInfo(int kind, int key, int amount, bool save);
    void ResetChapterWorkInfo(int kind, int key, int amount);
    void ReadChapterWorkInfo();
    void ForceFinishLevelProgressChaterWorks(LevelInfo* level);
};

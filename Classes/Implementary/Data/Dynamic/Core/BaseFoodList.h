// Base foods and their grades.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// A forward declaration is enough, as the list passes foods only by pointer.
class BaseFoodInfo;

class LevelInfo;

class BaseFoodList : public RuntimeList {
public:
    void SaveBaseFoodInfo(bool at_once);
    int GetBaseFoodsSize(int chapter) const;
    // Null for every chapter and index, in step with the 0 of GetBaseFoodsSize: a loop up to that
    // size never gets here.
    BaseFoodInfo* GetBaseFood(int chapter, int index) const;
    void GetChapterDefaultBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out) const;
    void GetChapterBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out, bool all,
                             bool keep_same_level) const;
    void ResetChapterAllGradeFree(int chapter);
    void ReadBaseFoodInfo();
    int ForceFulfilLevelProgressBaseFoodsGrade(LevelInfo* level, bool full_grade);
};

// Main foods: the dishes that guests order. Nothing of them is stored.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/EnteredKitchen.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class MainFoodList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    MainFoodInfo* mainfood_info(int id) const { return infos_.Find(id); }

    // Answers are added to `out`; see MainFoodInfo for `level` and `count`.
    void GetChapterMainFoods(int chapter, std::vector<MainFoodInfo*>& out, bool reset_income) const;
    // The dishes that the guests of a level order. One that is ordered more often is listed several times.
    void GetChapterConditionMainFoods(int chapter, std::vector<MainFoodInfo*>& out, int level, int count,
                                      bool reset_income) const;
    // The auxiliary foods in the chapter's dishes that contain `food`.
    void GetChapterIncludeAuxiliaryBaseFoods(int chapter, int food, std::vector<BaseFoodInfo*>& out) const;
    void GetChapterIncludeBaseFoodMainFoods(int chapter, int food, std::vector<MainFoodInfo*>& out, int level,
                                            int count, bool = false) const;

private:
    IdMap<MainFoodInfo> infos_;
    ChapterIndex<MainFoodInfo> chapters_;
};

// Base foods and their levels.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenList.h"

class BaseFoodList : public KitchenList<BaseFoodInfo> {
public:
    BaseFoodList() : KitchenList(24) {}
    void Initialize() override;
    void ReadBaseFoodInfo() { ReadLevels(); }
    void SaveBaseFoodInfo(bool upload) const { SaveLevels(upload); }

    BaseFoodInfo* basefood_info(int id) const { return infos_.Find(id); }
    BaseFoodInfo* basefood_info_for_index(int index) const { return ForIndex(index); }

    // --- Of a chapter
    const std::vector<BaseFoodInfo*>& GetBaseFoodInfos(int chapter) const {
        return chapters_.Entered(chapter);
    }
    // Without `all`: only foods with levels of their own. `keep_same_level` also adds some foods that share
    // the level of another, in two parties whose tutorials need them.
    void GetChapterBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out, bool all,
                             bool keep_same_level) const;
    // The foods that lie ready in the kitchen.
    void GetChapterDefaultBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out) const;
    int GetBaseFoodsSize(int chapter) const;                  // counts only foods with levels of their own
    BaseFoodInfo* GetBaseFood(int chapter, int index) const;  // `index`: among foods with levels of their own
    // The food's index among all foods of the chapter; -1 if the chapter doesn't have it.
    int GetBaseFoodChanpterIndex(int chapter, int food) const { return PlaceIn(chapter, food); }
    BaseFoodInfo* GetCanLevelUpBaseFood(int chapter) const;
    // The chapter's container food whose first machine is `machine`.
    BaseFoodInfo* GetVectorProcessBaseFood(int chapter, int machine) const;
    BaseFoodInfo* GetVectorAotoProcessBaseFood(int chapter, int machine) const;

    // Adds the foods' shop items from level `from_level` on. With `level` and `count`, skips foods for which
    // CheckCondition(level, count) is false.
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level) const;
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level, int level, int count) const;
    void GetChapterLoadResIds(int chapter, int level, std::vector<int>& out) const;

    int ForceFulfilLevelProgressBaseFoodsGrade(const LevelInfo* level, bool include_chapter) {
        return RaiseAll(level, include_chapter);
    }
};

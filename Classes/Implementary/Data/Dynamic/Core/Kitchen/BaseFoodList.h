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
    // Without `all`: only those with levels of their own. Two parties teach foods that have none; there
    // `keep_same_level` keeps them.
    void GetChapterBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out, bool all,
                             bool keep_same_level) const;
    void GetChapterDefaultBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out) const;  // lie there ready
    int GetBaseFoodsSize(int chapter) const;                  // of those with levels of their own
    BaseFoodInfo* GetBaseFood(int chapter, int index) const;  // of the same
    // Its place among all; -1: not there.
    int GetBaseFoodChanpterIndex(int chapter, int food) const { return PlaceIn(chapter, food); }
    BaseFoodInfo* GetCanLevelUpBaseFood(int chapter) const;
    // Those that this machine takes first.
    BaseFoodInfo* GetVectorProcessBaseFood(int chapter, int machine) const;
    BaseFoodInfo* GetVectorAotoProcessBaseFood(int chapter, int machine) const;

    // Shop items from a level on, of all foods or of those that a level has; see KitchenItem::CheckCondition.
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level) const;
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level, int level, int count) const;
    void GetChapterLoadResIds(int chapter, int level, std::vector<int>& out) const;

    int ForceFulfilLevelProgressBaseFoodsGrade(const LevelInfo* level, bool include_chapter) {
        return RaiseAll(level, include_chapter);
    }
};

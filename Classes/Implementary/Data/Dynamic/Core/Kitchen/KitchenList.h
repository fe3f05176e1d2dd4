// What the lists of machines and of base foods have in common: one entry for each row of the table, found by
// id and by chapter, and their levels in one record.
//
// Functions about upgrades take a main chapter, and use the entries that belong to it. The others take the
// chapter that the player is entering, and use the entries of its kitchen.
#pragma once

#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/EnteredKitchen.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class LevelInfo;
class ShopItemInfo;

template <class Info>
class KitchenList : public RuntimeList {
public:
    void Clear() override;
    void Reset();  // sets all entries to their first level, and saves
    // Refreshes the marks of a chapter's entries, or of all for chapter 0. True: some are new.
    bool CheckNew(int chapter, bool keep_ui_mark);

    bool CanLevelUp(int id) const;
    bool LevelUp(int id);
    bool IsChapterAllGradeFull(int chapter) const;
    void ResetChapterAllGradeFree(int chapter);  // takes back the levels that videos lent

    // --- Shop items that stand for levels
    void GetLevelUpItems(int chapter, std::vector<ShopItemInfo*>& out) const;
    void GetCurLevelItems(int chapter, std::vector<ShopItemInfo*>& out) const;

protected:
    explicit KitchenList(ERecordId record) : record_(record) {}
    template <class Rows>
    void Build(const Rows& rows) {
        Clear();
        for (const auto& [id, row] : rows) chapters_.Add(infos_.Put(id, Make<Info>(row.get())), *row);
        ReadLevels();
        CheckNew(0, false);
    }
    void ReadLevels();
    void SaveLevels(bool upload) const;
    Info* ForIndex(int index) const;
    int PlaceIn(int chapter, int id) const;  // the entry's place in the chapter; -1: not there
    // The first entry of the main chapter that passes `check` and whose next level can be bought.
    template <class Check>
    Info* FirstToLevelUp(int chapter, Check check) const {
        for (Info* info : chapters_.Main(chapter))
            if (check(info->row()) && info->CanLevelUp()) return info;
        return nullptr;
    }
    // For recovered progress: raises the entries of all chapters before that of `level` to their last level,
    // and those of its own chapter if `include_chapter` is set or `level` is the chapter's last. Returns the
    // experience for all these levels.
    int RaiseAll(const LevelInfo* level, bool include_chapter);

    IdMap<Info> infos_;
    ChapterIndex<Info> chapters_;

private:
    const ERecordId record_;
};

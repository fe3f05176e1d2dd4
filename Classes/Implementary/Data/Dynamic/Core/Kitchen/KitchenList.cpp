/*
 * Holds what the lists of machines and base foods share: the entries by id, an index of them by
 * chapter, and the record of their bought levels. Questions about a chapter use the index in one
 * of two ways: Main() takes the id as a main chapter, Entered() takes it as a chapter of the kind
 * being entered. Changes to single entries are left to the entries; changes to many are made in a
 * loop and saved once.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenList.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

template <class Info>
void KitchenList<Info>::Clear() {
    // The index holds plain pointers to the entries, so it is emptied before them.
    chapters_.Clear();
    infos_.Clear();
}

template <class Info>
void KitchenList<Info>::Reset() {
    for (const auto& [id, info] : infos_) info->Reset();
    SaveLevels(false);
}

template <class Info>
bool KitchenList<Info>::CheckNew(int chapter, bool keep_ui_mark) {
    // `|=` calls CheckNew on each entry even after a hit; a short-circuiting `||` would leave
    // later marks stale.
    bool any = false;
    if (chapter == 0)
        for (const auto& [id, info] : infos_) any |= info->CheckNew(keep_ui_mark);
    else
        for (Info* info : chapters_.Entered(chapter)) any |= info->CheckNew(keep_ui_mark);
    return any;
}

template <class Info>
Info* KitchenList<Info>::ForIndex(int index) const {
    return index >= 0 && index < static_cast<int>(infos_.size()) ? (infos_.begin() + index)->second.get()
                                                                 : nullptr;
}

// The place among the chapter's items in the kitchen being entered; -1 if the item isn't there.
template <class Info>
int KitchenList<Info>::PlaceIn(int chapter, int id) const {
    const std::vector<Info*>& infos = chapters_.Entered(chapter);
    const auto at =
        std::find_if(infos.begin(), infos.end(), [id](const Info* info) { return info->row().id() == id; });
    return at == infos.end() ? -1 : static_cast<int>(at - infos.begin());
}

// --- Levels

template <class Info>
bool KitchenList<Info>::CanLevelUp(int id) const {
    const Info* info = infos_.Find(id);
    return info && info->CanLevelUp();
}

template <class Info>
bool KitchenList<Info>::LevelUp(int id) {
    Info* info = infos_.Find(id);
    return info && info->LevelUp();
}

// True for a chapter without entries, and a level that is lent or imposed counts too.
template <class Info>
bool KitchenList<Info>::IsChapterAllGradeFull(int chapter) const {
    const std::vector<Info*>& infos = chapters_.Main(chapter);
    return std::all_of(infos.begin(), infos.end(), [](const Info* info) { return info->IsLevelMax(); });
}

// Needs no save, as the record holds bought levels and not lent ones.
template <class Info>
void KitchenList<Info>::ResetChapterAllGradeFree(int chapter) {
    for (Info* info : chapters_.Main(chapter)) info->ResetLevelUpFree();
}

template <class Info>
int KitchenList<Info>::RaiseAll(const LevelInfo* level, bool include_chapter) {
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    if (!chapter) return 0;
    const int last = level->static_level()->chapter_id();
    // For a level of chapter 4, items of chapters 1 to 3 are raised; those of 4 join them if the
    // caller asks or the level is the chapter's last.
    include_chapter |= chapter->IsLastLevel(level->GetLevelId());
    int exp = 0;
    bool any = false;
    for (const auto& [id, info] : infos_) {
        if (info->row().chapter_id() > last || (info->row().chapter_id() == last && !include_chapter))
            continue;
        info->SetLevelMax();
        // Adds the item's whole experience, whatever level it had before.
        exp += info->row().exp_total();
        any = true;
    }
    if (any) SaveLevels(false);
    return exp;
}

// Appends to `out`; items at their last level have no next one and are left out.
template <class Info>
void KitchenList<Info>::GetLevelUpItems(int chapter, std::vector<ShopItemInfo*>& out) const {
    for (const Info* info : chapters_.Main(chapter))
        if (ShopItemInfo* item = info->GetNextShopItem()) out.push_back(item);
}

template <class Info>
void KitchenList<Info>::GetCurLevelItems(int chapter, std::vector<ShopItemInfo*>& out) const {
    for (const Info* info : chapters_.Entered(chapter))
        if (ShopItemInfo* item = info->GetCurShopItem()) out.push_back(item);
}

// --- The record: {id,level} for each entry whose level was raised

template <class Info>
void KitchenList<Info>::SaveLevels(bool upload) const {
    // Saving an empty list would replace the stored levels with nothing.
    if (infos_.empty()) return;
    const std::string text = RecordFields::WriteRows(infos_, [](RecordFields& fields, const auto& entry) {
        if (entry.second->IsAlreadyLevelUp()) fields.AddInt(entry.first).AddInt(entry.second->level());
    });
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(record_, text, upload);
}

template <class Info>
void KitchenList<Info>::ReadLevels() {
    // Entries that the record doesn't mention keep their present level; nothing is reset first.
    const std::string text = GameRecordManager::SharedGameRecordManager()->GetStringRecord(record_);
    // A bracket tells rows of id and level from the plain list below. Rows that are too short or
    // name an unknown id are skipped.
    if (text.find('[') != std::string::npos) {
        Utils::Rows<int> rows;
        Utils::SplitStringTo2dInt(text, rows);
        for (const std::vector<int>& row : rows)
            if (Info* info = row.size() < 2 ? nullptr : infos_.Find(row[0])) info->SetLevel(row[1]);
        return;
    }
    std::vector<int> levels;  // old saves have the levels of all entries, in their order
    Utils::SplitStringToInt(text, levels);
    // Levels 2, 1, 3 go to the first three entries; surplus numbers find no entry, and SetLevel
    // keeps each within range.
    for (int i = 0; i < static_cast<int>(levels.size()); ++i)
        if (Info* info = ForIndex(i)) info->SetLevel(levels[i]);
}

// A list of another kind of item needs its own line here, since the members are defined in this
// file.
template class KitchenList<MachineInfo>;
template class KitchenList<BaseFoodInfo>;

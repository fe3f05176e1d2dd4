/*
 * Keeps one runtime decoration for each row of the static table and carries their state to and
 * from a single string record. Initialize builds the entries and then fills them from the record;
 * Tick and Reset pass the call on to each entry. The questions about a chapter go through Of(),
 * which walks the whole list each time and returns the matches in list order.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DecorateList)

void DecorateList::Initialize() {
    Clear();
    // The entries must exist before the record is read, because its rows are handed to them by
    // position.
    for (const auto& [id, row] : StaticDecorateTbl::SharedStaticDecorateTbl()->static_decorate_tbl())
        infos_.Put(id, Make<DecorateInfo>(row.get()));
    ReadDecorationInfo();
    Logger::Dev("DecorateList", "----cpp-----DecorateList::Initialize");
}

void DecorateList::Reset() {
    // Reset rather than ResetLevel, which would save at each step; one save follows the loop.
    for (const auto& [id, decoration] : infos_) decoration->Reset();
    SaveDecorationInfo();
}

void DecorateList::Tick(float dt) {
    for (const auto& [id, decoration] : infos_) decoration->Tick(dt);
}

// The record has a row for each decoration, in their order.
void DecorateList::ReadDecorationInfo() {
    // Rows beyond the last entry are ignored, and entries beyond the last row keep the state they
    // were built with.
    auto at = infos_.begin();
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kDecoration), [&](RecordFields& row) {
        if (at != infos_.end()) (at++)->second->Fields(row);
    });
}
void DecorateList::SaveDecorationInfo() const {
    // The same Fields() that reads a row writes it here, so both directions share one layout.
    const auto write = [](RecordFields& row, const auto& entry) { entry.second->Fields(row); };
    Records().SetStringRecord(RecordId::kDecoration, RecordFields::WriteRows(infos_, write));
}

DecorateInfo* DecorateList::decorate_info_for_index(int index) const {
    if (index >= 0 && index < decorate_infos_size()) return (infos_.begin() + index)->second;
    LogFault("decorate_info_for_index: asked for decoration %d of %d", index, decorate_infos_size());
    return nullptr;
}

// True as well while the list is empty.
bool DecorateList::IsAllLevelUpMax() const {
    return std::all_of(infos_.begin(), infos_.end(),
                       [](const auto& entry) { return entry.second->IsLevelMax(); });
}

// --- Of a chapter

std::vector<DecorateInfo*> DecorateList::Of(int chapter) const {
    std::vector<DecorateInfo*> decorations;
    for (const auto& [id, decoration] : infos_)
        if (decoration->static_decorate()->chapter_id() == chapter) decorations.push_back(decoration);
    return decorations;
}

int DecorateList::GetChapterDecorationsNum(int chapter) const { return static_cast<int>(Of(chapter).size()); }
// `index` counts within the chapter, unlike that of decorate_info_for_index, which counts in the
// whole list.
DecorateInfo* DecorateList::GetChapterDecorate(int chapter, int index) const {
    return EntryOr0(Of(chapter), index);
}
// Appends; what `out` already holds stays.
void DecorateList::GetChapterDecorations(int chapter, std::vector<DecorateInfo*>& out) const {
    for (DecorateInfo* decoration : Of(chapter)) out.push_back(decoration);
}
// Level 0 counts the decorations that aren't built yet.
int DecorateList::GetChapterDecorationsLvNum(int chapter, int level) const {
    const std::vector<DecorateInfo*> decorations = Of(chapter);
    return static_cast<int>(
        std::count_if(decorations.begin(), decorations.end(),
                      [level](const DecorateInfo* decoration) { return decoration->level() == level; }));
}
// The first match in list order, not the cheapest.
DecorateInfo* DecorateList::GetCanLevelUpChapterDecorate(int chapter) const {
    for (DecorateInfo* decoration : Of(chapter))
        if (decoration->CanLevelUp()) return decoration;
    return nullptr;
}
void DecorateList::GetLevelUpItems(int chapter, std::vector<ShopItemInfo*>& out) const {
    for (const DecorateInfo* decoration : Of(chapter))
        if (ShopItemInfo* item = decoration->GetNextShopItem()) out.push_back(item);
}
void DecorateList::GetCurLevelItems(int chapter, std::vector<ShopItemInfo*>& out) const {
    for (const DecorateInfo* decoration : Of(chapter))
        if (ShopItemInfo* item = decoration->GetCurShopItem()) out.push_back(item);
}
int DecorateList::GetAddLove(int chapter) const {
    int fee = 0;
    for (const DecorateInfo* decoration : Of(chapter)) fee += decoration->GetFee();
    return fee;
}

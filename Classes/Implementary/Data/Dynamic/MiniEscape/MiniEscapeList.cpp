/*
 * Builds a stage from each table row, lays the stored rows over them, and finds stages to offer by
 * the level the player has reached. Offering changes a stage's `is_new` in memory only; SetTiped
 * saves the whole list, and with it such changes.
 */
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(MiniEscapeList)

MiniEscapeList::MiniEscapeList() : StoredList(RecordId::kMiniEscape) {}

void MiniEscapeList::Load() {
    for (const auto& [id, row] : StaticMiniEscapeTbl::SharedStaticMiniEscapeTbl()->static_mini_escapes())
        stages_.Put(id, Make<MiniEscapeInfo>(row.get()));
    ReadEscapeInfo();
}

void MiniEscapeList::Forget() {
    stages_.Clear();
    cur_id_ = 0;
}

void MiniEscapeList::ReadEscapeInfo() {
    // Rows are matched by position, the first to stage 1, whatever ID they hold.
    int id = 0;
    RecordFields::ReadRows(Stored(), [&](RecordFields& fields) {
        if (MiniEscapeInfo* stage = map(++id)) stage->Fields(fields);
    });
}

void MiniEscapeList::SaveEscapeInfo() {
    Store(RecordFields::WriteRows(stages_,
                                  [](RecordFields& fields, auto& stage) { stage.second->Fields(fields); }));
}

// An unknown ID counts as announced, so SetTiped returns before it would use a null stage.
bool MiniEscapeList::GetTiped(int id) const { return !map(id) || map(id)->is_tiped; }

void MiniEscapeList::SetTiped(int id) {
    if (GetTiped(id)) return;
    map(id)->is_tiped = true;
    SaveEscapeInfo();
}

MiniEscapeInfo* MiniEscapeList::GetNewEscapeChapter() const {
    for (const auto& [id, stage] : stages_)
        if (stage->is_new && !stage->is_done) return stage.get();
    return nullptr;
}

MiniEscapeInfo* MiniEscapeList::GetNewMiniEscape() {
    const LevelInfo* reached = PlayerLists::GetLevelList()->GetCurProgressLevel();
    // Stops at the first stage on offer, so later ones aren't updated, unlike in
    // GetCanPlayMiniEscape.
    for (const auto& [id, stage] : stages_)
        if (reached && stage->CheckOffered(*reached)) return stage.get();
    return nullptr;
}

bool MiniEscapeList::CheckNewMiniEscapeOnList() {
    // While the game is closed, no stage is checked or changed.
    return !User().IsCloseMiniEscapeGame() && GetNewMiniEscape();
}

void MiniEscapeList::GetCanPlayMiniEscape(std::vector<MiniEscapeInfo*>& out) {
    const LevelInfo* reached = PlayerLists::GetLevelList()->GetCurProgressLevel();
    if (!reached || User().IsCloseMiniEscapeGame()) return;
    for (const auto& [id, stage] : stages_)
        if (stage->CheckOffered(*reached)) out.push_back(stage.get());
}

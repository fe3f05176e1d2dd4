/*
 * Works out what the player can play in a minigame from one counter, which is also the index of
 * the next level in the chapter. Map and chapter are looked up from the table row on each call,
 * and the checks build on them. Main levels can block the player twice: one guards the whole
 * minigame, others guard the steps between its levels.
 */
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticMinigameTbl.h"
#include "Shared/Tools/RecordFields.h"

namespace {

LevelInfo* MainLevel(int id) { return PlayerLists::GetLevelList()->level(id); }

}  // namespace

int MinigameInfo::GetMinigameID() const { return row_->id(); }
// Serves both reading and writing, so the order here is the stored format. The reserved number is
// carried along to keep its place in the row.
void MinigameInfo::Fields(RecordFields& fields) { fields.Int(progress_).Int(reserved_); }

MapInfo* MinigameInfo::GetMap() const {
    // The sub type is a map id just for games of this kind. Others have no map, hence no chapter
    // or current level.
    return row_->is_map_id_game() ? PlayerLists::GetMapList()->map(row_->sub_type()) : nullptr;
}

ChapterInfo* MinigameInfo::GetChapter() const {
    const MapInfo* map = GetMap();
    return map && map->GetChapterSize() > 0 ? map->GetChapter(0) : nullptr;
}

void MinigameInfo::CheckChapterLevelsInfo() {
    const ChapterInfo* chapter = GetChapter();
    if (!chapter) return;
    for (int index = 0; index < chapter->GetLevelSize(); ++index)
        if (LevelInfo* level = chapter->GetLevel(index)) level->progress = LevelState::kOpen;
    PlayerLists::GetLevelList()->SaveLeveslInfo();
}

void MinigameInfo::AddProgress(int levels) {
    // Keeps this call from moving the count back, and saves nothing when nothing was passed.
    if (levels <= 0) return;
    progress_ += levels;
    PlayerLists::GetMinigameList()->SaveMinigames();
}

LevelInfo* MinigameInfo::GetCurLevel() const {
    const ChapterInfo* chapter = GetChapter();
    // With 5 levels, a progress of 4 gives the last level and 5 gives null.
    return chapter && !IsComplete() ? chapter->GetLevel(progress_) : nullptr;
}

bool MinigameInfo::IsComplete() const {
    const ChapterInfo* chapter = GetChapter();
    // A minigame without a chapter doesn't count as complete.
    return chapter && progress_ >= chapter->GetLevelSize();
}

bool MinigameInfo::IsOpen() const { return row_->is_open(); }

bool MinigameInfo::CheckProgressLevelLimit() const {
    const LevelInfo* limit = MainLevel(row_->progress_level_limit());
    // An id that matches no level locks nothing.
    return limit && !limit->IsLevelOncePass();
}

int MinigameInfo::NextLimitId() const {
    const LevelInfo* level = CanPlayMinigame() ? GetCurLevel() : nullptr;
    // A negative index is raised to 0, so the first limit applies.
    return level ? row_->main_level_limits_id(std::max(row_->objective_pre_index(level->id()), 0)) : 0;
}

bool MinigameInfo::CanPlayLevels() const {
    if (!CanPlayMinigame() || !GetCurLevel()) return false;
    const LevelInfo* limit = MainLevel(NextLimitId());
    // An id of 0 or less means no limit. A positive id without a level blocks play, though
    // GetNextLimitLevelInfo returns null for it.
    return NextLimitId() <= 0 || (limit && limit->IsLevelOncePass());
}

LevelInfo* MinigameInfo::GetNextLimitLevelInfo() const {
    LevelInfo* limit = MainLevel(NextLimitId());
    return limit && !limit->IsLevelOncePass() ? limit : nullptr;
}

const StaticRes* MinigameInfo::GetIconRes() const { return FindRes(row_->icon_id()); }
std::string MinigameInfo::GetMinigameName() const { return Texts().str(row_->minigame_string_id()); }

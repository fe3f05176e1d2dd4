#include "Implementary/Screen/Menu/Activity/EventLevel.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"

void GoToEventLevel(bool from_first, bool counts_any) {
    if (IsChapterShown()) return;
    MapList& cities = *PlayerLists::GetMapList();
    const MapInfo *city = cities.GetCurMap(), *newest = cities.GetCurProgressMap();
    const LevelInfo* ahead = newest && newest != city ? newest->GetCanGetKeyLevel(from_first) : nullptr;
    if (ahead && !counts_any && city && !city->GetCanGetKeyLevel(from_first))
        return Runtime().GoChapterPlace(ahead->GetChapterInfo(), 0, RuntimeInfo::kKeyLevel);
    if (Runtime().FindChapterLevelKey(from_first, true)) return;
    const LevelInfo* level = city ? city->GetCanPlayLevel() : nullptr;
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    if (!chapter || !HaveChapterOrFetch(*chapter, Fetch::Quietly)) return;
    Runtime().SelectLevel(level);
    OpenChapter(Runtime().select_chapter_id_, Runtime().enter_level_id_);
}

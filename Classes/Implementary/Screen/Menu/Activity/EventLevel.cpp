#include "Implementary/Screen/Menu/Activity/EventLevel.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"

namespace {

// The chapter of `city` with a new level, or with a chest that locks the next ones.
ChapterInfo* ChapterAhead(const MapInfo& city, bool from_first) {
    if (const LevelInfo* level = city.GetCanGetKeyLevel(from_first)) return level->GetChapterInfo();
    ChapterInfo* chapter = city.GetCurProgressChapter();
    const bool has_chest =
        chapter && chapter->is_open && (chapter->CheckChapterLevelsOpen() || chapter->CanGetReward());
    return has_chest ? chapter : nullptr;
}

}  // namespace

void GoToEventLevel(bool from_first, bool counts_any) {
    if (IsChapterShown()) return OpenWaitingChest();
    MapList& cities = *PlayerLists::GetMapList();
    const MapInfo *city = cities.GetCurMap(), *newest = cities.GetCurProgressMap();
    if (!counts_any && city && !ChapterAhead(*city, from_first)) {
        const bool is_elsewhere = newest && newest != city;
        ChapterInfo* ahead = is_elsewhere ? ChapterAhead(*newest, from_first) : nullptr;
        if (!ahead && OfferNextRestaurant()) return;
        if (!ahead && is_elsewhere) ahead = newest->GetCanOpenChapter();
        const MapInfo* next = newest ? newest->GetNextMap() : nullptr;
        // The bus to the next city waits in the newest one.
        if (!ahead && next && next->CanOpen()) ahead = newest->GetCurProgressChapter();
        if (ahead) return Runtime().GoChapterPlace(ahead, 0, RuntimeInfo::kKeyLevel);
    }
    const LevelInfo* level = city ? city->GetCanPlayLevel() : nullptr;
    // If no level has a key left to win, FindChapterLevelKey would open the selected restaurant.
    const bool has_keys = !level || ChapterAhead(*city, from_first);
    if (has_keys && Runtime().FindChapterLevelKey(from_first, true)) return OpenWaitingChest();
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    if (!chapter || !HaveChapterOrFetch(*chapter, Fetch::Asking)) return;
    Runtime().SelectLevel(level);
    OpenChapter(Runtime().select_chapter_id_, Runtime().enter_level_id_);
}

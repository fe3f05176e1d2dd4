/*
 * Answers which chapters a city has and which main city comes before another, and chooses the map
 * file for the player. Cities store only the link to the next one, so MainMapBefore searches the
 * rows for the city that points at a given id. The two public lookups repeat that step backwards
 * until they meet an open city.
 */
#include "Implementary/Data/Static/Level/StaticMapTbl.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"

SHARED_TABLE(StaticMapTbl)

std::string StaticMap::open_date_start() const { return EntryOr0(open_tips_, 0); }
std::string StaticMap::open_date_end() const { return EntryOr0(open_tips_, 1); }
int StaticMap::chapter_id(int index) const { return EntryAt(chapter_ids_, index, "chapter_id"); }
int StaticMap::ani_id(int index) const { return EntryAt(ani_ids_, index, "ani_id"); }

int StaticMap::chapter_index(int chapter_id) const {
    // If an id is listed twice, the first position counts.
    const auto found = std::find(chapter_ids_.begin(), chapter_ids_.end(), chapter_id);
    return found == chapter_ids_.end() ? -1 : static_cast<int>(found - chapter_ids_.begin());
}

// Searches from the end and passes over chapters that are closed or not in the chapter table.
int StaticMap::last_chapter_id() const {
    for (auto id = chapter_ids_.rbegin(); id != chapter_ids_.rend(); ++id) {
        const StaticChapter* chapter = StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(*id);
        if (chapter && chapter->is_open()) return *id;
    }
    return 0;
}

std::string StaticMapTbl::ModifyFile(const std::string&) const {
    // The China channel is checked first, so its players get its file whatever version they began
    // with.
    if (TableWorld::Get().IsChinaChannel()) return "data/map_tbl_china.json";
    constexpr int kNewMapVersion = 177;  // who began with this version or later has the first city's new map
    return TableWorld::Get().IsNewUserForVersion(kNewMapVersion) ? "data/map_tbl_new4.json" : "";
}

bool StaticMapTbl::IsHasMainChapterId(int chapter_id) const {
    return std::any_of(rows().begin(), rows().end(), [&](const auto& entry) {
        return entry.second->is_main_map() && entry.second->exsit_chapter_id(chapter_id);
    });
}

// With 0 it finds the end of the chain, as the last main city has no next one.
const StaticMap* StaticMapTbl::MainMapBefore(int map_id) const {
    for (const auto& [id, map] : rows())
        if (map->is_main_map() && map->next_map_id() == map_id) return map;
    return nullptr;
}

// With cities 1, 2, 3 in a row and 3 closed, the search goes on before 3 and returns 2 if that is
// open, otherwise 1.
const StaticMap* StaticMapTbl::static_last_main_map() const {
    const StaticMap* last = MainMapBefore(0);
    return !last || last->is_open() ? last : static_main_map_for_next(last->id());
}

const StaticMap* StaticMapTbl::static_main_map_for_next(int map_id) const {
    const StaticMap* map = MainMapBefore(map_id);
    // An override may make the cities follow each other in a ring: stop after as many steps as rows.
    for (int steps = 0; map && !map->is_open(); ++steps)
        map = steps < size() ? MainMapBefore(map->id()) : nullptr;
    return map;
}

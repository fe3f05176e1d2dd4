/*
 * Keeps one MapInfo for each row of the city table and works out where the player stands among
 * them. Initialize builds the objects first and then lays the stored values over them. Questions
 * about the player's way go through MainMaps, which lists cities in ID order. GetCurMap decides
 * which city is shown, and GoMap changes it. Lookups hand out plain pointers, or null, while the
 * list keeps the objects.
 */
#include "Implementary/Data/Dynamic/Level/MapList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Ids.h"
#include "Core/Logger.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

REGISTER_BUILT(MapList)

void MapList::Initialize() {
    if (is_initialized_) return;
    Clear();
    for (const auto& [id, row] : StaticMapTbl::SharedStaticMapTbl()->static_maps())
        maps_.emplace_hint(maps_.end(), id, Make<MapInfo>(row.get()));
    // Set before ReadMapInfo, because that may call SaveMapInfo to rewrite an old save, and
    // SaveMapInfo does nothing while this is false.
    is_initialized_ = true;
    ReadMapInfo();
    Logger::Dev("MapList", "Initialize");
}

void MapList::Clear() {
    maps_.clear();
    cur_map_id_ = 0;
    is_initialized_ = false;
    Logger::Dev("MapList", "Clear");
}

void MapList::Tick(float dt) {
    for (const auto& [id, map] : maps_) map->Tick(dt);
}

void MapList::CheckMapVersion() {
    constexpr EConfigTblID kMapTable = 28;
    UserInfo::SharedUserInfo()->ReadUsrStartVersionNumber();
    StaticMapTbl& table = *StaticMapTbl::SharedStaticMapTbl();
    table.Load(BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->ConfigFile(kMapTable));
    for (const auto& [id, row] : table.static_maps()) {
        // A known city keeps its MapInfo object, so pointers held elsewhere stay valid; a new row
        // gets an object without stored values. Cities whose row has left the table stay in
        // `maps_`.
        if (MapInfo* known = map(id))
            known->ReloadStaticMap(row.get());
        else
            maps_[id] = Make<MapInfo>(row.get());
    }
}

// --- Cities

MapInfo* MapList::map(int id) const {
    const auto at = maps_.find(id);
    return at == maps_.end() ? nullptr : at->second.get();
}

std::vector<MapInfo*> MapList::MainMaps(bool open_only) const {
    std::vector<MapInfo*> main;
    for (const auto& [id, map] : maps_)
        if (map->static_map()->is_main_map() && (map->is_open || !open_only)) main.push_back(map.get());
    return main;
}

// Searches closed main cities too, but skips those that are coming soon, and returns 0 if none has
// the chapter. GetMapForChapterID searches all cities without these limits.
int MapList::GetMapIdByChapterId(int chapter) const {
    for (const MapInfo* map : MainMaps(false))
        if (!map->IsComingSoon() && map->GetChapterIndex(chapter) >= 0) return map->id();
    return 0;
}

MapInfo* MapList::GetMapForChapterID(int chapter) const {
    for (const auto& [id, map] : maps_)
        if (map->GetChapterIndex(chapter) >= 0) return map.get();
    return nullptr;
}

// --- The city shown

MapInfo* MapList::GetCurMap() {
    // Until a city is set, this is worked out anew on each call, so it moves along with the
    // player's progress.
    MapInfo* shown = cur_map_id_ == 0 ? GetCurProgressMap() : map(cur_map_id_);
    if (shown && shown->CheckMapCsbFileIsExist(true)) return shown;
    // The fallback to city 1 is remembered: later calls begin there until GoMap picks another
    // city. The result is still null if there is no city 1.
    cur_map_id_ = 1;
    return map(1);
}

void MapList::GoCurMap() {
    if (const MapInfo* shown = GetCurMap()) GoMap(shown->id());
}

void MapList::GoMap(int id) {
    MapInfo* next = map(id);
    if (!next) return;
    cur_map_id_ = id;
    next->EnterMap();
    PlayerLists::GetLevelList()->cur_map_id = id;
}

bool MapList::IsInCurMap(const MapInfo* map) {
    const MapInfo* shown = GetCurMap();
    if (!map) map = GetLastMap();
    return shown && map && shown->id() == map->id();
}

// --- The player's way through the cities

MapInfo* MapList::GetCurProgressMap() const {
    // The first open main city with keys missing is the answer. With city 1 complete and city 2
    // not, the loop stops at 2; if both are complete and no more are open, `last` is 2 as well.
    MapInfo* last = nullptr;
    for (MapInfo* map : MainMaps()) {
        if (map->IsComingSoon()) continue;
        last = map;
        if (!map->IsAllKeysGot()) break;
    }
    return last;
}

int MapList::GetLastChapterId() const {
    const MapInfo* map = GetCurProgressMap();
    const ChapterInfo* chapter = map ? map->GetCurProgressChapter() : nullptr;
    return chapter ? chapter->id() : 0;
}

int MapList::GetLastLevelId() const {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(GetLastChapterId());
    const LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
    return level ? level->id() : 0;
}

int MapList::GetLastLevelGrade() const {
    const LevelInfo* level = PlayerLists::GetLevelList()->level(GetLastLevelId());
    // Progress counts one more than the grade, so 3 gives grade 2, and both 0 and 1 give 0.
    return level ? std::max(level->progress - 1, 0) : 0;
}

MapInfo* MapList::GetVersionLastMap() const {
    for (MapInfo* map : MainMaps())
        if (!map->HasNextMap()) return map;
    return GetLastMap();
}

MapInfo* MapList::GetLastMap() const {
    const std::vector<MapInfo*> open = MainMaps();
    return open.empty() ? nullptr : open.back();
}

MapInfo* MapList::GetLastMapWithChapter() const {
    MapInfo* last = nullptr;
    for (MapInfo* map : MainMaps())
        for (int i = 0; i < map->GetChapterSize(); ++i)
            if (const ChapterInfo* chapter = map->GetChapter(i); chapter && chapter->is_open) last = map;
    return last;
}

MapInfo* MapList::GetPreMap(int id) const {
    for (MapInfo* map : MainMaps(false))
        if (map->static_map()->next_map_id() == id) return map;
    return nullptr;
}

MapInfo* MapList::GetNextMap(int id) const {
    const MapInfo* from = map(id);
    return from && from->static_map()->is_main_map() && from->HasNextMap()
               ? map(from->static_map()->next_map_id())
               : nullptr;
}

ChapterInfo* MapList::GetLastChapter() const {
    ChapterInfo* last = nullptr;
    for (const MapInfo* map : MainMaps())
        for (int i = 0; i < map->GetChapterSize(); ++i)
            if (ChapterInfo* chapter = map->GetChapter(i); chapter && chapter->is_open) last = chapter;
    return last;
}

ChapterInfo* MapList::GetMaxChapter() const {
    ChapterInfo* last = nullptr;
    // Closed cities count here, unlike in GetLastChapter; a city without a last chapter leaves the
    // previous find in place.
    for (const MapInfo* map : MainMaps(false))
        if (ChapterInfo* chapter = map->GetLastChapter()) last = chapter;
    return last;
}

// --- Keys

void MapList::CheckMapKeys() {
    for (MapInfo* map : MainMaps(false)) map->CheckCurKeys();
}

bool MapList::IsAllKeysGot() const {
    const std::vector<MapInfo*> open = MainMaps();
    // With no open city this is true, as std::all_of is for an empty range. Cities coming soon
    // can't hold it back.
    return std::all_of(open.begin(), open.end(),
                       [](const MapInfo* map) { return map->IsComingSoon() || map->IsAllKeysGot(); });
}

bool MapList::IsAllExistMapKeysGot() const {
    const std::vector<MapInfo*> all = MainMaps(false);
    return std::all_of(all.begin(), all.end(),
                       [](const MapInfo* map) { return map->IsComingSoon() || map->IsAllKeysGot(); });
}

bool MapList::HasLeftKeys(int count) const {
    int left = 0;
    for (const auto& [id, map] : maps_) {
        if (map->is_open && map->static_map()->is_main_map()) left += map->GetLeftKeys();
        // Checked inside the loop to stop as soon as there are enough; a `count` of 0 is thus met
        // by the first city, but not by an empty list.
        if (left >= count) return true;
    }
    return false;
}

// --- Mini chapters

MapInfo* MapList::GetOneMiniMap() const {
    for (const auto& [id, map] : maps_)
        if (map->static_map()->is_mini_map()) return map.get();
    return nullptr;
}

ChapterInfo* MapList::GetNewMiniChapter() const {
    for (const auto& [id, map] : maps_) {
        if (!map->static_map()->is_mini_map()) continue;
        // Has to come before the `is_open` test, as it may open the city. The first open mini map
        // decides alone, even if it returns no chapter.
        map->OpenMap(false);
        if (map->is_open) return map->GetNewMiniChapter();
    }
    return nullptr;
}

bool MapList::HasPassedMiniChapter() const {
    return std::any_of(maps_.begin(), maps_.end(), [](const auto& entry) {
        const MapInfo& map = *entry.second;
        return map.is_open && map.static_map()->is_mini_map() && map.HasPassedMiniChapter();
    });
}

// --- Levels of a kind

LevelInfo* MapList::FindLevel(const MapInfo* first, Find find, Others others) const {
    // With cities 1, 2 and 3 open and `first` being 2, First asks 2 and then 1, All asks 2, 1, 3,
    // and AllFromLast asks 2, 3, 1, each until a level is found. `first` may be null, and is taken
    // out of `rest` so that it isn't asked twice.
    LevelInfo* level = first ? (first->*find)() : nullptr;
    std::vector<MapInfo*> rest = MainMaps();
    std::erase(rest, first);
    if (others == Others::AllFromLast) std::reverse(rest.begin(), rest.end());
    for (const MapInfo* map : rest) {
        if (level) break;
        level = (map->*find)();
        if (others == Others::First) break;
    }
    return level;
}

LevelInfo* MapList::GetLastDishLevel() {
    return FindLevel(GetCurMap(), &MapInfo::GetLastDishLevel, Others::First);
}
LevelInfo* MapList::GetLastLoveLevel() {
    return FindLevel(GetCurMap(), &MapInfo::GetLastLoveLevel, Others::First);
}
LevelInfo* MapList::GetLastBlueLevel() {
    return FindLevel(GetCurMap(), &MapInfo::GetLastBlueLevel, Others::All);
}
LevelInfo* MapList::GetLastPlayLevel(int id) const {
    return FindLevel(map(id), &MapInfo::GetLastPlayLevel, Others::All);
}
LevelInfo* MapList::GetLastReplayLevel(int id) const {
    return FindLevel(map(id), &MapInfo::GetLastReplayLevel, Others::First);
}
LevelInfo* MapList::GetLastHardLevel(int id) const {
    return FindLevel(map(id), &MapInfo::GetLastHardLevel, Others::AllFromLast);
}

bool MapList::IsAllMachineUpGrade() const {
    const MapInfo* last = GetLastMap();
    return last && last->IsAllMachineUpGrade();
}

bool MapList::IsAllBaseFoodUpGrade() const {
    const MapInfo* last = GetLastMap();
    return last && last->IsAllBaseFoodUpGrade();
}

// --- Achievements and coins

bool MapList::CheckMapsAchievement() {
    bool changed = false;
    // `|=` evaluates its right side even when `changed` is already true, so each open city gets
    // its check.
    for (const auto& [id, map] : maps_) changed |= map->is_open && map->CheckMapAchievement();
    return changed;
}

// Restores a player's coins: at least `coin` in the city that they have reached, and `kEnough` in every other
// open city.
void MapList::ForceSetUserMapCoin(int coin) {
    constexpr int kEnough = 5000;
    MapInfo* progress = GetCurProgressMap();
    bool changed = false;
    for (MapInfo* map : MainMaps()) {
        // Balances are only raised: with `coin` 800, the reached city goes from 300 to 800, and
        // another from 1200 to 5000, while one with 6000 stays as it is.
        const int least = map == progress ? coin : kEnough;
        if (map->coin >= least) continue;
        map->coin = least;
        changed = true;
    }
    if (changed) SaveMapInfo();
    // The wallet may show another amount than the city's.
    if (MapInfo* shown = GetCurMap()) shown->EnterMap();
}

// All cities as the player has them.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"

struct RecordSnapshot;

class MapList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    void Tick(float dt) override;
    void CheckMapVersion();  // reads the table of cities again: it may have changed

    // --- Cities, by their IDs
    MapInfo* map(int id) const;
    const std::map<int, Ref<MapInfo>>& maps() const { return maps_; }
    int Size() const { return static_cast<int>(maps_.size()); }
    int MainMapSize() const { return static_cast<int>(MainMaps(false).size()); }
    int GetMapIdByChapterId(int chapter) const;
    MapInfo* GetMapForChapterID(int chapter) const;

    // --- The city shown
    MapInfo* GetCurMap();
    void GoCurMap();
    void GoMap(int id);
    bool IsInCurMap(const MapInfo* map);  // null: the last open city

    // --- The player's way through the cities
    MapInfo* GetCurProgressMap() const;
    int GetLastChapterId() const;
    int GetLastLevelId() const;
    int GetLastLevelGrade() const;
    MapInfo* GetVersionLastMap() const;
    MapInfo* GetLastMap() const;
    MapInfo* GetLastMapWithChapter() const;
    MapInfo* GetPreMap(int id) const;
    MapInfo* GetNextMap(int id) const;
    ChapterInfo* GetLastChapter() const;  // the last open chapter
    ChapterInfo* GetMaxChapter() const;   // the last chapter that isn't "coming soon"
    bool IsLastProgressChapter() const { return GetLastChapter() == GetMaxChapter(); }

    // --- Keys
    void CheckMapKeys();
    bool IsAllKeysGot() const;
    bool IsAllExistMapKeysGot() const;
    bool HasLeftKeys(int count) const;

    // --- Mini chapters. The game offers none of them at present.
    MapInfo* GetOneMiniMap() const;
    bool CheckNewMiniChapter() const { return false; }
    ChapterInfo* GetNewMiniChapter() const;
    void GetCanPlayMiniChapters(std::vector<ChapterInfo*>&) const {}
    int GetCanPlayMiniChaptersNum() const { return 0; }
    bool HasPassedMiniChapter() const;

    // --- The last level of a kind in the city shown, or in `map`, or else in another city
    LevelInfo* GetLastDishLevel();
    LevelInfo* GetLastLoveLevel();
    LevelInfo* GetLastBlueLevel();
    LevelInfo* GetLastPlayLevel(int map) const;
    LevelInfo* GetLastReplayLevel(int map) const;
    LevelInfo* GetLastHardLevel(int map) const;
    // Despite the names, these are true while something can be upgraded in the last open city.
    bool IsAllMachineUpGrade() const;
    bool IsAllBaseFoodUpGrade() const;

    bool CheckMapsAchievement();
    void ForceSetUserMapCoin(int coin);

    // --- Records. Every change is saved at once.
    void ReadMapInfo();
    void SaveMapInfo();
    bool CheckMapInfoNeedDiscover(const std::string& cloud) const;  // true: `cloud` is ahead of this save
    void GetCurMapSnapshot(RecordSnapshot& snapshot, const std::string& maps) const;

private:
    std::vector<MapInfo*> MainMaps(bool open_only = true) const;
    enum class Others { First, All, AllFromLast };
    using Find = LevelInfo* (MapInfo::*)() const;
    LevelInfo* FindLevel(const MapInfo* first, Find find, Others others) const;

    std::map<int, Ref<MapInfo>> maps_;
    int cur_map_id_ = 0;  // the city entered last; 0: none yet
    bool is_initialized_ = false;
};

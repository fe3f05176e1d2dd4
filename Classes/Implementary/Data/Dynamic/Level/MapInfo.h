// The player's state of one city: its keys, its own coins, and the way through its chapters. MapList owns one
// for each row of the map table.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "engine/base/Object.h"

class ChapterInfo;
class ChapterWorkInfo;
class LevelInfo;
class RecordFields;
class StaticRes;

struct MapState {
    int keys = 0;
    bool is_open = false;
    std::string hard_level_date;   // when a hard level was played last; empty: no pause now
    float hard_level_seconds = 0;  // until hard levels may be entered again
    int enter_chapter_id = 0;      // the last entered chapter's number on the map
    int coin = 0;
    bool is_lock_info_pending = true;  // the player hasn't seen yet what opens the city
};

class MapInfo : public Object, public MapState {
public:
    explicit MapInfo(const StaticMap* row);
    const StaticMap* static_map() const { return static_map_.get(); }
    void ReloadStaticMap(const StaticMap* row) { static_map_ = row; }
    int id() const { return static_map_->id(); }
    void Tick(float dt);
    bool Read(RecordFields& fields, bool& has_coin);  // true: the record must be written again
    void Write(RecordFields& fields) const;

    // --- Chapters
    int GetChapterSize() const { return static_map_->chapter_size(); }
    int GetChapterIndex(int chapter) const { return static_map_->chapter_index(chapter); }
    ChapterInfo* GetChapter(int index) const;
    ChapterInfo* GetChapterForChapterID(int chapter_id) const;
    ChapterInfo* GetChapterForClsID(int chapter) const { return GetChapter(GetChapterIndex(chapter)); }
    int GetChapterClsIDFromChapterID(int chapter_id) const;
    ChapterInfo* GetLastChapter() const;
    ChapterInfo* GetNextLockChapter() const;
    ChapterInfo* GetNextOpenChapter() const;
    ChapterInfo* GetCanPlayChapter() const;
    ChapterInfo* GetCanOpenChapter() const;
    ChapterInfo* GetCurProgressChapter() const;
    ChapterInfo* GetCurChapter() const;
    ChapterInfo* GetNextChapter(const ChapterInfo* chapter) const;
    void EnterChapter(int chapter_id);

    // --- Keys
    int GetAllKeysNum() const;
    bool IsAllKeysGot() const { return is_open && keys >= GetAllKeysNum(); }
    int GetLeftKeys() const { return GetAllKeysNum() - keys; }
    std::string GetCurKeyStr() const { return std::to_string(keys); }
    std::string GetOpenLimitKeysStr() const { return std::to_string(static_map_->open_limit()); }
    LevelInfo* GetCanGetKeyLevel(bool from_first) const;
    void CheckCurKeys(int = 0);  // counts the keys anew
    void AddKey();
    void PassChapterProgress();  // call it when levels were passed by force

    // --- Stars, passes and works
    int GetMapCurStars() const;
    bool IsAllChapterPass(int grade) const;
    bool IsAllChapterRewardGet() const;
    bool IsLastChapterOpen() const;
    int GetAllChapterPassNum(int grade) const;
    int GetAllChapterPassNumMax() const;
    int GetAllChapterPassNumPercent(int grade) const;
    std::string GetAllChapterPassNumStr(int grade) const;
    bool IsComplete() const;  // no restaurant is still to come, as the city's achievement requires
    bool IsAllChapterAchivementFulfil(int grade) const;  // restaurants still to come don't count
    int GetAllChapterPassNumGrade() const;
    ChapterWorkInfo* GetMapChapterWorkInfo() const;
    bool CheckMapAchievement();

    // --- Opening and content
    bool IsComingSoon() const { return !static_map_->is_open(); }
    bool IsConditionFulfil() const;
    bool CanOpen() const { return !is_open && IsConditionFulfil(); }
    bool OpenMap(bool save);
    MapInfo* GetPreMap() const;
    MapInfo* GetNextMap() const;
    bool HasNextMap() const { return static_map_->next_map_id() != 0; }
    bool IsNextMapNear() const;  // the player has come so far that the next city is worth fetching
    bool CanDownload() const;
    std::string GetMapOpenTips() const;
    bool CheckMapCsbFileIsExist(bool need_bundles) const;
    bool bundle_installed = false;  // true: all bundles of the city are there; set by ZRHotUpdaterController
    std::string GetMapName() const;
    const StaticRes* GetMapIcon() const;
    const StaticRes* GetMapCoinIcon() const;

    // --- Coins. The wallet shows those of the city entered last.
    void EnterMap();
    int GetMapCoin() const { return coin; }
    void ResetMapCoin(int coins);  // despite its name, adds `coins`, unless this city is shown
    void ForceSetMapCoin(int coins);

    // --- Playing a hard level closes the city's hard levels for a while.
    void PlayHardLevel();
    bool IsHardLevelCoollingDown() const { return !hard_level_date.empty(); }
    bool CanHardLevelEnter(const ChapterInfo* chapter) const;
    void HardLevelCoollongDownFulfil(bool save);
    bool ReadHardLevelCoollingDown(const std::string& start);  // true: the record must be written again
    std::string GetHardLevelCoollingDownStr() const;
    float GetHardLevelCoollingDownUpdateDelta() const;  // seconds until GetHardLevelCoollingDownStr changes
    static int GetResetHardLevelCoollingDownGem();
    static std::string GetHardLevelResetCoollingDownCostStr();
    static std::string GetHardLevelResetCoollingDownCostTips();

    // --- Levels of its open chapters
    LevelInfo* GetCanPlayLevel() const;
    LevelInfo* GetNewPlayLevel() const;
    LevelInfo* GetLastDishLevel() const;
    LevelInfo* GetLastBlueLevel() const;
    LevelInfo* GetLastLoveLevel() const;
    LevelInfo* GetLastPlayLevel() const;
    LevelInfo* GetLastReplayLevel() const;
    LevelInfo* GetLastHardLevel() const;
    bool HasReplayLevel() const { return GetReplayLevelNum() > 0; }
    int GetReplayLevelNum() const;
    // Despite the names, these are true while something can be upgraded.
    bool IsAllMachineUpGrade() const;
    bool IsAllBaseFoodUpGrade() const;
    ChapterInfo* GetNewMiniChapter() const;
    void GetCanPlayMapMiniChapters(std::vector<ChapterInfo*>& out) const;
    bool HasPassedMiniChapter() const;

private:
    static void Save();
    std::vector<ChapterInfo*> Chapters() const;
    std::vector<ChapterInfo*> OpenChapters() const;
    template <class Find>
    LevelInfo* FromLast(Find find) const;
    void PassDroppedChapter(int index);

    Ref<const StaticMap> static_map_;  // stays valid when the table is read anew
};

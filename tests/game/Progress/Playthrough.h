// A small world to play through: city 1 with chapter 1 (levels 1 to 3) and chapter 2 (levels 4 to 6), city 2
// without chapters. Three grades a level, a key in the first.
#pragma once

#include <rapidjson/document.h>

#include <functional>

#include "Core/RecordInterface.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "tests/game/Data/FakeTableWorld.h"

// Sets up tables, records and a fixed clock for each test, and takes them down again so that the
// next one starts afresh. Tests may replace tables with Maps(), Chapters(), Levels() and
// Constants() and records with Store(), and then call Start(), which rebuilds the lists from both.
// The lists, tables and records are shared singletons, so the helpers are static and just reach
// into them.
class Playthrough : public testing::Test {
protected:
    static constexpr ERecordId kHistory = 14, kChapters = 21, kLevels = 22, kMaps = 28, kPhotos = 80;

    Playthrough() {
        Clock::Get().Fix("2024-02-20 12:00:00");
        Settings::Get().Open(world_.Folder() + "/settings");
        // The IDs are those of the constants above, and the names are the keys in the settings
        // file. Storing into a record needs its row here.
        Read(*RecordTbl::SharedRecordTbl(),
             R"([{"ID":14,"Name":"history","Type":3},{"ID":21,"Name":"chapters","Type":3},
                 {"ID":22,"Name":"levels","Type":3},{"ID":28,"Name":"maps","Type":3},
                 {"ID":30,"Name":"info","Type":3},{"ID":80,"Name":"photos","Type":3}])");
        // City 2 asks for 99 keys, while six levels with a key each give 6 at most, so it stays
        // closed unless a test opens it. Chapter 2 opens with the 3 keys of chapter 1.
        Maps(R"([{"ID":1,"ChapterIds":"{1,2}","NextMapID":2},{"ID":2,"OpenLimit":99}])");
        Chapters(R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{1,2,3}","OpenLevelsNum":"{3}",
                      "OpenLevelsLimit":"{0}"},
                     {"ID":2,"ChapterID":2,"MapID":1,"LevelIds":"{4,5,6}","OpenLevelsNum":"{3}",
                      "OpenLevelsLimit":"{0}","OpenLimit":3}])");
        Levels({{1, 3}, {2, 3}});
    }
    // What stays in a singleton would reach the next test. The settings are closed here because
    // their file lies in the folder of world_, which is destroyed after this body.
    ~Playthrough() override {
        BuildersDirector::PurgeBuildersDirector();
        GameRecordManager::PurgeGameRecordManager();
        Settings::Get().Close();
        RecordTbl::SharedRecordTbl()->Clear();
        ConstantTbl::SharedConstantTbl()->Clear();
        for (TableLoader* table : Tables()) table->Clear();
        *UserInfo::SharedUserInfo() = UserInfo();
        Clock::Get().Release();
    }
    static std::vector<TableLoader*> Tables() {
        return {StaticMapTbl::SharedStaticMapTbl(), StaticChapterTbl::SharedStaticChapterTbl(),
                StaticLevelTbl::SharedStaticLevelTbl()};
    }
    // The rows replace those of before instead of joining them. On a parse error the assertion
    // only leaves this function, with the table as it was, and the caller goes on.
    static void Read(TableLoader& table, const std::string& text) {
        rapidjson::Document json;
        json.Parse(text.c_str());
        ASSERT_FALSE(json.HasParseError()) << text;
        table.Clear();
        table.LoadTblFunc(json, false);
    }
    static void Maps(const char* rows) { Read(*StaticMapTbl::SharedStaticMapTbl(), rows); }
    static void Chapters(const char* rows) { Read(*StaticChapterTbl::SharedStaticChapterTbl(), rows); }
    static void Constants(const char* rows) { Read(*ConstantTbl::SharedConstantTbl(), rows); }

    // Fills the level table from pairs of a chapter and its number of levels; IDs run on across chapters.
    static void Levels(const std::vector<std::pair<int, int>>& chapters, const std::string& more = {}) {
        // For {{1,2},{5,3}}, IDs 1 and 2 go to chapter 1 and IDs 3 to 5 to chapter 5, while
        // LevelID starts at 1 in each. Lists such as GetKey have an entry per grade. The text in
        // `more` goes into every row and has to begin with a comma.
        std::string rows;
        int id = 0;
        for (const auto& [chapter, count] : chapters)
            for (int number = 1; number <= count; ++number)
                rows +=
                    (rows.empty() ? "" : ",") + std::string("{\"ID\":") + std::to_string(++id) +
                    ",\"ChapterID\":" + std::to_string(chapter) + ",\"LevelID\":" + std::to_string(number) +
                    R"(,"GetKey":"{1,0,0}","GetPhoto":"{0,0,0}","GetExp":"{5,8,12}","Incomes":"{30,40,50}",
                           "ReviveTimes":"{0,0,0}","ObjectiveType":"{1,1,1}","Objective":"{430,430,430}",
                           "ConditionType":"{0,0,0}","FailedReference":"{9,9,9}")" +
                    more + "}";
        Read(*StaticLevelTbl::SharedStaticLevelTbl(), "[" + rows + "]");
    }

    // Rebuilds the lists from their records, as a restart does.
    void Start() {
        // The launch sets this flag, too: no city waits for a pack.
        UserInfo::SharedUserInfo()->are_hot_contents_off_ = true;
        // All lists are emptied before the first is filled, so that none can pick up old rows from
        // another. The wallet isn't among them and needs its own Initialize().
        for (RuntimeList* list : Lists()) list->Clear();
        for (RuntimeList* list : Lists()) list->Initialize();
    }
    static std::vector<RuntimeList*> Lists() {
        return {PlayerLists::GetChapterList(), PlayerLists::GetMapList(), PlayerLists::GetLevelList()};
    }
    static GameRecordManager& Records() { return *GameRecordManager::SharedGameRecordManager(); }
    static std::string Stored(ERecordId id) { return Records().GetStringRecord(id); }
    // Changes the record alone; the lists notice at the next Start().
    static void Store(ERecordId id, const char* text) { Records().SetStringRecord(id, text); }

    static LevelInfo& Level(int id) { return *PlayerLists::GetLevelList()->level(id); }
    static ChapterInfo& Chapter(int id) { return *PlayerLists::GetChapterList()->chapter(id); }
    static MapInfo& Map(int id) { return *PlayerLists::GetMapList()->map(id); }
    static LevelList& Plays() { return *PlayerLists::GetLevelList(); }
    static std::vector<int> ProgressOf(std::vector<int> levels) {
        for (int& id : levels) id = Level(id).progress;
        return levels;
    }
    // Plays with an income of 0. The result of EnterLevel isn't checked, so the level should be
    // open.
    static void Pass(int level, int grade = 1) {
        Plays().EnterLevel(level, grade, true);
        Plays().PassLevel(level, grade, 0, true);
    }

    FakeTableWorld world_;
};

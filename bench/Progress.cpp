// Measures saving one level's result and loading all progress, for a player with 3,000 levels. Both in frames
// of 1/60 s; at most 0.1 and 5.
#include <rapidjson/document.h>

#include <cstdio>
#include <filesystem>

#include "Core/Logger.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "bench/Timing.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"

namespace {

// This makes 3,000 / 30 = 100 chapters, all of them on one map.
constexpr int kLevels = 3'000, kInChapter = 30;

// Takes rows that each begin with a comma: ",{a},{b}" loses the first one and becomes the array
// "[{a},{b}]". The text mustn't be empty, or substr(1) throws.
void Read(TableLoader& table, const std::string& rows) {
    rapidjson::Document json;
    json.Parse(("[" + rows.substr(1) + "]").c_str());
    table.LoadTblFunc(json, false);
}

// Fills the shared tables straight from text made here, without table files. Ids run on through
// the chapters: number 1 of chapter 2 is level (2 - 1) * 30 + 1 = 31, and number 30 of chapter 100
// is level 3,000, the one checked at the end.
void MakeWorld() {
    std::string levels, chapters, ids;
    for (int chapter = 1; chapter <= kLevels / kInChapter; ++chapter) {
        std::string level_ids;
        for (int number = 1; number <= kInChapter; ++number) {
            const std::string id = std::to_string((chapter - 1) * kInChapter + number);
            level_ids += "," + id;
            levels +=
                ",{\"ID\":" + id + ",\"ChapterID\":" + std::to_string(chapter) +
                ",\"LevelID\":" + std::to_string(number) +
                R"(,"GetKey":"{1,0,0}","GetExp":"{5,8,12}","Incomes":"{30,40,50}","ObjectiveType":"{1,1,1}"})";
        }
        const std::string id = std::to_string(chapter);
        ids += "," + id;
        chapters += ",{\"ID\":" + id + ",\"ChapterID\":" + id + ",\"MapID\":1,\"LevelIds\":\"{" +
                    level_ids.substr(1) + "}\",\"OpenLevelsNum\":\"{30}\",\"OpenLevelsLimit\":\"{0}\"}";
    }
    Read(*StaticMapTbl::SharedStaticMapTbl(), ",{\"ID\":1,\"ChapterIds\":\"{" + ids.substr(1) + "}\"}");
    Read(*StaticChapterTbl::SharedStaticChapterTbl(), chapters);
    Read(*StaticLevelTbl::SharedStaticLevelTbl(), levels);
}

// All three lists are cleared before the first is filled again, and the map's keys are checked
// only when all are filled. As it begins by clearing, it can be timed again and again.
void Load() {
    RuntimeList* const lists[] = {UserInfo::GetChapterList(), UserInfo::GetMapList(),
                                  UserInfo::GetLevelList()};
    for (RuntimeList* list : lists) list->Clear();
    for (RuntimeList* list : lists) list->Initialize();
    UserInfo::GetMapList()->CheckMapKeys();
}

}  // namespace

int main() {
    Logger::SetEnabled(false);
    Files::Get().SetRoot("build/content");
    const std::string folder = std::filesystem::temp_directory_path() / "larderfell-bench-progress";
    // Progress left by an interrupted run would otherwise be loaded along with that of this one.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Files::Get().SetWritablePath(folder + "/");
    if (!RecordTbl::SharedRecordTbl()->Load("data/record_tbl.json") ||
        !Settings::Get().Open(folder + "/settings"))
        return 1;
    // The key is set once, before the first load and save, so that everything below runs under the
    // same one.
    GameRecordManager::SharedGameRecordManager()->record_guard().SetCurrentXorKey("player");

    MakeWorld();
    Load();
    LevelList& levels = *UserInfo::GetLevelList();
    // Every level gets a result and every chapter is opened, then both lists are saved, so that
    // the timed loads have the progress of a far advanced player to read.
    for (const auto& [id, level] : levels.levels()) {
        level->progress = 2;
        level->best_income = 1000 + id;
        level->key_got = true;
    }
    for (const auto& [id, chapter] : UserInfo::GetChapterList()->chapters()) chapter->is_open = true;
    levels.SaveLeveslInfo();
    UserInfo::GetChapterList()->SaveChapterInfo();

    // Seconds times 60 gives frames: a load of 0.05 s counts as 3 frames.
    const double load = 60 * BestSecondsOf(20, Load);
    int level = 0;
    // The level goes up before each call, so the 200 rounds pass levels 1 to 200 once each. Each
    // raises its level's progress from 2 to 3, so no round repeats a result already saved.
    const double save = 60 * BestSecondsOf(200, [&] { levels.PassLevel(++level, 3, 5000, true); });
    // Level 3,000 wasn't passed in the timed rounds, so its 2 shows that the last load brought
    // back what was saved. Level 1 must show the 3 of the first timed save.
    const bool complete = levels.level(kLevels)->progress == 2 && levels.level(1)->progress == 3;
    Settings::Get().Close();
    std::filesystem::remove_all(folder);
    // The last number is the worse of the two shares of their limits. A save of 0.05 frames and a
    // load of 2 give max(0.5, 0.4) = 0.5, and anything up to 1 passes.
    std::printf("%d levels: a result saved in %.3f frames, all loaded in %.2f frames\n%.3f\n", kLevels, save,
                load, std::max(save / 0.1, load / 5));
    return complete && save <= 0.1 && load <= 5 ? 0 : 1;
}

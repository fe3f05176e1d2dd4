// Whole games of a player who never fails, with the title screen between plays.
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "tests/TempFolder.h"
#include "tests/game/Progress/Playthrough.h"

namespace {

// Plays games from the first level to the last by asking the lists what can be opened and played
// next. PlayToTheEnd() opens what it can, takes a level from NextLevel(), passes it and starts
// over until none is left. PassTheTitle() rebuilds the lists from the records, so a change that
// was never saved is lost there and shows up as a different end.
const auto& AllChapters() { return PlayerLists::GetChapterList()->chapters(); }

void PassTheTitle() {
    DataBuilder& data = *BuildersDirector::SharedBuildersDirector()->GetDataBuilder();
    data.ClearListInfo();
    data.InitializeGameList();
}

// Opens cities, chapters and levels as soon as the map and the chapter screens would.
void OpenWhatCanBeOpened() {
    // Cities come first because a chapter can't open in a closed city, and levels last because
    // they need an open chapter. An opened chapter must no longer be offered, or the loop below
    // wouldn't end.
    for (const auto& [id, city] : PlayerLists::GetMapList()->maps()) city->OpenMap(true);
    while (ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCanOpenChapter())
        chapter->OpenChapter(true);
    for (const auto& [id, chapter] : AllChapters()) {
        if (chapter->is_open && chapter->CheckChapterLevelsOpen()) chapter->OpenChapterLevels();
        // Asked of closed and unfinished chapters, too; GetReward has to decide itself whether one
        // is due.
        chapter->GetReward(false);
    }
}

LevelInfo* NextLevel() {
    for (const auto& [id, chapter] : AllChapters()) {
        if (!chapter->IsMainLineChapter() || !chapter->is_open) continue;
        if (LevelInfo* level = chapter->GetUnProgressMaxLevel()) return level;
    }
    return nullptr;
}

// Plays until no level is left, and returns the number of plays.
int PlayToTheEnd(const std::function<void()>& after_play = [] {}) {
    LevelList& levels = *PlayerLists::GetLevelList();
    int plays = 0;
    for (OpenWhatCanBeOpened(); LevelInfo* level = NextLevel(); OpenWhatCanBeOpened()) {
        // Read before the pass, which raises the progress. The level isn't used after
        // after_play(), which may rebuild the lists.
        const int id = level->id(), grade = level->next_progress();
        // A refused level would be offered again and again, so this ends the game with a number
        // that no test expects.
        if (levels.EnterLevel(id, grade, true) != level) return -1;
        levels.PassLevel(id, grade, 100 * grade, true);
        levels.ExitLevel();
        after_play();
        ++plays;
    }
    return plays;
}

TEST_F(Playthrough, TheTitleScreenBetweenPlaysChangesNothing) {
    Maps(R"([{"ID":1,"ChapterIds":"{1,2}","NextMapID":2},{"ID":2,"ChapterIds":"{3}","OpenLimit":9}])");
    Chapters(
        R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{1,2,3,4,5}","HardLevelID":6,
             "OpenLevelsNum":"{3,2}","OpenLevelsLimit":"{0,3}"},
            {"ID":2,"ChapterID":2,"MapID":1,"LevelIds":"{7,8,9,10}","OpenLimit":5,
             "OpenLevelsNum":"{2,2}","OpenLevelsLimit":"{5,7}"},
            {"ID":3,"ChapterID":3,"MapID":2,"LevelIds":"{11,12}","OpenLevelsNum":"{2}","OpenLevelsLimit":"{0}"}])");
    Levels({{1, 6}, {2, 4}, {3, 2}}, R"(,"LevelsFlowParams":"[{2,1}.{2,1}.{2,1}]")");
    // The ends are far away, so that a flow counted differently isn't hidden by stopping at one.
    Constants(R"([{"ID":29,"Type":0,"Value":1000},{"ID":30,"Type":0,"Value":-1000}])");
    std::vector<std::string> ends[2];
    for (const bool passes_title : {false, true}) {
        for (const ERecordId id : {kHistory, kChapters, kLevels, kMaps})
            Store(id, "");  // as for a new player
        PassTheTitle();
        EXPECT_FALSE(PlayerLists::GetChapterList()->GetCanOpenChapter())
            << "the third chapter's city is closed";
        // Eleven levels in three grades make 33. Level 6, the hard one, isn't offered by
        // NextLevel(). City 2 opens with the 9 keys of the other levels in city 1.
        EXPECT_EQ(passes_title ? PlayToTheEnd(PassTheTitle) : PlayToTheEnd(), 33);
        // Both runs end with a rebuild, so the first one is also compared by what its records
        // kept.
        PassTheTitle();
        PlayerLists::GetChapterList()->SaveChapterInfo();
        for (const ERecordId id : {kHistory, kChapters, kLevels, kMaps})
            ends[passes_title].push_back(Stored(id));
    }
    EXPECT_EQ(ends[0], ends[1]);
    EXPECT_EQ(Map(1).keys, 9);
    EXPECT_EQ(Map(2).keys, 2);
    EXPECT_TRUE(Chapter(1).IsHardLevelActive());
    EXPECT_EQ(Level(6).progress, LevelInfo::kOpen);
}

TEST(Content, CanBePlayedToItsEnd) {
    const TempFolder disk;
    Settings::Get().Open(disk / "settings");
    ConfigManager& tables = *ConfigManager::SharedConfigManager();
    tables.LoadConfig();
    tables.LoadGame(1);
    PassTheTitle();
    EXPECT_GT(PlayToTheEnd(), 0);
    for (const auto& [id, chapter] : AllChapters()) {
        // Chapters that are still to come and those off the main line aren't played, so nothing is
        // expected of them.
        if (!chapter->IsMainLineChapter() || chapter->IsComingSoon()) continue;
        EXPECT_TRUE(chapter->IsAllLevelPass(LevelInfo::kTopGrade)) << "chapter " << id;
        EXPECT_TRUE(chapter->is_reward_got) << "chapter " << id;
    }
    tables.Clear();
    BuildersDirector::PurgeBuildersDirector();
    Settings::Get().Close();
}

}  // namespace

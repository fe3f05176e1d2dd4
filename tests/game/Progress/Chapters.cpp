// Chapters and cities as the player opens them.
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "engine/base/Random.h"
#include "tests/game/Progress/Playthrough.h"

namespace {

// Sets the progress of the levels, from the first one on.
void Reach(const ChapterInfo& chapter, const std::vector<int>& progress) {
    // Levels beyond the end of the list keep the progress they had, also that from an earlier
    // call.
    for (size_t i = 0; i < progress.size(); ++i)
        chapter.GetLevel(static_cast<int>(i))->progress = progress[i];
}

TEST_F(Playthrough, ReadingForgetsNoChapterWhenOneWasLongUnplayed) {
    Constants(R"([{"ID":108,"Type":0,"Value":3}])");
    // The clock stands on day 50 of 2024, counted from zero. Chapter 1 was last dated on day 31
    // and is over the limit, so its thirteenth field turns 1 and its date becomes now. Chapter 2,
    // dated yesterday, must come through unchanged and not be lost along the way.
    Store(kChapters,
          "[{1,2,0,1,1,500,820,900,5,0,2,0,0,0,2024031090507}.{2,0,0,1,0,0,0,0,0,0,0,0,0,0,2024049080000}]");
    PlayerLists::GetChapterList()->Initialize();
    EXPECT_EQ(
        Stored(kChapters),
        "[{1,2,0,1,1,500,820,900,5,0,2,0,1,0,2024050120000}.{2,0,0,1,0,0,0,0,0,0,0,0,0,0,2024049080000}]");
}

TEST_F(Playthrough, ListsThatWereNotReadKeepTheRecords) {
    const std::vector<std::pair<ERecordId, const char*>> records{{kHistory, "{0,1,0,0,1,1,1,1,1}"},
                                                                 {kChapters, "[{1,1,0,1,0}]"},
                                                                 {kLevels, "[{1,1,0,0,350,1,0,0,0,0,1}]"},
                                                                 {kMaps, "[{1,1,0,,1,350,0}]"}};
    for (const auto& [id, text] : records) Store(id, text);
    // Empty lists stand for a game that hasn't read its save yet. CheckMapVersion fills the map
    // list with two maps but without their records, so a save at this point would replace real
    // progress with blanks.
    for (RuntimeList* list : Lists()) list->Clear();
    PlayerLists::GetMapList()->CheckMapVersion();  // as when the player chooses a save
    EXPECT_EQ(PlayerLists::GetMapList()->Size(), 2);
    Plays().SaveLeveslInfo();
    Plays().SaveLevelsGlobalInfo();
    PlayerLists::GetChapterList()->SaveChapterInfo();
    PlayerLists::GetMapList()->SaveMapInfo();
    for (const auto& [id, text] : records) EXPECT_EQ(Stored(id), text) << id;
}

TEST_F(Playthrough, ACityKeepsItsCoinsWhenTheListIsBuiltAnew) {
    Start();
    PlayerLists::GetMapList()->GoMap(1);
    EXPECT_EQ(Wallet().coin(), 100);
    // The restart builds new maps, so the wallet has to find the current city again. The 10 coins
    // must land on top of the stored 100 in city 1 and leave city 2 alone.
    Start();
    Wallet().AddCoin(10);
    EXPECT_EQ(Map(1).coin, 110);
    EXPECT_EQ(Map(2).coin, 100);
}

TEST_F(Playthrough, HardLevelsPauseForAnHourWhateverTheClockDoes) {
    Constants(R"([{"ID":25,"Type":0,"Value":3600}])");
    Start();
    Map(1).PlayHardLevel();
    // The level was played at 12:00, so 100 seconds later 3500 are left. Each later case goes on
    // from the one before. At 09:00 the clock is behind, and the pause starts over with 3600
    // instead of growing by three hours. At 10:00:01 that hour is over, and it stays over at
    // 12:30, though that is just half an hour after the play.
    for (const auto& [now, left] : {std::pair{"2024-02-20 12:01:40", 3500.f},
                                    {"2024-02-20 09:00:00", 3600.f},
                                    {"2024-02-20 10:00:01", 0.f},
                                    {"2024-02-20 12:30:00", 0.f}}) {
        Clock::Get().Fix(now);
        Start();
        EXPECT_EQ(Map(1).hard_level_seconds, left) << now;
        EXPECT_EQ(Map(1).IsHardLevelCoollingDown(), left > 0) << now;
    }
}

// Gives chapter 1 ten levels in groups of 3, 3 and 4 that open at 0, 3 and 6 keys, with replays
// granted after 3 and 6 levels at the top.
class Groups : public Playthrough {
protected:
    Groups() {
        Maps(R"([{"ID":1,"ChapterIds":"{1}"}])");
        Chapters(
            R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{1,2,3,4,5,6,7,8,9,10}","OpenLevelsNum":"{3,3,4}",
                      "OpenLevelsLimit":"{0,3,6}","ReplayGroupLevelsNum":"{3,6}"}])");
        Levels({{1, 10}});
        Start();
    }
};

TEST_F(Groups, OpenForKeysOnceTheOneBeforeIsPassed) {
    ChapterInfo& chapter = Chapter(1);
    for (const int level : {1, 2, 3}) Pass(level);
    EXPECT_EQ(Map(1).keys, 3);
    // With one key too few, opening must be refused and return 0 even when it is called without
    // the check.
    Map(1).keys = 2;
    EXPECT_FALSE(chapter.CheckChapterLevelsOpen());
    EXPECT_EQ(chapter.OpenChapterLevels(), 0);
    Map(1).keys = 3;
    EXPECT_TRUE(chapter.CheckChapterLevelsOpen());
    EXPECT_EQ(chapter.OpenChapterLevels(), 3);
    // The opened group starts with a playable level at 0, the levels behind it wait at -1, and -2
    // marks a group that is still closed. Keys are a total and aren't spent, so the three now
    // count towards the 6 of the next group.
    EXPECT_EQ(ProgressOf({4, 5, 6, 7}), (std::vector<int>{0, -1, -1, -2}));
    EXPECT_FALSE(chapter.CheckChapterLevelsOpen());
    EXPECT_EQ(chapter.GetChapterLevelsOpenLimitStr(), "2/6") << "the last key is still flying to its place";
}

TEST_F(Groups, TheProgressLevelIsTheFirstUnpassedOne) {
    // A level at 0 is preferred, even behind one at -1; without one it is the last level passed.
    // The third case sets just three levels, so level 4 still has its 0 from the second, and the
    // search must stop at the -2 before it.
    const std::vector<std::pair<std::vector<int>, int>> cases{
        {{3, 1, -1, -2}, 2}, {{3, 2, -1, 0, -2}, 4}, {{3, 2, -2}, 2}};
    for (const auto& [progress, number] : cases) {
        Reach(Chapter(1), progress);
        EXPECT_EQ(Chapter(1).GetProgressLevel()->GetLevelId(), number);
    }
}

TEST_F(Groups, LevelsAtTheTopAreOfferedOnceMore) {
    ChapterInfo& chapter = Chapter(1);
    // The replayed level is drawn at random, and a fixed seed makes the draw repeatable.
    Random::Get().Seed(5);
    std::vector<int> offered;
    for (int passed = 1; passed <= 8; ++passed) {
        Level(passed).progress = 3;
        chapter.CheckReplayLevels();
        offered.push_back(chapter.GetReplayLevelNum());
    }
    // The third level at the top brings the first replay and the sixth brings the second; those in
    // between add nothing.
    EXPECT_EQ(offered, (std::vector<int>{0, 0, 1, 1, 1, 2, 2, 2}));

    LevelInfo& level = *chapter.GetReplayLevel();
    EXPECT_TRUE(level.CanLevelPlay());
    Pass(level.id(), 3);
    EXPECT_FALSE(level.replay_mark);
    EXPECT_EQ(chapter.GetReplayLevelNum(), 2) << "another one takes its place";
}

TEST_F(Groups, ARecoveryTakesNothingAway) {
    Reach(Chapter(1), {3, 2, 1});
    // Levels 1 to 3 keep their higher progress, level 4 is raised to 1 and level 5 becomes
    // playable. The keys must agree with the four levels now passed.
    PlayerLists::GetChapterList()->ForcePassTilLevel(&Level(4), false);
    EXPECT_EQ(ProgressOf({1, 2, 3, 4, 5}), (std::vector<int>{3, 2, 1, 1, 0}));
    EXPECT_EQ(Map(1).keys, 4);
}

class Party : public Playthrough {
protected:
    Party() {
        Chapters(
            R"([{"ID":3000,"Type":1,"LevelIds":"{1,2,3,4,5}","OpenLevelsNum":"{3,2}","OpenLevelsLimit":"{0,0}"}])");
        Levels({{3000, 5}});
        Start();
    }
};

TEST_F(Party, PositionsAreLevelsAndAGiftAfterEachGroup) {
    const ChapterInfo& chapter = Chapter(3000);
    std::vector<int> levels, gifts;
    for (int position = 0; position < 8; ++position) {
        levels.push_back(chapter.GetPartyChapterLevelIndex(nullptr, position));
        gifts.push_back(chapter.GetPartyChapterGiftIndex(nullptr, position));
    }
    // The gift takes a position of its own, so the levels behind it shift by one: positions 4 and
    // 5 hold levels 3 and 4. Position 7 lies past the last gift and is neither. The call below
    // goes the other way, from level 4 to position 5.
    EXPECT_EQ(levels, (std::vector<int>{0, 1, 2, -1, 3, 4, -1, -1}));
    EXPECT_EQ(gifts, (std::vector<int>{-1, -1, -1, 0, -1, -1, 1, -1}));
    EXPECT_EQ(chapter.GetPartyChapterLevelProgressIndex(nullptr, 4), 5);
}

TEST_F(Party, PhotosGiveBetweenTheGroupsOfAPair) {
    Chapters(R"([{"ID":3000,"Type":1,"LevelIds":"{1,2,3,4,5,6,7,8,9,10,11,12,13,14,15}",
                  "OpenLevelsNum":"{5,5,5}","OpenLevelsLimit":"{0,0,0}"}])");
    Start();
    const ChapterInfo& chapter = Chapter(3000);
    // The photo spans two neighbouring groups with a gift between them. Levels 2 and 7 lie in
    // levels 1 to 10, with the gift at 5. Level 12 moves the span on by one group, so the gift is
    // at 10 and the place is 12 - 5 = 7. After the last level there is none, hence -1 for both.
    for (const auto& [level, gift, place] : {std::tuple{2, 5, 2}, {7, 5, 7}, {12, 10, 7}, {15, -1, -1}}) {
        EXPECT_EQ(chapter.GetSinglePhotoPartyGiftLevels(level), gift) << level;
        EXPECT_EQ(chapter.GetSinglePhotoPartyLevelsPercent(level), place) << level;
    }
    // The next gift comes after level 10, so 10 - 7 leaves 3.
    EXPECT_EQ(chapter.GetSinglePartyChapterGiftRemainingLevels(7), 3);
}

TEST_F(Party, LevelsAreAlwaysOpenAndNeverRise) {
    // No earlier level has been passed, so level 4 would be closed in an ordinary chapter. Passing
    // it sets the mark but leaves its progress at 0.
    EXPECT_TRUE(Plays().EnterLevel(4, 1, false));
    Plays().PassLevel(4, 1, 0, false);
    EXPECT_EQ(Level(4).progress, 0);
    EXPECT_TRUE(Level(4).new_grade_mark);
}

class Photo : public Playthrough {
protected:
    Photo() {
        Chapters(
            R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{1,2,3}","OpenLevelsNum":"{3}","OpenLevelsLimit":"{0}",
                      "PhotoResID":7,"PhotoSize":"{3,2}"}])");
    }
};

TEST_F(Photo, ChipsAreWonShownAndStored) {
    Start();
    ChapterInfo& chapter = Chapter(1);
    // The photo is 3 by 2, so it has six pieces and a seventh win must be refused.
    for (int won = 1; won <= 6; ++won) {
        EXPECT_TRUE(chapter.UnlockNextPhotoChip());
        EXPECT_EQ(chapter.GetPhotoUnlockChipsNum(), won);
    }
    EXPECT_FALSE(chapter.UnlockNextPhotoChip());
    EXPECT_TRUE(chapter.UnlockPhotoChipComplete(2, true));
    // The chapter id comes first, then six pieces, then the reward field. A piece is 1 once won
    // and 2 once shown; index 2 is the third piece.
    EXPECT_EQ(Stored(kPhotos), "[{1,1,1,2,1,1,1,0}]");
    EXPECT_TRUE(chapter.UnlockPhotoChipsComplete(false));
    Start();
    EXPECT_TRUE(Chapter(1).is_photo_complete());
}

TEST_F(Photo, ARewardStaysTakenWhenTheGridChanges) {
    // Three pieces are stored for a photo that now has six. The missing ones are filled with 0,
    // and the closing 3 must move to the end and not be read as a piece.
    Store(kPhotos, "[{1,2,2,1,3}]");
    Start();
    Chapter(1).UnlockPhotoChipsComplete(false);
    EXPECT_EQ(Stored(kPhotos), "[{1,2,2,2,0,0,0,3}]");
    Store(kPhotos, "[{1,2,2,2,2,2,1,1,0,0,5}]");  // stored when the photo had nine pieces
    Start();
    // Nine stored pieces are cut to six, the won one among them turns to 2, and the 5 still comes
    // from the end of the record.
    Chapter(1).UnlockPhotoChipsComplete(false);
    EXPECT_EQ(Stored(kPhotos), "[{1,2,2,2,2,2,2,5}]");
}

TEST_F(Playthrough, AnnouncedChaptersComeOnTheirDay) {
    // Whole days are counted whatever the hour: five from 10 March, and 31 + 29 + 15 = 75 from the
    // last day of 2023, as 2024 is a leap year. A day of the following year is past the date
    // although its month is earlier.
    for (const auto& [today, secs, can] : {std::tuple{"2024-03-10 08:00:00", 432000, false},
                                           {"2023-12-31 08:00:00", 75 * 86400, false},
                                           {"2024-03-15 08:00:00", 0, true},
                                           {"2025-01-02 08:00:00", 0, true}}) {
        Clock::Get().Fix(today);
        const ContentDate date("202403158012", 8012);
        EXPECT_EQ(date.DaysToGo() * 86400, secs) << today;
        EXPECT_EQ(date.HasCome(), can) << today;
    }
    // The clock is still past the date from the last case, so it is the differing number alone
    // that holds this content back.
    EXPECT_FALSE(ContentDate("202403158012", 8013).HasCome());
}

}  // namespace

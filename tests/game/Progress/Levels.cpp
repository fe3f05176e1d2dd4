// Levels as they are played, and what a restart keeps of them.
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "engine/base/Random.h"
#include "tests/game/Progress/Playthrough.h"

namespace {

// Plays levels through the level list and compares the state and the record texts that result.
// Tables and list records are prepared before Start(), which builds the lists from them. Entering,
// failing and passing go through Plays(), while Level(), Chapter() and Map() show the outcome. A
// record is a text of rows in braces, so a test can check what was saved as well as feed in an
// older save or one from the cloud.
TEST_F(Playthrough, ALevelIsEnteredFailedAndPassed) {
    Start();
    Plays().SaveLeveslInfo();
    // A row begins with the level's ID and its progress: 0 is open, -1 is locked. The levels of
    // the closed chapter 2 have no row.
    EXPECT_EQ(Stored(kLevels), "[{1,0,0,0,0,1,0,0,0,0,0}.{2,-1,0,0,0,1,0,0,0,0,0}.{3,-1,0,0,0,1,0,0,0,0,0}]");

    ASSERT_TRUE(Plays().EnterLevel(1, 1, true));
    EXPECT_EQ(Plays().EnterLevel(2, 1, true), nullptr) << "still locked";
    Plays().FailedLevel(1, 1, 0, 0);
    Plays().PassLevel(1, 1, 350, true);
    // The pass raises level 1 to progress 1, puts the income of 350 into the fifth field and opens
    // level 2, from -1 to 0. The second field of a city is its keys.
    const std::vector<std::pair<ERecordId, const char*>> expected{
        {kLevels, "[{1,1,0,0,350,1,0,0,0,0,1}.{2,0,0,0,0,1,0,0,0,0,0}.{3,-1,0,0,0,1,0,0,0,0,0}]"},
        {kHistory, "{0,1,0,0,1,1,1,1,1}"},
        {kChapters, "[{1,1,0,1,0,0,0,0,0,0,0,0,0,0,0}]"},
        {kMaps, "[{1,1,0,,1,100,0}.{2,0,1,,0,100,0}]"}};
    for (const auto& [record, text] : expected) EXPECT_EQ(Stored(record), text) << record;
    EXPECT_EQ(RecordInterface::SharedRecordInterface()->GetInt("1_1", 0), 1);

    Start();
    Plays().SaveLeveslInfo();
    EXPECT_EQ(Stored(kLevels), expected[0].second);
    // Level 4 is in the closed chapter 2 and had no row, so it comes back as -2.
    EXPECT_EQ(ProgressOf({1, 2, 3, 4}), (std::vector<int>{1, 0, -1, -2}));
    EXPECT_EQ(Level(1).best_income, 350);
    EXPECT_EQ(Map(1).keys, 1);
    EXPECT_EQ(Plays().GetLastLevel(), &Level(1));
}

TEST_F(Playthrough, RecordsOfOldSavesHaveNoIds) {
    // Without IDs, a row belongs to the level, chapter or city at its position. The fields stand
    // one place further left: progress is first, and the income of 500 is fourth.
    Store(kLevels, "[{3,0,0,500,1,0,0}]");
    Store(kChapters, "[{2,0,1}.{0,1}]");
    Store(kMaps, "[{3,0,,0,250}]");
    Start();
    EXPECT_EQ(Level(1).progress, 3);
    EXPECT_EQ(Level(1).best_income, 500);
    EXPECT_FALSE(Level(1).replay_mark);
    EXPECT_EQ(Chapter(1).cur_level_index, 2);
    EXPECT_TRUE(Chapter(1).is_open);
    // Its row {0,1} ends before the third field, the one that opened chapter 1.
    EXPECT_FALSE(Chapter(2).is_open);
    EXPECT_EQ(Map(1).keys, 3);
    EXPECT_EQ(Map(1).coin, 250);
}

// Whoever has opened chapter 2 got all keys of chapter 1, also those of levels that they left out.
TEST_F(Playthrough, AKeyOfASaveWithoutMarksCountsOnce) {
    Store(kChapters, "[{1,0,0,1,0}.{2,0,0,1,0}]");
    Store(kLevels, "[{1,1,0,0,500,1,0,0,0,0}.{2,0,0,0,0,1,0,0,0,0}]");
    Start();
    Map(1).CheckCurKeys();
    EXPECT_EQ(Map(1).keys, 3);
    // The first grade of level 2 would normally give a key, but this one is already among the 3.
    Pass(2);
    EXPECT_EQ(Map(1).keys, 3);
    EXPECT_FALSE(Level(2).key_got_this_play);
}

TEST_F(Playthrough, APassRaisesOneGradeUntilTheLast) {
    Start();
    for (const int expected : {1, 2, 3, 3}) {
        // Grade 3 is played from the start, yet progress climbs by one a pass. The key goes by the
        // grade played, and the third entry of GetKey is 0.
        Pass(1, 3);
        EXPECT_EQ(Level(1).progress, expected);
    }
    EXPECT_EQ(Plays().win_streak, 3) << "the last pass didn't count";
    EXPECT_EQ(Plays().pass_num, 4);
    EXPECT_EQ(Map(1).keys, 0) << "the third grade gives none";
}

TEST_F(Playthrough, FailuresMoveTheLevelsFlowBetweenItsEnds) {
    Constants(R"([{"ID":29,"Type":0,"Value":10},{"ID":30,"Type":0,"Value":-8}])");
    Levels({{1, 3}, {2, 3}}, R"(,"LevelsFlowParams":"[{5,0,-4,-3,0,0,0,0,0,0}.{0}.{0}]")");
    Store(kChapters, "[{1,0,0,1,0}.{2,0,0,1,0}]");
    Start();
    std::vector<int> flow;
    Plays().EnterLevel(1, 1, true);
    for (const bool passes : {false, false, true}) {
        passes ? Plays().PassLevel(1, 1, 0, true) : Plays().FailedLevel(1, 1, 0, 0);
        flow.push_back(Plays().levels_flow);
    }
    EXPECT_EQ(flow, (std::vector<int>{-4, -8, -3}));
}

TEST_F(Playthrough, ATurnoverMissedByAnEighthIsANearMiss) {
    Start();
    // Seven eighths of the objective of 430 are 376.25. So 376 is too far off, 377 is a near miss,
    // and 430 doesn't miss the turnover at all.
    for (const int achieved : {376, 377, 430}) Level(1).CountCurGradeFailed(1, achieved, 0);
    EXPECT_EQ(Level(1).cur_grade_near_miss_num, 1);
    EXPECT_EQ(Level(1).cur_grade_failed_num, 3);
}

TEST_F(Playthrough, DifficultyStaysBetweenItsConstants) {
    Constants(R"([{"ID":27,"Type":0,"Value":3},{"ID":28,"Type":0,"Value":-3}])");
    Start();
    LevelInfo& level = Level(1);
    // Each step starts from the bounded value: 2, then 7 cut to 3, 4 cut to 3, and -6 cut to -3.
    // An unbounded sum would end at -1.
    for (const auto& [delta, degree] : {std::pair{2, 2}, {5, 3}, {1, 3}, {-9, -3}}) {
        level.TriggerCurGradeDifficultyDegree(delta);
        EXPECT_EQ(level.cur_grade_difficulty_degree, degree) << "after " << delta;
    }
}

TEST_F(Playthrough, UnknownLevelsChangeNothing) {
    Start();
    const int passes = Plays().pass_num;
    Plays().PassLevel(77, 1, 100, true);
    Plays().FailedLevel(77, 1, 0, 0);
    Plays().QuitLevel(77, 1);
    Plays().ReenterLevel(77);
    EXPECT_EQ(PlayerLists::GetChapterList()->ForcePassTilLevel(nullptr, true), 0);
    EXPECT_EQ(Plays().pass_num, passes);
    EXPECT_EQ(Plays().enter_num, 0);
}

TEST_F(Playthrough, ALimitEasesWithFailures) {
    Levels({{1, 3}}, R"(,"LimitType":"{2,1,2}","Limit":"{10,60,10}","Appear":"{3,4,3}",
                        "DifficultyMinus":"[{1,3,5}.{1,3,5}.{}]")");
    Start();
    EXPECT_EQ(Level(1).GetLimit(1), 10);
    // Three failures reach steps 1 and 3 of {1,3,5}, but not 5. Grade 1 gets 10 + 2 = 12, grade 2
    // gets 60 + 2 * 4 = 68 with the 4 from Appear, and grade 3 has no steps.
    for (const int grade : {1, 2, 3})
        RecordInterface::SharedRecordInterface()->SetInt("1_" + std::to_string(grade), 3);
    EXPECT_EQ(Level(1).GetLimit(1), 12) << "a guest more for each of two steps";
    EXPECT_EQ(Level(1).GetLimit(2), 68) << "the time of two more guests";
    EXPECT_EQ(Level(1).GetLimit(3), 10);
    Level(1).replay_mark = true;
    EXPECT_EQ(Level(1).GetLimit(1), 10);
}

TEST_F(Playthrough, ASaveShowsWhereItStandsAlsoInChapter5) {
    Maps(R"([{"ID":1,"ChapterIds":"{1,5}"}])");
    Chapters(R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{1,2}"},
                 {"ID":5,"ChapterID":2,"MapID":1,"LevelIds":"{3,4,5}"}])");
    Levels({{1, 2}, {5, 3}});
    Start();
    constexpr int kNewMap = 400;
    RecordSnapshot save;
    // The text is another save than the one in the lists. Its level 4 is the one still at 0. The
    // chapter's ID is 5 although it is the second one, so an ID can't serve as a position.
    Plays().GetLevelsSnapshot(save,
                              "[{1,3,0,0,9,1,0,0,0,0,1}.{2,3,0,0,9,1,0,0,0,0,1}.{3,1,0,0,9,1,0,0,0,0,1}."
                              "{4,0,0,0,0,1,0,0,0,0,0}]",
                              kNewMap);
    EXPECT_EQ(save.level_id_, 4);
}

TEST_F(Playthrough, ACloudSaveThatIsAheadIsFound) {
    Store(kLevels, "[{1,1,0,0,350,1,0,0,0,0,1}]");
    Store(kMaps, "[{1,1,0,,1,100,0}]");
    Start();
    // Higher progress or income puts the cloud ahead, lower values don't. A lone row of level 2
    // with nothing earned isn't ahead, but beside the row of level 1 it is. Level 7 isn't in the
    // table and still counts.
    const std::vector<std::pair<const char*, bool>> levels{{"", false},
                                                           {"[{1,1,0,0,350,1,0,0,0,0,1}]", false},
                                                           {"[{1,2,0,0,350,1,0,0,0,0,1}]", true},
                                                           {"[{1,1,0,0,351,1,0,0,0,0,1}]", true},
                                                           {"[{1,0,0,0,0,1,0,0,0,0,1}]", false},
                                                           {"[{1,0,0,0,0,1,0,0,0,0,1}.{2,0}]", true},
                                                           {"[{2,0,0,0,0,1,0,0,0,0,1}]", false},
                                                           // A party's level that was won.
                                                           {"[{2,0,0,0,350,1,0,0,0,0,1}]", true},
                                                           {"[{7,1,0,0,350,1,0,0,0,0,1}]", true}};
    for (const auto& [cloud, ahead] : levels)
        EXPECT_EQ(Plays().CheckLevelsNeedDiscover(cloud), ahead) << cloud;
    const std::vector<std::pair<const char*, bool>> maps{{"[{1,1,0,,1,100,0}]", false},
                                                         {"[{1,1,0,,1,101,0}]", true},
                                                         {"[{1,0,1,,1,100,0}]", false},
                                                         {"[{1,2,0,,1,100,0}]", true}};
    for (const auto& [cloud, ahead] : maps)
        EXPECT_EQ(PlayerLists::GetMapList()->CheckMapInfoNeedDiscover(cloud), ahead) << cloud;
}

}  // namespace

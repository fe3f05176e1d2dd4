/*
 * Plays endless levels by calling the lists directly, without a screen, and checks which level and
 * grade come next, when a chapter gives way to another and when the gift pays. Win() takes one
 * level through the whole round that the tests build on, from StartCurLevel() to
 * ResetCurPlayLevelsEndless(), while Frame() moves the clock. What must outlast a Start() is
 * checked again after it or compared as stored text.
 */
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

class EndlessLevels : public EventsFixture {
protected:
    // Wins a level, and returns its grade.
    static int Win() {
        const LevelInfo& level = *Endless().StartCurLevel();
        // Read before the level is passed, so that the returned grade is the one that was played.
        const int grade = level.next_progress();
        LevelList& levels = *PlayerLists::GetLevelList();
        EXPECT_TRUE(levels.EnterLevel(level.id(), grade, false));
        levels.PassLevel(level.id(), grade, 0, false);
        Endless().AddLevelProgress();
        Endless().RefreshEndlessData();
        Endless().ExChangeNextLevel();
        levels.ExitLevel();
        Endless().ResetCurPlayLevelsEndless();
        return grade;
    }
};

TEST_F(EndlessLevels, EachLevelAndEachChapterComesAtItsOwnGrade) {
    Read(*LevelsEndlessTbl::SharedLevelsEndlessTbl(),
         R"([{"ID": 1, "ChapterID": 7001, "LevelID": 1, "LevelIndex": 1, "SubType": 1, "LevelScore": 10},
             {"ID": 2, "ChapterID": 7001, "LevelID": 2, "LevelIndex": 3, "SubType": 2, "LevelScore": 10},
             {"ID": 3, "ChapterID": 7001, "LevelID": 2, "LevelIndex": 1, "SubType": 1, "LevelScore": 10},
             {"ID": 4, "ChapterID": 7002, "LevelID": 1, "LevelIndex": 2, "SubType": 1, "LevelScore": 10}])");
    Store(RecordId::kLevelsEndless, "");
    Start();
    Endless().StartLife();
    Win();
    // The long number is a moment: year 2026, day 359 counted from zero, 10:00:00. The last number
    // is the LevelIndex of the next row, 3.
    EXPECT_EQ(Stored(RecordId::kLevelsEndless), "{0,2,10,0,7001,2,0,0,2026359100000,0,3}");
    Start();
    EXPECT_EQ(Endless().GetCurLevelInfo()->next_progress(), 3) << "though a later row has the same level";

    int changes = 0;
    Endless().RegisterFuntion([&] { ++changes; });
    Frame(kDay - 1);
    EXPECT_EQ(Endless().life_seconds_left(), 1);
    Frame(1);
    EXPECT_EQ(Stored(RecordId::kLevelsEndless), "{0,2,10,0,7002,1,0,0,2026360100000,0,2}");
    EXPECT_EQ(Win(), 2);
    EXPECT_EQ(Win(), 2) << "nothing follows it, so it comes again";
    // Eight hours back would leave 32 hours of life, but it is held to one day.
    Frame(-8 * kHour);
    EXPECT_EQ(std::pair(Endless().chapter_id(), Endless().life_seconds_left()), std::pair(7002, int{kDay}))
        << "a flight westwards";
    EXPECT_EQ(changes, 1);
}

TEST_F(EndlessLevels, AChapterWaitsForItsLevelToBeLeft) {
    const LevelInfo* level = Endless().StartCurLevel();
    Frame(kDay + 5);
    EXPECT_EQ(Endless().GetCurLevelInfo(), level);
    Endless().ResetCurPlayLevelsEndless();
    Frame(0);
    EXPECT_EQ(Endless().chapter_id(), 7002);
}

TEST_F(EndlessLevels, NineWinsFillTheRingWhichPaysOnce) {
    for (int win = 0; win < 9; ++win) {
        EXPECT_FALSE(Endless().CollectGift());
        EXPECT_EQ(Win(), win % 3 + 1);
    }
    EXPECT_FLOAT_EQ(Endless().GetGiftProgress(-1), 100);
    Start();
    EXPECT_TRUE(Endless().CollectGift());
    Start();
    Win();
    EXPECT_FALSE(Endless().CollectGift());
    // Ten levels are won by now, so the eleventh is next.
    EXPECT_EQ(Endless().GetLevelEndlessTitle(), "Level 11");
}

}  // namespace

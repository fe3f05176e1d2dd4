/*
 * Checks how daily tasks are dealt, counted, exchanged and replaced at midnight, where their "go"
 * button leads, and how the older daily work proceeds. Progress enters through UpdateDailyTaskInfo
 * by kind of work, reaches the tasks in the first three places, and is saved with the day, the
 * cycle day and the exchange counts. Most tests store a record dated today and call Start, so that
 * its tasks are kept rather than dealt anew. The daily tasks' tutorial has to be fulfilled before
 * progress counts, which the fixture sees to. Draws are repeated over many seeds where a rule must
 * hold whatever is drawn.
 */
#include "Core/Names/TutorIds.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "engine/base/Random.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

// The list shortcut has the same name as this fixture, so the tests write ::DailyTasks() to reach
// the list; the plain name would mean the class.
class DailyTasks : public Profile {
protected:
    DailyTasks() { User().FulfilTutor(TutorId::kDailyTasks); }

    // A place isn't a fixed task: sorting and exchanges put another one there. The lookup is
    // therefore repeated on each call, and at() throws when the place doesn't exist.
    static DailyTaskInfo& Task(int place) { return *::DailyTasks().tasks().at(place); }
    static int Id(int place) { return Task(place).static_daywork()->id(); }

    // The player has to win two levels, serve 20 dishes and win three times in a row. Two more tasks wait.
    static void Deal() {
        // The first field is the year and the day of the year, here the day on which the tests
        // begin. Each task begins with its ID and its progress.
        StartWith(RecordId::kDailyTasks,
                  "[2026359;1;1;0;0;0;{(4001,0,0,1,1).(4002,0,0,1,1).(5006,0,0,1,1).(5001,0,0,1,1).(5003,0,0,"
                  "1,1)}]");
    }
    static void Enter() {
        PlayerLists::GetLevelList()->EnterLevel(Level(1).id(), Level(1).next_progress(), true);
    }
    static void Win() {
        PlayerLists::GetLevelList()->PassLevel(Level(1).id(), Level(1).next_progress(), 0, true);
    }
};

TEST_F(DailyTasks, ANewPlayerAlwaysGetsSevenThatCanBeDoneWithLevelsInEachGrade) {
    // Every deal must keep the rules, so a hundred seeds are tried and a failure names its seed.
    for (uint32_t seed = 0; seed < 100; ++seed) {
        Random::Get().Seed(seed);
        ::DailyTasks().GenerateTasks();
        std::vector<int> grades;
        std::set<int> ids, grades_with_levels;
        for (const auto& task : ::DailyTasks().tasks()) {
            const StaticDayWork& row = *task->static_daywork();
            grades.push_back(row.grade_type());
            ids.insert(row.id());
            if (row.logic_type() == DayWorkKind::kLevelPassed) grades_with_levels.insert(row.grade_type());
            EXPECT_NE(row.logic_type(), DayWorkKind::kCandy) << "it is still locked";
            EXPECT_TRUE(task->GetRewardInfo());
            EXPECT_EQ(task->GetDescribe().find('#'), std::string::npos) << task->GetDescribe();
        }
        // The order matters too: two tasks of grade 4, three of 5, then two of 6. The sets then
        // prove that no task is dealt twice and that each grade asks for levels at least once.
        ASSERT_EQ(grades, (std::vector{4, 4, 5, 5, 5, 6, 6})) << seed;
        EXPECT_EQ(ids.size(), 7u);
        EXPECT_EQ(grades_with_levels.size(), 3u);
    }
}

TEST_F(DailyTasks, OnlyTheFirstThreeCountAndACollectedOneMakesRoom) {
    Deal();
    User().ResetTutor(TutorId::kDailyTasks);
    EXPECT_FALSE(::DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kLevelPassed, 0, 1));
    User().FulfilTutor(TutorId::kDailyTasks);

    // Five wins are reported but the task asks for two, so its progress stops at 2. The task in
    // the fourth place also stays at 0, because it is still waiting.
    EXPECT_TRUE(::DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kLevelPassed, 0, 5));
    EXPECT_EQ(Task(0).progress(), 2);
    EXPECT_EQ(Task(3).progress(), 0);
    EXPECT_TRUE(::DailyTasks().HasRewardToGet());

    Task(0).SetGetReward();
    ::DailyTasks().Sort();
    ::DailyTasks().SaveDailyTaskInfo();
    Start();
    // Task 5001, the first that waited, moves into the place of 4001, which goes behind the active
    // three.
    EXPECT_EQ(Id(0), 5001);
    EXPECT_TRUE(Task(3).is_reward_got());
    EXPECT_FALSE(::DailyTasks().HasRewardToGet());
}

TEST_F(DailyTasks, KeysAreAskedForOnlyWhileTheGameHasEnough) {
    StartWith(RecordId::kDailyTasks,
              "[2026359;1;1;0;0;0;{(4001,2,0,0,1).(4002,0,0,1,1).(5006,0,0,1,1).(5008,0,0,1,1)}]");
    const ChapterInfo* last = nullptr;
    // The loop keeps the last chapter that is on the main line and already playable, so it relies
    // on the chapters being visited in their order.
    for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters())
        if (chapter->IsMainLineChapter() && !chapter->IsComingSoon()) last = chapter.get();
    const auto asks_for_keys = [] {
        return std::ranges::any_of(::DailyTasks().tasks(), [](const auto& task) {
            return task->static_daywork()->logic_type() == DayWorkKind::kKey;
        });
    };
    // Counting from 0, size - 2 is the last level but one, so hardly any level is left to give
    // keys.
    PlayerLists::GetChapterList()->ForcePassTilLevel(last->GetLevel(last->GetLevelSize() - 2), false);
    // Collecting the first task would bring the waiting 5008 into play, which is the moment when
    // it must be swapped for something that can still be done.
    Task(0).SetGetReward();
    ::DailyTasks().Sort();
    EXPECT_FALSE(asks_for_keys()) << "it was dealt before the others were won";
    for (uint32_t seed = 0; seed < 50; ++seed) {
        Random::Get().Seed(seed);
        ::DailyTasks().GenerateTasks();
        EXPECT_FALSE(asks_for_keys()) << seed;
    }
}

TEST_F(DailyTasks, GoAlwaysLeadsSomewhere) {
    // Each row of the real table is tried on its own, so a new kind of work without a destination
    // fails here with its ID.
    for (const auto& [id, row] : StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_day_works()) {
        int page = 0;
        EXPECT_TRUE(Make<DailyTaskInfo>(row.get())->GetWorkLevel(page)) << id;
    }
}

TEST_F(DailyTasks, ABurnGuardIsAskedForWhereSomethingBurns) {
    const auto& works = StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_day_works();
    const auto guard = std::ranges::find_if(
        works, [](const auto& work) { return work.second->logic_type() == DayWorkKind::kNoBurn; });
    // The chapters rise because each round adds wins to those of the round before. Chapters 4 and
    // 5 lead back to 3, and 8 leads back to 7.
    for (const auto& [reached, leads_to] : {std::pair{3, 3}, {4, 3}, {5, 3}, {6, 6}, {8, 7}}) {
        ChapterList& chapters = *PlayerLists::GetChapterList();
        chapters.ForcePassTilLevel(chapters.chapter(reached)->GetLevel(1), false);
        int page = 0;
        EXPECT_EQ(Make<DailyTaskInfo>(guard->second.get())->GetWorkLevel(page)->GetChapterInfo()->id(),
                  leads_to)
            << reached;
    }
}

TEST_F(DailyTasks, UpgradesAreAskedForWhereSomeAreLeft) {
    ChapterList& chapters = *PlayerLists::GetChapterList();
    chapters.ForcePassTilLevel(chapters.chapter(3)->GetLevel(5), false);
    const auto leads_to = [](int task) {
        int page = 0;
        const StaticDayWork* row = StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_daywork(task);
        return Make<DailyTaskInfo>(row)->GetWorkLevel(page)->GetChapterInfo()->id();
    };
    constexpr int kUpgradeMachine = 4009, kUpgradeFood = 4010;
    EXPECT_EQ(leads_to(kUpgradeMachine), 3);
    std::vector<MachineInfo*> machines;
    chapters.chapter(3)->GetMachines(machines, true);
    // With the machines of chapter 3 at their highest level the machine task falls back to chapter
    // 2. The food task stays in 3 until the foods are done as well, so the two are judged apart.
    for (MachineInfo* machine : machines) machine->SetLevelMax();
    EXPECT_EQ(leads_to(kUpgradeMachine), 2);
    EXPECT_EQ(leads_to(kUpgradeFood), 3);
    for (int i = 0; i < chapters.chapter(3)->GetBaseFoodsNum(); ++i)
        chapters.chapter(3)->GetBaseFood(i)->SetLevelMax();
    EXPECT_EQ(leads_to(kUpgradeFood), 2);
}

TEST_F(DailyTasks, DishesOfALevelThatWasLeftNeverCount) {
    Deal();
    Enter();
    ::DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kDish, 0, 7);
    // Quitting throws away the 7 dishes of this attempt. They are held back until the level is
    // won, so after the second attempt the total is 4 and not 11.
    PlayerLists::GetLevelList()->QuitLevel(Level(1).id(), 1);
    Enter();
    ::DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kDish, 0, 4);
    EXPECT_EQ(Task(1).progress(), 0);
    Win();
    Start();
    EXPECT_EQ(Task(1).progress(), 4);
}

TEST_F(DailyTasks, ALossResetsWinsInARowUnlessTheyAreComplete) {
    Deal();
    // Two wins fall back to 0 on a loss, so the second round starts from nothing. Its three wins
    // complete the task, and the reset then leaves them alone.
    for (const auto& [wins, left] : {std::pair{2, 0}, {3, 3}}) {
        ::DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kWinInARow, 0, wins);
        ::DailyTasks().ResetDailyTaskInfo(DayWorkKind::kWinInARow);
        EXPECT_EQ(Task(2).progress(), left);
    }
}

TEST_F(DailyTasks, ExchangesAreFreeThenForVideosThenForGemsAndNeverRepeatATask) {
    Deal();
    for (EInitiativeRefreshType kind :
         {kRefreshFree, kRefreshByVideo, kRefreshByVideo, kRefreshByGems, kRefreshByGems}) {
        const int before = Id(2);
        // The kind is worked out from the exchanges already made that day. Start runs at the end
        // of each round, so those counts must come from the save.
        ASSERT_EQ(::DailyTasks().CheckInitiativeRefreshType(), kind);
        Task(2).SetHasRefresh();
        ASSERT_TRUE(::DailyTasks().RefreshTask(&Task(2)));
        ::DailyTasks().IncreaseInitiativeRefreshTimes(kind);
        Start();
        EXPECT_EQ(Task(2).static_daywork()->grade_type(), DayWorkGrade::kMedium);
        // The new task keeps the grade of the old one but must differ from it and from the two
        // waiting tasks of that grade.
        EXPECT_TRUE(Id(2) != before && Id(2) != Id(3) && Id(2) != Id(4)) << Id(2);
        EXPECT_TRUE(Task(2).has_refreshed());
    }
    // Two wins complete task 4001, and a completed task can't be exchanged, or its reward would be
    // lost.
    Task(0).UpdateProgress(2);
    EXPECT_FALSE(::DailyTasks().RefreshTask(&Task(0)));
}

TEST_F(DailyTasks, MidnightDealsOnceAlsoAfterTheBackground) {
    StartWith(RecordId::kDailyTasks, "[2026359;0;3;1;2;0;{(4001,2,0,0,1)}]");
    int closes = 0;
    const auto listener =
        ZREventDispatcher::AddEventListener(DailyTaskList::kCloseViewEvent, [&](auto&&...) { ++closes; });
    // The day starts at 10:00, so this stops at 23:59:59. The next step jumps over midnight to
    // 10:00 in one go, as after a stay in the background, and one more second must not deal again.
    Pass(14 * kHour - 1);
    EXPECT_EQ(closes, 0);
    Pass(10 * kHour + 1);
    Pass(1);
    // The listener holds a reference to a local variable, so it has to be gone before the test
    // returns.
    ZREventDispatcher::RemoveEventListener(listener);
    EXPECT_EQ(closes, 1);
    // The cycle day goes from 3 to 4, and the exchange counts 1 and 2 go back to 0.
    EXPECT_TRUE(Stored(RecordId::kDailyTasks).starts_with("[2026360;1;4;0;0;0;{("))
        << Stored(RecordId::kDailyTasks);
    EXPECT_TRUE(Stored(RecordId::kDayWork).starts_with("{2026360,1,4"));

    // Here the clock moves while no frames run, so the new day is noticed by Start and not by a
    // tick.
    Clock::Get().Advance(kDay);
    Start();
    EXPECT_EQ(::DailyTasks().cycle_day(), 4) << "that day's reward wasn't taken";
}

TEST_F(DailyTasks, WhatWasEarnedButNotTakenBeforeMidnightComesByMail) {
    MailManager& box = *MailManager::SharedMailManager();
    const std::string six_taken =
        "(4002,20,1,0,1).(5006,3,1,0,1).(5001,3,1,0,1).(5003,25,1,0,1).(6001,99,1,0,1).(6002,99,1,0,1)";
    const struct {
        std::string tasks;
        int mails, cycle_day;
    } cases[] = {{"(4001,1,1,1,1)", 0, 4}, {"(4001,2,1,1,1)", 1, 4}, {"(4001,2,1,1,1)." + six_taken, 2, 5}};
    for (const auto& c : cases) {
        const int before = box.GetMailNum();
        StartWith(RecordId::kDailyTasks, "[2026358;1;4;0;0;0;{" + c.tasks + "}]");
        // StartWith has already handled yesterday's record. Starting again shows that the same
        // rewards aren't mailed twice.
        Start();
        EXPECT_EQ(box.GetMailNum() - before, c.mails) << c.tasks;
        EXPECT_EQ(::DailyTasks().cycle_day(), c.cycle_day) << c.tasks;
    }
}

TEST_F(DailyTasks, ARecordWithoutKnownTasksIsDealtAnew) {
    // The three texts break off after the header, hold just an unknown and an empty task, or
    // aren't a record at all. Each ends in a full deal of seven.
    for (const char* text : {"[2026359;1]", "[2026359;1;1;0;0;0;{(99,0,0,1,1).()}]", "rubbish"}) {
        StartWith(RecordId::kDailyTasks, text);
        EXPECT_EQ(::DailyTasks().tasks().size(), 7u) << text;
    }
}

TEST_F(DailyTasks, TheDailyWorkGoesFromEasyToHardAndEnds) {
    User().FulfilTutor(TutorId::kOldDailyTasks);
    StartWith(RecordId::kDayWork, "{2026359,2,5001,3,1}");
    DayWorkList& works = *PlayerLists::GetDayWorkList();
    ASSERT_TRUE(works.CompleteCurDayWork());
    const int hard = works.cur_work_id();
    works.ChangeCurDayWork();
    EXPECT_NE(works.cur_work_id(), hard);
    EXPECT_EQ(works.GetCurDayWorkInfo()->static_daywork()->grade_type(), DayWorkGrade::kHard);
    EXPECT_FALSE(works.CompleteCurDayWork());
    works.ActiveNextDayWork();
    Start();
    // The second field has gone from 2 to 4, past the hard work, and a work ID of 0 says that
    // nothing is left for the day.
    EXPECT_EQ(Stored(RecordId::kDayWork), "{2026359,4,0,0,1}");
}

}  // namespace

/*
 * Drives the daily task panel with scripted taps and checks the result in the task list, the
 * wallet and the notes that the callbacks leave. The fixture sets the tasks' progress directly,
 * without playing a level, then opens the panel through its view. The starting state is made
 * before the panel opens, so the panel meets it on entry. Own gives the wallet known amounts,
 * coins first and gems second, which lets the tests compare exact totals afterwards.
 */
#include "Core/Names/ConstantIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Values.h"
#include "tests/game/Screen/Player/PlayerMenus.h"

namespace {

class DailyTaskMenu : public PlayerMenus {
protected:
    static DailyTaskInfo& Task(int place) { return *DailyTasks().tasks().at(place); }
    static void Finish(int count) {
        for (int place = 0; place < count; ++place) Task(place).UpdateProgress(Task(place).GetProgressMax());
    }
    // Leaves task 0 finished with its reward still open and marks the others as collected, which
    // is why the second loop starts at 1.
    static void FinishAllAndLeaveOne() {
        Finish(DailyTaskList::kTasks);
        for (int place = 1; place < DailyTaskList::kTasks; ++place) Task(place).SetGetReward();
    }
    // Steps count from 1 and the id list from 0, so StepReward(2) reads ids.at(1).
    static Goods StepReward(int step) {
        IntList ids;
        Constants().constant_value_vector(ConstantId::kDailyTaskRewards, ids);
        return Goods(FindReward(ids.at(step - 1)));
    }
    // A failed ASSERT here returns from Open alone; the calling test goes on to its next
    // statement.
    void Open() { ASSERT_TRUE(Views().GetDailyTaskMenuView()->EnterDailyTask(Note("closed"), Note("went"))); }
};

TEST_F(DailyTaskMenu, TheBarShowsTheStepAndTodaysCount) {
    DailyTasks().ChangeTaskCycleDayValForGM(7);
    Finish(3);
    Open();
    ASSERT_TRUE(Script(
        "wait 1\nexpect Image_dot1/Image_gou\nexpect no Image_dot2\nexpect Image_curDayBarBg \"3/7\""));
    EXPECT_FLOAT_EQ(
        Find<LoadingBar>(Views().GetDailyTaskMenuView()->editor_root(),
                         "Panel_daily_task/Panel_bg/Panel_big_task/Image_bigBarBg/LoadingBar_bigBarProgress")
            ->Percent(),
        25);
    // The tap collects a finished task, so its card gives way to the finish mark until the next
    // task arrives. Three finished tasks of seven do not earn the reward of the step, hence the
    // false below.
    ASSERT_TRUE(Script(
        "tap Image_bigTarget2\ntap Image_task1/Button_execute\nwait 0.5\nexpect no Image_task1\nexpect "
        "Image_finish1\nwait for Image_task1"));
    EXPECT_FALSE(DailyTasks().is_cycle_reward_got());
    EXPECT_FALSE(Task(0).IsComplete()) << "the next task takes the card";
}

TEST_F(DailyTaskMenu, ClosingCollectsTheLastTaskAndTheStep) {
    // Cycle day 7 puts the list at its second step, the one that StepReward(2) pays for.
    DailyTasks().ChangeTaskCycleDayValForGM(7);
    FinishAllAndLeaveOne();
    // Comes after the set-up, so whatever the wallet holds at the end was paid by the panel.
    Own(0, 0);
    // Both rewards are read before the panel opens, because another task can stand at place 0 once
    // this one is collected.
    const Goods task(Task(0).GetRewardInfo()), step = StepReward(2);
    Open();
    // The back key is pressed while the rewards are being shown. Neither press may lose a payment
    // or run the callback twice.
    ASSERT_TRUE(
        Script("tap Button_close\nwait 0.5\nback\nwait 1\nback\nwait for no Panel_daily_task\nwait 1"));
    EXPECT_TRUE(DailyTasks().is_cycle_reward_got());
    EXPECT_EQ(Wallet().gem(), task.gems + step.gems);
    EXPECT_EQ(Wallet().coin(), task.TotalCoins() + step.TotalCoins());
    EXPECT_EQ(notes, "closed ");
}

TEST_F(DailyTaskMenu, TheBigRewardIsStoredWithItsMarkAndShownBeforeClosing) {
    DailyTasks().ChangeTaskCycleDayValForGM(5);
    FinishAllAndLeaveOne();
    // With the last task collected too, the reward of the step is all that is left to pay.
    Task(0).SetGetReward();
    Own(0, 0);
    Open();
    ASSERT_TRUE(Script("tap Button_close\nwait 4\nexpect Panel_daily_task"));
    EXPECT_TRUE(DailyTasks().is_cycle_reward_got());
    // The gems are in the wallet while the panel still shows them. The same check after Button_get
    // proves that the tap does not pay a second time.
    EXPECT_EQ(Wallet().gem(), StepReward(5).gems);
    ASSERT_TRUE(Script("tap Button_get\nwait for no Panel_daily_task\nwait 1"));
    EXPECT_EQ(Wallet().gem(), StepReward(5).gems);
    EXPECT_EQ(notes, "closed ");
}

TEST_F(DailyTaskMenu, OnlyAWholeVideoExchangesATask) {
    WinKeys(12);
    DailyTasks().InitDailyTask();
    Own(0, 30);
    Open();
    const std::string ask = "tap Image_task2/Button_refresh\ntap Button_free\nwait for Sheet\n";
    // Card 1 uses up the free exchange, so card 2 has to offer another way to pay.
    ASSERT_TRUE(Script("tap Image_task1/Button_refresh\ntap Button_ok\nwait 1"));
    ASSERT_TRUE(Script("strategy " + std::to_string(StrategyId::kDayWorkVideo)));
    ASSERT_TRUE(Script(ask + "tap Sheet_skip\nwait 2"));
    EXPECT_FALSE(Task(1).has_refreshed());
    Clock::Get().Fix("2026-12-26 11:00:00");  // after the pause between two videos
    // Without a tap on Sheet_skip the video runs to its end, and this time the exchange counts.
    // The 30 gems stay untouched through both tries.
    ASSERT_TRUE(Script("wait 2\n" + ask + "wait for no Sheet\nwait 2"));
    EXPECT_TRUE(Task(1).has_refreshed());
    EXPECT_EQ(Wallet().gem(), 30);
}

TEST_F(DailyTaskMenu, TheFirstExchangeIsFreeAndTheNextCostsGems) {
    WinKeys(12);
    DailyTasks().InitDailyTask();
    Own(0, 30);
    Open();
    // With no videos to offer, the second exchange has to be paid in gems.
    ASSERT_TRUE(Script("ads none"));
    for (const std::string card : {"1", "2", "3"})
        ASSERT_TRUE(Script("tap Image_task" + card + "/Button_refresh\ntap Button_ok\nwait 1"));
    // Card 1 is free and card 2 takes 20 of the 30 gems. With 10 left, card 3 keeps its task.
    EXPECT_EQ(Wallet().gem(), 10);
    EXPECT_TRUE(Task(0).has_refreshed() && Task(1).has_refreshed());
    EXPECT_FALSE(Task(2).has_refreshed());
}

TEST_F(DailyTaskMenu, MidnightClosesItAndDropsAnExchange) {
    WinKeys(12);
    DailyTasks().InitDailyTask();
    // A finished task is left uncollected on purpose: the zero coins below show that closing at
    // midnight does not pay it.
    Finish(1);
    Own(0, 30);
    Open();
    // The question about the exchange is still open when the day changes, so both panels have to
    // go without an answer.
    ASSERT_TRUE(Script("tap Image_task2/Button_refresh\nwait for Button_ok\nwait 1"));
    Clock::Get().Fix("2026-12-27 00:00:01");
    ASSERT_TRUE(Script("wait 3\nexpect no Panel_daily_task\nexpect no Button_ok"));
    EXPECT_EQ(Wallet().coin(), 0);
    EXPECT_EQ(Wallet().gem(), 30);
    EXPECT_EQ(DailyTasks().CheckInitiativeRefreshType(), kRefreshFree);
    EXPECT_EQ(notes, "closed ");
}

TEST_F(DailyTaskMenu, GoLeadsToTheChapterAndTheKeyClosesOnlyTheHelp) {
    Open();
    // The first back key closes the help alone, since the card under it can still be tapped.
    // Leaving through the card runs the second callback and not the first.
    ASSERT_TRUE(
        Script("tap Button_help\nwait 1\nback\nwait 1\nexpect no Panel_task_help\ntap "
               "Image_task1/Button_execute\nwait for Panel_store"));
    EXPECT_EQ(notes, "went ");
}

}  // namespace

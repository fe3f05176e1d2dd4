// What running events add to a level's views, and the question before their progress is lost.
#include "Core/Names/StrategyIds.h"
#include "Implementary/Screen/Play/Game/DetainmentMenuView.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "engine/widgets/ScrollView.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// Plays levels while four made-up events are running and checks what these add to the HUD, the
// result and the question before a loss. Events() supplies the event rows and Running() sets their
// progress by the same ids, before the play in the tests that serve guests or win. Scripts then
// press buttons and read signs as a player would. Two tests open the question directly with the
// callbacks stay and leave, whose counters show which way it ended.
class LevelWithEvents : public LevelScreen {
protected:
    enum { kStreak = 901, kGoods, kLevels, kLunchBox };

    // Builds one JSON object. The argument more has to be complete members without braces, since
    // it is pasted in before the closing one.
    static std::string Row(int id, int kind, const std::string& more) {
        return R"({"DateType": 4, "Date": "2026|12|26", "Duration": 172800, "IconID": 20370, "ActivityNameID": 30019, "ElementResID": 160005, "ID": )" +
               std::to_string(id) + R"(, "Type": )" + std::to_string(kind) + ", " + more + "}";
    }
    std::string Events() const override {
        return "[" + Row(kStreak, ActivityType::kWinningStreak, R"("Objectives": "{2,4,6,8}")") + "," +
               Row(kGoods, ActivityType::kGoods, R"("SubType": 3, "Objectives": "{10,30,60}")") + "," +
               Row(kLevels, ActivityType::kLevels, R"("Objectives": "{5,8,10}")") + "," +
               Row(kLunchBox, ActivityType::kPropLevels, R"("Objectives": "{1,2,3}")") + "]";
    }
    static DetainmentMenuView* Question() { return Views().GetDetainmentMenuView(); }

    int stays = 0, leaves = 0;
    const Callback stay = [this] { ++stays; }, leave = [this] { ++leaves; };
};

// A bar aims at the next objective not yet reached. The win takes kLevels from 3 to 4, shown
// against 5 from {5,8,10}. It takes kStreak from 1 to 2, which reaches the first objective of
// {2,4,6,8}, so the bar shows 4.
TEST_F(LevelWithEvents, TheHudCountsGoodsAndTheResultShowsTheBars) {
    Running(kGoods, 0);
    Running(kLevels, 3);
    Running(kStreak, 1);
    Begin({}, kFirstLevel, 0);
    EXPECT_TRUE(Script("expect Image_goods \"0\""));
    ServeAll(NextGuest());
    EXPECT_TRUE(Script("wait 2\nexpect Image_goods \"1\""));
    Win();
    EXPECT_TRUE(Script(R"(wait 2
        expect Image_event[1] "4/5"
        expect Image_event[2] "2/4"
        expect ListView_collect "5")"));
}

// The progress is read while the ad's sheet still covers the screen and no result has come up. It
// must have gone from 1 to 2 by then, or a player who quits during the ad would lose the win.
TEST_F(LevelWithEvents, AWinCountsAlsoForWhoNeverSeesTheEndOfItsAd) {
    ASSERT_TRUE(Script("strategy " + std::to_string(StrategyId::kSuccessInterstitial) + "\nwait 181"));
    const ActivityInfo* lunch_box = Running(kLunchBox, 1);
    Begin({}, kFirstLevel, 0);
    ASSERT_TRUE(PlayOut(true));
    ASSERT_TRUE(Script("wait for Sheet\nexpect no result_success"));
    EXPECT_EQ(lunch_box->progress(), 2);
}

// The HUD's counter shows only one event at a time.
class LevelWithOneEvent : public LevelWithEvents, public testing::WithParamInterface<EActivityType> {
    // Keeps the id, SubType and objectives of kGoods and varies the type alone, so Running(kGoods,
    // 0) works for both parameters.
    std::string Events() const override {
        return "[" + Row(kGoods, GetParam(), R"("SubType": 3, "Objectives": "{10,30,60}")") + "]";
    }
};

TEST_P(LevelWithOneEvent, HasItsDishesCountedInTheHud) {
    Running(kGoods, 0);
    Begin({}, kFirstLevel, 0);
    EXPECT_TRUE(Script("expect Image_goods \"0\""));
    ServeAll(NextGuest());
    EXPECT_TRUE(Script("wait 2\nexpect Image_goods \"1\""));
}
INSTANTIATE_TEST_SUITE_P(RankingAndLongCollection, LevelWithOneEvent,
                         testing::Values(ActivityType::kRankChef, ActivityType::kCleanPlate),
                         testing::PrintToStringParamName());

// Progress 30 has reached the second objective of {10,30,60}, so 60 is the next. Progress 9 is
// past the last objective, 8, and is shown as 9/9 rather than 9/8.
TEST_F(LevelWithEvents, TheQuestionListsWhatIsAtStake) {
    Begin();
    ASSERT_TRUE(Question()->EnterProgressLost({Running(kGoods, 30), Running(kStreak, 9)}, stay, leave));
    EXPECT_TRUE(Script("wait 1\nexpect Panel_game_lost \"30/60\"\nexpect Panel_game_lost \"9/9\""));
    EXPECT_FLOAT_EQ(In(Question(), "Panel_item")->Position().x, 100);

    // Closing the question from outside counts as staying.
    EXPECT_TRUE(Question()->CloseAllUI());
    Play(1);
    EXPECT_EQ(stays, 1);
    EXPECT_FALSE(Question()->EnterCollectionLost(stay, leave)) << "nothing was collected";
    EXPECT_FALSE(Question()->EnterProgressLost({}, stay, leave));
    // A refused question returns false and calls neither callback, so the sum is still the 1 from
    // the closing above.
    EXPECT_EQ(stays + leaves, 1);
}

TEST_F(LevelWithEvents, WhoLosesProgressAndGoodsIsAskedTwice) {
    Running(kGoods, 0);
    ActivityInfo* streak = Running(kStreak, 5);
    Begin({}, kFirstLevel, 0);
    ServeAll(NextGuest());
    // Back in the first question leads to the second one, about the goods, and staying there must
    // still cost nothing.
    ASSERT_TRUE(Script(R"(wait 2
        tap Image_pause
        tap pause/Button_back
        tap Panel_game_lost/Button_back
        wait 1
        tap Panel_game_lost/Button_continue
        wait for no Panel_game_lost)"));
    EXPECT_EQ(streak->progress(), 5);

    ASSERT_TRUE(Script(R"(tap pause/Button_back
        tap Panel_game_lost/Button_back
        wait 1
        tap Panel_game_lost/Button_back
        wait for Loading)"));
    // Leaving takes the streak from 5 to 4, not to 0, and progress_before keeps the 5.
    EXPECT_EQ(streak->progress(), 4);
    EXPECT_EQ(streak->progress_before, 5);
    EXPECT_EQ(Player().energy(), 4);
}

// Both buttons are pressed with no time between them, while the question has had no chance to
// close. The second press must change nothing, or one question would both stay and leave.
TEST_F(LevelWithEvents, TheFirstPressDecides) {
    ActivityInfo* streak = Running(kStreak, 5);
    Begin({}, kFirstLevel, 0);
    ASSERT_TRUE(Question()->EnterProgressLost({streak}, stay, leave));
    Play(1);
    for (const char* name : {"Button_continue", "Button_back"})
        In<Widget>(Question(), std::string("Panel_game_lost/") + name)->Press();
    Play(1);
    EXPECT_EQ(stays, 1);
    EXPECT_EQ(leaves, 0);
    EXPECT_EQ(streak->progress(), 5);
}

TEST_F(LevelWithEvents, LeavingALevelThatDoesNotCountLosesNoProgress) {
    const ActivityInfo* levels = Running(kLevels, 3);
    // Makes the following level the one that counts for events, so the first level, played here,
    // does not.
    First().GetChapterInfo()->SetActivityLevel(PlayerLists::GetLevelList()->level(kFirstLevel + 1), false);
    Begin();
    ASSERT_FALSE(Level().IsActivityLevel());
    // With no progress at stake the question is the one about energy, Panel_energy_lost, not
    // Panel_game_lost.
    ASSERT_TRUE(Script(
        "tap Image_pause\ntap pause/Button_back\ntap Panel_energy_lost/Button_back\nwait for Loading"));
    EXPECT_EQ(levels->progress(), 3);
}

}  // namespace

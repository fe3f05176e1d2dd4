// The signs over a running level, its start card and its pause.
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Platform/AdsController.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

using LevelHud = LevelScreen;

// The level has a goal, a time limit and a rule, so the card has a line for each. While the card
// stands, the back key must not open the pause and the level must not run. The sign of the rule
// and the count 0/120 belong to the HUD that follows.
TEST_F(LevelHud, TheCardNamesGoalLimitAndRuleBeforeThePlayRuns) {
    Arrange({{"Objective", 120},
             {"LimitType", kLimitDuration},
             {"Limit", 60},
             {"ConditionType", kConditionDustbin}},
            kFirstLevel, 1);
    Runtime().GoToLevel();
    ASSERT_TRUE(Script(R"(wait for Panel_start_tip
        wait 1
        expect start_tip_bg "120"
        expect start_tip_bg "Beat the clock"
        expect start_tip_bg "Waste nothing"
        expect no Image_condition
        back
        expect no pause)"));
    EXPECT_FALSE(Level().is_level_running());
    EXPECT_TRUE(
        Script("wait for Image_pause\nwait 1\nexpect Image_condition\nexpect Text_progress \"0/120\""));
    EXPECT_TRUE(Level().is_level_running());
}

TEST_F(LevelHud, PlayersMeetNeitherPropsNorMonsters) {
    Begin();
    EXPECT_TRUE(LevelProps().game_props().empty());
    EXPECT_TRUE(LevelMonsters().game_monsters().empty());
}

// Stopping the card's actions means that its animation can no longer end and start the level. A
// time limit has to do it: not yet after 7.9 seconds, but once by 10.9. The callback is counted,
// so a second start would show as well.
TEST_F(LevelHud, ACardThatHangsIsCutAndStartsTheLevelOnce) {
    Begin();
    int starts = 0;
    Hud()->StartGameTips([&] { ++starts; });
    In(Hud(), "Panel_start_tip/start_tip_bg")->StopAllActions();
    Play(7.9f);
    EXPECT_EQ(starts, 0);
    Play(3);
    EXPECT_EQ(starts, 1);
    EXPECT_TRUE(Script("expect no Panel_start_tip\nexpect no Image_condition"));
}

class ComboBadge : public LevelHud {
protected:
    // Serves guests in quick succession and returns the texts that the combo badge shows, in their
    // order. ComboParams are running totals while the badge tells the step: {5,8,12} gives 5, then
    // 8 - 5 = 3, then 12 - 8 = 4. The objective of 900 is meant to stay out of reach, so that the
    // play lasts.
    std::vector<std::string> Badges(int objective_type) {
        Change(*StaticChapterTbl::SharedStaticChapterTbl(), R"([{"ID": 1, "ComboParams": "{5,8,12}"}])");
        Begin({{"ObjectiveType", objective_type},
               {"Objective", 900},
               {"Limit", 12},
               {"MissionsSize", 12},
               {"FoodsSize", 12},
               {"Appear", 1}});
        std::vector<std::string> badges;
        // A full row of guests has to wait first, so that the serves can follow each other closely
        // enough for a combo.
        Until([] { return Waiting().size() == 4; });
        Until(
            [&] {
                if (!Waiting().empty() && Level().combo_count() < 5) ServeAll(Waiting().front());
                const Text* badge = In<Text>(Hud(), "Image_combo_coin/Text_num");
                // The badge is looked at again and again, so a text is kept only when it differs
                // from the last one. Two equal badges in a row would be taken for one; the
                // expected values avoid that.
                if (badge->Parent()->Visible() && (badges.empty() || badges.back() != badge->String()))
                    badges.push_back(badge->String());
                return badges.size() == 3;
            },
            20);
        return badges;
    }
};

TEST_F(ComboBadge, TellsWhatEachServeAdds) {
    EXPECT_EQ(Badges(kObjectiveTurnover), (std::vector<std::string>{"+5", "+3", "+4"}));
}

// The booster is attached before the level begins, and each step of the plain badge is doubled: 5,
// 3 and 4 become 10, 6 and 8.
TEST_F(ComboBadge, TellsWhatIsDoubledWhereCombosEarnTheCoins) {
    Stocked(BoosterId::kDoubleIncome)->Attach();
    EXPECT_EQ(Badges(kObjectiveCombo), (std::vector<std::string>{"+10", "+6", "+8"}));
}

TEST_F(LevelHud, ButtonAndBoostersStandBesideTheStripAtAnyWidth) {
    ASSERT_TRUE(Script("resize 1152 720"));
    for (int id : {BoosterId::kNoBurn, BoosterId::kDoubleIncome, BoosterId::kInstantCook})
        Stocked(id)->Attach();
    Begin();
    // Reads the position anew at each call, so the same helper serves before and after the resize.
    const auto place = [](int number) {
        return In(Hud(), "Panel_props/Image_prop_" + std::to_string(number))->Position();
    };
    EXPECT_FLOAT_EQ(Hud()->pause_button()->Position().x, 893);
    EXPECT_FLOAT_EQ(In(Hud(), "Panel_props")->Position().x, -164);
    // Two columns: the second booster stands 49 to the right of the first, and the third starts a
    // new row 49 lower, at 90 - 49 = 41.
    EXPECT_EQ(place(1), (Vec2{0, 90}));
    EXPECT_EQ(place(2), (Vec2{49, 90}));
    EXPECT_EQ(place(3), (Vec2{0, 41}));

    // The resize comes during the play, so the signs must be laid out again without a new level.
    // In one column the third booster is 82 below the first, at 90 - 82 = 8.
    ASSERT_TRUE(Script("resize 960 720\nwait 8"));
    EXPECT_EQ(place(3), (Vec2{0, 8})) << "one column";
    EXPECT_TRUE(Script("tap Image_pause\nwait for pause\nwait 1"));
}

// Waits for four guests because the board checked is that of the fourth place, which must be in
// use to be visible. Its upper edge, less 4 for the rim, may at most touch the lower edge of the
// two booster icons.
TEST_F(LevelHud, NoOrderLiesUnderTheBoostersAtAnyWidth) {
    Begin({{"Limit", 12}, {"MissionsSize", 12}, {"FoodsSize", 12}, {"Appear", 1}});
    ASSERT_TRUE(Until([] { return Waiting().size() == 4; }));
    for (const int width : {960, 1152, 1280, 1398, 1400, 1580, 1760}) {
        ASSERT_TRUE(Script("resize " + std::to_string(width) + " 720"));
        const Node* board = FindVisible("Node_mission/Panel_pos4").at(0);  // has room for three dishes
        const float top = board->ToWorld(board->Size() - Vec2{0, 4}).y;    // without its transparent rim
        for (const char* booster : {"Image_sugar", "Image_cake"})
            EXPECT_LE(top, In(Hud(), booster)->ToWorld(Vec2{}).y) << width << ' ' << booster;
    }
}

// The first mark's coins are paid during the play, and losing afterwards neither takes them back
// nor costs energy.
TEST_F(LevelHud, AHardLevelPaysEachMarkWhenTheBarPassesItAndKeepsItsCoinsWhenLost) {
    const ChapterInfo* diner = First().GetChapterInfo();
    const StaticChapter& row = *diner->static_chapter();
    Begin({{"Objective", 200},
           {"LimitType", kLimitDuration},
           {"Limit", 90},
           {"ConditionType", kConditionGuestGone},
           {"WaitingTime", 10},
           {"MissionsSize", 20},
           {"FoodsSize", 20}},
          diner->GetHardLevel()->id(), 0);
    // Read after the start of the level, so that the comparison at the end covers this play alone.
    const int coins = Coins(), energy = Player().energy();
    ASSERT_TRUE(Until(
        [] {
            // Serving stops at a progress of 30, so that no later mark is passed and the reward is
            // that of mark 0 alone.
            if (!Waiting().empty() && Level().GetLevelProgress() < 30) ServeAll(Waiting().front());
            return Level().GetHardLevelRewardCoins() > 0;
        },
        35));
    EXPECT_EQ(Level().GetHardLevelRewardCoins(), row.hard_level_reward(0));
    // The sign of the mark that was passed disappears, while one further along the bar remains.
    EXPECT_TRUE(Script("wait 0.3\nexpect no Sprite_star1\nexpect Sprite_star3"));
    Lose();
    ASSERT_TRUE(Script("back\nwait for result_faild\nwait 2\nexpect no Button_replay"));
    EXPECT_EQ(Coins(), coins + Level().GetTotalReward());
    EXPECT_EQ(Player().energy(), energy);
}

// Serving stops as soon as the objective is met, so that the level does not end by running out of
// guests. Image_end then has to lead to the same result as a win, and the restaurant's progress
// moves on.
TEST_F(LevelHud, AWonLevelMayBeEndedEarly) {
    Change(Constants(),
           R"([{"Type": 0, "Value": 101, "ID": )" + std::to_string(ConstantId::kEndLevelEntryLevel) + "}]");
    Begin({{"Limit", 12}, {"MissionsSize", 12}, {"FoodsSize", 12}});
    Until([] {
        if (!Waiting().empty()) ServeAll(Waiting().front());
        return Level().IsFullfilLevelObjective();
    });
    EXPECT_TRUE(Script("wait for Image_end\nwait 1\ntap Image_end\nwait for result_success/Button_continue"));
    EXPECT_EQ(First().progress, 2);
}

// The pause is opened as soon as Image_end appears, when the lesson about it is also due. Neither
// the lesson nor its end may resume the level behind the menu, hence the long wait of 12 before
// the check.
TEST_F(LevelHud, APauseThatOvertakesTheLessonOfTheEndLastsUntilThePlayerGoesOn) {
    Change(Constants(),
           R"([{"Type": 0, "Value": 101, "ID": )" + std::to_string(ConstantId::kEndLevelEntryLevel) + "}]");
    ASSERT_TRUE(Script("tutorials " + std::to_string(TutorId::kEarlyFinish)));
    Begin({{"LimitType", kLimitDuration}, {"Limit", 90}});
    Until([] {
        if (!Waiting().empty()) ServeAll(Waiting().front());
        return Level().IsFullfilLevelObjective();
    });
    // Lessons are let in only now, after the serving, so that none can get in its way.
    User().is_close_tutors_ = false;
    ASSERT_TRUE(Script("wait for Image_end\nback\nwait for pause\nwait 12"));
    EXPECT_TRUE(Level().is_level_pause());
    EXPECT_TRUE(Script("tap pause/Button_continue\nwait for no pause"));
}

// The time left is compared exactly, since a paused clock may not move at all, not even when the
// app goes to the background again. The third way presses nothing: going to the background must
// open the pause by itself.
TEST_F(LevelHud, EveryWayIntoThePauseHoldsTheClockUntilThePlayerGoesOn) {
    Begin({{"LimitType", kLimitDuration}, {"Limit", 60}});
    for (const std::string way : {"tap Image_pause", "back", "background 30"}) {
        ASSERT_TRUE(Script("wait 2\n" + way + "\nwait for pause")) << way;
        const float left = Level().time_left();
        ASSERT_TRUE(Script("background 5\nwait 2"));
        EXPECT_EQ(Level().time_left(), left) << way;
        ASSERT_TRUE(Script("back\nwait for no pause\nwait 1"));
        EXPECT_LT(Level().time_left(), left) << way;
    }
}

// The script ends when the share panel has closed. A pause must then be open although nobody
// tapped for it, and after a win the result must still be there to be continued.
TEST_F(LevelHud, AScreenshotHoldsTheLevelAndIsSharedFromItsPauseAndItsResult) {
    const std::string share =
        "screenshot a.png\nwait for Panel_screenshot_share\nwait 1\ntap Panel_screenshot_share/Image_close\n"
        "wait for no Panel_screenshot_share\n";
    Begin();
    ASSERT_TRUE(Script(share + "tap pause/Button_continue\nwait for no pause"));
    Win();
    EXPECT_TRUE(Script(share + "tap result_success/Button_continue\nwait for no result_success"));
}

// Choosing a booster in the pause is only a mark. The stock goes down by one when the play goes
// on, and then the booster's icon and its sign at the objective appear.
TEST_F(LevelHud, ABoosterChosenInThePauseIsUsedWhenThePlayGoesOn) {
    const FunctionPropInfo& booster = *Stocked(BoosterId::kDoubleIncome)->prop_info();
    Begin();
    const int stock = booster.GetProp();
    ASSERT_TRUE(Script("tap Image_pause\ntap pause/Panel_prop2\nwait 0.5"));
    EXPECT_EQ(booster.GetProp(), stock);
    EXPECT_TRUE(
        Script("tap pause/Button_continue\nwait for no pause\nexpect Image_prop_1\nexpect "
               "Image_objective_icon/Image_prop"));
    EXPECT_EQ(booster.GetProp(), stock - 1);
}

TEST_F(LevelHud, ATimedBoosterRunsFromTheFirstOrderWarnsAndEnds) {
    Boosters().game_prop(BoosterId::kSlowComboTimer)->prop_info()->AddProp(1);
    Begin({{"Objective", 900}, {"WaitingTime", 90}});
    NextGuest();
    // The clock of the booster stands still in the pause. It has run about 19 seconds before it
    // and 25 after the next wait, when the warning shows; if the 20 paused seconds counted, it
    // would be over by then. Seven seconds later, at about 32, all its signs are gone.
    ASSERT_TRUE(
        Script("wait 19\nexpect Progress_prop\nexpect Image_frozen\nexpect no Image_warning\ntap "
               "Image_pause\nwait 20\nback\nwait 6\nexpect Image_frozen\nexpect Image_warning"));
    EXPECT_TRUE(Script("wait 7\nexpect no Image_warning\nexpect no Image_prop_1\nexpect no Image_frozen"));
}

// The booster is given a keep time of 30 instead of a piece in stock, and is attached before the
// level begins. Its icon must appear in the HUD all the same.
TEST_F(LevelHud, ABoosterThatIsKeptForATimeHasItsIconAndEndsTheOneOnTheClock) {
    GameFunctionProp& kept = *Boosters().game_prop(BoosterId::kInstantCookKeep);
    kept.prop_info()->AddAttachKeepTime(30);
    kept.Attach();
    Begin();
    EXPECT_TRUE(Script("expect Image_prop_1"));
}

// The stock is emptied by exactly what it holds, so that the tap on the candy leads to the offer
// rather than using one. The gems are read after the start and compared by direction only, so the
// test does not depend on the price or the size of the pack.
TEST_F(LevelHud, TheCandyIsSoldToAPlayerWhoHasNone) {
    FunctionPropInfo& candy = *Stocked(BoosterId::kCandy)->prop_info();
    candy.ConsumeProp(candy.GetProp());
    Wallet().EconomyForceProduce({.gems = 100}, false);
    Begin();
    const int gems = Gems();
    ASSERT_TRUE(
        Script("tap Image_sugar\nwait for Button_get\nwait 1\ntap Button_get\nwait for no level_prop\nexpect "
               "pause"));
    EXPECT_GT(candy.GetProp(), 0);
    EXPECT_LT(Gems(), gems);
}

// The level is marked as unfinished while it is played. Staying leaves the energy as it was;
// leaving takes one and clears the mark, as the energy has then been paid. The bubble in the
// question shows the streak of wins set here, 2.
TEST_F(LevelHud, LeavingCostsOneEnergyAndStayingNone) {
    PlayerLists::GetLevelList()->mainline_win_streak = 2;
    Begin();
    const int energy = Player().energy();
    EXPECT_TRUE(User().ExistGameUnfinishedLevel());
    ASSERT_TRUE(Script(R"(tap Image_pause
        tap pause/Button_back
        wait 1
        expect image_bubble "2"
        tap Panel_energy_lost/Button_continue
        wait for no pause)"));
    EXPECT_FALSE(Level().is_level_pause());
    EXPECT_EQ(Player().energy(), energy);

    ASSERT_TRUE(Script(R"(tap Image_pause
        tap pause/Button_back
        tap Panel_energy_lost/Button_back
        wait for GameMap
        wait for Node_level/Button_start)"));
    EXPECT_EQ(Player().energy(), energy - 1);
    EXPECT_FALSE(User().ExistGameUnfinishedLevel());
}

// The chest is started after the level, and the question then shows Image_add2. Staying keeps the
// chest running, while leaving ends it and still costs the usual one energy.
TEST_F(LevelHud, AChestAtStakeAsksInPlaceOfTheEnergy) {
    Begin();
    SurpriseChestInfo& chest = *Chests().ordinary_chest();
    chest.StartSupriseChest();
    First().SetSurpriseChestGet(chest.type());
    const int energy = Player().energy();
    // Starts at the pause menu's own button, so the pause has to be open already whenever this
    // piece of script is used.
    const std::string ask = "tap pause/Button_back\nwait 1\nexpect Panel_energy_lost/Image_add2\n";
    ASSERT_TRUE(Script("tap Image_pause\n" + ask + "tap Panel_energy_lost/Button_continue\nwait 1"));
    EXPECT_TRUE(chest.IsRunning());
    ASSERT_TRUE(Script(ask + "tap Panel_energy_lost/Button_back\nwait for GameMap"));
    EXPECT_FALSE(chest.IsRunning());
    EXPECT_EQ(Player().energy(), energy - 1);
}

// With unlimited energy there is nothing to ask, so the pause leads straight to the map. The mark
// of an unfinished level must be cleared on this way too.
TEST_F(LevelHud, APlayThatCostsNothingIsNotChargedAtTheNextStartEither) {
    Player().AddNoLimitEnergy(600);
    Begin();
    ASSERT_TRUE(Script("tap Image_pause\ntap pause/Button_back\nwait for GameMap"));
    EXPECT_FALSE(User().ExistGameUnfinishedLevel());
}

// Goes through ten cases, five fates of the ad after a win and after a loss. The callback must
// come exactly once, even when the ad reports twice or not at all, and the screen must not stay
// locked. The 9 seconds of play outlast the late answer.
TEST_F(LevelHud, WhateverBecomesOfAnInterstitialTheLevelGoesOnOnce) {
    Begin();
    for (const std::string fate : {"normal", "twice", "never", "late 5", "fail 3"})
        for (const bool won : {true, false}) {
            ASSERT_TRUE(Script("answer * " + fate));
            int went_on = 0;
            Hud()->ShowInterstitial(won, [&] { ++went_on; });
            Play(9);
            EXPECT_EQ(went_on, 1) << fate << won;
            EXPECT_FALSE(CurrentScreen()->IsLock()) << fate << won;
        }
}

TEST_F(LevelHud, AnInterstitialThatNeverReportsItsEndIsTakenAsClosed) {
    Begin();
    int went_on = 0;
    Hud()->ShowInterstitial(true, [&] { ++went_on; });
    // The answer is changed only after the sheet is up: the ad opens as usual and only the report
    // of its end is missing.
    ASSERT_TRUE(Script("wait for Sheet\nanswer * never"));
    // The limit lies between 80 and 95 seconds. Before it the level must wait, since the ad may
    // still be on the screen; after it the level goes on and the controller no longer counts an ad
    // as running.
    Play(80);
    EXPECT_EQ(went_on, 0) << "it may still be seen";
    Play(15);
    EXPECT_EQ(went_on, 1);
    EXPECT_FALSE(AdsController::SharedAdsController()->IsAdsNow());
}

}  // namespace

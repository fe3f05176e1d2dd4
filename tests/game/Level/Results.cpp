// How the play of a level ends, how it goes on after a revival, and what it pays.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "tests/game/Level/PlayedLevel.h"

namespace {

using LevelEnd = PlayedLevel;

// Runs 16 plays: four objectives, two limits, served or not. The expected result is simply
// `serving`, because feeding every guest reaches an objective of 3 within 15 seconds or 3 guests,
// and feeding nobody reaches none.
TEST_F(LevelEnd, EachObjectiveIsWonAndLostUnderBothLimits) {
    for (const int objective : {kObjectiveTurnover, kObjectiveFee, kObjectiveFood, kObjectiveCombo})
        for (const auto& [limit_type, limit] : {std::pair{kLimitDuration, 15}, {kLimitGuests, 3}})
            for (const bool serving : {true, false}) {
                Enter({{"ObjectiveType", objective},
                       {"Objective", 3},
                       {"LimitType", limit_type},
                       {"Limit", limit},
                       {"WaitingTime", 8}});
                ASSERT_TRUE(PlayOut(serving)) << objective << " " << limit_type;
                EXPECT_EQ(Level().is_level_state_success(), serving) << objective << " " << limit_type;
                // The screen must take input again once the result is there.
                EXPECT_FALSE(CurrentScreen()->IsLock());
            }
}

TEST_F(LevelEnd, NobodySetsOffWhoWouldComeTooLate) {
    // Guests wait 100 seconds in a level of 60, so no one leaves out of impatience and the queue
    // changes only where the test changes it.
    Enter({{"LimitType", kLimitDuration}, {"Limit", 60}, {"WaitingTime", 100}});
    ASSERT_TRUE(Until([] { return Level().time_left() <= 8; }));
    // The answer depends on the queue as well as on the first argument. With 3 it turns from true
    // to false when one guest is taken out; with nobody left, 5 makes it true again.
    EXPECT_TRUE(Level().IsLevelDurationLimitSoon(3, false)) << "behind four";
    Orders().GetPosMissions().front()->DestroyMission();
    EXPECT_FALSE(Level().IsLevelDurationLimitSoon(3, false)) << "behind three";
    Orders().ResetFoodMissions();
    EXPECT_TRUE(Level().IsLevelDurationLimitSoon(5, false));
}

TEST_F(LevelEnd, ARevivedPlayGoesOnToItsWin) {
    // The last column is what the revival adds. The limit is used up by then, so the count equals
    // the addition: 20 seconds or 3 guests, but 10 or 2 by video.
    for (const auto& [limit_type, limit, by_video, revived] : {std::tuple{kLimitDuration, 9, false, 20},
                                                               {kLimitDuration, 9, true, 10},
                                                               {kLimitGuests, 2, false, 3},
                                                               {kLimitGuests, 2, true, 2}}) {
        Enter({{"LimitType", limit_type}, {"Limit", limit}, {"WaitingTime", 8}});
        ASSERT_TRUE(PlayOut(false));
        limit_type == kLimitDuration ? Level().LevelAddTime(by_video) : Level().LevelAddGuest(by_video);
        Play(1);
        EXPECT_EQ(Level().GetCurLevelLimitCount(), revived) << "the clock waits for the first guest";
        ASSERT_TRUE(PlayOut(true));
        EXPECT_TRUE(Level().is_level_state_success());
        EXPECT_TRUE(Level().level_info()->IsCurPlayingRevived());
    }
}

TEST_F(LevelEnd, ABrokenRuleStopsThePlayUntilItIsRevivedOrGivenUp) {
    for (const int rule :
         {kConditionGuestGone, kConditionDustbin, kConditionFoodFailed, kConditionSubmitError}) {
        SCOPED_TRACE(rule);
        Enter({{"ConditionType", rule}, {"WaitingTime", 20}, {"Limit", 9}});
        const auto break_rule = [&] {
            // Losing a guest needs no call: nobody is served, so patience runs out by itself. The
            // other rules are reported by hand at a waiting guest.
            if (rule != kConditionGuestGone) Level().CheckCondition(rule, NextGuest()->node());
            return Until([] { return Level().IsConditionFailed(); });
        };
        // Reports a rule other than the level's own, which must not count.
        EXPECT_FALSE(Level().CheckCondition(
            rule == kConditionDustbin ? kConditionFoodFailed : kConditionDustbin, nullptr));
        ASSERT_TRUE(break_rule());
        // The same guest is kept through the failure and the revival: its patience must stand
        // still meanwhile, and it must still take its dish afterwards.
        const GameFoodMission* guest = Orders().game_mission(0);
        const float patience = guest->mission_time();
        // The failure is held back after the rule breaks: not yet there at 2.5 seconds, there at
        // 3.5.
        Play(2.5f);
        EXPECT_FALSE(Level().is_level_state_faild()) << "the tip shows first";
        Play(1);
        ASSERT_TRUE(Level().is_level_state_faild());
        EXPECT_EQ(guest->mission_time(), patience);

        Level().HandleConditionReviveSuccess();
        Play(2);
        EXPECT_TRUE(Level().is_level_running());
        EXPECT_TRUE(Serve(guest->GetAdjustMissionFood(0)));

        // Breaks the rule a second time, now to give up. The level has to stay lost while the
        // guests leave.
        ASSERT_TRUE(break_rule());
        ASSERT_TRUE(PlayOut(false));
        Level().HandleConditionReviveFailed();
        EXPECT_TRUE(Until([] { return Orders().IsCurMissionsFree(); }, 10)) << "everybody goes home";
        EXPECT_TRUE(Level().is_level_state_faild());
    }
}

TEST_F(LevelEnd, NoRuleFailsALevelThatWasEndedEarly) {
    Enter({{"ConditionType", kConditionDustbin}, {"Objective", 1}});
    PlayerLists::GetLevelList()->level(103)->progress = 1;
    // Refused while the objective of 1 is open and granted after one guest is served. The progress
    // of level 103 is set before both checks, so the serving makes the difference.
    EXPECT_FALSE(Level().CheckPopTheEndEntry());
    ServeAll(NextGuest());
    Play(2);
    ASSERT_TRUE(Level().CheckPopTheEndEntry());
    Level().LevelSuccess();
    EXPECT_FALSE(Level().CheckCondition(kConditionDustbin, nullptr));
    // A failure that arrives after the success must be ignored, also a minute later.
    Level().LevelFaild(true);
    Play(60);
    EXPECT_TRUE(Level().is_level_state_success());
}

TEST_F(LevelEnd, WhoEndsItEarlyIsPaidWhatStillFlies) {
    for (const int objective : {kObjectiveTurnover, kObjectiveFood, kObjectiveFee}) {
        SCOPED_TRACE(objective);
        int rewards[2];
        // At 0.5 seconds the payment is still flying, at 3 it has landed; `secs > 1` files them
        // under 0 and 1. Both plays must come to the same sum.
        for (const float secs : {0.5f, 3.f}) {
            // The long Appear keeps further guests away, so the sum comes from a single one.
            Enter({{"ObjectiveType", objective}, {"Objective", 1}, {"Appear", 60}});
            ServeAll(NextGuest());
            Play(secs);
            Level().LevelSuccess();
            rewards[secs > 1] = Level().GetTotalReward();
            Play(3);
            // What was in the air when the level ended has been counted already and may not be
            // added again on landing.
            EXPECT_EQ(Level().GetTotalReward(), rewards[secs > 1]);
        }
        EXPECT_GT(rewards[0], 0);
        EXPECT_EQ(rewards[0], rewards[1]);
    }
}

TEST_F(LevelEnd, AnOpenComboRestsInAPauseAndIsPaidOnceHoweverThePlayEnds) {
    // kThree is the pay for a combo of three, 10.
    constexpr int kHardLevel = 116, kThree = 10;
    const std::map<std::string, std::function<void()>> ends{
        {"its time", [this] { Play(10); }},
        {"ended early", [] { Level().LevelSuccess(); }},
        {"a broken rule", [] { Level().PayLostHardLevel(); }}};
    for (const auto& [end, run] : ends)
        for (const int objective : {kObjectiveFood, kObjectiveCombo}) {
            SCOPED_TRACE(testing::Message() << end << ", objective " << objective);
            Enter({{"ObjectiveType", objective}, {"Objective", 50}, {"Appear", 60}, {"WaitingTime", 90}},
                  end == "a broken rule" ? kHardLevel : kFirstLevel);
            // Read after Enter(), so coins from earlier rounds of the loop drop out of the
            // difference.
            const int coins = Coins();
            GameFoodMission* guest = NextGuest();
            // These dishes bring in nothing themselves, which is why the total below is the
            // combo's 10 and no more.
            for (int dish = 0; dish < 3; ++dish) Level().SubmitFoodComplete(guest, 0);
            Level().LevelPause();
            // The pause lasts as long as the play that lets the combo run out in "its time", so a
            // combo clock running on through the pause would show.
            Play(10);
            Level().LevelResume();
            EXPECT_EQ(Level().combo_count(), 3);
            run();
            EXPECT_EQ(Level().GetTotalReward(), kThree);
            EXPECT_EQ(Level().GetLevelCurProgress(), objective == kObjectiveCombo ? kThree : 0);
            Play(10);
            EXPECT_EQ(Level().GetTotalReward(), kThree);
            // When just the combo has ended, the level goes on and the wallet has nothing yet; the
            // two other ends pay it out.
            EXPECT_EQ(Coins() - coins, end == "its time" ? 0 : kThree);
        }
}

TEST_F(LevelEnd, EachIncomeIsPaidOnce) {
    Enter();
    const int before = Coins(), gems_before = Wallet().gem();
    ASSERT_TRUE(PlayOut(true));
    // Kept as the unit for the sums below: the win, the share and the ad bring one `won` each. A
    // win of 20 would read 20, 40 and 60, and the repeated income calls may not raise that.
    const int won = Level().GetTotalReward();
    EXPECT_EQ(Coins() - before, won);
    EXPECT_EQ(Wallet().gem(), gems_before);
    EXPECT_EQ(Level().level_info()->progress, 2);

    Level().HandleShareIncome(won);
    Level().GetLevelRewardIncome();
    EXPECT_EQ(Coins() - before, 2 * won);
    Level().HandleAdIncome();
    Level().GetLevelAdIncome();
    Level().GetLevelRewardIncome();
    EXPECT_EQ(Coins() - before, 3 * won);
    EXPECT_EQ(Level().GetLevelFinalIncomeForFrame(), 3 * won);
}

TEST_F(LevelEnd, AGradesRewardComesWithItsFirstPassOnly) {
    // Progress 2 is the third grade, won here for the first time. At 3 all three grades are behind
    // the player, so the same win brings no gems.
    for (const auto& [progress, pays] : {std::pair{2, true}, {3, false}}) {
        Enter({{"LevelReward", 316001}, {"Limit", 2}}, kFirstLevel, progress);
        const int before = Wallet().gem();
        ASSERT_TRUE(PlayOut(true));
        EXPECT_EQ(Wallet().gem() > before, pays);
    }
}

TEST_F(LevelEnd, AHardLevelIsNeverLostAndPaysTheMarksReached) {
    constexpr int kHardLevel = 116;
    // Three guests face an objective of 5, yet the level counts as won.
    Enter({{"ObjectiveType", kObjectiveFood}, {"Objective", 5}, {"Limit", 3}}, kHardLevel, 0);
    const int before = Coins();
    ASSERT_TRUE(PlayOut(true));
    EXPECT_TRUE(Level().is_level_state_success());
    EXPECT_EQ(Level().GetHardLevelRewardCoins(), 40 + 80);
    // Apart from the combo this is 135: 120 for the marks, as checked above, and 3 * 5 = 15 with a
    // limit of three guests.
    EXPECT_EQ(Coins() - before, 40 + 80 + 3 * 5 + Level().GetComboReward());
    EXPECT_EQ(Level().GetCurActivityDishNum(), 0) << "events collect nothing here";
}

TEST_F(LevelEnd, APauseHoldsClockGuestsAndArrivals) {
    Enter({{"LimitType", kLimitDuration}, {"Limit", 60}});
    Play(4);
    Level().LevelPause();
    // Takes a snapshot by value: the clock, the patience of the first guest, the place of the
    // second and whether the third has set off. Equal tuples mean that none of them moved.
    const auto state = [] {
        return std::tuple{Level().time_left(), Orders().game_mission(0)->mission_time(),
                          Orders().game_mission(1)->guest_node()->Position().x,
                          Orders().game_mission(2)->is_mission_state_active()};
    };
    const auto paused = state();
    Play(10);
    EXPECT_EQ(state(), paused);
    Level().LevelResume();
    Play(4.5f);
    EXPECT_EQ(Waiting().size(), 3u);
}

TEST_F(LevelEnd, APauseInItsLastSecondIsOverBeforeTheResult) {
    Enter({{"ObjectiveType", kObjectiveFood}, {"Objective", 1}, {"LimitType", kLimitDuration}, {"Limit", 8}});
    while (Level().time_left() > 0) Play(0.05f);
    // The clock stands at 0 but the result has not come yet. A pause in this gap must hold the
    // result back without locking the screen.
    Play(0.1f);
    Level().LevelPause();
    Play(10);
    EXPECT_FALSE(Level().IsPlayOver());
    EXPECT_FALSE(CurrentScreen()->IsLock());
    Level().LevelResume();
    Play(10);
    EXPECT_TRUE(Level().IsPlayOver());
}

TEST_F(LevelEnd, NoRuleBreaksOnceTheTimeIsUpOrTheLastGuestServed) {
    for (const auto& [limit_type, limit] : {std::pair{kLimitDuration, 8}, {kLimitGuests, 1}}) {
        Enter({{"ObjectiveType", kObjectiveFood},
               {"Objective", 1},
               {"LimitType", limit_type},
               {"Limit", limit},
               {"ConditionType", kConditionFoodFailed}});
        ServeAll(NextGuest());
        ASSERT_TRUE(Until([] { return Level().IsFullfilLevelLimit(); }));
        // Makes sure that the check below falls between the limit and the result, while the level
        // still runs.
        ASSERT_TRUE(Level().is_level_running());
        EXPECT_FALSE(Level().CheckCondition(kConditionFoodFailed, nullptr)) << limit_type;
        Play(10);
        EXPECT_TRUE(Level().is_level_state_success()) << limit_type;
    }
}

TEST_F(LevelEnd, ALevelIsPlayedAgainAndTheNextOneInTheSameKitchen) {
    Enter();
    ServeAll(NextGuest());
    Play(0.5f);  // the guest's coin is still on the way
    Level().LevelReplay();
    Play(2);
    // The coin that was flying belongs to the old play and must not land in the new one.
    EXPECT_EQ(Level().GetTotalReward(), 0);
    EXPECT_EQ(Level().guests_left(), 5);
    Level().LevelStart(true);
    ASSERT_TRUE(PlayOut(true));
    EXPECT_EQ(Level().GetLoveReward(), 5);

    Level().LevelGoNext();
    // Arrange() wrote a row for the first level alone, so this one is played by its own.
    EXPECT_EQ(Level().level_info()->id(), kFirstLevel + 1);
    Level().LevelStart(true);
    ASSERT_TRUE(PlayOut(true));
    EXPECT_EQ(Level().level_info()->progress, 1);
}

TEST_F(LevelEnd, TheGrowthEngineHearsOfStartResultAndBoostersLeft) {
    // Stocked before Enter(), so that the booster is there when the level starts; its 3 comes back
    // in the last check.
    Stocked(BoosterId::kInstantCook);
    std::map<int, GrowthTexts> heard;
    // Keeps the latest values per feature. The hook refers to a local map, so it must be cleared
    // before the test ends; EXPECT is used up to that point because an ASSERT would return with
    // the hook still set.
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) { heard[feature] = values; };
    Enter({{"Limit", 1}, {"WaitingTime", 5}});
    EXPECT_EQ(heard[FeatureId::kLevelStart][ParamId::kGrade], "1");
    EXPECT_TRUE(PlayOut(false));
    Level().LevelAddGuest(false);
    Level().HandleLevelResultFeature(kLevelQuit, false, false);
    FeatureList::on_event = nullptr;
    EXPECT_EQ(heard[FeatureId::kLevelEnd][ParamId::kLevelResult], "5");
    EXPECT_EQ(heard[FeatureId::kLevelEnd][ParamId::kLevelRow], "101");
    EXPECT_EQ(heard[FeatureId::kPropsLeft][ParamId::kStockOfSlot2], "3");
}

}  // namespace

// From the end of a play back to the map: revives, results, and the menu before another try.
#include "Core/GameAudioManager.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "Implementary/Screen/Play/Game/LevelsEndlessGameView.h"
#include "Implementary/Screen/Play/Result/ResultSums.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// Takes a level from its end through the revive menu, the result and the replay menu to the map or
// another try, and checks coins, gems, energy, boosters and music on the way. Most tests go Begin,
// then Win or Lose, then take their snapshot of the wallet and run a script over the menus. Stocks
// are set before Begin, so that the revive menu finds them when the level is lost. Some offers are
// shown by hand, so that a test need not wait for the game to make them.
class AfterAPlay : public LevelScreen {
protected:
    static GameResult* Result() { return Views().GetExistGameResult(); }
    static GamePropMenu* Revive() { return Views().GetExistGamePropMenu(); }
    static void StockRevives(int count) {
        for (int id : {BoosterId::kMoreGuests, BoosterId::kMoreTime, BoosterId::kSecondChance}) {
            FunctionPropInfo& prop = *Stocked(id)->prop_info();
            // Consumes the difference, so 3 held and a count of 1 uses up 2. A count of 0 empties
            // the stock, which brings up the side of the menu that sells or gives a revive.
            prop.ConsumeProp(prop.GetProp() - count);
        }
    }
    // Nobody is served in a lost play, so the goal of 900 stays out of reach and the limit decides
    // the end.
    const Cells timed = {{"LimitType", kLimitDuration}, {"Limit", 8}, {"Objective", 900}};
    const Cells few_guests = {{"Limit", 1}, {"WaitingTime", 4}, {"Objective", 900}};
};

TEST_F(AfterAPlay, AWinLeadsToTheMapAndOnToTheNextLevel) {
    ASSERT_TRUE(Script("ads none"));  // with ads, coins for a video are offered first
    Begin({}, kFirstLevel, 0);
    const int coins = Coins(), energy = Player().energy();
    Win();
    // Read while the result is up, as the level that paid it is left a few steps later.
    const int reward = Level().GetTotalReward();
    EXPECT_TRUE(
        Script("wait 2\nexpect Image_total \"" + std::to_string(reward) + "\"\nexpect ListView_collect/key"));
    ASSERT_TRUE(Script(R"(back
        wait for GameMap
        wait for Node_level/Button_start
        expect Panel_grade "Level 2")"));
    // A lower bound, so coins that come in on the way to the map do not fail the test.
    EXPECT_GE(Coins(), coins + reward);
    EXPECT_EQ(Player().energy(), energy);
    EXPECT_FALSE(User().ExistGameUnfinishedLevel());
}

TEST_F(AfterAPlay, AHardLevelShowsTheStarsThatItsBarHasReached) {
    constexpr int kHardLevel = 116;
    Begin({{"ObjectiveType", kObjectiveFood}, {"Objective", 5}, {"Limit", 3}}, kHardLevel, 0);
    Win();
    // Gathered first and compared as a whole, so that a failure prints all three stars.
    std::vector<std::string> stars;
    for (const char* star : {"1", "2", "3"})
        stars.push_back(In<ImageView>(Result(), std::string("Node_stars/Image_star") + star)->File());
    EXPECT_EQ(stars, (std::vector<std::string>{"ui/star-full.png", "ui/star-full.png", "ui/star-empty.png"}));
}

TEST_F(AfterAPlay, TheTotalCountsUpByATwentiethOfItsTarget) {
    Begin();
    Win();
    Play(3);
    Node* panel = In(Result(), "Node_detail");
    const Text* total = In<Text>(Result(), "Image_total/Text_value");
    // A counter of the test's own, bound to the panel of the real result, so that the steps can be
    // set off with known numbers.
    ResultSums sums;
    sums.Bind(panel);
    // Brings the total to a known 100 before the steps are watched.
    sums.playTurnoverChangeAction(100);
    Play(2);
    std::vector<std::string> seen = {total->String()};
    // The target is 137, and a twentieth of it, cut to a whole number, is 6. Six steps lead from
    // 100 to 136; the next would give 142, so the total stops at 137.
    sums.playTurnoverChangeAction(37);
    Until(
        [&] {
            // Notes a text only when it differs from the last one. The condition never holds, so
            // the watch lasts its full time.
            if (seen.back() != total->String()) seen.push_back(total->String());
            return false;
        },
        1);
    EXPECT_EQ(seen, (std::vector<std::string>{"100", "106", "112", "118", "124", "130", "136", "137"}));
}

TEST_F(AfterAPlay, OnlyAVideoThatWasWatchedDoublesTheCoinsAndIsOfferedUntilThen) {
    Begin();
    Win();
    // The win has paid the reward once by now, so a doubling adds just one more reward to this
    // number.
    const int coins = Coins(), reward = Level().GetTotalReward();
    // Shows the offer by hand and moves the other button to its place beside it.
    In(Result(), "Button_double")->Show({1, 1}, 255);
    In(Result(), "Button_continue")->SetX(162);
    // Run after both refusals: the offer has to be there again four seconds later.
    const std::string refused = "\nwait 4\nexpect Button_double\n";
    // First no video can be had and the message is confirmed, then one begins but is skipped.
    ASSERT_TRUE(Script("wait 2\nads none\ntap Button_double\ntap Panel_bg/Button_ok" + refused +
                       "ads ready\ntap Button_double\ntap Sheet_skip" + refused));
    EXPECT_EQ(Coins(), coins);
    ASSERT_TRUE(Script("tap Button_double\nwait for Sheet\nwait for no Sheet\nwait 4"));
    EXPECT_TRUE(Script("expect no Button_double"));
    EXPECT_EQ(Coins(), coins + reward);
    // The income that the level reports is doubled as well, not just the wallet.
    EXPECT_EQ(Level().GetLevelFinalIncomeForFrame(), 2 * reward);
}

TEST_F(AfterAPlay, AVideoThatBeginsLateDoublesTheCoinsOnceAlsoOfALevelThatWasLeft) {
    // In the first case the player stays on the result, in the second he has gone back to the map
    // before the video comes.
    for (const char* wait :
         {"wait 15\nexpect no Button_double", "tap Button_continue\nwait for GameMap\nwait 15"}) {
        Begin();
        Win();
        const int coins = Coins(), reward = Level().GetTotalReward();
        In(Result(), "Button_double")->Show({1, 1}, 255);
        In(Result(), "Button_continue")->SetX(162);
        // The video answers after 25 seconds, while the message that comes up before that is
        // confirmed after 21. The long waits at the end leave it time to begin and pay.
        ASSERT_TRUE(
            Script("answer playVideoAD late 25\nwait 2\ntap Button_double\nwait 21\n"
                   "tap Panel_bg/Button_ok\n" +
                   std::string(wait)));
        EXPECT_EQ(Coins(), coins + reward) << wait;
    }
}

TEST_F(AfterAPlay, EachWayToReviveSetsTheLimit) {
    Wallet().EconomyForceProduce({.gems = 100}, false);
    // A price of -1 stands for the purchase from the store, where the change in gems is not
    // compared. The others name the exact cost in gems, which is 0 for a booster in stock or a
    // video.
    const struct {
        int stock;
        std::string taps;
        int seconds, guests, price;
    } ways[] = {{1, "tap Image_revive/Button_ok", 20, 3, 0},
                {0, "tap NoItem/Button_ok", 20, 3, 5},
                {0, "tap NoItem/Button_free", 10, 2, 0},
                {0, "tap Button_pay\ntap Sheet_pay", 20, 3, -1}};
    for (const auto& way : ways)
        for (const bool by_time : {true, false}) {
            // Set anew for each round, as the round before may have used or bought some.
            StockRevives(way.stock);
            Begin(by_time ? timed : few_guests);
            Lose();
            // Taken after the loss, so that only the revive itself can change the numbers.
            const int gems = Gems(), energy = Player().energy();
            if (way.taps.ends_with("free")) In(Revive(), "NoItem/Button_free")->Show();
            ASSERT_TRUE(Script(way.taps));
            ASSERT_TRUE(Until([] { return Level().is_level_running(); }, 10)) << way.taps;
            // The revive puts the limit at a value of its own: a play of 8 seconds goes on with
            // 20, or with 10 after the video.
            EXPECT_EQ(Level().GetCurLevelLimitCount(), by_time ? way.seconds : way.guests) << way.taps;
            if (way.price >= 0) {
                EXPECT_EQ(Gems(), gems - way.price) << way.taps;
            }
            EXPECT_EQ(Player().energy(), energy);
        }
}

TEST_F(AfterAPlay, ARevivedLevelHasItsMusicWhateverHappenedMeanwhile) {
    Wallet().EconomyForceProduce({.gems = 100}, false);
    const std::string revive = "tap NoItem/Button_ok\nwait 2";
    // The app goes to the background once, and once a video is begun and skipped; the revive is
    // then paid with gems in both cases.
    for (const std::string& meanwhile :
         {std::string("background 5\nwait 1\n"),
          std::string("sheets show\ntap NoItem/Button_free\ntap Sheet_skip\nwait 1\n")}) {
        StockRevives(0);
        Begin(timed);
        // Makes sure that there was music at all before the loss, or the check at the end would
        // say little.
        ASSERT_TRUE(Sounds().IsBgMusicPlaying());
        Lose();
        In(Revive(), "NoItem/Button_free")->Show();
        ASSERT_TRUE(Script(meanwhile + revive)) << meanwhile;
        EXPECT_TRUE(Level().is_level_running());
        EXPECT_TRUE(Sounds().IsBgMusicPlaying()) << meanwhile;
    }
}

TEST_F(AfterAPlay, TheOfferToPlayOnHasItsMusicAfterAnAbsence) {
    Begin(timed);
    Lose();
    // No revive follows here, so the music has to come back while the menu is still open.
    ASSERT_TRUE(Script("background 5\nwait 1"));
    EXPECT_TRUE(Sounds().IsBgMusicPlaying());
}

TEST_F(AfterAPlay, NothingStartsTheKitchensMusicBehindAResult) {
    ASSERT_TRUE(Script("sheets confirm"));
    Begin();
    Win();
    // The result is silent before the absence and must stay so after it, and also after the video
    // that is tapped next.
    ASSERT_TRUE(Script("wait 3\nbackground 5\nwait 1"));
    EXPECT_FALSE(Sounds().IsBgMusicPlaying());
    ASSERT_TRUE(Script("tap Button_double\nwait 1"));
    EXPECT_FALSE(Sounds().IsBgMusicPlaying());
}

TEST_F(AfterAPlay, TheCandyIsStillSoldAfterAPurchaseInTheReviveMenu) {
    StockRevives(0);
    FunctionPropInfo& candy = *Stocked(BoosterId::kCandy)->prop_info();
    // Uses up the whole stock, so that any candy found later comes from the purchase.
    candy.ConsumeProp(candy.GetProp());
    Begin(timed);
    Lose();
    ASSERT_TRUE(Script("tap Button_pay\ntap Sheet_pay"));
    ASSERT_TRUE(Until([] { return Level().is_level_running(); }, 10));
    if (candy.GetProp() > 0) {  // the pack had some
        EXPECT_TRUE(Script("expect Image_sugar \"" + std::to_string(candy.GetProp()) + "\""));
        candy.ConsumeProp(candy.GetProp());
        // The stock was changed behind the HUD's back, so the HUD is told to read it again. With
        // none left, a tap on the candy has to lead to the menu that sells it.
        Hud()->RefreshSugarProp();
    }
    EXPECT_TRUE(Script("tap Image_sugar\nwait for Button_get"));
}

TEST_F(AfterAPlay, TheReviveMenuCountsTheGemsOfAPackThatIsBoughtOverIt) {
    constexpr int kSnackPack = 7;
    StockRevives(0);
    Begin(timed);
    Lose();
    const int gems = Gems();
    ASSERT_TRUE(OpenReplayGift(kSnackPack));
    ASSERT_TRUE(Script("tap Button_buy\ntap Sheet_pay\nwait for no Button_buy\nwait 1"));
    // Without a real gain here, a menu that still showed the old number would pass the next check.
    EXPECT_GT(Gems(), gems);
    EXPECT_TRUE(Script("expect Image_totalgem \"" + std::to_string(Gems()) + "\""));
}

TEST_F(AfterAPlay, ABrokenRuleIsShownWhereItHappenedAndMayBeForgiven) {
    StockRevives(1);
    Begin({{"ConditionType", kConditionGuestGone}, {"WaitingTime", 4}});
    // The mark of the broken rule comes first and has to be gone again when the revive menu is up.
    ASSERT_TRUE(
        Script("wait for Image_broken_rule\nwait for level_prop\nexpect no Image_broken_rule\nwait 1\ntap "
               "Image_revive/Button_ok\nwait 1"));
    EXPECT_TRUE(Level().is_level_running());
}

TEST_F(AfterAPlay, AVideoForMoreTimeCountsForItsOwnOffer) {
    StockRevives(0);
    Begin(timed);
    Lose();
    ASSERT_TRUE(Script("sheets confirm\ntap NoItem/Button_free\nwait for no level_prop"));
    // The raw string keeps its backslashes, so they reach the script as they stand.
    EXPECT_TRUE(Script(R"(called AnalysisParmsEvent "video_position\",\"value\":\"17\"")"));
}

TEST_F(AfterAPlay, WhileTheStoreIsAskedTheLossCanBeNeitherPaidNorGivenUp) {
    StockRevives(0);
    Wallet().EconomyForceProduce({.gems = 100}, false);
    Begin(timed);
    Lose();
    const int gems = Gems();
    ASSERT_TRUE(Script("tap Button_pay\nwait for Sheet"));
    // Pressed directly, since the store's sheet is open over the menu. Neither press may pay or
    // close anything while the answer is outstanding.
    for (const char* name : {"NoItem/Button_ok", "NoItem/Image_close"}) In<Widget>(Revive(), name)->Press();
    ASSERT_TRUE(Script("tap Sheet_cancel\ntap Panel_bg/Button_ok\nwait 3\nexpect level_prop"));
    EXPECT_EQ(Gems(), gems);
    // Once the store has answered, the same button works again, so the lock does not outlast the
    // question.
    EXPECT_TRUE(Script("tap NoItem/Button_ok\nwait for no level_prop"));
}

TEST_F(AfterAPlay, ALossIsPaidOnceAndLeadsToAnotherTryOrToTheUpgrades) {
    const int energy = Player().energy();
    Begin(timed);
    Lose();
    ASSERT_TRUE(Script(R"(back
        wait for result_faild
        wait 2
        tap Button_replay
        wait for Panel_play_menu
        wait 1
        tap Button_play
        wait for Loading
        wait for Image_pause)"));
    // One loss and one new start cost a single energy together.
    EXPECT_EQ(Player().energy(), energy - 1);
    EXPECT_EQ(First().cur_grade_failed_num, 1);

    // The second loss goes through the replay menu to the upgrades instead, and costs one more
    // energy.
    Lose();
    ASSERT_TRUE(Script(R"(back
        tap Button_replay
        tap Panel_play_menu/Button_levelup
        wait for GameMap
        wait for Panel_store
        wait 1)"));
    EXPECT_EQ(Player().energy(), energy - 2);
    // The store panel has opened on the map by now, so the wish for it must be used up, or it
    // would come back on a later return.
    EXPECT_FALSE(Runtime().upgrade_tips_on_return_);
}

TEST_F(AfterAPlay, WhereEverythingIsUpgradedOnlyAnotherTryIsOffered) {
    Begin(timed);
    // The loops after this end when the diner names nothing more to upgrade, so each item set to
    // its top level has to drop out of the search.
    const ChapterInfo& diner = *First().GetChapterInfo();
    while (MachineInfo* machine = diner.GetNeedLevelUpMachine()) machine->SetLevelMax();
    while (BaseFoodInfo* food = diner.GetNeedLevelUpBaseFood()) food->SetLevelMax();
    Lose();
    EXPECT_TRUE(Script(R"(back
        wait for result_faild
        wait 2
        expect no Button_levelup
        tap Button_replay
        wait for Panel_play_menu/Button_play
        expect no Button_levelup)"));
}

TEST_F(AfterAPlay, TheBoosterThatALossAdvisesIsTakenAlsoByWhoHasToBuyIt) {
    GameFunctionProp* booster = Stocked(BoosterId::kAutoServe);
    // With the stock cleared, the advised booster has to be bought before it can be taken along.
    booster->prop_info()->ClearProp();
    Wallet().EconomyForceProduce({.gems = 100}, false);
    Begin(timed);
    Lose();
    // Written between the loss and the result, which picks its advice by the last broken rule.
    PlayerLists::GetLevelList()->last_broken_condition = kConditionSubmitError;
    ASSERT_TRUE(Script(R"(back
        tap result_faild/Button_prop
        tap level_prop/Button_get
        wait for no level_prop
        wait 1)"));
    // Buying alone is not enough; the booster must also be attached for the next try.
    EXPECT_TRUE(booster->HasProp() && booster->IsAttach());
}

TEST_F(AfterAPlay, AnotherTryOffersABoosterForAVideoUntilItsTimeIsUp) {
    ASSERT_TRUE(Script("strategy " + std::to_string(StrategyId::kLevelPropVideo)));
    // Shared by both tries. The plain play button must be missing while the video is on offer.
    const std::string ask =
        "back\ntap Button_replay\nwait for Button_prop_play\nwait 1\nexpect no Button_play\n";
    Begin(timed);
    Lose();
    ASSERT_TRUE(
        Script(ask + "tap Button_prop_play\nwait for Panel_prop\nwait for Loading\nwait for Image_pause"));
    // The booster from the video runs in this play, which its progress bar shows.
    EXPECT_TRUE(Script("wait 6\nexpect Progress_prop"));
    Lose();
    // The offer is left to run out here; the plain button comes back and the play starts without a
    // booster.
    ASSERT_TRUE(Script(ask + "wait 15\nexpect no Button_prop_play\ntap Button_play\nwait for Image_pause"));
    EXPECT_TRUE(Script("wait 6\nexpect no Progress_prop"));
}

TEST_F(AfterAPlay, TheSpinStopsOnTheBoosterThatWasDrawn) {
    GamePlayMenu* menu = Views().GetGamePlayMenu();
    ASSERT_TRUE(menu->EnterPropPlayMenu(&First(), 1, {}));
    // The index drawn later is 1, so more than one booster has to be there for the stop to mean
    // something.
    ASSERT_EQ(Boosters().GetAttachTimerPropNum(), 3);
    const Node* icon = In(menu, "Panel_prop/Image_bg/Image_icon");
    int changes = 0, shown = 0;
    bool done = false;
    menu->EffectRandomPropLevelTrigger(Boosters().GetAttachTimerProp(1)->id(), [&] { done = true; });
    ASSERT_TRUE(Until(
        [&] {
            // std::exchange gives the icon's old number and stores the new one, so a check counts
            // just when the icon has changed since the last one.
            changes += std::exchange(shown, icon->Tag()) != icon->Tag();
            return done;
        },
        10));
    EXPECT_EQ(shown, 1);
    // If three icons take turns, 19 changes from 0 are six full rounds and one step more, which
    // ends on 1, the one that was drawn.
    EXPECT_EQ(changes, 2 + 17);
}

TEST_F(AfterAPlay, AMiniGameHasItsOwnPauseAndResultAndCostsNoEnergy) {
    constexpr int kFirstOfLunchRush = 150001;
    const int energy = Player().energy();
    Begin({{"LimitType", kLimitDuration}, {"Limit", 20}}, kFirstOfLunchRush, 0);
    // The game is already paused when it goes to the background, and coming back must not set it
    // running.
    ASSERT_TRUE(Script("wait 3\nback\nwait for pause_minigame\nbackground 5\nwait 1"));
    EXPECT_TRUE(Level().is_level_pause());
    ASSERT_TRUE(Script("back\nwait for no pause_minigame"));
    ASSERT_TRUE(PlayOut(false));
    ASSERT_TRUE(Script("wait for result_failed\nwait 1"));
    // A lost small game leaves no unfinished level behind, for which the next start of the game
    // would ask energy.
    EXPECT_FALSE(User().ExistGameUnfinishedLevel());

    ASSERT_TRUE(Script("tap Button_replay\nwait for Loading\nwait for Image_pause"));
    Win();
    EXPECT_TRUE(Script("back\nwait for GameMap\nwait for Image_shop"));
    // Covers the loss, the replay and the win together.
    EXPECT_EQ(Player().energy(), energy);
}

TEST_F(AfterAPlay, WhatADayOfLunchRushPaysFliesOnceOnTheMap) {
    constexpr int kThirdDay = 150003;  // it pays a booster
    Begin({}, kThirdDay, 0);
    Win();
    ASSERT_TRUE(Script("back\nwait for GameMap"));
    const Node* flights = In(Views().GetTutorView(), "Panel_reward_tips");
    // The panel has children of its own from the start, so a flight shows as one more than these.
    const size_t patterns = flights->Children().size();
    EXPECT_TRUE(Until([&] { return flights->Children().size() > patterns; }, 6));
    // Nothing is left to show, so the reward that has just flown cannot fly again.
    EXPECT_FALSE(Economy().ShowLevelIncome({}, nullptr)) << "on the next way to the map";
}

TEST_F(AfterAPlay, AnEndlessLossCountsOnceHoweverOftenItIsTapped) {
    LevelsEndlessList& endless = Endless();
    endless.StartLife();
    const LevelInfo* level = endless.StartCurLevel();
    ASSERT_TRUE(level);
    const int energy = Player().energy();
    Tutors().FulfilTutor(TutorId::kDailyTasks);
    DailyTaskList& tasks = DailyTasks();
    // Tasks are generated only when there are none, since the first one is needed below.
    if (tasks.tasks().empty()) tasks.GenerateTasks();
    DailyTaskInfo& wins_in_a_row = *tasks.tasks().at(0);
    // Turns the first task into one with the logic that the test needs. The row carries the task's
    // own id, so the change lands on the task held in wins_in_a_row.
    Change(*StaticDayWorkTbl::SharedStaticDayWorkTbl(),
           R"([{"LogicType": 24, "Progress": "{0,4}", "ID": )" +
               std::to_string(wins_in_a_row.static_daywork()->id()) + "}]");
    // Gives the row of wins a start, so that a reset would be seen.
    wins_in_a_row.UpdateProgress(1);
    Begin(timed, level->id(), level->progress);
    Lose();
    // The first back gives up the revive, the second is pressed on the result, which is still up a
    // second later. Two more presses follow on the mask, and all of them together may count as one
    // loss.
    ASSERT_TRUE(Script("back\nwait for result_faild\nwait 2\nback\nwait 1\nexpect result_faild"));
    Widget* mask = In<Widget>(Views().GetExistLevelsEndlessGameView(), "result_faild");
    mask->Press();
    mask->Press();
    ASSERT_TRUE(Script("wait for Loading"));
    EXPECT_EQ(Screens().appoint_state_, EScreenAppointStateType_LostQuit);
    EXPECT_EQ(Player().energy(), energy - 1);
    EXPECT_EQ(level->cur_grade_failed_num, 1);
    // Has to be checked before the next line, which resets the task itself to prove that it could
    // have been reset.
    EXPECT_EQ(wins_in_a_row.progress(), 1);
    EXPECT_TRUE(tasks.ResetDailyTaskInfo(DayWorkKind::kWinInARow)) << "as any other loss would";
    ASSERT_TRUE(Script("wait for GameMap\nwait 5"));
    // Back on the map the endless play is over, so the next level is not taken for a part of it.
    EXPECT_FALSE(endless.IsCurPlayLevelsEndless());
}

}  // namespace

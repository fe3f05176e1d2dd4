/*
 * Drives the scripted tutorials through a running game: what lets one begin, what its steps give,
 * spend and store, and how it ends or is cancelled. A typical test leaves one or two tutorials
 * unpassed, sets up wins, coins or boosters, and then triggers the lesson through Arrive, a menu
 * or a level. The tips are followed by script lines. Arrive passes a callback that raises
 * continued, so this counter shows whether the flow on the map went on, and how often. The
 * conditions have to be in place before the trigger, because it is then that they are judged.
 */
#include "Core/Names/BoosterIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/run/Sight.h"
#include "tests/game/Screen/Tutor/Taught.h"

using namespace TutorId;

class Scripted : public Taught {
protected:
    // Looks for a tutorial, as the chain of pop-ups does on arrival.
    bool Arrive() {
        // The result tells whether a tutorial began. If none did, the callback has already run by
        // the time this returns, so a refused arrival raises continued too.
        return Tutors().CheckProgressTutor([this] { ++continued; });
    }
    static MachineInfo& Machine(int id) { return *PlayerLists::GetMachineList()->machine_info(id); }
    static FunctionPropInfo& Prop(int id) { return *TutorPlaces::Prop(id); }
    bool LoseByTime() {
        // Nobody cooks here, so the level is lost by waiting. False means that it couldn't be
        // entered or wasn't lost within the limit.
        return Script("enter level 1 2 2") && Until([] { return Level().is_level_state_faild(); }, 200);
    }

    static constexpr int kGrill = 301, kPlates = 302;
    int continued = 0;
};

TEST_F(Scripted, ANewPlayerIsLedFromTheMapIntoTheFirstLevel) {
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("follow tutorial\nwait for GamePlay\nfollow tutorial"));
    ASSERT_TRUE(Until([] { return Level().is_level_running(); }));
    EXPECT_EQ(Records().GetStringRecord(RecordId::kFinishedTutors), "{3,1}");
    // Two tutorials were passed on the way, but there was one arrival, so its callback may run
    // once.
    EXPECT_EQ(continued, 1);
}

TEST_F(Scripted, EachTipOutlastsTheBackKeyTheBackgroundAndANewWindow) {
    PassAllBut({kFirstChapter, kNewUser});
    ASSERT_TRUE(Arrive());
    constexpr int kUntilFirstBurgerIsServed = 8;
    for (int tip = 0; tip < kUntilFirstBurgerIsServed; ++tip) {
        ASSERT_TRUE(UntilTip()) << tip;
        // A copy, because the overlay may rebuild its tip while the window changes.
        const TutorTip before = *Overlay().tip();
        // The widths alternate, 960 for even tips and 1580 for odd ones, so from the second tip on
        // the size really changes.
        ASSERT_TRUE(Script(std::string("back\nbackground 600\nresize ") + (tip % 2 ? "1580" : "960") +
                           " 720\nwait 1"));
        ASSERT_TRUE(Overlay().tip()) << tip;
        EXPECT_EQ(Overlay().tip()->text, before.text);
        // A tip tied to a node must find its box again in the new layout, and one without a node
        // must still have none.
        EXPECT_EQ(Overlay().tip()->hole.Box().has_value(), before.hole.node.get() != nullptr) << tip;
        ASSERT_TRUE(Script("follow tutorial 1"));
    }
    EXPECT_TRUE(Until([] { return Level().GetLevelCurProgress() > 0; }));
}

TEST_F(Scripted, ATipHoldsTheLevelThroughTheBackKeyAndTheBackground) {
    PassAllBut({kCombo});
    ASSERT_TRUE(Script("enter level 1 2 1\nfollow tutorial 3\nwait 0.5"));
    const float patience = Orders().GetOnePosMission()->mission_time();
    // Unlocks the screen as a released button would. The tip has to hold the level without relying
    // on that lock.
    CurrentScreen()->UnlockUi("a button that is let go");
    ASSERT_TRUE(Script("back\nbackground 60\nwait 2\nexpect no pause"));
    EXPECT_TRUE(Tutors().IsTutorRunningStep(kCombo, 4));
    // Compared exactly: the guest's patience may not lose even a fraction while the tip is up, in
    // the background or not.
    EXPECT_EQ(Orders().GetOnePosMission()->mission_time(), patience);

    ASSERT_TRUE(Script("follow tutorial"));

    // Playing to the end shows that the pause was lifted together with the tip.
    ASSERT_TRUE(Script("play level\nwait for Button_continue"));
}

TEST_F(Scripted, UpgradesAreTaughtOnlyForCoinsAndStoredWithTheFirstPayment) {
    PassAllBut({kUpgradeItem});
    WinKeys(2);
    const int both = Machine(kGrill).GetNextCoinCost() + Machine(kPlates).GetNextCoinCost();
    // One coin short of both upgrades. The plentiful gems must not make up for it, so the tutorial
    // is refused and the flow goes on at once.
    Own(both - 1, 1000);
    EXPECT_FALSE(Arrive());
    EXPECT_EQ(continued, 1);

    // Exactly enough: the purse must be empty at the end, which proves that both machines were
    // paid for at the expected price.
    Own(both, 1000);
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("follow tutorial 3"));
    // After three steps nothing is stored yet; the fourth one pays. Storing earlier would lose the
    // lesson for a player who leaves before paying.
    EXPECT_FALSE(IsStored(kUpgradeItem));
    ASSERT_TRUE(Script("follow tutorial 1"));
    EXPECT_TRUE(IsStored(kUpgradeItem));
    ASSERT_TRUE(Script("follow tutorial\nexpect Node_level/Button_start"));
    EXPECT_EQ(Machine(kGrill).level(), 2);
    EXPECT_EQ(Machine(kPlates).level(), 2);
    EXPECT_EQ(Wallet().coin(), 0);
    // One call came from the refused arrival and one from the finished tutorial.
    EXPECT_EQ(continued, 2);
}

TEST_F(Scripted, AnUnfinishedTutorialBeginsAnewAfterARestart) {
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("follow tutorial 1\nwait for Panel_tips"));
    // Ends and starts the game in the middle of the tutorial, so that only what was saved
    // survives. The unfinished tutorial must not be part of it.
    End();
    Start();
    ASSERT_TRUE(Script("wait for Button_start\nwait 2"));
    SkipFirstLevel();
    EXPECT_FALSE(IsStored(kFirstChapter));
    ASSERT_TRUE(Script("play campaign 1"));
    EXPECT_EQ(User().pass_tutor_ids_.at(0), kFirstChapter);
}

TEST_F(Scripted, ABoosterIsRecommendedAfterFailures) {
    PassAllBut({kNoBurnRecommend});
    WinKeys(8);
    Prop(BoosterId::kNoBurn).Unlock();
    LevelList& levels = *PlayerLists::GetLevelList();
    levels.last_broken_condition = kConditionFoodFailed;
    // The streak has to exceed this count. Being equal is still refused, and the increment below
    // makes the difference.
    levels.fail_streak = User().GetPropTutorLevelFailedCount();
    EXPECT_FALSE(Arrive());
    ++levels.fail_streak;
    // Now there are failures enough but nothing in stock, so this refusal has the stock as its one
    // cause.
    Prop(BoosterId::kNoBurn).ClearProp();
    EXPECT_FALSE(Arrive()) << "it would have to be bought";
    Prop(BoosterId::kNoBurn).AddProp(1);
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("follow tutorial"));
    EXPECT_TRUE(Boosters().GetNoCookFailedProp()->IsAttach());
}

TEST_F(Scripted, TheVoucherMachineGivesItsVouchersOnceAndWaitsForThePrize) {
    PassAllBut({kPokeBall});
    WinKeys(10);
    const int before = Prop(BoosterId::kBronzeVoucher).GetProp();
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("follow tutorial 1\nfollow tutorial 1\nfollow tutorial 2"));
    // The vouchers are handed over and the tutorial is stored at the same point, so a player who
    // quits before the prize can't collect them again.
    EXPECT_EQ(Prop(BoosterId::kBronzeVoucher).GetProp(), before + 300);
    EXPECT_TRUE(IsStored(kPokeBall));
    // The prize opens a window of its own that has to be closed by hand before the last tip can be
    // followed.
    ASSERT_TRUE(Script("follow tutorial 1\ntap Button_get\nwait for \"another turn\"\nfollow tutorial"));
    EXPECT_EQ(continued, 0) << "its menu still shows";
    ASSERT_TRUE(Script("back\nwait 2"));
    EXPECT_EQ(continued, 1);
}

TEST_F(Scripted, OnlyItsOwnIdEndsATutorial) {
    int ends = 0;
    // The delay keeps the first step from showing at once, yet the tutorial already counts as
    // running and must keep others out.
    ASSERT_TRUE(Tutors().CheckTutor(kNewUser, {.on_end = [&] { ++ends; }, .delay = 1}));
    EXPECT_FALSE(Tutors().CheckTutor(kEnergy, {})) << "also before its first step";
    // Fulfilling another tutorial stores that one but may not end the one that is running.
    Tutors().FulfilTutor(kGradeUp);
    EXPECT_TRUE(IsStored(kGradeUp));
    EXPECT_TRUE(Tutors().IsTutorRunning(kNewUser));

    // Ended while its delay may still be pending. No tip may turn up later, and the map has to
    // take taps again.
    Tutors().FulfilTutor(kNewUser);
    ASSERT_TRUE(Script("wait 2\nexpect no Panel_tips\ntap Image_chapter1\nwait for Panel_store"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Scripted, AnotherScreenCancelsItUnpassed) {
    PassAllBut({kEnergy});
    int ends = 0;
    ASSERT_TRUE(Tutors().CheckTutor(kEnergy, {.on_end = [&] { ++ends; }}));
    ASSERT_TRUE(UntilTip());
    ASSERT_TRUE(Script("enter level 1 2 1\ntap Image_pause\nwait for pause"));
    EXPECT_FALSE(User().IsPassTutor(kEnergy));
    // Cancelling is not ending: the callback stays uncalled, and the tutorial stays unpassed so
    // that it can be taught again.
    EXPECT_EQ(ends, 0);
}

TEST_F(Scripted, ATimeOutCountsFromEachStepAndPassesIt) {
    std::string told;
    ASSERT_TRUE(Tutors().CheckTutor(
        kFirstChapter,
        {.on_end = [&] { told += "end "; }, .on_timeout = [&] { told += "late"; }, .timeout = 5}));
    // Seven seconds of waiting in all, which is more than the limit of 5, but only 4 of them since
    // the last step. The next 3 bring that step to 7 and over the limit.
    ASSERT_TRUE(Script("wait 3\nfollow tutorial 1\nwait 4"));
    EXPECT_EQ(told, "");
    Play(3);
    // The order counts: the end is reported before the lateness.
    EXPECT_EQ(told, "end late");
    EXPECT_TRUE(IsStored(kFirstChapter));
}

TEST_F(Scripted, TheChainGoesOnOnceAfterAGroupHasOpened) {
    PassAllBut({kLevelGroup});
    WinKeys(4);
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(UntilTip());
    // The flow has to wait while the tip is up, and also through the reward that is collected
    // next.
    EXPECT_EQ(continued, 0);
    ASSERT_TRUE(Script("follow tutorial\ntap Button_get\nwait 5"));
    EXPECT_EQ(continued, 1);
    EXPECT_FALSE(Diner().CheckChapterLevelsOpen());
}

TEST_F(Scripted, TheChaptersRewardIsPointedAtInItsList) {
    PassAllBut({kKeys});
    // Wins as many levels as the restaurant has, so that its final reward is due.
    WinKeys(Diner().GetLevelSize());
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(UntilTip());
    // Checks the place of the tap itself, as following the tip would also succeed on a wrong
    // target.
    EXPECT_TRUE(VisibleBox(Chapter().parts().levels.GetChest()).Contains(*Hand::TapOfTutorial()));
    ASSERT_TRUE(Script("follow tutorial\ntap Button_get"));
    EXPECT_TRUE(Until([] { return Diner().is_reward_got; }));
}

TEST_F(Scripted, ABoosterIsGivenOnceAndTakenIntoItsLevel) {
    PassAllBut({kInstantCookGet, kInstantCookUse});
    FunctionPropInfo& prop = Prop(BoosterId::kInstantCook);
    // Stops one win short of the level that opens the booster, so that this level is the next to
    // play: if it opens at 8, this wins 7.
    WinKeys(prop.GetOpenLevel()->GetLevelId() - 1);
    const int before = prop.GetProp();
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Level, prop.GetOpenLevel()->GetLevelId());
    ASSERT_TRUE(Script("follow tutorial 2"));
    EXPECT_EQ(prop.GetProp(), before + prop.function_prop()->buy_num());
    // The gift must be stored before its animation ends, or leaving in between would let it be
    // given twice.
    EXPECT_TRUE(IsStored(kInstantCookGet)) << "while the gift still flies";
    // From here on the second of the two tutorials is at work; it puts the booster into the choice
    // for the level.
    ASSERT_TRUE(Script("wait for \"Tap it to take it\"\nfollow tutorial\nexpect Image_tutor_free"));
    ASSERT_TRUE(Script("tap Node_level/Button_start\nwait for GamePlay"));
    EXPECT_TRUE(Until([] { return Boosters().IsMomentCookFinish(); }));
}

TEST_F(Scripted, AChestLeadsToTheLessonOfTheBoosterBehindIt) {
    PassAllBut({kSlowComboGet, kSlowComboUse});
    const FunctionPropInfo& prop = Prop(BoosterId::kSlowCombo);
    WinKeys(prop.GetOpenLevel()->GetLevelId() - 1);
    const int before = prop.GetProp();
    Chapter().EnterChapterInfo(1);
    // Here the lesson begins after a chest has been emptied, not on entering the level's page. The
    // amount given must be the same.
    ASSERT_TRUE(Script("tap Panel_add_template\ntap Button_get\nwait for Panel_tips\nfollow tutorial"));
    EXPECT_EQ(prop.GetProp(), before + prop.function_prop()->buy_num());
}

TEST_F(Scripted, ARecommendedMachineIsBoughtByNameAndOnlyForCoins) {
    PassAllBut({kUpgradeAfterFailures});
    WinKeys(6);
    Runtime().SelectLevel(&LevelNo(6));
    Level().EnterLevel(1, 6, 1, false);
    Level().ExitLevel();
    Machine(kGrill).SetLevel(2);
    // The failures are written down instead of being played. NeededMachine takes no level, so the
    // selected one has to be set before it is asked.
    LevelNo(6).cur_grade_failed_num = 3;
    PlayerLists::GetLevelList()->SetCurSelectLevelInfo(&LevelNo(6));
    MachineInfo* needed = TutorPlaces::NeededMachine();
    // The grill was raised above so that another machine is the weak one. The grill's level is
    // checked again at the end to show that nothing else was bought.
    ASSERT_TRUE(needed && needed != &Machine(kGrill));
    // One coin short again, with gems to spare: the recommendation may not lead to a purchase for
    // gems.
    Own(needed->GetNextCoinCost() - 1, 1000);
    EXPECT_TRUE(TutorManager::IsTutorLimit(kUpgradeAfterFailures));

    Own(10000, 0);
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Machine);
    ASSERT_TRUE(Script("wait for \"Upgrade the " + needed->GetName() + "\"\nfollow tutorial"));
    EXPECT_EQ(needed->level(), 2);
    EXPECT_EQ(Machine(kGrill).level(), 2);
    EXPECT_FALSE(User().IsPassTutor(kUpgradeAfterFailures)) << "it may come again";
}

TEST_F(Scripted, WhoLacksTheCoinsForTheRecommendedMachineIsOfferedABooster) {
    PassAllBut({kUpgradeAfterFailures});
    WinKeys(8);
    // Gives the player two boosters, so the tutorial has to choose the one that suits the level.
    for (const int booster : {BoosterId::kDoubleIncome, BoosterId::kInstantCook}) {
        Prop(booster).Unlock();
        Prop(booster).RecoverProp(1);
    }
    LevelInfo& level = LevelNo(9);
    Runtime().SelectLevel(&level);
    Level().EnterLevel(1, 9, 0, false);
    Level().ExitLevel();
    level.cur_grade_failed_num = 3;
    PlayerLists::GetLevelList()->SetCurSelectLevelInfo(&level);
    Own(0, 0);
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Machine);
    // With an empty purse the machine page must stay quiet. The wait gives a wrong tip the time to
    // appear.
    ASSERT_TRUE(Script("wait for Panel_store\nwait 2\nexpect no Panel_tips"));
    Chapter().SelectChapterSubInfo(1, EChapterInfoSubType_Level);
    ASSERT_TRUE(UntilTip());
    // The expected booster is worked out from the level's own wish, so a change in the level data
    // doesn't break the test.
    const GameFunctionProp* helpful = Boosters().game_prop(level.GetWishProp(level.next_progress()).id);
    EXPECT_TRUE(VisibleBox(helpful->node()).Contains(*Hand::TapOfTutorial()));
}

TEST_F(Scripted, TheLevelsGiftLeadsToItsLessonAndOnHoweverThatEnds) {
    PassAllBut({kGradeUp});
    WinKeys(3);
    Win(4);  // its key comes with the next grade
    Runtime().SelectLevel(&LevelNo(4));
    // Written before Initialize, so that the gift is set up from this record.
    Records().SetStringRecord(RecordId::kLevelsGift, "{1,2,1,0,1,105}");
    PlayerLists::GetLevelsGiftInfo()->Initialize();
    ASSERT_TRUE(Views().GetLevelsGiftMenuView()->EnterGiftMenu({}, [this] { ++continued; }));
    ASSERT_TRUE(Script("wait 1\ntap Button_go"));
    ASSERT_TRUE(UntilTip());
    EXPECT_EQ(continued, 0);
    // Ended directly, not by following its tip. The callback of the gift menu must run all the
    // same, or the map would stand still.
    Tutors().FulfilTutor(kGradeUp);
    EXPECT_TRUE(Script("wait 1\nexpect no Panel_tips"));
    EXPECT_EQ(continued, 1);
}

TEST_F(Scripted, AReviveIsTaughtWithOneFromTheStock) {
    PassAllBut({kLevelFailed, kReviveTime});
    const int gems = Wallet().gem();
    ASSERT_TRUE(LoseByTime());
    ASSERT_TRUE(
        Script("wait for \"Don't give up\"\nfollow tutorial\nwait for \"Out of time\"\nfollow tutorial"));
    EXPECT_TRUE(Until([] { return Level().is_level_running(); }));
    // The revive used up the one in stock, and the unchanged gems show that it wasn't bought.
    EXPECT_EQ(Prop(BoosterId::kMoreTime).GetProp(), 0);
    EXPECT_EQ(Wallet().gem(), gems);
}

TEST_F(Scripted, ALossInABorrowedKitchenAdvisesNoUpgrade) {
    PassAllBut({kLevelFailed});
    WinKeys(13);
    ASSERT_TRUE(Script("event 31\nparty level 31 2"));
    ASSERT_TRUE(Until([] { return Level().is_level_state_faild(); }, 200));
    // In the player's own kitchen a loss starts this tutorial, as the test before shows; here the
    // machines aren't the player's to upgrade.
    EXPECT_FALSE(Tutors().IsTutorRunning(kLevelFailed));
}

TEST_F(Scripted, NoReviveIsTaughtForGems) {
    PassAllBut({kReviveTime});
    // With no revive in stock the lesson would have to spend gems, so the offer must appear
    // without any tip.
    Prop(BoosterId::kMoreTime).ClearProp();
    ASSERT_TRUE(LoseByTime());
    EXPECT_TRUE(Script("wait for Button_ok\nwait 3\nexpect no Panel_tips\nexpect Button_free"));
}

TEST_F(Scripted, LostEnergyIsExplainedBeforeTheMapGoesOn) {
    PassAllBut({kEnergy});
    ASSERT_TRUE(
        Script("enter level 1 2 2\ntap Image_pause\ntap pause/Button_back\ntap "
               "Panel_energy_lost/Button_back\nwait for \"costs energy\""));
    // The explanation has to point at something, not just show its text.
    EXPECT_TRUE(Overlay().tip()->hole.Box());
    EXPECT_TRUE(Script("follow tutorial\nwait for no Panel_tips"));
}

TEST_F(Scripted, TheNextCityIsPointedAtAndEnteredByItsBus) {
    PassAllBut({});
    MapInfo& city = *PlayerLists::GetMapList()->GetCurMap();
    for (int index = 0; index < city.GetChapterSize(); ++index) {
        city.GetChapter(index)->OpenChapter(false);
        // Opens and passes all the restaurants of the city, which leaves the chest of the last one
        // unclaimed.
        city.GetChapter(index)->ForcePassAllLevels(true, false, false);
    }
    city.CheckCurKeys();
    EXPECT_TRUE(TutorManager::IsTutorLimit(kNextMap)) << "the last restaurant's chest comes first";
    // Taking that reward removes the last obstacle, so the same tutorial that was barred a line
    // ago can begin.
    city.GetCurProgressChapter()->GetReward(true);
    ASSERT_TRUE(Arrive());
    ASSERT_TRUE(Script("wait for \"A new city\"\nfollow tutorial\ntap Panel_lock_info/Image_close\nwait 2"));
    EXPECT_TRUE(city.GetNextMap()->is_open);
    EXPECT_EQ(continued, 1);
}

TEST_F(Scripted, ABrokenRuleIsPointedAtAndItsReviveTaught) {
    PassAllBut({kReviveCondition});
    ASSERT_TRUE(Script("enter level 1 7 2"));
    ASSERT_TRUE(Until([] { return Level().is_level_running(); }));
    // Letting food burn breaks the rule of this level. The two texts come one after the other:
    // first the mistake is pointed out, then the revive is taught.
    ASSERT_TRUE(
        Script("tap Panel_food_default_2\nwait for \"Food burnt\"\nwait for \"One slip\"\nfollow tutorial"));
    EXPECT_TRUE(Until([] { return Level().is_level_running(); }));
}

TEST_F(Scripted, BurntFoodIsThrownAwayByAsManyTapsAsThePlayerHasChosen) {
    PassAllBut({kBurntFood});
    // The text names the number of taps, so it tells which setting the tutorial has read.
    for (const char* taps : {"Two", "Three"}) {
        ASSERT_TRUE(Script("enter level 1 4 1"));
        ASSERT_TRUE(Until([] { return Level().is_level_running(); }));
        ASSERT_TRUE(
            Script(std::string("tap Panel_food_default_2\nwait for \"") + taps + "\"\nfollow tutorial"));
        EXPECT_FALSE(Slots().GetScorchedMakingFood());
        EXPECT_FALSE(Level().is_level_pause());
        // Switches the setting and forgets the tutorial, so that the second round teaches it
        // again, now with three taps.
        User().UpdateRejectInfo(true);
        User().ResetTutor(kBurntFood);
    }
}

TEST_F(Scripted, TheStoresOfChinaExplainTheSignsAfterTheFirstDrink) {
    PassAllBut({kChinaObjective});
    // Set before the level is entered, since the tutorials for it are chosen from then on.
    Channel().china_flag = true;
    ASSERT_TRUE(
        Script("enter level 1 1 1\nfollow tutorial 2\nwait for \"on the grill\"\nfollow tutorial\n"
               "wait for \"The drink is ready\"\nfollow tutorial 1\nwait for \"what the level asks for\"\n"
               "follow tutorial\nplay level\nwait for Button_continue"));
    // Once the signs have been explained in the first level, the later version of the same lesson
    // must be barred.
    EXPECT_TRUE(TutorManager::IsTutorLimit(kChinaLateObjective));
}

TEST_F(Scripted, TheStoresOfChinaExplainOnlyWhatIsThere) {
    PassAllBut({kChinaComboResult, kChinaTime});
    Channel().china_flag = true;
    ASSERT_TRUE(Script("enter level 1 3 3\nplay level 6\nwait for \"combos have earned\""));
    EXPECT_TRUE(Script("expect Text_combo \"+\"\nfollow tutorial"));
    constexpr const char* kCountsGuests = "enter level 1 6 1";
    // This level counts guests instead of time, so there is no clock to explain and the lesson
    // about it has to stay barred.
    ASSERT_TRUE(Script(kCountsGuests));
    EXPECT_TRUE(TutorManager::IsTutorLimit(kChinaTime));
}

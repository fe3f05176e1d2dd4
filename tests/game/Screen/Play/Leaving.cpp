// The question before a level is left, with the events that the game is delivered with.
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/Screen/Play/Game/DetainmentMenuView.h"
#include "Implementary/Screen/Play/Game/EventQuestions.h"
#include "Implementary/Screen/Play/Result/CollectingEvents.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Values.h"
#include "tests/game/Activity/EventsFixture.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// Checks the questions asked before a level is left, using the game's own event rows instead of
// made-up ones. SetUp() fixes the clock and goes to the map; Running() opens a row and sets its
// progress, and PlayedParty() also makes it the current party. Tests then reach a question through
// the pause or the revive menu, or open it directly with stay and leave. What matters is when the
// loss is booked: staying must cost nothing, and leaving must take what was at stake.
class LeavingALevel : public LevelScreen {
protected:
    // Ids of rows in the game's own event table, so they must match that table; the numbers left
    // out are other ids. kColouring is 3, for example, and kTennis 16.
    enum {
        kStreak = 1,
        kLevels,
        kColouring,
        kPond,
        kLunchBox,
        kFlower,
        kDishes,
        kDriveIn = 15,
        kTennis,
        kSmiles = 21,
        kPlates = 24
    };
    // These are played as the current party, so the tests start them with PlayedParty().
    enum { kFoodTruck = 34, kCatCafe, kNewYear = 3042, kAdventure = 3043 };

    // The clock is fixed before the game starts, so that the start already sees this date. Lessons
    // are switched off because they would get in the way of the scripts.
    void SetUp() override {
        Clock::Get().Fix("2026-12-26 10:00:00");
        ASSERT_TRUE(StartToMap());
        User().is_close_tutors_ = User().is_all_maps_open_ = true;
        PlayerLists::GetLevelList()->pass_num = 5;
    }
    // Hides the helper of the same name in LevelScreen: the row has to be opened before that one
    // sets the progress.
    static ActivityInfo* Running(int id, int progress = 0) {
        EventsWorld::OpenRow(id);
        return LevelScreen::Running(id, progress);
    }
    static ActivityInfo* PlayedParty(int id, int progress) {
        ActivityInfo* party = Running(id, progress);
        ActivityManager::SetCurPlayParty(id, false);
        return party;
    }
    static DetainmentMenuView* Question() { return Views().GetDetainmentMenuView(); }
    // The first wait lets the question come in, the second lets it close or move to its next step.
    // A failed assertion here ends only this helper, and the test that called it goes on.
    void Answer(const std::string& button) {
        ASSERT_TRUE(Script("wait 1\ntap Panel_game_lost/" + button + "\nwait 1"));
    }

    int stays = 0, leaves = 0;
    const Callback stay = [this] { ++stays; }, leave = [this] { ++leaves; };
};

// The close button and the back key must do the same as Button_continue: close the question, close
// the pause and let the level run. After three rounds the energy is still 5.
TEST_F(LeavingALevel, EveryWayOfStayingResumesThePlay) {
    Begin();
    for (const std::string way :
         {"tap Panel_energy_lost/Button_continue", "tap Panel_energy_lost/Image_close", "back"}) {
        ASSERT_TRUE(Script("tap Image_pause\ntap pause/Button_back\nwait for Panel_energy_lost\nwait 1"));
        ASSERT_TRUE(Script(way + "\nwait for no pause")) << way;
        EXPECT_FALSE(Level().is_level_pause()) << way;
    }
    EXPECT_EQ(Player().energy(), 5);
}

// The screen is changed while the question is still open, so none of its buttons is ever pressed.
// A question that still took itself for open would not come up in the next level.
TEST_F(LeavingALevel, AQuestionThatEndsWithItsScreenIsAskedAgainInTheNextLevel) {
    ASSERT_TRUE(Script("views kept"));
    Begin();
    ASSERT_TRUE(Script("tap Image_pause\ntap pause/Button_back\nwait for Panel_energy_lost"));
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false);
    ASSERT_TRUE(Script("wait for GameMap\nwait for no Loading\nwait 1"));
    Begin();
    EXPECT_TRUE(Script("tap Image_pause\ntap pause/Button_back\nwait for Panel_energy_lost"));
}

// Unlimited energy alone would let the player leave unasked. A hard level asks because of its
// coins, and its button shows no price because leaving costs no energy.
TEST_F(LeavingALevel, AHardLevelAsksEvenWithUnlimitedEnergyAndShowsNoPrice) {
    constexpr int kHardLevel = 116;
    Player().AddNoLimitEnergy(600);
    Begin({}, kHardLevel, 0);
    ASSERT_TRUE(Script(R"(resize 960 720
        tap Image_pause
        tap pause/Button_back
        wait for Panel_energy_lost/Image_coins
        expect no Panel_energy_lost/Button_back/Image_icon)"));
    EXPECT_TRUE(Script("tap Panel_energy_lost/Button_back\nwait for GameMap"));
}

// The first question is closed from outside, which must lead back to the revive menu with its
// close button still working. That button asks again from the first step. The streak stays at 7
// through both steps and falls to 6 only when the second is answered with Button_back.
TEST_F(LeavingALevel, TheReviveMenuAsksInTwoStepsAndLivesOnWhateverClosesTheQuestion) {
    Running(kDishes);
    ActivityInfo* streak = Running(kStreak, 7);
    Begin({{"Objective", 900}, {"LimitType", kLimitDuration}, {"Limit", 20}}, kFirstLevel, 0);
    ServeAll(NextGuest());
    Lose();
    ASSERT_TRUE(Script("back\nwait for Panel_game_lost\nwait 1"));
    EXPECT_TRUE(Question()->CloseAllUI());
    ASSERT_TRUE(Script("wait for no Panel_game_lost\ntap level_prop/Image_close"));
    Answer("Button_back");
    EXPECT_TRUE(Script("expect Panel_game_lost \"what you've collected\""));
    EXPECT_EQ(streak->progress(), 7);
    Answer("Button_back");
    ASSERT_TRUE(Script("wait for result_faild"));
    EXPECT_EQ(streak->progress(), 6);
    EXPECT_EQ(Player().energy(), 4);
}

// Each streak is set to its last objective before the level begins, and leaving must bring it down
// to 0, not just one step. The two events ask in different panels, hence the button in the table.
TEST_F(LeavingALevel, TakesTheBoostersThatWinsInARowHaveLent) {
    const struct {
        int id;
        const char* leave;
    } streaks[] = {{kLunchBox, "Panel_energy_lost/Button_back"}, {kFlower, "Panel_quit/Button_quit"}};
    for (const auto& [id, leave_by] : streaks) {
        ActivityInfo* streak = Running(id);
        streak->SetProgress(streak->GetLastObjective());
        Begin({}, kFirstLevel, 0);
        ASSERT_TRUE(Script("wait 1\ntap Image_pause\ntap pause/Button_back\nwait 1\ntap " +
                           std::string(leave_by) + "\nwait for GameMap\nwait 2"));
        EXPECT_EQ(streak->progress(), 0) << id;
        // Ends the event, so that it does not take part in the next round of the loop.
        streak->EndLife(true);
    }
}

// The restaurant opens after the level has begun, so the streak no longer counts in the one being
// played. The question then names the levels and the flower only, and leaving sets those two to 0
// while the streak keeps its 3.
TEST_F(LeavingALevel, TheCommonQuestionNamesTheFlowerAndCostsOnlyWhatItNames) {
    const ActivityInfo *levels = Running(kLevels, 4), *flower = Running(kFlower, 3),
                       *streak = Running(kStreak, 3);
    Begin({}, kFirstLevel, 0);
    // Opens the next restaurant: the streak counts in the newest one only.
    PlayerLists::GetMapList()->GetCurMap()->keys = 99;
    PlayerLists::GetChapterList()->chapter(2)->is_open = true;
    ASSERT_TRUE(Script("wait 1\ntap Image_pause\ntap pause/Button_back\nwait for Panel_game_lost\nwait 1"));
    const std::string names = TextOf(Question(), "Panel_game_lost/Text_info");
    EXPECT_TRUE(names.ends_with(levels->GetActivityName() + ", " + flower->GetActivityName())) << names;
    Answer("Button_back");
    EXPECT_EQ(std::tuple(levels->progress(), flower->progress(), streak->progress()), std::tuple(0, 0, 3));
}

TEST_F(LeavingALevel, TennisCountsNothingWithoutAMatch) {
    ActivityInfo* tennis = Running(kTennis);
    for (const bool has_match : {false, true}) {
        tennis->SetMatchCounts(has_match);
        Begin({}, kFirstLevel, 0);
        tennis->SetMatchCounts(has_match);  // the level's start has set this by the clock
        ServeAll(NextGuest());
        // The flag is compared as a number: no kind of goods without a match, one with it. The
        // sign in the HUD must agree.
        EXPECT_EQ(GoodsOfThisPlay().size(), has_match);
        ASSERT_TRUE(Script("wait 2"));
        EXPECT_EQ(!FindVisible("Image_goods").empty(), has_match);
    }
}

// Four items are too many for the strip at this width, so it scrolls and starts at x 0. The text
// names just the first three, which is why it must end with the third name. The progress of 70 is
// shown as 70/70, with no higher objective to aim at.
TEST_F(LeavingALevel, FourEventsScrollAndThreeAreNamed) {
    Begin();
    EventsWorld::ChangeRow(kDriveIn, R"("Objectives": "{1,2,3,4,5,6}")");
    const std::vector<ActivityInfo*> events{Running(kDriveIn), Running(kLevels, 70), Running(kPond, 2),
                                            Running(kColouring, 1)};
    events[0]->SetCustomData(5);
    ASSERT_TRUE(Script("resize 960 720"));
    ASSERT_TRUE(Question()->EnterProgressLost(events, stay, leave));
    EXPECT_TRUE(Script("wait 1\nexpect Panel_game_lost \"3/3\"\nexpect Panel_game_lost \"70/70\""));
    const auto* strip = In<ScrollView>(Question(), "ScrollView_progress");
    EXPECT_TRUE(strip->TouchOn());
    EXPECT_FLOAT_EQ(In(Question(), "Panel_item")->Position().x, 0);
    EXPECT_TRUE(TextOf(Question(), "Panel_game_lost/Text_info")
                    .ends_with(events[0]->GetActivityName() + ", " + events[1]->GetActivityName() + ", " +
                               events[2]->GetActivityName()));
}

// Three events run and one guest is served, yet there are two items, each with a count of 1. Two
// of the events therefore share an item, and its count is not doubled.
TEST_F(LeavingALevel, EventsThatWantTheSameGoodsShareAnItemAndItsCount) {
    for (const int id : {kSmiles, kDishes, kPlates}) Running(id);
    Begin({}, kFirstLevel, 0);
    ServeAll(NextGuest());
    ASSERT_TRUE(Script("wait 2\ntap Image_pause\ntap pause/Button_back\nwait for Panel_game_lost\nwait 1"));
    EXPECT_TRUE(
        Script("expect Panel_game_lost/Panel_item[1] \"1\"\nexpect Panel_game_lost/Panel_item[2] \"1\""));
    EXPECT_TRUE(
        Script("expect no Panel_game_lost/Panel_item[3]\ntap Panel_game_lost/Button_back\nwait for GameMap"));
}

TEST_F(LeavingALevel, TheFoodTruckShowsTheWayToItsNextGift) {
    const struct {
        const char* objectives;
        int progress;
        const char* gift;
        // The bar covers the way from the last objective reached to the next. Progress 20 lies
        // between 10 and 30, so (20 - 10) / (30 - 10) is 50 percent; progress 5 of the first 10 is
        // 50 too. With {0,0} that way has no length, and the bar must show 0 instead of dividing
        // by it.
        float percent;
    } cases[] = {{"{10,30,60}", 20, "30", 50}, {"{10,30,60}", 5, "10", 50}, {"{0,0}", 0, "0", 0}};
    Begin();
    EXPECT_FALSE(Question()->EnterPartyFailed(stay, leave)) << "no party is played";
    for (const auto& each : cases) {
        EventsWorld::ChangeRow(kFoodTruck, std::string(R"("Objectives": ")") + each.objectives + '"');
        PlayedParty(kFoodTruck, each.progress);
        ASSERT_TRUE(Question()->EnterPartyFailed(stay, leave));
        EXPECT_FLOAT_EQ(In<LoadingBar>(Question(), "LoadingBar_progress")->Percent(), each.percent);
        EXPECT_EQ(TextOf(Question(), "Image_gift/Text_num"), each.gift);
        Answer("Button_continue");
    }
    // One for each row of the table; the refused question before the loop has called neither
    // callback.
    EXPECT_EQ(stays, 3);
    EXPECT_EQ(leaves, 0);
}

// The first press on Button_back only replaces the party's picture with the collected goods. The
// party keeps its progress of 7 until the second press, which sets it to 0 and calls leave once.
TEST_F(LeavingALevel, APartyGivesWayToTheGoodsAndIsGivenUpAtTheSecondPress) {
    Running(kDishes);
    Begin({}, kFirstLevel, 0);
    ServeAll(NextGuest());
    const ActivityInfo* party = PlayedParty(kFoodTruck, 7);
    ASSERT_TRUE(Question()->EnterPartyFailed(stay, leave));
    Answer("Button_back");
    EXPECT_TRUE(Script("expect no bg_inner_frame_copy\nexpect Panel_game_lost/Panel_item \"1\""));
    EXPECT_EQ(party->progress(), 7);
    Answer("Button_back");
    EXPECT_EQ(party->progress(), 0);
    EXPECT_EQ(leaves, 1);
    EXPECT_EQ(stays, 0);
}

TEST_F(LeavingALevel, APartyThatEndsDuringTheQuestionCanStillBeLeft) {
    Begin();
    for (const int id : {kCatCafe, kAdventure}) {
        const ActivityInfo* party = PlayedParty(id, 2);
        ASSERT_TRUE(Question()->EnterPartyFailed(stay, leave));
        EXPECT_TRUE(TextOf(Question(), "Panel_game_lost/Text_info").ends_with(party->GetActivityName()));
        // The party is gone while its question is still on the screen. The answer must not depend
        // on a current party, or the player could not leave.
        ActivityManager::ClearCurPlayParty();
        Answer("Button_back");
    }
    EXPECT_EQ(leaves, 2);
    EXPECT_EQ(EventsWorld::Event(kCatCafe).cat_action(), kCatFalls)
        << "the cat will show that a level was lost";
}

// The player's own energy must stay at 5, as this party has its own. The leave callback is empty
// here, and the question must still bring up the loading screen and note that the level was left
// from the pause.
TEST_F(LeavingALevel, APartyWithItsOwnEnergyShowsThatOne) {
    Begin();
    PlayedParty(kNewYear, 0);
    ASSERT_TRUE(Question()->EnterEnergyLost(stay, {}));
    EXPECT_TRUE(
        Script("wait for Image_activity_bg\nwait 1\ntap Panel_energy_lost/Button_back\nwait for Loading"));
    EXPECT_EQ(Player().energy(), 5);
    EXPECT_EQ(Screens().appoint_state_, EScreenAppointStateType_PausedQuit);
}

TEST_F(LeavingALevel, TheQuestionOfASingleEventCostsOnlyWhoLeaves) {
    enum : EViewId { kLeaveLevels = 22, kLeaveGoods = 36 };
    const ActivityInfo *levels = Running(kLevels, 4), *streak = Running(kStreak, 3);
    Running(kDishes);
    Begin({}, kFirstLevel, 0);
    ServeAll(NextGuest());
    // Reads the present state at each call and joins it as levels, streak and kinds of goods. It
    // is "4 3 1" before the first question.
    const auto at_stake = [&] {
        return std::to_string(levels->progress()) + " " + std::to_string(streak->progress()) + " " +
               std::to_string(GoodsOfThisPlay().size());
    };
    // The losses add up from row to row, so the order matters: first the goods go, then the
    // progress in levels, then the streak.
    const struct {
        EViewId view;
        const char* left;
    } questions[] = {
        {kLeaveGoods, "4 3 0"}, {kLeaveLevels, "0 3 0"}, {ActivityMenu::kResultInLevel, "0 0 0"}};
    for (const auto& [view, left] : questions) {
        auto* question = dynamic_cast<EventQuestionView*>(Views().GetViewForce(view));
        // Each question is first closed with the back key, which must leave the state as it was,
        // and then opened again and left for good. That makes three stays and three leaves in the
        // end.
        const std::string before = at_stake();
        ASSERT_TRUE(question && question->EnterQuit({stay, leave})) << view;
        ASSERT_TRUE(Script("wait 1\nback\nwait for no Panel_quit"));
        EXPECT_EQ(at_stake(), before);
        ASSERT_TRUE(question->EnterQuit({stay, leave}));
        ASSERT_TRUE(Script("wait 1\ntap Panel_quit/Button_quit\nwait for no Panel_quit"));
        EXPECT_EQ(at_stake(), left) << view;
    }
    EXPECT_EQ(stays, 3);
    EXPECT_EQ(leaves, 3);
}

}  // namespace

// Levels of parties: the question before the player leaves one, and what its result shows and costs.
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/Values.h"
#include "tests/game/Activity/EventsFixture.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// Plays levels that belong to a party and checks the strip of dishes, the way to the next gift,
// the hearts and the question before leaving. BeginParty opens the party's row, sets its progress,
// saves it, makes it the current party and only then enters the level. Progress counts from 0, so
// progress 4 plays dish 05. Tests read the screen through View, and Kept tells what has reached
// the store, so that they can pin down the moment at which a loss is written.
constexpr int kTruckRow = 34, kSweetheartsRow = 39;

class PartyLevel : public LevelScreen {
protected:
    // Takes the place of the base's start and leaves the activity table as the game loads it,
    // because these tests open its rows by number.
    void SetUp() override {
        Clock::Get().Fix("2026-12-26 10:00:00");
        ASSERT_TRUE(StartToMap());
        User().is_close_tutors_ = true;
        PlayerLists::GetLevelList()->pass_num = 5;
    }
    // Starts the party's next level at this progress, with all gifts before it taken.
    ActivityInfo& BeginParty(int row, int progress, const Cells& cells = {}) {
        EventsWorld::OpenRow(row);
        ActivityInfo& party = *Running(row, progress);
        // Counts the gifts before this progress as taken. The party is saved after this, so that
        // Kept reads back the same start. The leading :: in that call is needed, since the
        // fixture's own Events hides the global one.
        party.SetRewardGotCount(party.static_activity()->objective_index(progress) + 1);
        ::Events().SaveActivities();
        // Has to come before Begin, so that the level is entered as one of this party.
        ActivityManager::SetCurPlayParty(row, false);
        Begin(cells, party.GetSinglePartyCurLevel()->id(), 0);
        return party;
    }
    static ViewLogic* View() { return Views().GetViewNow(ActivityMenu::kSinglePartyInLevel); }
    static bool Shows(const std::string& path) { return IsShown(In(View(), path)); }
    // The dishes in `panel`, like "04+ 05> 06-": 4 is won, 5 is to be played, 6 is still covered.
    static std::string Strip(const std::string& panel) {
        std::string dishes;
        for (const Ref<Node>& dish : In(View(), panel + "/Node_levels")->Children()) {
            // The pass mark is asked for first and wins over the frame; a dish with neither is the
            // one to play.
            const char* state = IsShown(Find(dish, "Image_pass"))               ? "+"
                                : IsShown(Find(dish, "Image_icon/Image_frame")) ? "-"
                                                                                : ">";
            dishes +=
                (dishes.empty() ? "" : " ") + Find<Text>(dish, "Image_name/Text_name")->String() + state;
        }
        return dishes;
    }
    void AskFromPause() {
        ASSERT_TRUE(Script("tap Image_pause\ntap pause/Button_back\nwait for Panel_quit\nwait 1"));
    }
    // What a game that ends now would keep: the party's stored hearts and progress.
    static std::string Kept(ActivityInfo& party) {
        ::Events().ReadActivities();
        // The activities were read again just before, so a change that was made but not saved does
        // not show up here.
        return std::to_string(party.GetLovePrograss()) + " hearts, " + std::to_string(party.progress());
    }
    const Cells few_guests = {{"Limit", 1}, {"WaitingTime", 4}, {"Objective", 900}};
};

TEST_F(PartyLevel, AWinWalksOnInTheGroupThatItBelongsTo) {
    BeginParty(kDiningRow, 4);
    ASSERT_TRUE(PlayOut(true) && Script("wait for result_success\nwait 0.5"));
    // Half a second after the result the strip still shows the state before the win; two seconds
    // later the mark has moved on to 06.
    EXPECT_EQ(Strip("result_success"), "04+ 05> 06-");
    ASSERT_TRUE(Script("wait 2"));
    EXPECT_EQ(Strip("result_success"), "04+ 05+ 06>");
    BeginParty(kDiningRow, 5);
    Win();
    ASSERT_TRUE(Script("wait 2"));
    // Dish 06 closes its group, so the strip stays with 04 to 06 and no dish is marked as current.
    EXPECT_EQ(Strip("result_success"), "04+ 05+ 06+");
    EXPECT_FALSE(Shows("result_success/Image_cur"));
}

TEST_F(PartyLevel, CombosPromiseNoCoinsWhereNoneArePaid) {
    for (const auto& [row, is_over, goal, counts_coins] :
         {std::tuple{kDiningRow, false, kObjectiveTurnover, true},
          {kDiningRow, false, kObjectiveFood, false},
          {kPhotoRow, false, kObjectiveFood, true},     // coins are this party's points
          {kPhotoRow, true, kObjectiveFood, false}}) {  // only a chip of the photo is missing
        BeginParty(row, 4,
                   {{"ObjectiveType", goal},
                    {"Objective", 900},
                    {"Limit", 12},
                    {"MissionsSize", 12},
                    {"FoodsSize", 12},
                    {"Appear", 1}});
        // BeginParty passes false for the extra chance, so the flag of this case is set again once
        // the level is there.
        ActivityManager::SetCurPlayParty(row, is_over);
        ASSERT_TRUE(Until([] { return Waiting().size() == 4; }));
        // The condition also does the work: each check serves the first guest in the queue until
        // the combo stands at three.
        EXPECT_TRUE(Until([] {
            if (!Waiting().empty()) ServeAll(Waiting().front());
            return Level().combo_count() >= 3;
        }));
        EXPECT_EQ(IsShown(In(Hud(), "Image_combo_coin")), counts_coins)
            << row << " " << goal << " " << is_over;
    }
}

TEST_F(PartyLevel, LeavingCostsAHeartAndTheLastOneAlsoTheWay) {
    // The hearts carry over from round to round while BeginParty puts the progress back to 5. So
    // they go from 3 to 2 to 1, and the loss of the last one also takes the progress to 4.
    for (const char* kept : {"2 hearts, 5", "1 hearts, 5", "0 hearts, 4"}) {
        ActivityInfo& party = BeginParty(kHeartRow, 5);
        AskFromPause();
        EXPECT_FALSE(Views().GetExistGamePropMenu()) << "it would have nothing to show";
        ASSERT_TRUE(Script("tap Panel_quit/Button_quit\nwait 0.2"));
        EXPECT_EQ(Kept(party), kept) << "at the press";
        EXPECT_TRUE(Shows("Panel_quit")) << "the loss is seen";
        // The panel is still up after the first press, so a second tap is possible; it must not
        // cost another heart.
        ASSERT_TRUE(Script("tap Panel_quit/Button_quit\nwait for GameMap"));
        EXPECT_EQ(Kept(party), kept);
    }
}

TEST_F(PartyLevel, ALostLevelCostsItsHeartWithTheResult) {
    for (const char* kept : {"2 hearts, 5", "1 hearts, 5", "0 hearts, 4"}) {
        ActivityInfo& party = BeginParty(kHeartRow, 5, few_guests);
        // Read before the loss, as the moment of saving depends on it.
        const int hearts = party.GetLovePrograss();
        Lose();
        ASSERT_TRUE(Script("back\nwait for Panel_quit\nwait 1\ntap Panel_quit/Button_quit\nwait 0.2"));
        // With 3 hearts the store still says 3 right after the press, and the heart goes when the
        // result is shown. With 1 heart left, the loss and the step back to progress 4 are stored
        // at the press.
        EXPECT_EQ(Kept(party), hearts > 1 ? std::to_string(hearts) + " hearts, 5" : kept) << "at the press";
        ASSERT_TRUE(Script("wait for result_faild\nwait 0.2"));
        EXPECT_EQ(Kept(party), kept);
        // The result first shows the strip as it was during the play, though the loss is already
        // stored.
        EXPECT_EQ(Strip("result_faild"), "05+ 06> 07- 08- 09-");
        ASSERT_TRUE(Script("wait 3"));
        EXPECT_FALSE(Shows("result_faild/ani_energy")) << "none was spent";
        // After the last heart the mark walks back from 06 to 05; with hearts left the strip stays
        // as it is.
        EXPECT_EQ(Strip("result_faild"), hearts > 1 ? "05+ 06> 07- 08- 09-" : "05> 06- 07- 08- 09-");
        EXPECT_EQ(Kept(party), kept);
        ASSERT_TRUE(Script("tap result_faild/Button_keep\nwait for GameMap"));
    }
}

TEST_F(PartyLevel, WhoStaysLosesNothingWhateverClosesTheQuestion) {
    ActivityInfo& party = BeginParty(kHeartRow, 5, few_guests);
    Lose();
    // Each way is followed by asking anew, so a question that was closed once must be able to open
    // again.
    for (const char* way : {"tap Panel_quit/Button_keep", "back"}) {
        ASSERT_TRUE(Script("tap level_prop/Image_close\nwait for Panel_quit\nwait 1"));
        ASSERT_TRUE(Script(std::string(way) + "\nwait for no Panel_quit\nwait 0.5")) << way;
    }
    ASSERT_TRUE(Script("tap level_prop/Image_close\nwait for Panel_quit\nwait 1"));
    // Closing all menus from outside counts as staying too: the three hearts are still there at
    // the end.
    EXPECT_TRUE(View()->CloseAllUI());
    ASSERT_TRUE(Script("wait for no Panel_quit\nwait 0.5\ntap level_prop/Image_close\nwait for Panel_quit"));
    EXPECT_EQ(Kept(party), "3 hearts, 5");
}

TEST_F(PartyLevel, AWayToAGiftEndsWithTheLevelThatReachesIt) {
    // The percentage is the part of the way from the last gift to the next, with the won level
    // counted. Progress 10 becomes 11 after the win, one of five steps from 10 to 15, so 20.
    // Progress 6 becomes 7, two of five steps from 5 to 10, so 40.
    const struct {
        int row, progress;
        const char* gift;
        float percent;
    } wins[] = {{kTruckRow, 9, "10", 100},
                {kTruckRow, 10, "15", 20},
                {kSweetheartsRow, 9, "10", 100},
                {kSweetheartsRow, 6, "10", 40}};
    for (const auto& win : wins) {
        BeginParty(win.row, win.progress);
        Win();
        EXPECT_EQ(TextOf(View(), "result_success/Image_way/Image_gift/Text_num"), win.gift);
        EXPECT_FLOAT_EQ(In<LoadingBar>(View(), "result_success/Image_way/LoadingBar_progress")->Percent(),
                        win.percent);
        // The mark on the way is gone once the gift is reached.
        EXPECT_EQ(Shows("result_success/Image_way/Image_progress"), win.percent < 100);
    }
    const ActivityInfo& party = BeginParty(kSweetheartsRow, 7);
    AskFromPause();
    EXPECT_EQ(TextOf(View(), "Panel_quit/Image_way/Image_gift/Text_num"), "10");
    ASSERT_TRUE(Script("tap Panel_quit/Button_quit\nwait for GameMap"));
    // Leaving at 7 throws the party back to 5, where its last gift was.
    EXPECT_EQ(party.progress(), 5);
}

TEST_F(PartyLevel, ALostOneIsNamedByItsPlaceInTheParty) {
    BeginParty(kAdventureRow, 7, few_guests);
    const int energy = Player().activity_energy();
    Lose();
    ASSERT_TRUE(
        Script("back\nwait for Panel_game_lost\nwait 1\ntap Panel_game_lost/Button_back\n"
               "wait for result_faild\nwait 1"));
    // Progress 7 is the eighth level, as progress counts from 0.
    EXPECT_EQ(TextOf(View(), "result_faild/Text_name"), "Level 8/55");
    // Here a loss is paid from the activity energy, so the energy animation is shown, unlike in
    // the party with hearts.
    EXPECT_EQ(Player().activity_energy(), energy - 1);
    EXPECT_TRUE(Shows("result_faild/ani_energy"));
}

TEST_F(PartyLevel, ALostExtraChanceIsOverOnTheMap) {
    BeginParty(kPhotoRow, 3, few_guests);
    // Set after BeginParty, which has just entered the party without the extra chance.
    ActivityManager::SetCurPlayParty(kPhotoRow, true);
    Lose();
    ASSERT_TRUE(
        Script("back\nwait for result_faild\nwait 1\ntap result_faild/Image_back\nwait for GameMap\n"
               "ledger\nwait 2"));
    EXPECT_FALSE(ActivityManager::IsCurPlayParty());
}

}  // namespace

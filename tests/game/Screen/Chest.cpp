// The menu of a chest that was won.
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Gift/SurpriseChestMenuView.h"
#include "tests/game/WholeGame.h"

namespace {

// Starts on the map with twelve wins behind it. The chests and the menu belong to the running
// game, so the helpers fetch them anew at each use.
class ChestMenu : public WholeGame {
protected:
    void SetUp() override { ASSERT_TRUE(StartToMap() && Script("wins 12\nledger")); }
    static SurpriseChestInfo& Ordinary() { return *Chests().ordinary_chest(); }
    static SurpriseChestInfo& Gold() { return *Chests().gold_chest(); }
    static SurpriseChestMenuView& Menu() { return *Views().GetSurpriseChestMenuView(); }
    // Takes a chest through a whole win in the game's order: started, won, then its lifetime
    // begun.
    static void Win(SurpriseChestInfo& chest) {
        chest.StartSupriseChest();
        chest.GetChestSuccess();
        chest.CheckStartLife();
    }
    void Open() {
        ASSERT_TRUE(Menu().EnterSurpriseChestMenu([this] { ++done; }));
        Play(1);
    }
    // The menu's callback has to wait until the shop that follows is left, and then run once. The
    // gold chest, won in the tests that call this, must still be there unopened.
    void LeaveTheShop() {
        ASSERT_TRUE(Script("wait for Panel_shop/Text_gem\nwait 1"));
        EXPECT_EQ(done, 0);
        ASSERT_TRUE(Script("back\nwait 2"));
        EXPECT_EQ(done, 1);
        EXPECT_TRUE(Gold().IsChestGot());
    }
    // Takes the reward, then waits for its panel to go and for whatever follows to come up.
    static constexpr char kCollect[] = "tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 4";
    int done = 0;
};

// Gold is won first, yet the menu shows the ordinary chest: it has a button to open and none for a
// video. Going back instead of opening pays all the same.
TEST_F(ChestMenu, TheOrdinaryChestComesFirstAndPaysHoweverItsMenuIsLeft) {
    Win(Gold());
    Win(Ordinary());
    Open();
    ASSERT_TRUE(Script("expect Button_open\nexpect no Button_ad\nback") && Script(kCollect));
    EXPECT_FALSE(Ordinary().IsChestGot());
    LeaveTheShop();
}

TEST_F(ChestMenu, ComesByItselfWhenAGoldChestIsWonAndWhenItCanBeOpened) {
    MenuPopManager& pops = *RuntimeManagers::SharedMenuPopManager();
    SurpriseChestList& chests = Chests();
    Win(Gold());
    // A fresh win brings the menu up; the two steps back leave it and what follows it.
    ASSERT_TRUE(pops.CheckSurpriseChestReward({}) && Script("wait 1\nback\nwait 2\nback\nwait 2"));
    chests.Initialize();  // as the next start does
    ASSERT_TRUE(Gold().CanGetReward());
    // The win survives the reload, but its menu was shown before and doesn't come again while the
    // chest's time still runs.
    EXPECT_FALSE(pops.CheckSurpriseChestReward({}));
    // Spends the chest's full duration in the background, so that it can be opened on return.
    ASSERT_TRUE(
        Script("background " + std::to_string(SurpriseChestInfo::GetChestDurationTime()) + "\nledger"));
    ASSERT_TRUE(pops.CheckSurpriseChestReward({}));
    ASSERT_TRUE(Script("tap \"Open\"") && Script(kCollect));
    EXPECT_FALSE(pops.CheckSurpriseChestReward({}));
    // A new win counts as unseen, although an earlier gold chest has been shown and opened.
    Win(Gold());
    EXPECT_TRUE(pops.CheckSurpriseChestReward({}));
}

TEST_F(ChestMenu, AVideoHurriesTheGoldChest) {
    Win(Gold());
    Open();
    const float left = Gold().GetLifeLeftSecs();
    ASSERT_TRUE(Script("tap Button_ad\nwait for Sheet\nwait for no Sheet\nwait 1\nexpect no Button_ad"));
    // The tolerance leaves room for the seconds that pass while the script plays.
    EXPECT_NEAR(Gold().GetLifeLeftSecs(), left - SurpriseChestInfo::GetChestAdDecreaseTime(), 60);
    ASSERT_TRUE(Script("tap Button_continue"));
    LeaveTheShop();
}

// Skipping the video takes its button away too, and no cut of the waiting time may be left to
// trigger.
TEST_F(ChestMenu, ContinueLeadsOnAlsoWithoutAVideo) {
    Win(Gold());
    Open();
    ASSERT_TRUE(Script("tap Button_ad\ntap Sheet_skip\nwait 2\nexpect no Button_ad"));
    EXPECT_FALSE(Gold().TriggerDecreaseTime());
    ASSERT_TRUE(Script("tap Button_continue"));
    LeaveTheShop();
}

TEST_F(ChestMenu, AGoldChestWhoseTimeRunsOutInTheMenuOpensThere) {
    Win(Gold());
    // Leaves about 200 s on the chest. That is 3 min 20 s, so the tip shows no hours and fewer
    // than ten minutes, and the wait of 200 in the script runs it out with the menu open.
    ASSERT_TRUE(Script("background " + std::to_string(static_cast<int>(Gold().GetLifeLeftSecs()) - 200) +
                       "\nledger"));
    Open();
    ASSERT_TRUE(Script(R"(expect Text_words_tip "00:0"
        wait 200
        expect no Text_words_tip
        expect no Button_ad
        expect Button_continue "Open"
        tap Button_continue)") &&
                Script(kCollect));
    EXPECT_FALSE(Gold().IsChestGot());
    EXPECT_EQ(done, 1);
}

// A forced close differs from going back: the ordinary chest isn't paid. The callback still runs,
// so that whoever waits for the menu can go on.
TEST_F(ChestMenu, ClosedByForceItKeepsTheChestAndOpensNothing) {
    Win(Ordinary());
    Open();
    EXPECT_TRUE(Menu().CloseAllUI());
    EXPECT_TRUE(Script("wait 2\nexpect no Panel_reward"));
    EXPECT_TRUE(Ordinary().IsChestGot());
    EXPECT_EQ(done, 1);
}

}  // namespace

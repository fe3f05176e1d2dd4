// The two upgrade tabs of the chapter screen.
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "engine/input/Touches.h"
#include "engine/widgets/Widget.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// The first is looked up among the machines and the second among the foods. The grill's id also
// serves as the focus that opens its tab on the right cell.
constexpr int kGrill = 301, kLettuce = 103;

// Opens the chapter screen straight on its machine tab with the grill chosen, and reads the result
// of a purchase from the player's own machine data.
class ChapterUpgrades : public InTheCity {
protected:
    static MachineInfo& Grill() { return *PlayerLists::GetMachineList()->machine_info(kGrill); }
    bool OpenGrill() {
        Chapter().EnterChapterInfo(1, EChapterInfoSubType_Machine, kGrill);
        // The button can be there while the guard still blocks touches, so both are waited for,
        // and then a little longer for the last movement.
        return Script("wait for Button_levelup\nwait for no Panel_guard\nwait 0.7");
    }
};

TEST_F(ChapterUpgrades, CoinsPayALevel) {
    WinKeys(3);
    // Own comes after WinKeys because it adds the difference to what is in the wallet: whatever
    // the wins have paid, the sum is 1234. The first level costs 60, which leaves 1,174.
    Own(1234, 0);
    ASSERT_TRUE(OpenGrill());
    EXPECT_TRUE(Script(R"(expect Text_currency "1,234"
        expect Node_time "3.5s"
        tap Button_levelup
        wait for "1,174"
        wait for no Panel_guard)"));
    EXPECT_EQ(Grill().level(), 2);
}

TEST_F(ChapterUpgrades, WhatOnlyHoldsFoodNamesNoTime) {
    constexpr int kPizzeria = 3, kTray = 3303;
    ChapterList& chapters = *PlayerLists::GetChapterList();
    // The player has only just begun in the first city, so progress is forced up to the third
    // restaurant's first level before its tray is looked at.
    chapters.ForcePassTilLevel(chapters.chapter(kPizzeria)->GetLevelForID(1), false);
    Chapter().EnterChapterInfo(kPizzeria, EChapterInfoSubType_Machine, kTray);
    EXPECT_TRUE(Script("wait for Node_num\nexpect no Node_time"));
}

TEST_F(ChapterUpgrades, ASecondTapBuysNothingMore) {
    WinKeys(3);
    Own(5000, 0);
    ASSERT_TRUE(OpenGrill());
    // The place is read once, so the second touch lands on the same point whatever covers the
    // button by then. A scripted tap would wait until the button can be reached and so miss the
    // case.
    const Vec2 button = Chapter().FindWidget("Node_detail/Image_kitchen/Button_levelup")->AnchorToWorld();
    for (int tap = 0; tap < 2; ++tap) {
        Touches::Get().Begin(1, button);
        Play(0.05f);
        Touches::Get().End(1);
        Play(0.45f);
    }
    ASSERT_TRUE(Script("wait 2"));
    // Two taps half a second apart may only pay one price of 60 and bring one level.
    EXPECT_EQ(Wallet().coin(), 5000 - 60);
    EXPECT_EQ(Grill().level(), 2);
}

TEST_F(ChapterUpgrades, OnceClosedTheScreenDoesNotComeBackUnasked) {
    Own(1234, 0);
    ASSERT_TRUE(OpenGrill());
    ASSERT_TRUE(Script("tap Button_levelup\nwait 4"));
    Chapter().ExitChapterInfo();
    ASSERT_TRUE(Script("wait for no Panel_store\nwait 1"));
    // Asks for the hidden screens to be shown again. The chapter screen was closed and not merely
    // hidden, so it has to stay away.
    Runtime().HandleAllChapterUIShow();  // as each shop does when it closes
    EXPECT_TRUE(Script("wait 1\nexpect no Panel_store"));
}

TEST_F(ChapterUpgrades, WhoLacksCoinsAndGemsIsOfferedFreeCoinsAfterTheShop) {
    WinKeys(3);
    Own(0, 0);
    ASSERT_TRUE(OpenGrill());
    // With neither coins nor gems the tap leads to the shop. Leaving it brings the free coins, and
    // leaving those brings the chapter screen back, so each back key goes one step.
    ASSERT_TRUE(Script("strategy 3\ntap Button_levelup\nwait for Panel_shop_new\nwait 1\nback"));
    EXPECT_TRUE(Script("wait for Panel_ad_reward\nwait 1\nback\nwait for Panel_store"));
}

TEST_F(ChapterUpgrades, GemsPayForMissingCoinsUnlessThePanelIsClosed) {
    Own(0, 10);
    ASSERT_TRUE(OpenGrill());
    // All 60 coins are missing, which costs 3 gems, and with no coins to add the panel shows no
    // coin. Closing it has to leave the grill at level 1.
    ASSERT_TRUE(Script(R"(tap Button_levelup
        wait for "0/60"
        expect Text_gem "3"
        expect no Node_less/Image_coin
        wait 1
        back
        wait for no Panel_coin_less
        expect no Panel_guard)"));
    EXPECT_EQ(Grill().level(), 1);

    // Now 60 - 35 = 25 coins are missing and cost 2 gems. Paying takes both parts, so 0 coins and
    // 10 - 2 = 8 gems are left.
    Own(35, 10);
    ASSERT_TRUE(Script(R"(tap Button_levelup
        wait for "35/60"
        expect Node_less/Text_coin "35"
        expect Text_gem "2"
        wait 1
        tap Button_gradeup
        wait for no Panel_coin_less
        wait for no Panel_guard)"));
    EXPECT_EQ(Grill().level(), 2);
    EXPECT_EQ(Wallet().coin(), 0);
    EXPECT_EQ(Wallet().gem(), 8);
}

TEST_F(ChapterUpgrades, OnlyAVideoWatchedToItsEndLendsALevel) {
    ASSERT_TRUE(OpenGrill());
    Node* video = Chapter().FindWidget("Node_detail/Image_kitchen/Button_free");
    video->Show();  // as the growth engine would
    // Skipping the video must lend nothing, though the guard still has to go so that the player
    // can carry on.
    ASSERT_TRUE(Script("tap Image_kitchen/Button_free\ntap Sheet_skip\nwait for no Panel_guard\nwait 1"));
    EXPECT_FALSE(Grill().is_level_up_free());

    // The button is shown again by hand for a second try, this time with the video left to run to
    // its end.
    video->Show();
    ASSERT_TRUE(Script("tap Image_kitchen/Button_free\nwait for Sheet\nwait for no Sheet\nwait 1"));
    EXPECT_TRUE(Grill().is_level_up_free());
    EXPECT_TRUE(Script("expect no Image_kitchen/Button_free\nexpect no Panel_guard"));
    EXPECT_TRUE(Script("expect no Image_kitchen/Image_coin_bg"))
        << "the price of the level after the lent one";
    EXPECT_FALSE(
        dynamic_cast<Widget*>(Chapter().FindWidget("Node_detail/Image_kitchen/Button_levelup"))->Enabled());
}

TEST_F(ChapterUpgrades, TheFourthHopelessTrySendsThePlayerToALevel) {
    ASSERT_TRUE(OpenGrill());
    // Each call stands for one panel closed without buying. Three of them may not bring the offer
    // yet; the fourth does, and its button leads to the levels tab.
    for (int tries = 1; tries <= 3; ++tries) Chapter().CloseCoinLessMenu();
    ASSERT_TRUE(Script("wait 1\nexpect no Button_ok"));
    Chapter().CloseCoinLessMenu();
    EXPECT_TRUE(Script("tap Button_ok\nwait for ScrollView_levels\nwait for \"Level 1\""));

    // With every level passed there is no unfinished one to send the player to, so the same button
    // has to end at a level that can still be started.
    Diner().ForcePassAllLevels(false, false, false);
    Chapter().SelectChapterSubInfo(1, EChapterInfoSubType_Machine);
    ASSERT_TRUE(Script("wait for no Panel_guard"));
    for (int tries = 1; tries <= 3; ++tries) Chapter().CloseCoinLessMenu();
    EXPECT_TRUE(Script("tap Button_ok\nwait for Node_level/Button_start")) << "one to play again";
}

TEST_F(ChapterUpgrades, ANewFoodSpringsItsLockOnceAndAFocusWithoutACellIsNone) {
    WinKeys(2);
    BaseFoodInfo& lettuce = *PlayerLists::GetBaseFoodList()->basefood_info(kLettuce);
    // Makes the lettuce count as a food whose unlocking the screen hasn't shown yet, which the
    // next line makes sure of.
    lettuce.CheckNew(false);
    ASSERT_TRUE(lettuce.CheckUiNew());
    // The 3 matches no cell on the food tab, so the screen has to open as if no focus had been
    // given.
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_BaseFood, 3);
    // The guard is up while the lock springs open. Afterwards CheckUiNew is false, so the next
    // visit won't show it again.
    ASSERT_TRUE(
        Script("wait for Image_kitchen\nexpect Panel_guard\nwait 1.1\nwait for no Panel_guard\nwait 0.5"));
    EXPECT_FALSE(lettuce.CheckUiNew());
    // A food that is still locked names the level that opens it and offers no button to upgrade
    // it.
    EXPECT_TRUE(
        Script("tap ScrollView_basefoods/Image_lock\nwait for \"Opens at level 6\"\nexpect no "
               "Button_levelup\nwait 1"));
}

}  // namespace

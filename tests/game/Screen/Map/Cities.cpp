// The map, its locks and the ways between cities.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/GameMapSelectView.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// Whatever the content says, the bakery is released, the pizzeria isn't, and 15 keys open the second city.
class Cities : public InTheCity {
protected:
    // InTheCity::SetUp calls this from the callback it hands to StartToMap, so no test needs to
    // load these rows itself.
    void ChangeTables() override {
        // In this table IsOpen 0 goes with the restaurant that keys can open and 1 with the one
        // that is only announced: below, a tap on chapter 2 brings the lock panel and one on
        // chapter 3 the coming tips. OpenLimit 4 is the "/4" on that panel and the reason for
        // WinKeys(4).
        Modify(*StaticChapterTbl::SharedStaticChapterTbl(),
               R"([{"ID": 2, "IsOpen": 0, "ViewID": 24, "OpenLimit": 4}, {"ID": 3, "IsOpen": 1}])");
        Modify(*StaticMapTbl::SharedStaticMapTbl(), R"([{"ID": 2, "OpenLimit": 15}])");
    }
};

TEST_F(Cities, TheHandComesAfterEightIdleSeconds) {
    // SetUp has already let a second pass, so the idle count has to start anew here. No hand is
    // there at 7.5 seconds, and at 7.5 + 1.5 = 9 it is.
    Map().ResetHandTipsIntervalTime();
    EXPECT_TRUE(Script(R"(wait 7.5
        expect no Armature_hand
        wait 1.5
        expect Armature_hand
        tap Image_chapter1
        wait for Panel_store
        expect no Armature_hand)"));
}

TEST_F(Cities, APinchZoomsAboutThePointBetweenTheFingers) {
    const Widget* diner = Map().GetChapterWidget(1);
    const Vec2 middle = diner->ToWorld({0, 0});
    // Two points of the diner, 100 of its own units apart, give the scale in world units, so the
    // check holds at whatever zoom the map starts with.
    const float width = diner->ToWorld({100, 0}).x - middle.x;
    MapPinch& pinch = Map().pinch();
    // The fingers start 50 apart and end 100 apart, hence the factor 2. After the move the point
    // halfway between them is `middle`, the diner's own origin, so the origin has to stay where it
    // was while the width doubles.
    pinch.Begin(1, middle - Vec2{50, 0});
    pinch.Begin(2, middle);
    pinch.Move(2, middle + Vec2{50, 0});
    EXPECT_NEAR(diner->ToWorld({0, 0}).x, middle.x, 0.1);
    EXPECT_NEAR(diner->ToWorld({100, 0}).x - middle.x, 2 * width, 0.1);
}

TEST_F(Cities, AClosedRestaurantTellsItsKeysAndOpensWithThem) {
    ASSERT_TRUE(Script(R"(tap Image_chapter3
        wait for Text_comming_tips
        wait 1
        back
        wait for no Panel_lock_info
        tap Image_chapter2
        wait for Panel_lock_info
        wait for "/4"
        wait 1
        tap Panel_lock_info/Button_find
        wait for "Level 1"
        wait for no Panel_guard
        wait 1)"));
    WinKeys(4);
    int closed = 0;
    // The keys were won in the data alone, so the test itself asks for the check that offers the
    // opening. The callback counts in `closed`, which has to be exactly 1 once the new
    // restaurant's screen is up.
    ASSERT_TRUE(Chapter().CheckChapterUnlockTips([&closed] { ++closed; }));
    ASSERT_TRUE(
        Script("wait 1.5\ntap Button_open\nwait 1\nwait for Panel_store\nexpect Panel_store/Image_title "
               "\"Doughnut Den\""));
    EXPECT_TRUE(PlayerLists::GetChapterList()->chapter(2)->is_open);
    EXPECT_EQ(closed, 1);
}

TEST_F(Cities, TheBusTravelsOnceThereAreKeysAndThePickerTravelsBack) {
    ASSERT_TRUE(Script("tap Image_entrance\nwait for \"/15\"\nwait 1\nback\nwait for no Panel_lock_info"));
    // Every level of the diner is won up to its key, which has to reach the 15 set in
    // ChangeTables.
    WinKeys(Diner().GetLevelSize());
    Chapter().EnterMapLockInfo();
    ASSERT_TRUE(Script(R"(wait for Button_goto_next_map
        wait 1
        back
        wait for no Panel_lock_info)"));
    // The panel is opened a second time on purpose: leaving it with the back key must not use up
    // the way to the next city.
    Chapter().EnterMapLockInfo();
    ASSERT_TRUE(Script("tap Button_goto_next_map\nwait for Loading\nwait for \"Sushi Pier\"\nledger"));
    EXPECT_EQ(CityShown()->id(), 2);
    EXPECT_TRUE(CityShown()->is_open);

    CurrentScreen()->CloseAllUI();
    Views().GetGameMapSelectView()->EnterMapSelect();
    // The tap on "Lantern Heights" must lead nowhere, so the map is still expected a second later.
    // The window changes its size while the picker is open, and its list still has to scroll to
    // the first city and take a tap.
    ASSERT_TRUE(Script(R"(wait 1
        tap "Lantern Heights"
        wait 1
        expect GameMap
        resize 960 720
        scroll Panel_drawer/ScrollView_select to "Old Harbour"
        tap "Old Harbour"
        wait for "The Corner Diner"
        wait 3)"));
    EXPECT_EQ(CityShown()->id(), 1);
}

TEST_F(Cities, TheFirstTapOnTheBusTellsOfTheNewCityAndTheSecondTravels) {
    WinKeys(Diner().GetLevelSize());
    // Unlike the test above, this one goes by the bus itself. The first tap brings the panel and
    // closing it stays on the map; the second tap has to reach Loading with no panel to confirm.
    EXPECT_TRUE(Script(R"(tap Image_entrance
        wait for Button_goto_next_map
        tap Panel_lock_info/Image_close
        wait for no Panel_lock_info
        tap Image_entrance
        wait for Loading)"));
}

}  // namespace

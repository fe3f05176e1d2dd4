// The menu of the endless levels.
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// Takes the endless menu from its opening to its closing, with the progress written straight into
// the endless data instead of being won in levels. Open() hands the menu a callback that counts in
// went_on, so a test can tell whether the menu has let the game go on, and how often. Tests that
// want a finished step call WinStep() before Open(), so that the menu has the step to show when it
// appears.
class EndlessMenu : public InTheCity {
protected:
    static LevelsEndlessMenuView& Menu() { return *Views().GetLevelsEndlessMenuView(); }
    static void WinStep() {
        // The score is set one short of a step, and the tests count on the refresh to complete it.
        Endless().score_progress_ = Constants().constant_value(ConstantId::kEndlessStepScore) - 1;
        Endless().RefreshEndlessData();
    }
    bool Open() {
        return Menu().EnterInfo([this] { ++went_on; });
    }

    int went_on = 0;
};

TEST_F(EndlessMenu, BackClosesTheHelpPageAndThenTheMenu) {
    Endless().score_progress_ = 12;
    ASSERT_TRUE(Open());
    // The first back key may only close the help page, so Panel_info is expected before the second
    // one. The count of 1 then shows that closing the help did not call the callback as well.
    EXPECT_TRUE(Script(R"(wait 1
        tap Panel_touch_cat
        tap Node_progress/Image_gift
        wait for Node_reward/Image_info
        tap Panel_info/Image_help
        wait for Panel_describe
        wait 1
        back
        wait for no Panel_describe
        expect Panel_info
        back
        wait for no Panel_info
        wait 0.5)"));
    EXPECT_EQ(went_on, 1);
}

TEST_F(EndlessMenu, NothingInterruptsTheCatsMeal) {
    WinStep();
    ASSERT_TRUE(Open());
    // The back key comes while the fish is on the screen and has to be ignored, and so does the
    // change of the window's size. At the end the panel is still open and the callback has not
    // run.
    EXPECT_TRUE(Script(R"(wait 0.45
        expect Image_fish
        back
        wait for no Image_fish
        wait 0.3
        wait for Image_fish
        expect no Panel_guard
        resize 960 720
        wait 2
        expect Panel_info)"));
    EXPECT_EQ(went_on, 0);
}

TEST_F(EndlessMenu, AGiftLeftFromAnEarlierRunEmptiesTheRingAndKeepsTheWayOn) {
    // The ring is left one step short, so the step won on the next line fills it.
    Endless().gift_progress_ = Constants().constant_value(ConstantId::kEndlessGiftSteps) - 1;
    WinStep();
    Endless().ResetPreData();  // as a restart does
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap Button_get\nwait for Panel_info\nwait 1"));
    EXPECT_EQ(Endless().gift_progress_, 0);
    EXPECT_FALSE(Endless().gift_full());
    // Taking the gift empties the ring but is not the end of the menu: the callback has to wait
    // for the back key.
    EXPECT_EQ(went_on, 0);
    ASSERT_TRUE(Script("back\nwait 1"));
    EXPECT_EQ(went_on, 1);
}

TEST_F(EndlessMenu, NoBoosterIsFreeForTheLevelThatWasLookedAtBefore) {
    WinKeys(8);
    User().FulfilTutor(TutorId::kDoubleIncomeUse);
    Runtime().SelectLevel(&LevelNo(9));  // level 9 opens a booster
    ASSERT_TRUE(OpenDiner());
    // The free booster has to be seen here first, or its absence in the endless menu would prove
    // nothing.
    ASSERT_TRUE(Script("expect \"Free\"\nback\nwait for no Panel_store\nwait 1"));
    ASSERT_TRUE(Open());
    EXPECT_TRUE(Script("wait 1\nexpect Panel_info/Panel_prop2\nexpect no \"Free\""));
}

TEST_F(EndlessMenu, ItsOwnEntryButtonLeadsToTheLevelOnOffer) {
    // The entry button is brought up to date first, then the menu is reached by a tap on it and
    // not through Open().
    Menu().RefreshActivityBtn();
    ASSERT_TRUE(Script("wait 0.2\ntap Image_endless\ntap Panel_info/Button_start\nwait for GamePlay"));
    EXPECT_TRUE(Endless().IsCurPlayLevelsEndless());
}

}  // namespace

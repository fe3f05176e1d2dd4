/*
 * Tests the message menu with a single Amazon reward waiting in it, opened from the HUD, above
 * another menu or directly. The fixture puts the item into the table, then into the player's list,
 * gives it its link and finally makes the message that refers to it; each step needs the one
 * before. The tests then look at the link, the HUD blocks around the menu, the reports and the
 * close callback.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Social/MessageMenuView.h"
#include "Shared/Tools/RecordFields.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class Inbox : public SystemMenus {
protected:
    // The table is shared and outlives the test, so its row has to go.
    ~Inbox() override { StaticAmazonShopTbl::SharedStaticAmazonShopTbl()->Clear(); }
    void SetUp() override {
        ASSERT_TRUE(StartOn("Amazon"));
        SetRows(
            *StaticAmazonShopTbl::SharedStaticAmazonShopTbl(),
            R"([{"ID": 205, "OwnNumLimit": 1, "IconID": 313054, "NameID": 313072, "DescribeID": 80045}])");
        PlayerLists::GetAmazonItemList()->Initialize();
        // The record's last field is the link that the reward button opens.
        RecordFields exchanged("{1,9,https://example.com/claim}");
        PlayerLists::GetAmazonItemList()->amazon_item(205)->Fields(exchanged);
        Messages().GenerateMsg(kMsgAmazonItem, 205);
    }
    static bool HudShows(int block) { return Views().GetFrameMenuView()->IsBlockIn(block); }
};

// Opening the link doesn't use the message up: it can be tapped twice and remains readable.
TEST_F(Inbox, ARewardOpensItsLinkAgainAndAgainAboveTheEnergyMenu) {
    const auto actions = Reports(FeatureId::kMessages, ParamId::kMessageAction);
    OpenEnergy();
    ASSERT_TRUE(
        Script("tap Image_message\nwait for \"Royal frame\"\nexpect Text_energy_tip \"0/20\"\n"
               "tap Button_reward\ncalled openUrl \"example.com/claim\"\ntap Button_reward\n"
               "called openUrl 2 times\nwait 1\nback\nwait 1\nexpect no Panel_message\nexpect "
               "Panel_energy_recover"));
    EXPECT_TRUE(Messages().HasCanReadMsg());
    // Closing the messages returns to the energy menu, so the HUD must still be as that menu wants
    // it. The gems are back after both have closed.
    EXPECT_FALSE(HudShows(HudBlock::kEnergy));
    ASSERT_TRUE(Script("tap Image_message\ntap Panel_message/Image_close\nwait 1\nback\nwait 1"));
    // Each tap on the reward reports 0. The first visit ends without a further report, and the
    // second, closed with nothing tapped, reports 1.
    EXPECT_EQ(*actions, "0 0 1 ") << "only a close without an action is reported";
    EXPECT_TRUE(HudShows(HudBlock::kGem));
}

// Runs the same checks for a back press and for closing all menus at once, because both have to
// restore the HUD.
TEST_F(Inbox, OnlyTheEnergyStaysInSightAndAllComesBackHoweverItCloses) {
    int closed = 0;
    MessageMenuView& view = *Views().GetMessageMenuView();
    // The lambdas differ in type, so each is wrapped to fit into one list.
    for (const Callback& close :
         {Callback([&] { Script("back"); }), Callback([] { CurrentScreen()->CloseAllUI(); })}) {
        ASSERT_TRUE(view.EnterMessages(false, [&] { ++closed; }));
        Play(1);
        // A second entry is refused while the menu is open. Its callback would add 10, so the
        // final 2 shows that it was dropped.
        EXPECT_FALSE(view.EnterMessages(false, [&] { closed += 10; }));
        EXPECT_TRUE(HudShows(HudBlock::kEnergy) && !HudShows(HudBlock::kGem));
        close();
        Play(2);
        EXPECT_TRUE(HudShows(HudBlock::kEnergy) && HudShows(HudBlock::kGem));
    }
    EXPECT_EQ(closed, 2);
}

// Nine applications without a task join the reward. Entering removes them from the list itself,
// not just from view, so one message is left.
TEST_F(Inbox, AMessageWhoseTaskIsGoneLeavesNoEmptyRow) {
    for (int more = 0; more < 9; ++more) Messages().GenerateMsg(kMsgGuildApplication, more);
    ASSERT_TRUE(Views().GetMessageMenuView()->EnterMessages(true));
    EXPECT_TRUE(Script("wait 1\nexpect Button_reward\nexpect no Button_reward[2]"));
    EXPECT_EQ(Messages().msgs_size(), 1);
}

}  // namespace

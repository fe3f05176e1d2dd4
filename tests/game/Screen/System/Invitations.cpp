/*
 * Runs the invitation screens by script on the started game and checks the close callback, the
 * live guest list and the wallet. The invite panel is already open when a test begins, and its
 * callback counts in the fixture, so closing a panel on top can be told from closing the invite
 * panel itself. The reward test fills the live guest list before it opens the inner panel, and
 * later reads the same list back.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Social/InviteMenuView.h"
#include "engine/run/Sight.h"
#include "engine/widgets/Widget.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class Invitations : public SystemMenus {
protected:
    void SetUp() override {
        ASSERT_TRUE(OnChannel::StartOn("") && ReachTheHud() && Script("expect no Image_invite"));
        ASSERT_TRUE(Views().GetInviteMenuView()->EnterInviteMenu([this] { ++closed; }));
        Play(1);
    }
    static bool IsLive(const char* button) {
        // at(0) throws if no such button is visible, so a missing button can't pass for a disabled
        // one.
        return dynamic_cast<Widget&>(*FindVisible(button).at(0)).Enabled();
    }

    int closed = 0;
};

TEST_F(Invitations, OnlyTheFirstPanelsCloseLetsItsOpenerGoOn) {
    ASSERT_TRUE(
        Script("expect Image_task2 \"Diner 10.\"\nexpect Image_task3 \"level 10.\"\n"
               "tap Image_help\nwait 1\nexpect Panel_rule\nback\nwait 1\nexpect no Panel_rule\n"
               "tap Button_my_invite\nwait 1\nexpect Text_loading\nexpect Panel_my_invite/Button_to_invite\n"
               "back\nwait 1\nexpect no Panel_my_invite\nexpect Panel_invite"));
    EXPECT_EQ(closed, 0);
    ASSERT_TRUE(Script("back\nwait 1\nexpect no Panel_invite"));
    EXPECT_EQ(closed, 1);
}

TEST_F(Invitations, ARewardIsPaidOnceAndIsWhatItsCardPromised) {
    using Guest = InviteUserInfo;
    std::vector<Guest>& guests = Invited().users;
    // One task in each state: the first shows as collected, the second can be tapped, the third
    // says "Not yet".
    guests = {{.id = "7", .name = "Ann", .tasks = {Guest::kCollected, Guest::kDone, Guest::kOpen}}};
    const int before = Wallet().gem();
    ASSERT_TRUE(Script(
        "expect \"X15\"\ntap Button_my_invite\nwait 1\nexpect no Text_loading\nexpect Image_got_reward1\n"
        "expect no Button_reward1\nexpect Button_reward3 \"Not yet\""));
    EXPECT_FALSE(IsLive("Button_reward3"));
    // Short enough to look at the button while the payment is still under way.
    ASSERT_TRUE(Script("tap Button_reward2\nwait 0.4"));
    EXPECT_FALSE(IsLive("Button_reward2")) << "while its gems fly";
    ASSERT_TRUE(Script("wait for Image_got_reward2\nexpect no Button_reward2\nwait 2"));
    EXPECT_EQ(Wallet().gem(), before + 15);
    EXPECT_EQ(guests[0].tasks[1], Guest::kCollected);
}

}  // namespace

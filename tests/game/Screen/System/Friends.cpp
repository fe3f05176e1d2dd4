#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/GameObject/Popups/PopOpeners.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

// The host has three: Ada has sent energy, Basil asks for some, Cleo did nothing.
class FriendsMenu : public SystemMenus {
protected:
    bool Open() {
        return StartOn("GooglePlay") && Script("friends on\nwait 3") && PopOpeners::Friends({}) &&
               Script("wait 1");
    }
    static FacebookFriend& Friend(const char* id) {
        return *PlayerLists::GetFacebookFriendList()->GetFriendWithId(id);
    }
    static PlayerInfo& Player() { return *PlayerLists::GetPlayerInfo(); }
};

TEST_F(FriendsMenu, AGiftWaitsWhileTheEnergyIsFull) {
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap \"Collect\"") && Says(63));
    EXPECT_TRUE(Friend("friend1").isReceivedEnergy());
    Player().SetCurEnergyNum(2);
    ASSERT_TRUE(Script("tap \"Collect\"\nwait for no \"Collect\""));
    EXPECT_EQ(Player().energy(), 3);
    EXPECT_FALSE(Friend("friend1").isReceivedEnergy());
}

TEST_F(FriendsMenu, AskingStartsAWaitAndSendingEndsAnAsk) {
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap Button_send_all") && Says(60));
    EXPECT_FALSE(Friend("friend3").CanSendRequest());
    EXPECT_TRUE(Friend("friend1").CanSendRequest()) << "who has sent energy isn't asked";
    ASSERT_TRUE(Script("expect no Button_send_all\ntap Image_title_send_energy\ntap \"Send\"") && Says(59));
    EXPECT_TRUE(
        Script("called deleteAppRequests \"requestfriend2\"\ncalled deleteAppRequests 1 times\n"
               "expect Node_bg/Text_tips"));
}

TEST_F(FriendsMenu, ARequestThatCannotBeSentFailsInsteadOfWaiting) {
    ASSERT_TRUE(Open());
    User().is_enable_social_friends_ = false;
    EXPECT_TRUE(Script("tap \"Invite\"") && Says(9));
    EXPECT_FALSE(IsWaiting());
}

}  // namespace

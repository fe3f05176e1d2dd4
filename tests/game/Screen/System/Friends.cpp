/*
 * Tests gifts and requests of energy between friends, once through the menu and once at the
 * network layer. The first fixture lets the host supply friends and taps the buttons; the second
 * silences the host and passes in its answers as JSON. In both, friends have to be loaded before
 * requests can be matched to them by sender. What arrives ends up in the friends' records and in
 * one stored string, which the tests compare as a whole.
 */
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "engine/base/HostAnswers.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

// The host lists three friends: Ada has sent energy, Basil asks for some, Cleo did nothing.
class FriendsMenu : public SystemMenus {
protected:
    // The three seconds let the friends and their requests arrive before the menu is built from
    // them.
    bool Open() {
        return StartOn("GooglePlay") && Script("friends on\nwait 3") && OpenFriends({}) && Script("wait 1");
    }
    // The id must be one of the listed friends, since the result is dereferenced without a check.
    static FacebookFriend& Friend(const char* id) { return *Friends().GetFriendWithId(id); }
};

// At full energy the tap gives a message and the gift stays. At 2 it is taken, energy rises to 3
// and the gift is used up.
TEST_F(FriendsMenu, AGiftWaitsWhileTheEnergyIsFull) {
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap \"Collect\"") && Says(63));
    EXPECT_TRUE(Friend("friend1").isReceivedEnergy());
    Player().SetCurEnergyNum(2);
    ASSERT_TRUE(Script("tap \"Collect\"\nwait for no \"Collect\""));
    EXPECT_EQ(Player().energy(), 3);
    EXPECT_FALSE(Friend("friend1").isReceivedEnergy());
}

// Friend 3 has been asked and can't be asked again for now, while friend 1 was passed over.
TEST_F(FriendsMenu, AskingStartsAWaitAndSendingEndsAnAsk) {
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap Button_send_all") && Says(60));
    EXPECT_FALSE(Friend("friend3").CanSendRequest());
    EXPECT_TRUE(Friend("friend1").CanSendRequest()) << "who has sent energy isn't asked";
    // With everybody handled, the button for all disappears. The other page then offers to send,
    // which is meant for friend 2.
    ASSERT_TRUE(Script("expect no Button_send_all\ntap Image_title_send_energy\ntap \"Send\"") && Says(59));
    // Sending deletes the request it answers, and nothing else. The list is empty then and shows
    // its tip.
    EXPECT_TRUE(
        Script("called deleteAppRequests \"requestfriend2\"\ncalled deleteAppRequests 1 times\n"
               "expect Node_bg/Text_tips"));
}

// The service is switched off after the menu has opened, so the button is still there. The call
// has to end at once with a message, or the waiting layer would stay.
TEST_F(FriendsMenu, ARequestThatCannotBeSentFailsInsteadOfWaiting) {
    ASSERT_TRUE(Open());
    User().is_enable_social_friends_ = false;
    EXPECT_TRUE(Script("tap \"Invite\"") && Says(9));
    EXPECT_FALSE(IsWaiting());
}

// On a refusal the player sees the reason that came with the answer instead of a general text.
TEST_F(FriendsMenu, AnInvitationIsConfirmedAndARefusedOneSaysWhy) {
    ASSERT_TRUE(Open());
    ASSERT_TRUE(Script("tap \"Invite\"") && Says(60));
    EXPECT_TRUE(Script("answer inviteFriends fail 1\ntap \"Invite\"") && Says("refused"));
}

// The test answers in the network's place.
class FriendsNetwork : public SystemMenus {
protected:
    // The three calls are silenced before friends are turned on; otherwise the host's own answers
    // would mix with those of the test. Ann and Bo are then the whole list.
    void SetUp() override {
        ASSERT_TRUE(StartOn("GooglePlay"));
        for (const std::string method : {"requestMeFriends", "getAppRequests", "requestFriendsWithIds"})
            Tell("answer " + method + " never");
        ASSERT_TRUE(Script("friends on\nwait 1"));
        Answer("onRequestMeFriends", {R"({"data":[{"id":"1","name":"Ann"},{"id":"2","name":"Bo"}]})"});
    }
    // An answer is handled while the game runs, so time has to pass before its effect can be
    // checked.
    void Answer(const char* entry, const Value::List& values) {
        HostAnswers::Get().Answer("FacebookX", entry, values);
        Play(0.2f);
    }
    // The parts go into the JSON as they are, so they must not contain quotes.
    static std::string Request(const std::string& id, const std::string& from, const std::string& message) {
        return R"({"id":")" + id + R"(","from":{"id":")" + from + R"("},"message":")" + message + R"("})";
    }
    static FacebookFriendsManager& Network() { return *RuntimeManagers::SharedFacebookManager(); }
    static std::string Stored() { return Records().GetStringRecord(RecordId::kFacebookFriends); }

    std::string answers;
    // Adds one sign for each answer, so the string shows both how often and how a call was
    // answered.
    const FacebookFriendsManager::Answer note = [this](bool ok, const auto&) { answers += ok ? "+" : "-"; };
};

// A record's fourth field holds a gift's request id, the fifth that of an ask. r1 and r2 go to
// their senders, and r3 is dropped because 9 isn't on the list.
TEST_F(FriendsNetwork, RequestsGoToTheirSendersAndEnergyDeletesOnlyTheAsk) {
    Answer("onGetAppRequests", {R"({"data":[)" + Request("r1", "1", FacebookRequest::kSendsEnergy) + "," +
                                Request("r2", "2", FacebookRequest::kAsksForEnergy) + "," +
                                Request("r3", "9", FacebookRequest::kSendsEnergy) + "]}"});
    EXPECT_EQ(Stored(), "[{1,Ann,0,r1,}.{2,Bo,0,,r2}]");
    // All three sends succeed, but just Bo's ask has a request to delete. Ann's r1 is a gift she
    // sent and must survive a gift to her.
    for (const char* id : {"2", "1", "9"}) {  // Ann hasn't asked, and 9 is no friend
        Network().SendEnergyToFacebookFriends(id, "", "", note);
        Play(0.5f);
    }
    EXPECT_EQ(answers, "+++");
    EXPECT_TRUE(Script("called deleteAppRequests \"r2\"\ncalled deleteAppRequests 1 times"));
    EXPECT_EQ(Stored(), "[{1,Ann,0,r1,}.{2,Bo,0,,}]");

    ASSERT_TRUE(Restart() && Script("friends on\nwait 1"));
    // An unreadable answer leaves the stored friends alone, while the valid empty list at the end
    // clears them.
    Answer("onRequestMeFriends", {"{"});
    EXPECT_EQ(Stored(), "[{1,Ann,0,r1,}.{2,Bo,0,,}]");
    Network().GetFacebookRequests();
    // The new list replaces the old requests: r1 isn't in it, so Ann's gift goes, and Bo gains r4.
    Answer("onGetAppRequests", {R"({"data":[)" + Request("r4", "2", FacebookRequest::kSendsEnergy) + "]}"});
    EXPECT_EQ(Stored(), "[{1,Ann,0,,}.{2,Bo,0,r4,}]") << "a stored gift that is gone";
    Network().GetFacebookFriends();
    Answer("onRequestMeFriends", {R"({"data":[]})"});
    EXPECT_EQ(Stored(), "[]");
}

// The first four texts name nobody who was asked and count as failures, even though the host
// reports true. In the fifth, the number and the unknown 9 don't spoil the valid "2".
TEST_F(FriendsNetwork, EveryCallIsAnsweredOnce) {
    for (const char* text : {"{}", "", "{no", R"({"data":[]})", R"({"to":["9",7,"2"]})"}) {
        Network().SendRequestToFacebookFriends({"2"}, "", "", note);
        Answer("onRequestFriendsWithIdsResult", {true, text});
    }
    Network().DeleteFacebookAppRequest({""}, note);
    // Four failures, one success, then the failed deletion of an empty id. The exchange also
    // clears the string for the second half.
    EXPECT_EQ(std::exchange(answers, {}), "----+-");
    EXPECT_FALSE(Friends().GetFriendWithId("2")->CanSendRequest());

    // After the logout no host answer is passed in, so the four calls must fail on their own, once
    // each.
    Platform().FacebookLogout();
    Network().SendRequestToFacebookFriends({"1"}, "", "", note);
    Network().SendEnergyToFacebookFriends("1", "", "", note);
    Network().InviteFriends(note);
    Network().DeleteFacebookAppRequest({"r1"}, note);
    Play(1);
    EXPECT_EQ(answers, "----");
}

}  // namespace

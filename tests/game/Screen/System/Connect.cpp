/*
 * Plays through the menu that binds a player to a social account, opened from the title or from
 * the settings, and through what a binding does to saves. The platform's and the server's answers
 * are scripted before the tap that asks for them, so failures and delays can be staged. For the
 * cloud saves, one device binds an account and uploads, then a second one binds the same account
 * and has to choose. The account id noted on the first device tells afterwards whose player is in
 * the game.
 */
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Social/MenuConnect.h"
#include "engine/run/Sight.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

// The helpers return false as soon as a step fails, so a test can assert a whole route at once.
// They build on each other: FindThatSave needs the save that LeaveASave uploads.
class Connect : public SystemMenus {
protected:
    // The device has to be taken before the game starts on it. The privacy panel is answered just
    // for the first device outside the China channels; elsewhere the route goes straight to the
    // start button.
    bool OpenAtTitle(const std::string& channel, const std::string& device = "first") {
        TakeDevice(channel, device);
        Start();
        if (device == "first" && !Channel().IsChinaChannel() && !Script("tap Panel_privacy_policy/Button_ok"))
            return false;
        return Script("wait for Button_start\nwait 2\ntap Button_facebook\nwait for Panel_connect\nwait 1");
    }
    bool OpenFromSettings() {
        return OpenSettings() && Script("tap Button_connect\nwait for Panel_connect\nwait 1");
    }
    // The buttons' captions, from the top.
    static std::string Buttons() {
        // A map sorts upwards while y grows towards the top, so the negated height puts the
        // highest button first: heights 300 and 200 become -300 and -200. The height is the
        // parent's, because the text is placed inside its button.
        std::map<float, std::string> places;
        for (const Node* words : FindVisible("ScrollView_buttons/Text_words"))
            places[-words->Parent()->Position().y] = TextOf(words);
        std::string captions;
        for (const auto& [place, caption] : places) captions += caption + "|";
        return captions;
    }

    // Leaves a save with 777 gems and a face in the cloud, bound to a Facebook account.
    bool LeaveASave() {
        if (!StartOn("GooglePlay")) return false;
        // Adds the difference, so the wallet ends at 777 whatever it held before.
        Wallet().AddGem(777 - Wallet().gem());
        Guilds().ModifyUserInfo("600120", "avatar3");
        if (!OpenFromSettings() || !Script("tap Image_facebook_bg\nwait for Homepage") || !PressPlay())
            return false;
        // Read after the binding and the return to the game, so that it is the id of the bound
        // player.
        owner = Accounts().GetOstrelUserID();
        // The upload needs time to end. Without the wait, the next device could start before the
        // save is in the cloud.
        Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
        return Script("wait 2");
    }
    // Gives the second device's player another name, another face and a gold month card, so that
    // tests can tell which of the two players is left. It stops at the open question, where the
    // 777 shows that the save found is the first device's.
    bool FindThatSave() {
        if (!LeaveASave() || !OnChannel::StartOn("GooglePlay", "second") || !ReachTheHud()) return false;
        Guilds().ModifyUserInfo("600200", "avatar5");
        User().UpdateMonthPayInfo(MonthCards::EMonthCardType_Gold, "");
        User().SaveMonthCardInfo();
        return OpenFromSettings() && Script(
                                         "tap Image_facebook_bg\nwait for Panel_record_sure\nwait 1\nexpect "
                                         "Panel_record_sure \"777\"");
    }

    std::string owner;
};

// A binding turns the button's caption into "Connected" and adds the sign-out below.
TEST_F(Connect, GooglePlayOffersThreeServicesAndSigningOutFollowsABinding) {
    ASSERT_TRUE(OpenAtTitle("GooglePlay"));
    EXPECT_EQ(Buttons(), "Google|Play Games|Facebook|");
    ASSERT_TRUE(
        Script("expect no Image_agree\nexpect Image_google_bg/Image_icon_en\ntap Image_google_bg\n"
               "wait for no Panel_connect\nwait 1\nexpect Homepage\nexpect no Button_facebook"));
    ASSERT_TRUE(PressPlay() && ReachTheHud() && OpenFromSettings());
    EXPECT_EQ(Buttons(), "Connected|Play Games|Facebook|Sign out|");
    // Tapping the bound service must not ask the platform again: the one call counted is that of
    // the binding.
    EXPECT_TRUE(
        Script("expect no Image_icon_en\ntap Image_google_bg\nwait 1\ncalled getSocialInfo 1 times\n"
               "back\nwait for no Panel_connect\nexpect Panel_setting"));
}

// The switch is sent while the game runs, and its effect is checked after a restart. The count of
// buttons has to agree with the captions, as both leave Facebook out.
TEST_F(Connect, TheLiveTeamCanTakeFacebookAway) {
    ASSERT_TRUE(OpenAtTitle(""));
    EXPECT_EQ(Buttons(), "Facebook|WeChat|QQ|");
    Tell("online 89 false");
    ASSERT_TRUE(Restart() && ReachTheHud() && OpenFromSettings());
    EXPECT_EQ(Buttons(), "WeChat|QQ|");
    EXPECT_EQ(Accounts().GetShouldDisplaySocialButtonsCount(), 2);
}

// The first tap on QQ gives a message and doesn't reach the platform, because the terms aren't
// ticked.
TEST_F(Connect, OnTapTapNothingIsBoundBeforeTheTick) {
    ASSERT_TRUE(StartOn("Taptap") && OpenFromSettings());
    EXPECT_EQ(Buttons(), "微信|QQ|") << "the store's login leads nobody back to what a sign-out forgets";
    ASSERT_TRUE(Script("tap Image_qq_bg") && Says(700084));
    // Tapping the name of the agreement opens it but doesn't count as agreeing. The tick comes
    // from the text beside it, and then the same button binds.
    ASSERT_TRUE(
        Script("called getSocialInfo 0 times\ntap Image_agree/Text_agreement\ncalled openUrl\n"
               "expect no Image_agree_selected\ntap Text_anti_tips_1\ntap Image_qq_bg\n"
               "wait for no Panel_connect"));
    EXPECT_TRUE(Accounts().IsBoundQQToOstrel());
}

// The answer comes after five seconds, and the menu has to stay until then, since the binding
// still ends in it.
TEST_F(Connect, NothingClosesItWhileABindingWaits) {
    ASSERT_TRUE(OpenAtTitle("GooglePlay"));
    ASSERT_TRUE(Script("answer getSocialInfo late 5\ntap Image_google_bg\nwait 1"));
    // Takes the waiting layer away, so that the back press is met by the menu itself and not by
    // that layer.
    CurrentScreen()->HideWaiting();
    ASSERT_TRUE(Script("back\nwait 1\nexpect Panel_connect\nwait for no Panel_connect"));
    EXPECT_TRUE(Accounts().IsBoundGoogleToOstrel());
}

// A broken answer, no answer and no network must all end within 61 seconds, with a message and
// without a binding.
TEST_F(Connect, ASignInThatNeverEndsGivesTheMenuBack) {
    ASSERT_TRUE(OpenAtTitle("GooglePlay"));
    // Text 9 is for the missing network, 8 for the rest. The network case stands last because
    // nothing here turns the network on again.
    for (const auto& [line, button, told] :
         {std::tuple{"answer getSocialInfo wrong json", "Image_google_bg", 8},
          {"answer getSocialInfo never", "Image_google_bg", 8},
          {"answer login wrong values", "Image_facebook_bg", 8},
          {"answer login never", "Image_facebook_bg", 8},
          {"network off", "Image_facebook_bg", 9}}) {
        SCOPED_TRACE(line);
        ASSERT_TRUE(Script(std::string(line) + "\ntap " + button + "\nwait 61") && Says(told));
        // A failure closes the menu, so it is opened again, both to show that this works and to
        // give the next case its start.
        ASSERT_TRUE(Script("expect no Panel_connect\ntap Button_facebook\nwait for Panel_connect\nwait 1"));
    }
    EXPECT_FALSE(Accounts().IsAnySocialBound());
    EXPECT_TRUE(Script("tap Panel_connect/Image_close\nwait for no Panel_connect"));
}

// Taking the save replaces the whole player: id, gems, name and face come from the first device.
// The resize and the trip to the background fall into the gap before the homepage is back.
TEST_F(Connect, AnotherDevicesSaveIsTakenWithItsFace) {
    ASSERT_TRUE(FindThatSave());
    // The map and the HUD live on for a moment without the player's lists.
    ASSERT_TRUE(
        Script("tap Panel_record_sure/Button_save\nwait for no Panel_record_sure\nexpect GameMap\n"
               "resize 960 720\nbackground 1\nwait for Homepage"));
    // Nobody has agreed to the terms on this device yet.
    ASSERT_TRUE(Script("tap Panel_privacy_policy/Button_ok") && PressPlay());
    EXPECT_EQ(Accounts().GetOstrelUserID(), owner);
    EXPECT_EQ(Wallet().gem(), 777);
    EXPECT_EQ(Guilds().CurrentUserName() + Guilds().CurrentUserIcon(), "600120avatar3");
    EXPECT_FALSE(User().IsGoldMonthCardPurchased()) << "this device's player had bought it";
}

// Closing the question counts as a refusal. The binding is dropped with it, and the waiting layer
// must not stay behind.
TEST_F(Connect, ASaveThatIsRefusedLeavesThisOneUnbound) {
    ASSERT_TRUE(FindThatSave());
    ASSERT_TRUE(
        Script("tap Panel_record_sure/Image_close\nwait 3\nexpect no Panel_connect\nexpect Panel_setting"));
    EXPECT_FALSE(IsWaiting());
    // The restart shows that the refusal was also stored, not just held in memory.
    ASSERT_TRUE(Restart());
    EXPECT_NE(Accounts().GetOstrelUserID(), owner);
    EXPECT_FALSE(Accounts().IsAnySocialBound());
    EXPECT_NE(Wallet().gem(), 777);
    EXPECT_EQ(Guilds().CurrentUserIcon(), "avatar5");
}

// The server answers here, if with a failure, so the text must be the general one. A failed
// download also leaves the account unbound.
TEST_F(Connect, ASaveThatDoesNotComeIsNotBlamedOnTheConnection) {
    ASSERT_TRUE(LeaveASave() && OnChannel::StartOn("GooglePlay", "second") && ReachTheHud());
    ASSERT_TRUE(OpenFromSettings() && Script("answer GetArchive fail 7\ntap Image_facebook_bg"));
    EXPECT_TRUE(Says(TextId::kDidNotWork));
    EXPECT_FALSE(Accounts().IsAnySocialBound());
}

// At the title no player has been entered yet, so the save is taken without a running map. The
// Facebook button is gone afterwards, since the account is bound.
TEST_F(Connect, ASaveCanBeTakenAtTheTitleOfANewDevice) {
    ASSERT_TRUE(LeaveASave() && OpenAtTitle("GooglePlay", "second"));
    ASSERT_TRUE(
        Script(
            "tap Image_facebook_bg\ntap Panel_record_sure/Button_save\nwait 3\nexpect no Button_facebook") &&
        PressPlay());
    EXPECT_EQ(Wallet().gem(), 777);
}

// The server's code 2014 gets its own text. The player is logged out by it, and a second event
// would make listeners do their work twice.
TEST_F(Connect, ADeletedAccountIsToldOfOnceAndLeftOnce) {
    ASSERT_TRUE(OpenAtTitle("GooglePlay"));
    int logouts = 0;
    // The listener refers to a local counter, so it has to be removed before the test returns. The
    // checks in between don't leave the function when they fail, so the removal is reached.
    const auto listener =
        ZREventDispatcher::AddEventListener(AuthManager::LogoutEvent, [&](auto&&) { ++logouts; });
    EXPECT_TRUE(Script("answer registerSocialIdToOstrel fail 2014\ntap Image_facebook_bg") && Says(700126));
    EXPECT_TRUE(Script("wait 2\nexpect no Panel_bg\nexpect no Panel_connect") && PressPlay());
    EXPECT_EQ(logouts, 1);
    ZREventDispatcher::RemoveEventListener(listener);
}

// Declining keeps both the menu and the binding. Accepting leads to the homepage and a new player,
// without the gems, the name or the face.
TEST_F(Connect, SigningOutAsksFirstAndLeavesNothingOfThePlayer) {
    ASSERT_TRUE(LeaveASave() && ReachTheHud() && OpenFromSettings());
    ASSERT_TRUE(Script("tap Image_logout_all\ntap Button_no\nwait 2\nexpect Panel_connect"));
    EXPECT_TRUE(Accounts().IsAnySocialBound());
    ASSERT_TRUE(Script("tap Image_logout_all\ntap Button_yes\nwait for Homepage") && PressPlay());
    EXPECT_FALSE(Accounts().IsAnySocialBound());
    EXPECT_NE(Wallet().gem(), 777);
    EXPECT_EQ(Guilds().CurrentUserName() + Guilds().CurrentUserIcon(), "");
}

}  // namespace

/*
 * Runs sign-in, account binding, sign-out and the cloud save against a simulated service that can
 * be late, silent or wrong. Devices are directories on a test disk, so a test can move to a second
 * device or take up the first again while the service keeps its accounts and archives. Most tests
 * set the service's behaviour, make one account call, let time pass and then compare the user id,
 * the collected answers and the archive. The sign-out tests share a fixture in which device and
 * cloud hold different saves. The rule behind many of them is that a player leaves only when his
 * save is settled, and that no upload replaces a cloud save unasked.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Platform/StorageInterface.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

using Answers = std::vector<std::pair<bool, int>>;

class Login : public OnChannel {
protected:
    // Makes a callback that adds each answer to `answers`. The tests check the size or the whole
    // list, so an answer that comes twice is noticed as well.
    AuthManager::Answer Note() {
        return [this](bool success, int code) { answers.emplace_back(success, code); };
    }
    // Asks the service through the game's own interface. The callback writes to a local variable,
    // so time has to pass before the return. Without an answer the timestamp stays 0, which reads
    // as no save.
    bool HasSave(const std::string& user) {
        double saved_at = 0;
        Storage().GetArchiveVersion("1", user, [&](bool, double timestamp) { saved_at = timestamp; });
        Play(1);
        return saved_at > 0;
    }

    // Afterwards the cloud's save seems to come from another device.
    bool LoseTrackOfTheCloud() { return std::filesystem::remove(disk / "first/cloud.json"); }
    // Reads the service's own file for archive 1 of this user, past the game and its caches. The
    // tests compare the raw text to tell whether anything was uploaded.
    std::string ArchiveOf(const std::string& user) {
        return disk.Get("services/archive-" + user + "-1.json");
    }

    Answers answers;
};

class EachChannel : public Login, public testing::WithParamInterface<std::string> {};

TEST_P(EachChannel, LogsOneGuestInAndKnowsHimAgain) {
    ASSERT_TRUE(StartOn(GetParam()));
    // The id consists of the user, u1001, and the archive, 1. After the restart it has to be the
    // same with still one registration in all, so the guest is recognised and not registered
    // again.
    const std::string id = Accounts().GetUIDArchiveID();
    EXPECT_EQ(id, "u1001-1");
    EXPECT_TRUE(Accounts().is_state_ostrel_logged_in());
    EXPECT_TRUE(StorageInterface::IsOstrelCloudEnabled());
    ASSERT_TRUE(Restart());
    EXPECT_EQ(Accounts().GetUIDArchiveID(), id);
    Tell("called registerOstrel 1 times");
}

std::vector<std::string> AllChannels() {
    std::vector<std::string> channels = HostChannels();
    // Adds a case with an empty channel name to those that the host knows.
    channels.emplace_back();
    return channels;
}
INSTANTIATE_TEST_SUITE_P(Login, EachChannel, testing::ValuesIn(AllChannels()), NameOfCase);

class BadAnswers : public Login, public testing::WithParamInterface<std::string> {};

TEST_P(BadAnswers, KeepNobodyOut) {
    TakeDevice("GooglePlay");
    // The answer is set before the game starts, because registration may already run on the way to
    // the title.
    Tell("answer " + GetParam());
    ASSERT_TRUE(StartToTitle());
    SkipFirstLevel();
    // The 45 seconds outlast even the answers that are 25 seconds late. However the service
    // behaves, the map has to open and no wait may remain.
    ASSERT_TRUE(Script("tap Button_start\nwait 45\nwait for GameMap\nwait for no Loading"));
    EXPECT_FALSE(IsWaiting());
    EXPECT_THAT(Accounts().GetOstrelUserID(), testing::AnyOf("", testing::StartsWith("u1")));
    // Reads as an implication: if the cloud is enabled, there must be a user id. Having neither is
    // allowed, since the player may go on without an account.
    EXPECT_TRUE(!StorageInterface::IsOstrelCloudEnabled() || !Accounts().GetOstrelUserID().empty());
}

INSTANTIATE_TEST_SUITE_P(Login, BadAnswers,
                         testing::Values("* late 25", "* twice", "* never", "registerOstrel wrong json",
                                         "registerOstrel wrong ids", "loginOstrelForId wrong json",
                                         "loginOstrelForId never", "loginOstrelForId missing",
                                         "CheckOstrelRecord wrong values", "CheckOstrelRecord never"),
                         NameOfCase);

TEST_F(Login, JoinsTheRegistrationUnderWay) {
    TakeDevice("Amazon");
    Tell("answer registerOstrel late 12");
    ASSERT_TRUE(StartToTitle());
    // The registration begun on the way to the title is still waiting for its answer. This call
    // must join it: after 15 seconds there is one answer, from one registration and one login.
    Accounts().Login(Note());
    Play(15);
    EXPECT_EQ(answers.size(), 1u);
    EXPECT_EQ(Accounts().GetUIDArchiveID(), "u1001-1");
    Tell("called registerOstrel 1 times");
    Tell("called loginOstrelForId 1 times");
}

TEST_F(Login, AnAnswerAfterTheLogoutOpensNoCloud) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("answer loginOstrelForId late 5");
    Accounts().LoginOstrelForId(Accounts().GetOstrelUserID());
    // Signs out while the login is still unanswered. The answer comes at five seconds, within the
    // seven played, and must not switch the login or the cloud on again.
    Accounts().LogoutAll(false, false, {});
    Play(7);
    EXPECT_FALSE(Accounts().is_state_ostrel_logged_in());
    EXPECT_FALSE(StorageInterface::IsOstrelCloudEnabled());
}

TEST_F(Login, LostPlaysEaseNobodyElsesLevels) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string failures = LevelList::FailedCountKey(101, 1);
    const std::pair<const char*, Callback> kNextPlayers[] = {
        {"after signing out", [] { Accounts().LogoutAll(false, false, {}); }},
        {"with the save of another account", [] { RecordLists::Get().Clear(); }}};
    // Each way to a new player has to remove the count of failed plays, which is kept in the
    // settings. It is set again in every round, because the round before has deleted it.
    for (const auto& [who, come] : kNextPlayers) {
        Settings::Get().SetInt(failures, 5);
        come();
        EXPECT_FALSE(Settings::Get().Has(failures)) << who;
    }
}

TEST_F(Login, ASecondDeviceFindsTheSaveBehindTheSameSocialAccount) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string owner = Accounts().GetOstrelUserID();
    Accounts().BindSocial("facebook", Note());
    Play(1);
    // Binding alone leaves the result in temporary fields; this call confirms it. The upload that
    // follows gives the second device a save to find.
    Accounts().SetSaveSocailInfo();
    EXPECT_TRUE(Accounts().IsBoundFacebookToOstrel());
    Records().UploadAllRecord();
    Records().SaveOstrelStorageToCloud({}, {}, false, true);
    Play(2);

    ASSERT_TRUE(StartOn("GooglePlay", "second"));
    // The second device begins as a guest of its own. Binding the same social account succeeds,
    // yet the owner's id appears only as the temporary one, and the guest remains the current user
    // for now.
    EXPECT_NE(Accounts().GetOstrelUserID(), owner);
    Accounts().BindSocial("facebook", Note());
    Play(1);
    EXPECT_EQ(answers, (Answers{{true, 1}, {true, 1}}));
    EXPECT_EQ(Accounts().GetOstrel_temp_UserID(), owner);
    EXPECT_TRUE(HasSave(owner));

    // Signing out and in again is what changes the player: the guest is left behind and the owner
    // found through the social account becomes the current user.
    Accounts().LogoutAllAndLogin(false, false, {});
    Play(3);
    EXPECT_EQ(Accounts().GetOstrelUserID(), owner);
}

TEST_F(Login, AnEarlierInstallationsSocialAccountLeadsToItsPlayer) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Accounts().BindSocial("google", {});
    Play(1);
    Accounts().SetSaveSocailInfo();

    TakeDevice("Amazon", "second");  // this store's players are registered before the title
    Tell("account old google player1");
    Start();
    ASSERT_TRUE(Script("tap Button_start\nwait for Button_save"));  // the earlier save is offered
    // This is the player of the first device. The second one must not register a new guest,
    // because its earlier social account already leads to him.
    EXPECT_EQ(Accounts().GetOstrelUserID(), "u1001");
    EXPECT_TRUE(Accounts().IsBoundGoogleToOstrel());
}

TEST_F(Login, ANewSignInEndsTheOneThatWaits) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("answer getSocialInfo never");
    Accounts().BindSocial("google", Note());
    Play(1);
    // The first request stays unanswered; this setting is for the next one. The second
    // BindSocial() ends the first with a failure and then succeeds itself, so the answers must
    // come in the order false, true.
    Tell("answer getSocialInfo normal");
    Accounts().BindSocial("facebook", Note());
    Play(1);
    EXPECT_THAT(answers, testing::ElementsAre(testing::Key(false), testing::Key(true)));
}

TEST_F(Login, ABindingThatGoesWrongFailsOnce) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string user = Accounts().GetUIDArchiveID();
    for (const std::string method : {"getSocialInfo", "registerSocialIdToOstrel"})
        for (const char* how : {"wrong ids", "fail 4000", "missing", "wrong json", "never"}) {
            SCOPED_TRACE(method + " " + how);
            Tell("answer " + method + " " + how);
            Accounts().BindSocial("google", Note());
            // A silent getSocialInfo is given up later than the other failures, so it gets 61
            // seconds instead of 21. The std::string is needed because comparing two const char*
            // would compare addresses.
            Play(method == "getSocialInfo" && how == std::string("never") ? 61 : 21);
            // Taking the answers out leaves the list empty for the next round, so every round has
            // to bring exactly one failure of its own.
            EXPECT_THAT(std::exchange(answers, {}), testing::ElementsAre(testing::Key(false)));
            // The method must work again before the next one is tried: registerSocialIdToOstrel is
            // reached only after getSocialInfo has succeeded.
            Tell("answer " + method + " normal");
        }
    Accounts().BindSocial("others", Note());  // this store has no accounts
    Play(1);
    EXPECT_THAT(answers, testing::ElementsAre(testing::Key(false)));
    EXPECT_FALSE(Accounts().IsAnySocialBound());
    EXPECT_EQ(Accounts().GetUIDArchiveID(), user);
}

TEST_F(Login, SigningOutUploadsFirstAndIsRefusedOffline) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string user = Accounts().GetOstrelUserID();
    int left = 0;
    Tell("network off");
    // Offline, the sign-out is refused: the callback does not run, the user stays and no wait is
    // left open. The message has to be closed before the next attempt.
    Accounts().LogoutAll(false, true, [&] { ++left; });
    Play(3);
    EXPECT_EQ(left, 0);
    EXPECT_EQ(Accounts().GetOstrelUserID(), user);
    EXPECT_FALSE(IsWaiting());
    ASSERT_TRUE(Script("tap Button_ok\nwait for no Button_ok"));

    Tell("network on");
    // The network is back, but the service refuses the save. That must keep the player signed in
    // as well, with a message of its own.
    Tell("answer SaveOstrelsStorage fail 7");
    Accounts().LogoutAll(false, true, [&] { ++left; });
    EXPECT_TRUE(
        Script("wait for \"Your progress can't be saved to the cloud just now. Please try again later.\""));
    EXPECT_EQ(left, 0);

    Tell("answer SaveOstrelsStorage normal");
    // Serves as a counter: the host's reply to this claim is compared before and after the
    // sign-out, and a different reply means that another upload was made.
    const auto uploads = [] { return TellHost("called SaveOstrelsStorage 0 times"); };
    const std::string before = uploads();
    Accounts().LogoutAll(false, true, [&] { ++left; });
    Play(3);
    EXPECT_EQ(left, 1);
    EXPECT_EQ(Accounts().GetOstrelUserID(), "");
    EXPECT_NE(uploads(), before);
    EXPECT_TRUE(HasSave(user));
}

// A newly installed game lacks the mark that its save is encoded, until the map sets that mark.
TEST_F(Login, AMapThatOpensUncheckedLeavesTheCloudsSaveAlone) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string user = Accounts().GetOstrelUserID();
    // Puts a save into the cloud that the later start could overwrite.
    Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
    Play(1);

    TakeDevice("GooglePlay");
    const std::string saved = ArchiveOf(user);
    ASSERT_NE(saved, "");
    // Both removals have to succeed, or the game would still know the cloud's save or have its
    // mark, and the test would prove nothing. They come before Start(), so that the game begins
    // without either.
    ASSERT_TRUE(LoseTrackOfTheCloud() && Settings::Get().Delete("guard_mark"));
    Tell("answer CheckOstrelRecord never");
    Start();
    SkipFirstLevel();
    // The check stays unanswered while the map opens, and the game then spends a minute in the
    // background. None of this may upload, so the archive must still have the same text.
    ASSERT_TRUE(Script("tap Button_start\nwait 45\nwait for GameMap\nwait for no Loading\nbackground 60"));
    EXPECT_EQ(ArchiveOf(user), saved);
}

// The cloud's save seems to be another device's. This device holds 7 gems more.
class SigningOutUnchecked : public Login {
protected:
    void SetUp() override {
        ASSERT_TRUE(StartOn("GooglePlay"));
        user = Accounts().GetOstrelUserID();
        EconomyList& wallet = Wallet();
        // This amount is uploaded and the 7 gems come after the upload, so the two saves differ.
        // The cloud's text is kept for comparison before the game loses track of it.
        wallet.AddGem(500);
        Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
        Play(1);
        wallet.AddGem(7);
        saved = ArchiveOf(user);
        ASSERT_TRUE(LoseTrackOfTheCloud());
        // Marks the comparison of the saves as not done, so that signing out has to check the
        // cloud first. One test below turns this back.
        Records().turn_state_check_error();
    }
    void SignOut() {
        Accounts().LogoutAll(false, true, [this] { ++left; });
    }
    // Chooses a save by the name of its image, then types the text that the second panel wants and
    // confirms. The last five seconds give the upload and the sign-out time to finish.
    bool Choose(const std::string& save) {
        return Script("wait for Panel_record_choose\nwait 1\ntap " + save +
                      "/Button_save\ntap TextField_content\ntype \"61621\\n\"\n"
                      "tap Panel_check/Button_ok\nwait 5");
    }

    std::string user, saved;
    // Counts the sign-outs that were carried through. 0 means that the player is still there, and
    // more than 1 that the callback ran twice.
    int left = 0;
};

TEST_F(SigningOutUnchecked, ASilentCloudKeepsThePlayerAndItsSave) {
    Tell("answer CheckOstrelRecord never");
    SignOut();
    // After 21 seconds the check is given up and a message appears. Closing it must leave the
    // player signed in and the cloud's save as it was.
    EXPECT_TRUE(Script("wait 21\ntap Button_ok"));
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(std::pair(left, Accounts().GetOstrelUserID()), std::pair(0, user));
    EXPECT_EQ(ArchiveOf(user), saved);
}

TEST_F(SigningOutUnchecked, TheDevicesSaveTakesThePlaceOfTheClouds) {
    SignOut();
    ASSERT_TRUE(Choose("Image_local"));
    // The sign-out is complete, once and with an empty user id, and the changed archive shows that
    // the device's save was uploaded first.
    EXPECT_EQ(std::pair(left, Accounts().GetOstrelUserID()), std::pair(1, std::string()));
    EXPECT_NE(ArchiveOf(user), saved);
}

// The saves were compared, but another device has saved since.
TEST_F(SigningOutUnchecked, ARefusedUploadAsksThePlayer) {
    // With this state the sign-out skips the check and uploads at once. The service refuses, and
    // the game has to show the same choice as after a check. Until the player has chosen, the
    // archive must not change.
    Records().turn_state_complete();
    SignOut();
    ASSERT_TRUE(Script("wait for Panel_record_choose"));
    EXPECT_EQ(ArchiveOf(user), saved);
    ASSERT_TRUE(Choose("Image_local"));
    EXPECT_EQ(std::pair(left, Accounts().GetOstrelUserID()), std::pair(1, std::string()));
    EXPECT_NE(ArchiveOf(user), saved);
}

// Keeping the cloud's save needs no upload and no download.
TEST_F(SigningOutUnchecked, TheCloudsSaveStaysAsItIsWhateverTheServiceDoes) {
    for (const char* method : {"SaveOstrelsStorage", "UpdateOstrelRecord"})
        Tell(std::string("answer ") + method + " never");
    // Both methods are silent from here on, so a sign-out that called and waited for either of
    // them could not finish in time.
    SignOut();
    ASSERT_TRUE(Choose("Image_online"));
    EXPECT_EQ(std::pair(left, Accounts().GetOstrelUserID()), std::pair(1, std::string()));
    EXPECT_EQ(ArchiveOf(user), saved);
}

TEST_F(Login, ADeletedAccountStartsAnew) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("account delete");
    // The game is ended after the deletion and meets it at the next start, where a message has to
    // be closed first. The new guest is u1002, so the deleted u1001 is not given out again.
    End();
    Start();
    ASSERT_TRUE(Script("tap Button_start\ntap Button_ok\nwait 5"));
    ASSERT_TRUE(PressPlay());
    EXPECT_EQ(Accounts().GetOstrelUserID(), "u1002");
}

}  // namespace

// The way from the title's start button into the game, with each answer that the services may give.
#include <fstream>

#include "Core/GameAudioManager.h"
#include "Core/Names/OnlineIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Homepage/PreLogin.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Files.h"
#include "engine/input/Touches.h"
#include "tests/game/WholeGame.h"

namespace {

// Walks from the title into the game while the scripted host and online settings give refusals,
// late answers, broken tables or differing saves. Answers and settings are put in place before the
// tap on the start button that they are meant for. Says checks the message that the player then
// gets, and GetsIn checks that the game really begins. BackToTitle allows a second login within
// the same run.
class Title : public WholeGame {
protected:
    // The system facts are static and outlive the test, so a kind set by one test would reach the
    // next one.
    ~Title() override { DeviceFacts::system = {}; }

    // The first 20 bytes of the text are enough to tell the message, and the quotes make them one
    // argument of the script.
    static std::string Quoted(EStringId text) { return '"' + Texts().str(text).substr(0, 20) + '"'; }
    bool Says(EStringId text) {
        return Script("wait for Panel_bg/Text_content\nexpect Panel_bg/Text_content " + Quoted(text));
    }
    // Loading has to appear before its absence counts. Right after the tap it is not there yet,
    // and waiting for its absence alone would succeed too soon.
    bool GetsIn() { return Script("wait for Loading\nwait for no Loading\nwait 1") && User().IsGameBegin(); }
    bool BackToTitle() {
        Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
        return Script("wait for Button_start\nwait 2");
    }
};

// An entry may name a part of the version, as 3.77 does for 3.77.5086. The unfinished pattern "("
// and the empty entry after it match nothing, and neither does an empty list, with or without
// braces.
TEST(DisabledVersions, BrokenAndEmptyPatternsLockNobodyOut) {
    const std::pair<const char*, bool> kCases[] = {
        {"{3.76,(,}", false}, {"{3.76,3.77}", true}, {"{all}", true}, {"{}", false}, {"", false}};
    for (const auto& [list, named] : kCases)
        EXPECT_EQ(PreLogin::NamesVersion(list, "3.77.5086"), named) << list;
}

TEST_F(Title, AVersionWhoseLoginIsOffStaysOut) {
    ASSERT_TRUE(StartToTitle());
    const std::string version = Platform().GetGameVersion();
    ASSERT_TRUE(Script("online disabled_login_versions {3.76," + version + "}\ntap Button_start"));
    EXPECT_TRUE(Says(700138));
    // The message is closed and the list is changed before the next tap, so the same running game
    // gets in without a restart.
    ASSERT_TRUE(Script("tap Panel_bg/Button_ok\nonline disabled_login_versions {3.76}\ntap Button_start"));
    EXPECT_TRUE(GetsIn());
}

TEST_F(Title, AVersionThatIsNoLongerSupportedIsSentToTheStore) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Script("online lowest_supported_version 999999999\ntap Button_start"));
    EXPECT_TRUE(Says(17));
    // Leaves time for a login that might go on behind the message.
    Play(3);
    EXPECT_FALSE(User().is_game_initialized_);
}

TEST_F(Title, TheConsentIsAskedOnce) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(BackToTitle());
    EXPECT_TRUE(Script("expect no Panel_privacy_policy\nback\ntap Sheet_leave\nend"));
}

TEST_F(Title, HasItsTuneAlsoAfterTheMap) {
    constexpr EAudioId kTitleMusic = 130;
    ASSERT_TRUE(StartToTitle());
    EXPECT_TRUE(Sounds().IsLastMusic(kTitleMusic) && Sounds().IsBgMusicPlaying());
    // The long wait lets the game come in and change the music, so that the return has something
    // to change back.
    ASSERT_TRUE(Script("tap Button_start\nwait for no Button_start\nwait 20"));
    EXPECT_FALSE(Sounds().IsLastMusic(kTitleMusic));
    ASSERT_TRUE(BackToTitle());
    EXPECT_TRUE(Sounds().IsLastMusic(kTitleMusic));
}

TEST_F(Title, ATapBesideTheQuestionRepairsNothing) {
    Deliver("bundles");
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Script("tap Image_fix_clean\nwait for Panel_bg2\nwait 1"));
    // A touch is sent by position here, because a tap in the script needs a widget and the point
    // lies beside the panel.
    Touches::Get().Begin(1, {30, 30});
    Touches::Get().End(1);
    // The panel is looked for again a second later, in case it comes back.
    EXPECT_TRUE(Script("wait for no Panel_bg2\nwait 1\nexpect no Panel_bg2"));
}

// The late answer is due 14.6 seconds after the tap. The waits end at 14.3, when the title still
// stands, and at 14.7, when the way into the game has begun and the answer has arrived as well.
TEST_F(Title, AnAnswerAfterTheTimeOutChangesNothing) {
    RegisterHost({.headless = true, .channel = "GooglePlay", .confirms = true});
    ASSERT_EQ(TellHost("answer registerOstrel fail 4000"), "");
    Start();
    ASSERT_TRUE(Script("tap Panel_privacy_policy/Button_ok"));
    ASSERT_TRUE(Script(R"(answer registerOstrel late 14.6
        tap Button_start
        wait 14.3
        expect Button_start
        wait 0.4
        expect no Button_start)"));
    ASSERT_TRUE(GetsIn());
    // The time-out and the answer could each lead on into the game. A count of one shows that just
    // one of them did.
    EXPECT_EQ(User().today_login_times_, 1);
    EXPECT_TRUE(Script("called CheckOstrelRecord 0 times"));
}

TEST_F(Title, ADeletedAccountIsToldAndStartsAnew) {
    ASSERT_TRUE(StartToMap());
    for (const char* method : {"loginOstrelForId", "CheckOstrelRecord"}) {
        SCOPED_TRACE(method);
        // Read anew in each pass, since the pass before has already replaced the account.
        const std::string user = Accounts().GetOstrelUserID();
        ASSERT_TRUE(BackToTitle());
        // Without this the player would still count as signed in, and the start button would not
        // have to ask again.
        Accounts().turn_state_ostrel_unlogin();
        ASSERT_TRUE(Script(std::string("answer ") + method + " fail 2014\ntap Button_start"));
        ASSERT_TRUE(Says(700126));
        // The normal answer is restored before the message is closed, so the next tap can register
        // a new account.
        ASSERT_TRUE(Script(std::string("answer ") + method +
                           " normal\ntap Panel_bg/Button_ok\nwait 3\ntap Button_start"));
        ASSERT_TRUE(GetsIn());
        EXPECT_NE(Accounts().GetOstrelUserID(), user);
    }
}

// Title has no parameter of its own, so the interface is added beside it.
struct DifferingSaves : Title, testing::WithParamInterface<bool> {};

TEST_P(DifferingSaves, ThePlayerGoesOnWithTheChosenOne) {
    const bool takes_cloud = GetParam();
    ASSERT_TRUE(StartToMap());
    const int gems = Wallet().gem();
    Wallet().AddGem(500);
    Records().ForceUploadLocalRecordsToOstrelCloud([] {}, [](const std::string&) {});
    // The upload gets time to finish, and then further saves are made to fail. That keeps the
    // cloud at the first 500 gems while the device goes on to 507 more than at the start.
    ASSERT_TRUE(Script("wait 5\nanswer SaveOstrelsStorage fail 1"));
    Wallet().AddGem(7);
    // The answer to CheckOstrelRecord is put off by 1000 seconds, far beyond the test, so that the
    // callback sent by the script is the one that counts.
    ASSERT_TRUE(BackToTitle());
    // The cloud says that another device has saved since. The choice takes longer than the time-out.
    ASSERT_TRUE(Script(std::string(R"(answer CheckOstrelRecord late 1000
        tap Button_start
        wait 2
        send QZDatabaseManager CheckOstrelRecordCallback 2 0 none
        wait for Panel_record_choose
        wait 20
        tap )") + (takes_cloud ? "Image_online" : "Image_local") +
                       R"(/Button_save
        tap TextField_content
        type "61621\n"
        tap Panel_check/Button_ok)"));
    ASSERT_TRUE(GetsIn());
    // Starting from g gems, the cloud save holds g + 500 and the device save g + 507. The 7 gems
    // added after the upload tell the two apart.
    EXPECT_EQ(Wallet().gem(), gems + (takes_cloud ? 500 : 507));
    EXPECT_NE(PlayerLists::GetGameNoticeList()->notice_info(1), nullptr);
}

INSTANTIATE_TEST_SUITE_P(Both, DifferingSaves, testing::Bool(), testing::PrintToStringParamName());

TEST_F(Title, TheStoresLoginCanFailAndBeTriedAgain) {
    RegisterHost({.headless = true, .channel = "Vivo", .confirms = true});
    Start();
    // The login is refused first, and the next try meets a missing network. Both must leave a
    // start button that works again.
    ASSERT_TRUE(
        Script("answer LoginChannel fail 7\ntap Button_start\nwait for Panel_bg/Text_content\n"
               "expect Panel_bg/Text_content \"not signed in\"\ntap Panel_bg/Button_ok\n"
               "network off\ntap Button_start"));
    EXPECT_TRUE(Says(TextId::kNoConnection));
    ASSERT_TRUE(
        Script("tap Panel_bg/Button_ok\nnetwork on\nanswer LoginChannel normal\n"
               "answer RealNameCertificationDialog fail 7\ntap Button_start"));
    EXPECT_TRUE(Says(700087));
    // The dialog has been called twice by now, once with the failure and once with the normal
    // answer. Passing it does not lead on by itself, so the start button is tapped once more.
    ASSERT_TRUE(
        Script("tap Panel_bg/Button_ok\nanswer RealNameCertificationDialog normal\ntap Button_start\n"
               "called RealNameCertificationDialog 2 times\nwait 1\ntap Button_start"));
    EXPECT_TRUE(GetsIn());
}

TEST_F(Title, TablesThatDoNotLoadLeadBackToTheStartButton) {
    ASSERT_TRUE(StartToTitle());
    // Empties what is already loaded, so that the tap has to read the tables from disk again.
    ConfigManager::SharedConfigManager()->Clear();
    std::filesystem::create_directories(disk / "broken/data");
    // The stream is a temporary and closes at the end of the statement, so the cut-off table is on
    // disk before it is read.
    std::ofstream(disk / "broken/data/role_tbl.json") << "[{";
    Files::Get().AddSearchPath(disk / "broken", true);
    ASSERT_TRUE(Script("tap Button_start"));
    EXPECT_TRUE(Says(315001));
    EXPECT_TRUE(Script("tap Panel_bg/Button_ok\ntap Button_start"));
    // The search paths belong to the shared Files object and would stay broken for later tests.
    Files::Get().RemoveSearchPath(disk / "broken");
}

TEST_F(Title, AMinorIsLimitedFromTheFirstLoginOn) {
    RegisterHost({.headless = true, .channel = "Vivo"});
    Start();
    ASSERT_TRUE(Script("wait for Button_start"));
    // Has to happen before the tap on the start button, since the test looks at the HUD and not at
    // the first level.
    SkipFirstLevel();
    ASSERT_TRUE(Script(R"(tap Button_start
        tap Sheet_sign_in
        tap Sheet_minor
        tap Button_start
        wait for Image_anti_addiction_bg)"));
    FrameMenuView& hud = *Views().GetExistFrameMenuView();
    for (int i = 0; i < 3; ++i) hud.RefreshAntiAddictionTips();
    EXPECT_EQ(hud.FindWidget("Image_anti_addiction_bg/Text_words")->RunningActions(), 1)
        << "one refresh waits";
    // A wait of 61 seconds lets the refresh that is still pending come round before the message is
    // asked for by hand.
    ASSERT_TRUE(Script("player minor 0 0\nwait 61"));
    for (int i = 0; i < 3; ++i) {
        hud.RefreshAntiAddictionTips();
        ASSERT_TRUE(Script("wait 1")) << "a message in its own place would begin anew";
        EXPECT_TRUE(Says(700050));
        ASSERT_TRUE(Script("tap Panel_bg/Button_ok\nwait 1"));
    }
}

TEST_F(Title, EverySystemGetsIn) {
    Start();
    ASSERT_TRUE(Script("tap Panel_privacy_policy/Button_ok"));
    using System = DeviceFacts::System;
    for (const auto kind : {System::IOS, System::Win32, System::Win10}) {
        SCOPED_TRACE(kind);
        // Set before the return to the title, so that the title is built for this system. The
        // consent was given once above and is not asked for again.
        DeviceFacts::system.kind = kind;
        ASSERT_TRUE(BackToTitle());
        if (User().IsWin10Channel()) {
            ASSERT_TRUE(Script("tap Panel_announcement/Button_ok"));
        }
        ASSERT_TRUE(Script("tap Button_start"));
        ASSERT_TRUE(GetsIn());
    }
}

}  // namespace

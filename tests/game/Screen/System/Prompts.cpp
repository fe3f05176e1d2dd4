/*
 * Covers the prompts that interrupt play: real-name registration, the tracking question, the
 * follow reward and the warnings about storage. Tests set the player's state or the device facts
 * first, trigger the prompt, answer it by script and then check the callback, the wallet or the
 * reports. Callbacks are recorded in order, because the chain behind a prompt has to go on once
 * and with the right answer. The storage tests make the disk fail, at start or during play, and
 * look at what the player is told.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/AntiAddictionMenuView.h"
#include "tests/FullDisk.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class SystemPrompts : public SystemMenus {
protected:
    // The device facts are global, so a tracking status set here would carry over into the next
    // test.
    ~SystemPrompts() override { DeviceFacts::system = {}; }

    bool AskForName() {
        // Answers are appended rather than overwritten, so a callback that runs twice shows up as
        // a second word.
        const auto note = [this](bool registered) { answers += registered ? "yes " : "no "; };
        return Views().GetAntiAddictionMenuView()->EnterAntiAddictionMenu(AntiAddictionMenuView::kRegister,
                                                                          note, false) &&
               Script("wait 1");
    }

    std::string answers;
};

TEST(RealNameForm, KeepsDigitsAndTheCheckLetter) {
    // In the first case the space, the "a" and the "-" go, the digits 1, 1, 0, 1 stay and the x
    // becomes a capital: "1101X". The second shows that a full-width X counts as the check letter
    // too.
    for (const auto& [typed, sent] : {std::pair{"11 0a-1x", "1101X"}, {"123Ｘ", "123X"}, {"abc-", ""}})
        EXPECT_EQ(AntiAddictionMenuView::CleanIdNumber(typed), sent);
}

TEST_F(SystemPrompts, ARealNameIsSentCleanedAndOnlyAfterTheTick) {
    ASSERT_TRUE(StartOn("Vivo") && AskForName());
    // Without the tick the form refuses with text 700084, before anything has been typed.
    ASSERT_TRUE(Script("tap Button_get\ntap Button_reg") && Says(700084));
    ASSERT_TRUE(Script("tap Image_agree\ntap TextField_name\ntype \" Li Lei \\n\"\ntap TextField_id\n"
                       "type \"11010119900101 001x\\n\"\ntap Button_reg") &&
                Says(700009));
    // Spaces are gone from the name that is sent, inside as well as around it: " Li Lei " becomes
    // "LiLei".
    ASSERT_TRUE(Script("called regOnAntiAddiction \"LiLei\"\nwait 1\nexpect no Panel_input_info"));
    EXPECT_EQ(answers, "yes ");
    EXPECT_TRUE(User().is_adult_);
    EXPECT_TRUE(AskForName() && Script("tap Button_get\nwait 1\nexpect no \" Li Lei \""));
}

TEST_F(SystemPrompts, AChildThatRegistersOnTheMapIsLimitedAtOnce) {
    ASSERT_TRUE(StartOn("Vivo"));
    // The service has to answer "unregistered" before the local real-name data is cleared, or the
    // player would still count as registered.
    Tell("player unregistered");
    User().ClearRealNameInfo();
    ASSERT_TRUE(Script("expect no Image_anti_addiction_bg") && AskForName());
    ASSERT_TRUE(Script("tap Button_get\ntap Image_agree\ntap TextField_name\ntype \"Li Lei\\n\"\n"
                       "tap TextField_id\ntype \"11010120180101001x\\n\"\ntap Button_reg") &&
                Says(700009));
    EXPECT_FALSE(User().is_adult_);
    // The limit has to appear on the open map without a restart.
    EXPECT_TRUE(Script("wait for Image_anti_addiction_bg\nexpect Image_anti_addiction_bg \"60\""));
}

TEST_F(SystemPrompts, WhoMustRegisterHasNoOtherWayOut) {
    ASSERT_TRUE(StartOn("Vivo"));
    // Before registration is required, back closes the prompt and answers "no".
    ASSERT_TRUE(AskForName() && Script("back\nwait 1"));
    EXPECT_EQ(answers, "no ");

    Tell("player unregistered");
    User().ClearRealNameInfo();
    Purchases().currency_code_ = "CNY";
    User().user_area_code_ = "CN";
    User().is_play_experience_ = true;
    User().play_experience_start_time_ = User().play_experience_ref_time_ = Clock::Get().Seconds();
    User().left_play_experience_time_ = User().anti_addiction_menu_pop_levels_ = 0;
    // Checks the state set up above: if registration were not required, back would be allowed and
    // the loop below would prove nothing.
    ASSERT_TRUE(User().IsNeedGoToRealName());
    ASSERT_EQ(User().GetPlayExperienceTime(), 0);
    ASSERT_TRUE(AskForName());
    // The first round tries to leave the prompt and then goes on to the form; the second tries to
    // leave the form. Neither CloseAllUI nor back may close them, so answers still holds the
    // single "no " from before.
    for (const char* then :
         {"expect Panel_anti_addiction\ntap Button_get\nwait 1", "expect Panel_input_info"}) {
        CurrentScreen()->CloseAllUI();
        ASSERT_TRUE(Script(std::string("back\nwait 1\n") + then));
    }
    EXPECT_EQ(answers, "no ");
}

TEST_F(SystemPrompts, TrackingIsExplainedOnceADayAndTheCallerAlwaysGoesOn) {
    ASSERT_TRUE(StartOn(""));
    DeviceFacts::system.att_status = 2;
    const auto choices = Reports(FeatureId::kAttMenu, ParamId::kAttChoice);
    int went_on = 0;
    User().CheckShowAttMenuView(1, [&] { ++went_on; });
    ASSERT_TRUE(Script("tap Panel_dialog1/Button_go\nwait 1"));
    EXPECT_EQ(User().att_choice_, 1);
    // The same first argument again: the caller goes on at once, without a dialog, so the count is
    // 2 before any script runs.
    User().CheckShowAttMenuView(1, [&] { ++went_on; });
    EXPECT_EQ(went_on, 2);
    User().CheckShowAttMenuView(2, [&] { ++went_on; });
    // A new first argument asks again, and leaving with back counts as an answer too: it is
    // reported as 2.
    ASSERT_TRUE(Script("wait 1\nback\nwait 1"));
    EXPECT_EQ(went_on, 3);
    EXPECT_EQ(*choices, "1 2 ");
}

TEST_F(SystemPrompts, FreeGemsAskForThePermissionThatTheirVideoLacks) {
    ASSERT_TRUE(StartOn("") && Script("strategy 4"));
    Tell("ads none");
    // With no ads to show and this tracking status, pressing the gift leads to the permission
    // dialog instead of a video. The button has to be usable again once the dialog is closed.
    DeviceFacts::system.att_status = 2;
    FrameMenuView& hud = *Views().GetFrameMenuView();
    hud.RefreshGiftsList();
    Widget* free_gems = dynamic_cast<Widget*>(hud.FindWidget("Image_free_gems"));
    ASSERT_TRUE(free_gems->Visible());
    free_gems->Press();
    EXPECT_TRUE(Script("wait for Panel_dialog2\nwait 1\nback\nwait 1"));
    EXPECT_TRUE(free_gems->Enabled());
}

TEST_F(SystemPrompts, FollowingPaysOnlyAfterAStayAndTheChainGoesOnOnce) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const int before = Wallet().gem();
    int closed = 0;
    ASSERT_TRUE(OpenFollow([&] { ++closed; }));
    // Staying in the game after the tap pays nothing and keeps the panel open. The second try goes
    // to the background for a while, and that is when the 10 gems come.
    ASSERT_TRUE(Script("tap Button_go\nwait 3\nexpect Panel_facebook\nexpect \"X 10\""));
    EXPECT_EQ(Wallet().gem(), before);
    ASSERT_TRUE(Script("tap Button_go\nwait 0.4\nbackground 7\nback\nwait 5\nexpect no Panel_facebook"));
    EXPECT_EQ(Wallet().gem(), before + 10);
    EXPECT_EQ(closed, 1);
}

TEST_F(SystemPrompts, WhoseProgressCannotBeStoredHearsItOnceAndPlaysOn) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const std::string leave =
        "enter level 1 2 1\ntap Image_pause\ntap pause/Button_back\ntap Panel_energy_lost/Button_back\n";
    OnAFullDisk(0, [&] {
        // The level is left twice on the full disk. The first time brings the message, the second
        // must reach the map without it.
        EXPECT_TRUE(Script(leave + "wait for \"This device can't save\"\ntap Panel_bg/Button_ok"));
        EXPECT_TRUE(Script(leave + "wait for GameMap\nwait 3\nexpect no Panel_bg"));
    });
}

TEST_F(SystemPrompts, NoNewGameBeginsOverOneThatCannotBeRead) {
    std::filesystem::create_directory(disk / "first.db");  // nobody can read it, not even root
    // The game is started without StartOn, which would wait for a map that isn't reached here.
    TakeDevice("GooglePlay");
    Start();
    EXPECT_TRUE(Script("wait for \"no new game begins\"\nwait 1\nexpect no Panel_privacy_policy"));
    EXPECT_TRUE(std::filesystem::is_empty(disk / "first.db"));
}

}  // namespace

/*
 * Works through the settings menu by script: the buttons of the first tab, switches, cloud saves,
 * restoring purchases, account deletion, order search and language. Tests start on a channel,
 * since that decides which buttons and services exist, and then open the menu from the map.
 * Several set up late, failed or withheld answers before the tap that asks for them, so the order
 * of script lines matters. Outcomes are read from messages, the waiting state, reports, the wallet
 * or the stored settings, in some cases after a restart.
 */
#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/widgets/Widget.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class SettingsMenu : public SystemMenus {
protected:
    // The buttons of the first tab as they are read: by rows, from the left.
    static std::string Grid() {
        const Node* grid = Views().GetSettingMenuView()->editor_root();
        for (const char* name : {"Panel_setting", "Image_bg", "Node_setting", "Panel_buttons"})
            grid = grid->Child(name);
        std::map<std::pair<float, float>, std::string> places;
        // The map sorts by the negated height first, so higher rows come first, and then by x from
        // the left. Two buttons at the same place would share a key and one would be lost from the
        // result.
        for (const Ref<Node>& button : grid->Children())
            if (button->Visible()) places[{-button->Position().y, button->Position().x}] = button->Name();
        std::string names;
        // Drops the part up to the first underscore, so "Button_order" reads "order". A name
        // without one stays whole, since npos + 1 is 0.
        for (const auto& [place, name] : places) names += name.substr(name.find('_') + 1) + " ";
        return names;
    }
};

TEST(RestoreMessage, IsOneForBothAnswers) {
    // A single message has to cover two answers. With 4 for subscriptions, an owned answer of 1
    // gives 13025 but 2 gives 8, while a 3 for subscriptions gives 13023 even beside a 2.
    const struct {
        int owned, subscriptions;
        EStringId text;
    } cases[] = {{1, 3, 13023}, {0, 4, 13023}, {1, 4, 13025}, {2, 4, 8}, {2, 3, 13023}, {1, 7, 8}};
    for (const auto& one : cases)
        EXPECT_EQ(SettingActions::RestoreMessage(CheckPurchaseRetType(one.owned),
                                                 CheckPurchaseRetType(one.subscriptions)),
                  one.text)
            << one.owned << ", " << one.subscriptions;
}

TEST_F(SettingsMenu, WithoutAStoreSixButtonsShowAndSwitchesOutliveARestart) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    EXPECT_EQ(Grid(), "restore order version language feedback reject ");
    // Music is switched off and the three-tap setting on, and both are read again after the
    // restart. Effects were not touched and must still be on.
    ASSERT_TRUE(
        Script("tap Image_music\nwait 1\ntap Button_reject\nwait 1\ntap Image_three_bg\n"
               "expect Image_three_bg/Image_Ok\nback\nwait for no Panel_reject\nexpect Panel_setting"));
    ASSERT_TRUE(Script("expect Image_music/Image_close") && Restart());
    EXPECT_FALSE(Sounds().IsMusicOn());
    EXPECT_TRUE(Sounds().IsEffectOn());
    EXPECT_TRUE(User().throws_away_by_three_taps_);
}

TEST_F(SettingsMenu, AStoreInChinaHasCodesAndSavesByHand) {
    ASSERT_TRUE(StartOn("Vivo") && OpenSettings());
    EXPECT_EQ(Grid(), "restore version reject code ");
    ASSERT_TRUE(Script("expect no Button_connect\nwait 20\nnetwork off"));
    // Tried twice offline, because a failed save must not start the pause between saves: the
    // second tap has to give the same network message.
    for (int attempt = 0; attempt < 2; ++attempt) ASSERT_TRUE(Script("tap Button_save") && Says(9));
    ASSERT_TRUE(Script("network on\ntap Button_save") && Says(7));
    // Right after a successful save another one is refused with text 93.
    ASSERT_TRUE(Script("tap Button_save") && Says(93));
    // A last save one hour in the future would otherwise block saving until the clock catches up.
    User().last_cloud_save_secs_ = Clock::Get().Seconds() + 3600;  // the clock was set back
    ASSERT_TRUE(Script("tap Button_save") && Says(7));
}

TEST_F(SettingsMenu, SavingOverANewerCloudSaveAsksWhichOneStays) {
    ASSERT_TRUE(StartOn("Vivo"));
    Wallet().AddGem(500);
    Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
    // The upload gets time to finish before the next save is set to fail once. The 7 gems then
    // make the local progress differ from what was uploaded.
    ASSERT_TRUE(Script("wait 5\nanswer SaveOstrelsStorage fail 1") && OpenSettings());
    Wallet().AddGem(7);
    // The regular answer is held back so that the callback sent by the script arrives first.
    Tell("answer CheckOstrelRecord late 1000");
    Records().CheckOstrelRecords([](int, int, const std::string&) {});
    ASSERT_TRUE(Script("wait 1\nsend QZDatabaseManager CheckOstrelRecordCallback 2 0 none\nwait 25"));
    // Makes sure that a differing cloud record has been noticed; otherwise the tap would simply
    // save and there would be nothing to choose.
    ASSERT_TRUE(Records().is_database_state_discoverdata());
    EXPECT_TRUE(Script("tap Button_save\nwait for Panel_record_choose"));
    EXPECT_FALSE(IsWaiting());
}

TEST_F(SettingsMenu, RestoreWaitsForBothAnswers) {
    ASSERT_TRUE(StartOn("GooglePlay") && OpenSettings());
    // The subscriptions answer takes 3 and the script waits 2, so the check below falls between
    // the two answers.
    ASSERT_TRUE(Script("answer queryPurchasesSubs late 3\ntap Button_restore\nwait 2"));
    EXPECT_TRUE(IsWaiting());
    EXPECT_TRUE(Says(13025));
    EXPECT_FALSE(IsWaiting());
}

TEST_F(SettingsMenu, RestoreEndsAlsoWhenTheStoreKeepsAnAnswerToItself) {
    ASSERT_TRUE(StartOn("GooglePlay") && OpenSettings());
    // No answer will come for the subscriptions, so the waiting has to end by itself within these
    // 25.
    ASSERT_TRUE(Script("answer queryPurchasesSubs never\ntap Button_restore\nwait 25"));
    EXPECT_FALSE(IsWaiting());
    EXPECT_TRUE(Says(8));
}

TEST_F(SettingsMenu, LeavingATabWithoutFollowingIsReportedOnce) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    const auto reports = Reports(FeatureId::kFollow, ParamId::kFollowTarget);
    ASSERT_TRUE(
        Script("tap Image_Policy_btn_nor\nwait 1\ntap Image_Help_btn_nor\nwait 1\n"
               "tap Image_AiHelp_btn_nor\nwait 1\ntap Panel_links/Image_item_4\nwait 1\nback\nwait 1"));
    // The script passes several tabs, taps a link and closes the menu, yet exactly two values may
    // arrive, in this order.
    EXPECT_EQ(*reports, "0 3 ");
}

TEST_F(SettingsMenu, TheThirdTapOnTheTitleSendsTheRecordsToSupport) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    const std::string tap = "tap Panel_setting/Image_title\nwait 0.5\n";
    // Two taps, then leaving: the count has to begin again, or the first tap after reopening would
    // already send the records.
    ASSERT_TRUE(Script(tap + tap + "back\nwait 1") && OpenSettings());
    // Brings the wallet to exactly 500 whatever it held, so the text to look for is known.
    Wallet().AddGem(500 - Wallet().gem());
    EXPECT_TRUE(Script(tap + tap + tap + "called ContactUsWithMoreInfo 1 times\n" +
                       "called ContactUsWithMoreInfo \"ERecordId_InviteUserInfo:-----\"\n" +
                       "called ContactUsWithMoreInfo \"ERecordId_UserGem:500 \""));
}

TEST_F(SettingsMenu, DeletionNeedsTheWordAndEndsOnTheTitleWithANewPlayer) {
    ASSERT_TRUE(StartOn("GooglePlay") && OpenSettings());
    const auto reports = Reports(FeatureId::kDeleteAccount, ParamId::kDeleteAccountAction);
    Wallet().AddGem(500);
    ASSERT_TRUE(
        Script("tap Image_Policy_btn_nor\ntap Button_delete_account\nwait 1\n"
               "tap TextField_code\ntype \"6162\\n\"\ntap Button_OK\nwait 1\nback\nwait 1\n"
               "expect Panel_delete_account"));
    // Whatever was entered so far, nothing has been deleted: the added 500 gems are still there.
    EXPECT_GE(Wallet().gem(), 500);
    ASSERT_TRUE(Script("tap TextField_code\ntype \" 1\\n\"\ntap Button_OK\nwait for Homepage") &&
                PressPlay());
    // A new player begins with fewer than 500 gems, so less than that shows that the old wallet is
    // gone.
    EXPECT_LT(Wallet().gem(), 500);
    EXPECT_EQ(*reports, "0 1 ");
}

TEST_F(SettingsMenu, APanelComesBackDownWhenTheKeyboardCloses) {
    ASSERT_TRUE(StartOn("") && OpenSettings() && Script("tap Button_order\nwait 1"));
    const Node* panel =
        Views().GetSettingMenuView()->editor_root()->Child("Panel_check_order")->Child("Image_bg");
    const float rest = panel->Position().y;
    // Twice, because a panel that came back slightly off, or took its raised place as the new
    // rest, would fail on the second round.
    for (int time = 0; time < 2; ++time) {
        ASSERT_TRUE(Script("tap TextField_email\nwait 1"));
        EXPECT_GT(panel->Position().y, rest);
        ASSERT_TRUE(Script("type \"\\n\"\nwait 1"));
        EXPECT_EQ(panel->Position().y, rest);
    }
}

TEST_F(SettingsMenu, ATapBesideTheDevelopersQuestionDeletesNothing) {
    ASSERT_TRUE(StartOn("GooglePlay") && OpenSettings());
    SettingActions::AskToDeleteAccount();
    ASSERT_TRUE(Script("wait 1"));
    Widget* beside = Views().GetMsgBoxView()->editor_root()->ChildAs<Widget>("Panel_bg");
    // The backdrop is pressed directly, beside the question's own buttons.
    ASSERT_TRUE(beside && beside->Press());
    // Waits long enough for a deletion to show its effect; staying on the map proves that none was
    // begun.
    EXPECT_TRUE(Script("wait 5\nexpect no \"Delete Account!!!\"\nexpect GameMap"));
}

TEST_F(SettingsMenu, AnAddressIsSearchedWithoutItsSpacesAndACopiedCodeIsOffered) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    ASSERT_TRUE(Script("tap Button_order\nwait 1\ntap TextField_email\ntype \" ann @example.com\\n\"\n"
                       "tap Button_find") &&
                Says(30156));
    // The typed " ann @example.com" is stored without its two spaces.
    EXPECT_EQ(User().ReadUserEmail(), "ann@example.com");
    // Reopening the panel must not show the old address. The clipboard is filled while the panel
    // is closed, since the offer comes when it opens.
    EXPECT_TRUE(
        Script("back\nwait for no Panel_check_order\ntap Button_order\nwait 1\n"
               "expect no \"ann@example.com\"\nback\nwait for no Panel_check_order\nclipboard "
               "\"WELCOME\"\ntap Button_order\n"
               "tap Button_yes\nwait 1\ntap Button_find\nwait for Panel_reward"));
}

TEST_F(SettingsMenu, AnotherLanguageIsListedOnceItIsEnabledAndReloadsTheMap) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    ASSERT_TRUE(
        Script("tap Button_language\nwait 1\nexpect Image_en/Image_flag\nexpect no Image_fr\nback\nwait 1"));
    // Replaces the language's row at runtime, so the list must read the table anew when it opens.
    // The row points to the English text file, so the game can load without a French one.
    SetRows(*LanguesTbl::SharedLanguesTbl(),
            R"([{"ID": 3, "Join": 0, "File": "data/string_en.json", "Res": "language/fr", "Suffix": "fr"}])");
    ASSERT_TRUE(Script("tap Button_language\ntap Image_fr\nwait for Loading\nwait for no Loading\nwait 3"));
    // The language is counted from 0 while the row's ID counts from 1, so ID 3 gives 2.
    EXPECT_EQ(User().GetCurLangue(), 2);
    EXPECT_TRUE(ClearTheMap() && OpenSettings());
}

TEST_F(SettingsMenu, TheBackKeyClosesEachPanelAndLeavesTheBoard) {
    ASSERT_TRUE(StartOn("") && OpenSettings());
    using View = SettingMenuView;
    const std::pair<void (View::*)(), std::string> panels[] = {
        {&View::EnterAdSettingMenu, "Panel_ad_setting"},
        {&View::EnterPersonalInformationMenu, "Panel_personal_information"},
        {&View::EnterSDKSettingMenu, "Panel_sdk_setting"},
        {&View::EnterSelectIconMenu, "Panel_select_icon"},
        {&View::EnterWechatMenu, "Panel_wechatGroup"},
        {&View::EnterWin32GooglePCTipsMenu, "Panel_google_pc_tips"}};
    // Each member function is called directly on the view, without the button that leads to it.
    // Back must close that panel and leave the settings open, ready for the next one.
    for (const auto& [enter, name] : panels) {
        (Views().GetSettingMenuView()->*enter)();
        EXPECT_TRUE(Script("wait 1\nexpect " + name + "\nback\nwait 1\nexpect no " + name +
                           "\nexpect Panel_setting"));
    }
}

}  // namespace

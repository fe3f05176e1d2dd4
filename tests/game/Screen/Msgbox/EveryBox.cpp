// Opens and closes every box in the running game, by touches and by the back key, while the window changes
// its size and the game goes to the background.
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Player/PushMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/WebBoxView.h"
#include "tests/game/WholeGame.h"

namespace {

using EveryBox = WholeGame;

// Looked up at every call, so no reference is kept across the case that loads another screen.
MsgBoxView& Box() { return *Views().GetMsgBoxView(); }
// Used twice: at the start, and again after the homepage has been loaded.
void Greet() { Box().EnterMsgWithOk(30278, {.npc = MsgNpc::Waves}); }
// Two cases share this dialog: one leaves it by the back key, the other by its cancel button.
void AskSwap() { Box().EnterDialogWithOkCancel(30214, {30213, "3 tokens", "a party hat"}); }

// One step of the tour: open runs first, then script plays the player, with one command on each
// line. The scripts for boxes end by waiting until a panel or its content is gone, because the
// next case begins in the same running game.
struct Case {
    Callback open;
    const char* script;
};

// The order matters, since nothing is reset between the cases. Many of them use Panel_bg, so one
// that stayed behind would answer the next case's waits and taps. The homepage case replaces the
// screen under the boxes, and the Greet after it has to stay behind it to show that a box still
// works there.
const Case kCases[] = {
    {Greet, "wait for Panel_bg/Button_ok\nbackground 30\ntap Panel_bg/Button_ok\nwait for no Panel_bg"},
    {[] {
         Box().EnterMsgWithYN({30165, 5}, {.npc = MsgNpc::ThumbUp});
     },
     "resize 960 720\ntap Panel_bg/Image_close\nwait for no Panel_bg"},
    {[] { Box().EnterMsgWithYNForJustChoose(13058); },
     "wait 1\nexpect no Panel_bg/Image_close\nback\nwait for no Panel_bg"},
    {[] {
         Box().EnterMsgWithFree({30165, 5}, {.yes_obvious = false});
     },
     "tap Panel_bg/Button_free\nresize 1440 720\nwait for no Panel_bg"},
    {[] {
         Box().EnterMsgWithContinue(500010, {.npc = MsgNpc::Waves}, {20145, 20144, 20146});
     },
     "wait 1\nback\nbackground 5\nwait for no Panel_bg"},
    {[] { Box().EnterMsgWithOk2(17); }, "tap Panel_bg2/Button_ok\nwait for no Panel_bg2"},
    {AskSwap, "wait 1\nexpect Panel_dialog/Text_info \"Swap\"\nback\nwait for no Panel_dialog"},
    {AskSwap, "tap Panel_dialog/Button_cancel\nwait for no Panel_dialog"},
    {[] { Box().EnterTips(700052, 700053); }, "tap Panel_tips/Button_ok\nwait for no Panel_tips"},
    {[] { MsgBoxView::ShowTextMsgBox(13027); },
     "wait for Panel_text/Text_content\nresize 1580 720\nwait for no Panel_text/Text_content"},
    {[] { Box().EnterUpdateMenu({}, {}); },
     "tap Panel_update/Button_go\ntap Panel_update/Button_close\nwait for no Panel_update"},
    {[] { Box().EnterGoogleTips({}); },
     "background 60\ntap Panel_google_tips/Button_no\nwait for no Panel_google_tips"},
    {[] { Box().EnterLevelTaskkillerMenu({}); },
     "tap Panel_level_taskkiller/Button_ok\nwait for no Panel_level_taskkiller"},
    {[] { Box().EnterCodeMenu(); }, "wait 1\nback\nwait for no Panel_redeem_code"},
    {[] { Box().EnterCodeMenu(); }, R"(tap TextField_code
        type "BUNS 4 ME"
        tap Panel_redeem_code/Button_Ok
        wait for Panel_bg/Text_content
        expect Panel_bg/Text_content "not valid"
        tap Panel_bg/Button_ok
        wait for no Panel_bg)"},
    {[] { Views().GetWebBoxView()->EnterWebViewWithUrl("html/tollbarrowtermsofuse.txt"); },
     R"(wait for WebView
        expect WebView "Terms of use"
        drag WebView by 0 400
        resize 960 720
        wait 1
        back
        wait for no WebView)"},
    {[] { Views().GetSettingHelpMenuView(1)->EnterHelpMenu(1); }, R"(wait for Panel_help/Text_des1
        expect Panel_help/Text_des1 "Guests"
        tap Panel_help/Image_close
        wait for no Panel_help)"},
    {[] { Views().GetPushMenuView()->EnterPushMenu({}); },
     "tap Panel_push/Button_no\nwait for no Panel_push"},
    // A new screen, and a box on it.
    {[] { Screens().LoadingAndGoToScreen(EGameScreenID_Homepage); },
     "wait for LoadingBar_loading\nbackground 10\nresize 1580 720\nwait for Button_start\nwait 2"},
    {Greet, "tap Panel_bg/Button_ok\nwait for no Panel_bg"}};

// The game is started once for the whole table, which is why a failed case can't simply be
// skipped.
TEST_F(EveryBox, OpensAndCloses) {
    ASSERT_TRUE(StartToTitle());
    for (const Case& box : kCases) {
        box.open();
        // The assertion ends the test at the first failure, as a box left open would spoil the
        // cases after it. Cases have no names, so the script itself tells which one failed.
        ASSERT_TRUE(Script(box.script)) << box.script;
    }
}

}  // namespace

/*
 * Shows messages, questions, dialogs and notes one at a time, leaves them in each way they offer,
 * and compares the callbacks heard with the ones expected. Say adds words to a shared string and
 * Heard empties it, so every check covers only what happened since the one before. A second
 * usually passes after opening, before the first press. Several tests open a box twice, because
 * the panels are reused and must not keep anything from the earlier message.
 */
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "tests/game/Screen/Msgbox/BoxFixture.h"

namespace {

using Messages = BoxFixture;

TEST_F(Messages, EachWayOutRunsItsCallbackOnceTheBoxHasGone) {
    // The two rows without a button differ only in mask_is_ok: a tap beside the box counts as ok
    // when it is set and as close when it isn't.
    const struct {
        const char* press;  // null: a tap beside the box
        bool mask_is_ok;
        const char* heard;
    } ways[] = {{"Panel_bg/Button_ok", true, "ok "},
                {"Panel_bg/Image_close", true, "close "},
                {nullptr, true, "ok "},
                {nullptr, false, "close "}};
    for (const auto& [press, mask_is_ok, heard] : ways) {
        Box()->EnterMsgWithOk("Hello", {.ok = Say("ok"), .close = Say("close"), .mask_is_ok = mask_is_ok});
        Secs(1);
        press ? Press(press) : TapBesideTheBox();
        EXPECT_EQ(Heard(), heard) << (press ? press : "mask");
        EXPECT_FALSE(IsShown("Panel_bg"));
    }
}

TEST_F(Messages, ARefusalWithoutWordsStillSaysSomething) {
    Box()->EnterMsgWithOk("");
    Secs(1);
    EXPECT_EQ(Words("Panel_bg/Text_content"), "That didn't work. Please try again later.");
}

TEST_F(Messages, ABoxThatStaysAnswersEachPress) {
    // With closes off, ok answers each press and the box stays. The tap beside it then adds
    // neither ok nor close, which leaves "ok ok ".
    Box()->EnterMsgWithOk("Wait", {.ok = Say("ok"), .close = Say("close"), .closes = false});
    Secs(1);
    Press("Panel_bg/Button_ok");
    Press("Panel_bg/Button_ok");
    TapBesideTheBox();
    EXPECT_EQ(Heard(), "ok ok ");
    Box()->ExitMsg(Say("gone"));
    // Three frames leave the box in the middle of going. The back key must still be swallowed
    // then, without running close, so that only "gone" is heard.
    Frames(3);
    EXPECT_TRUE(Screen()->OnBackKeyPressed()) << "too late, but no other view's";
    Secs(1);
    EXPECT_EQ(Heard(), "gone ");

    Box()->EnterMsgWithOk2("Wait", {.closes = false});
    Secs(1);
    EXPECT_TRUE(IsShown("Panel_bg2/Button_ok"));
    EXPECT_FALSE(IsShown("Panel_bg2/Image_close")) << "nothing closes it";
}

TEST_F(Messages, ALaterMessageTakesThePlaceOfTheFirstWhichCountsAsClosed) {
    Box()->EnterMsgWithYN("First?",
                          {.yes = Say("yes"), .no = Say("no"), .close = Say("close"), .yes_caption = 30172});
    Secs(1);
    Box()->EnterMsgWithOk("Second/line", {.ok = Say("second")});
    // Checked without waiting: the new words and buttons are there at once, and the slash has
    // become a line break.
    EXPECT_EQ(Words("Panel_bg/Text_content"), "Second\nline");
    EXPECT_FALSE(IsShown("Panel_bg/Button_yes"));
    Secs(1);
    Press("Panel_bg/Button_ok");
    // Replacing the question ran its close callback, and the press then ran the second message's
    // ok.
    EXPECT_EQ(Heard(), "close second ");

    Box()->EnterMsgWithYN("Third?");
    Secs(1);
    EXPECT_EQ(Words("Panel_bg/Button_yes"), "Yes") << "the caption is the usual one again";
    EXPECT_EQ(Heard(), "") << "the second was answered";
}

TEST_F(Messages, ABoxWithALookOfItsOwnLeavesNothingBehind) {
    // The nodes are taken from the panel before anything is shown. Both messages reuse them, so
    // the pointers stay good and a leftover colour or picture would show.
    const MsgBoxView* box = Box();
    auto* board = dynamic_cast<ImageView*>(box->editor_root()->Child("Panel_bg")->Child("Image_bg"));
    auto* content = board->ChildAs<Text>("Text_content");
    const Color color = content->TextColor();
    const std::string file = board->File();

    Box()->EnterMsgWithOk("Dark", {.skin = {.background = 20145, .decoration = 20144}});
    EXPECT_EQ(content->TextColor(), kWhite);
    EXPECT_NE(board->File(), file);
    Box()->EnterMsgWithYN("Plain?");
    EXPECT_EQ(content->TextColor(), color);
    EXPECT_EQ(board->File(), file);
}

TEST_F(Messages, OnlyTheTwoAnswersLeaveAQuestionThatMustBeAnswered) {
    Box()->EnterMsgWithYNForJustChoose("Which?", {.yes = Say("yes"), .no = Say("no")});
    Secs(1);
    // The tap beside the box is ignored, while the back key runs the no callback.
    TapBesideTheBox();
    EXPECT_TRUE(IsShown("Panel_bg"));
    EXPECT_TRUE(Screen()->OnBackKeyPressed());
    Secs(1);
    EXPECT_EQ(Heard(), "no ") << "the back key refuses";
}

TEST_F(Messages, TheFreeWayStandsInForNo) {
    // The free button runs the callback given as no, and the usual no button is hidden. The 5
    // fills the gap in the text, giving "for 5 gems".
    Box()->EnterMsgWithFree({30165, 5}, {.yes = Say("pay"), .no = Say("free")});
    Secs(1);
    EXPECT_FALSE(IsShown("Panel_bg/Button_no"));
    EXPECT_THAT(Words("Panel_bg/Text_content"), testing::HasSubstr("for 5 gems"));
    Press("Panel_bg/Button_free");
    EXPECT_EQ(Heard(), "free ");
}

TEST_F(Messages, ADialogMayStayUntilItIsCancelled) {
    // With closes off, ok and close run their callbacks but the dialog stays, and a tap beside it
    // does nothing. Only cancel takes it away.
    Box()->EnterDialogWithOkCancel(
        30214, {30213, "two", "one"},
        {.ok = Say("ok"), .cancel = Say("cancel"), .close = Say("close"), .closes = false});
    Secs(1);
    EXPECT_EQ(Words("Panel_dialog/Text_info"), "Swap two tokens for one?");
    Press("Panel_dialog/Button_ok");
    Press("Panel_dialog/Image_close");
    TapBesideTheBox();
    EXPECT_EQ(Heard(), "ok close ");
    Press("Panel_dialog/Button_cancel");
    EXPECT_EQ(Heard(), "cancel ");
    EXPECT_FALSE(IsShown("Panel_dialog"));
}

TEST_F(Messages, ANoteStaysItsFullTimeAfterAnEarlierOne) {
    MsgBoxView::ShowTextMsgBox(30172);
    Secs(0.5f);
    MsgBoxView::ShowTextMsgBox(30000);
    // Now 1.3 seconds after the first note and 0.8 after the second. The first one's end must not
    // hide the second, which is gone by 1.3 seconds of its own.
    Secs(0.8f);
    EXPECT_EQ(Words("Panel_text/Text_content"), "OK");
    Secs(0.5f);
    EXPECT_FALSE(IsShown("Text_content"));
}

TEST_F(Messages, TheStoresWaitingPanelOnlyAnswersWhileItShows) {
    // Nothing is open yet, so this callback is dropped and must not turn up later.
    Box()->ExitGoogleTips(Say("hidden"));
    Box()->EnterGoogleTips(Say("cancelled"));
    Secs(1);
    Press("Panel_google_tips/Button_yes");
    Press("Panel_google_tips/Button_no");
    EXPECT_EQ(Heard(), "") << "both rest now";
    // Closing by the program still works while the buttons rest, and it runs the callback given
    // here instead of the one from the opening.
    Box()->ExitGoogleTips(Say("bought"));
    Secs(1);
    EXPECT_EQ(Heard(), "bought ");
    EXPECT_FALSE(IsShown("Panel_google_tips"));
}

TEST_F(Messages, TheNewVersionWaitsWhileThePlayerLooks) {
    Box()->EnterUpdateMenu(Say("go"), Say("close"));
    Secs(1);
    Press("Panel_update/Button_go");
    Press("Panel_update/Button_go");
    Press("Panel_update/Button_close");
    EXPECT_EQ(Heard(), "go go close ");
}

TEST_F(Messages, AnInterruptedLevelIsToldOnce) {
    Box()->EnterLevelTaskkillerMenu(Say("first"));
    // The panel is already up, so this second call changes nothing and its callback isn't heard.
    Box()->EnterLevelTaskkillerMenu(Say("second"));
    Secs(1);
    Press("Panel_level_taskkiller/Button_ok");
    EXPECT_EQ(Heard(), "first ");
}

}  // namespace

/*
 * Plays the host's side of gift codes, so that a test decides when and how a code is answered. The
 * fixture records the code that the box sends and answers clipboard requests at once, while Accept
 * and Refuse deliver the service's reply later. Callbacks made by Say show what the box reported
 * and in which order. Other tests skip the sending and pass a reply's content straight to the box.
 */
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Services/GameCodeController.h"
#include "engine/base/HostAnswers.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/TextField.h"
#include "tests/game/Screen/Msgbox/BoxFixture.h"

namespace {

// Both strings are shared with the host calls registered below: sent is written by them, and
// clipboard is read by them at the time of the request.
class GiftCodes : public BoxFixture {
protected:
    GiftCodes() {
        // Only notes the code and leaves the request open, so the screen goes on waiting until a
        // test calls Accept or Refuse, or the time runs out.
        HostCalls::Get().Register("GameCDKey", "UseCdKey", [this](const auto& all) {
            sent = all[1].AsText();
            return Value();
        });
        // Answers from within the call itself, so the clipboard's text is there before the request
        // returns.
        HostCalls::Get().Register("Common", "GetStringFromClipboard", [this](const auto&) {
            HostAnswers::Get().Answer("Common", "HandleGetStringFromClipboard", {clipboard});
            return Value();
        });
    }
    // The registered functions hold this, so they have to go before the fixture does.
    ~GiftCodes() override { HostCalls::Get().Clear(); }

    static void Accept(const std::string& content) {
        HostAnswers::Get().Answer("GameCDKey", "useCDKeySuccessCallBack", {content});
        Secs(1);
    }
    static void Refuse(const std::string& message, int error) {
        HostAnswers::Get().Answer("GameCDKey", "useCDKeyFailedCallBack", {message, error});
        Secs(1);
    }
    static std::string Message() { return Words("Panel_bg/Text_content"); }

    std::string sent, clipboard;
};

TEST_F(GiftCodes, ATypedCodeIsSentWithoutItsBlanks) {
    Box()->EnterCodeMenu({}, {}, {}, Say("done"));
    Secs(1);
    Press("TextField_code");
    ASSERT_TRUE(TextReceiver::Current());
    TextReceiver::Current()->Insert("AB 12 cd");
    Press("Panel_redeem_code/Button_Ok");
    EXPECT_EQ(sent, "AB12cd");
    // The waiting sign stands from the sending to the answer, and the callback is heard only after
    // the answer.
    EXPECT_TRUE(Screen()->IsWaitingShow());
    Accept("REWARD_IDS:{}");
    EXPECT_FALSE(Screen()->IsWaitingShow());
    EXPECT_EQ(Heard(), "done ");

    Box()->EnterCodeMenu();
    Secs(1);
    // The code typed before must not come back when the menu is opened again.
    EXPECT_EQ(Words("TextField_code"), "");
}

TEST_F(GiftCodes, TheCopiedTextIsOfferedAndAGivenCodeStaysAsItIs) {
    // A text on the clipboard makes the menu ask whether to use it, and yes puts it into the
    // field. It is cleared further down, so that the second half meets no such question.
    clipboard = "GIFT";
    Box()->EnterCodeMenu();
    Secs(1);
    Press("Panel_bg/Button_yes");
    EXPECT_EQ(Words("TextField_code"), "GIFT");
    EXPECT_TRUE(Screen()->OnBackKeyPressed());
    Secs(1);
    EXPECT_FALSE(IsShown("Panel_redeem_code"));

    clipboard.clear();
    Box()->EnterCodeMenu("GIVEN", "a", "b");
    Secs(1);
    Press("TextField_code");
    // A code that was handed in can't be edited: tapping its field gives no receiver for typed
    // text.
    EXPECT_FALSE(TextReceiver::Current());
    Press("Panel_redeem_code/Button_Ok");
    EXPECT_EQ(sent, "GIVEN");
}

TEST_F(GiftCodes, EachRefusalIsExplained) {
    // The message can outweigh the number. 6001 alone means expired, but with "all codes are
    // invalid" the code counts as not valid; 6004 turns from "can't be used here" into "already
    // used" when the message is "cdkey activated". An unlisted number such as 7 shows the
    // service's own words.
    const struct {
        const char* message;
        int error;
        const char* told;
    } refusals[] = {{"whatever", 201, "This code is not valid."},
                    {"all codes are invalid", 6001, "This code is not valid."},
                    {"", 6000, "Too many attempts. Please wait a little."},
                    {"", 6001, "This code has expired."},
                    {"", 6002, "You have already used a code of this kind."},
                    {"", 203, "This code has already been used."},
                    {"cdkey activated", 6004, "This code has already been used."},
                    {"", 6004, "This code can't be used here."},
                    {"the moon is wrong", 7, "the moon is wrong"}};
    for (const auto& [message, error, told] : refusals) {
        Box()->CheckCDKeyHandle("CODE", Say("done"));
        Refuse(message, error);
        EXPECT_THAT(Message(), testing::EndsWith(told)) << message << " " << error;
        // A refusal doesn't run the callback, which is kept for success.
        EXPECT_EQ(Heard(), "");
    }
    // With an empty code the callback runs at once, without any answer from the host.
    Box()->CheckCDKeyHandle("", Say("done"));
    EXPECT_EQ(Heard(), "done ") << "there is nothing to send";
}

TEST_F(GiftCodes, AServiceThatNeverAnswersFreesTheScreenAndTheMapHandsOutALateSuccess) {
    Box()->CheckCDKeyHandle("CODE", Say("done"));
    // The limit lies between 29 and 31 seconds: the screen still waits at the first and is free at
    // the second.
    Secs(29);
    EXPECT_TRUE(Screen()->IsWaitingShow());
    Secs(2);
    EXPECT_FALSE(Screen()->IsWaitingShow());
    EXPECT_THAT(Message(), testing::StartsWith("No connection"));
    GameCodeController& codes = *GameCodeController::SharedController();
    codes.AddContent("REWARD_IDS:{987654}");  // the content of an announced code
    // The late success comes after the box has given up, so it doesn't run the callback. Its
    // content is kept beside the one added above, which makes two.
    Accept("REWARD_IDS:{}");
    EXPECT_EQ(Heard(), "");
    // Each call hands out one content and runs its callback; the third finds none left and returns
    // false.
    for (int content = 0; content < 2; ++content) {
        EXPECT_TRUE(codes.CheckRewards(Say("granted")));
        EXPECT_EQ(Heard(), "granted ");
    }
    EXPECT_FALSE(codes.CheckRewards({}));
}

TEST_F(GiftCodes, WhoeverWaitsForAContentGoesOnExactlyOnce) {
    // "finished" is heard for every row, while "taken" needs a known kind of content in the right
    // case: "reward_ids:{1}" misses it. A broken LOST_RECORD is still taken, but it also brings up
    // a message, as tells says.
    const struct {
        const char* content;
        const char* heard;
        bool tells;
    } contents[] = {{"REWARD_IDS:{}", "taken finished ", false},
                    {"REWARD_IDS:{987654}", "taken finished ", false},
                    {"PURCHASE_IDS:{}", "taken finished ", false},
                    {"REDEEM_GIFT:[]", "taken finished ", false},
                    {"MONTH_CARD:[{\"UserId\": \"somebody else\"}]", "taken finished ", false},
                    {"LOST_RECORD:[{\"UID\": \"somebody else\"}]", "taken finished ", false},
                    {"LOST_ENDLESS_RECORD:[{}]", "taken finished ", false},
                    {"LOST_RECORD:{broken", "taken finished ", true},
                    {"reward_ids:{1}", "finished ", true},
                    {"dtk_pn_vhxurs_nywu_puzg", "finished ", true}};
    for (const auto& [content, heard, tells] : contents) {
        Box()->HandleCDKeyContent(content, Say("taken"), Say("finished"), true);
        Secs(1);
        EXPECT_EQ(IsShown("Panel_bg"), tells) << content;
        if (tells) Press("Panel_bg/Image_close");
        // Read after the message has been closed, so a callback that waits for the closing is
        // counted too.
        EXPECT_EQ(Heard(), heard) << content;
        EXPECT_EQ(ScreenManager::SharedSceneManager()->cur_screen_id(), EGameScreenID_Homepage) << content;
    }
    EXPECT_TRUE(UserInfo::SharedUserInfo()->is_public_test_user_);
}

TEST_F(GiftCodes, LostProgressComesBackAndThePlayerGoesHomeOnce) {
    LevelsEndlessList& endless = Endless();
    PlayerLists::GetMapList()->Initialize();
    PlayerLists::GetChapterList()->Initialize();
    const EGameScreenID before = ScreenManager::SharedSceneManager()->GetLoadingScreenId();
    // The two records are merged: each brings one kind of progress, and the lower version of 250
    // and 150 becomes the start version.
    Box()->HandleCDKeyContent(R"(LOST_RECORD:[{"UID": "666666", "Version": 250, "GiftProgress": 3},
                                              {"UID": "666666", "Version": 150, "LevelEndlessProgress": 8}])",
                              Say("taken"), Say("finished"));
    // No time has passed yet, so both callbacks must have run within the call, ahead of the switch
    // to the loading screen.
    EXPECT_EQ(Heard(), "taken finished ") << "before the screen goes";
    EXPECT_EQ(UserInfo::SharedUserInfo()->start_version_number_, 150);
    ASSERT_TRUE(PlayerLists::GetMapList()->GetCurMap()) << "cities and chapters are there again";
    EXPECT_EQ(endless.gift_progress_, 3);
    EXPECT_EQ(endless.level_progress_, 8);
    Secs(0.2f);
    EXPECT_EQ(ScreenManager::SharedSceneManager()->cur_screen_id(), EGameScreenID_Loading);
    EXPECT_EQ(ScreenManager::SharedSceneManager()->GetPreviousSceneId(), before) << "one switch";

    Box()->LostRecordHandleByCDKey(R"([{"UID": "666666", "Version": 250}])");
    // A single record of 250 gives 177 here, neither its own number nor the 150 that the first
    // restore left.
    EXPECT_EQ(UserInfo::SharedUserInfo()->start_version_number_, 177);
}

}  // namespace

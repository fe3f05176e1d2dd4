/*
 * Checks what the game remembers between starts about prompts: the wait before it asks for a
 * rating, planned reminders, passed tutorials and the developer's settings. The host's
 * notification methods are replaced by ones that write down their calls, so the order of
 * cancelling and adding can be compared. Answers from the host need the main-thread queue to run
 * before their reports exist. The tests of tutorials and developer settings restart the game to
 * see what was stored.
 */
#include "Implementary/Data/Static/System/NotificationTbl.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

using PromptsTest = PlayerFixture;

TEST_F(PromptsTest, RatingWaitsForLevelsAndGivesUpAfterTheSecondRefusal) {
    SetConstant(20, 2);
    SetConstant(21, 5);
    User().ReadRatePopLevels();
    EXPECT_EQ(User().rate_pop_levels_, 2);
    // Constant 20 sets the first wait of 2 levels, and three levels are more than enough to end
    // it. The first refusal then starts the wait of 5 from constant 21, and the second stores -1.
    for (int i = 0; i < 3; ++i) User().DecreaseRatePopLevels();
    EXPECT_TRUE(User().CanPopRate());
    User().RateClose();
    EXPECT_EQ(Records().GetIntRecord(40), 5);
    User().RateClose();
    // The -1 means no more asking, and a finished level must not count it down further.
    User().DecreaseRatePopLevels();
    EXPECT_EQ(Records().GetIntRecord(40), -1);
    EXPECT_FALSE(User().CanPopRate());

    SetOnline(8, OnlineParamInt, "3");
    User().ReadRatePopLevels();
    EXPECT_EQ(User().rate_pop_levels_, 3) << "an online wait holds whatever the record has";
}

using RemindersTest = PlayerFixture;

TEST_F(RemindersTest, APlanReplacesTheOlderOneAndTellsWhenItBroughtThePlayer) {
    std::vector<std::string> calls;
    HostCalls::Get().Register("NotificationManager", "addNoticfy", [&](const HostCalls::Arguments& all) {
        calls.push_back("add " + all[0].AsText() + " after " + all[5].AsText());
        return Value();
    });
    HostCalls::Get().Register("NotificationManager", "cancelNoticfy", [&](const HostCalls::Arguments& all) {
        calls.push_back("cancel " + all[0].AsText());
        return Value();
    });
    Load(*NotificationTbl::SharedNotificationTbl(),
         R"([{"ID": 4, "TimeData": 60, "TitleIds": "{1}", "TextIds": "{2}"}])");
    User().AddNotificationForConfigSecond(4);
    User().AddNotification(5, 10);
    // The older plan is cancelled before the new one is added, because the reverse order would
    // remove the new one. The 60 is the row's TimeData. Without a row there is nothing to add, but
    // the cancelling still happens.
    EXPECT_EQ(calls, (std::vector<std::string>{"cancel 4", "add 4 after 60", "cancel 5"})) << "5 has no row";

    // The listener has to be there before the host answers. Of the two ids, 4 is reported as 3 and
    // 10 as -1.
    User().CheckNotificationListener();
    for (const int id : {4, 10})
        HostAnswers::Get().Answer("NotificationManager", "notificationEnterGame", {id});
    RunMainThreadQueue();
    ASSERT_EQ(reports_[23].size(), 2u);
    EXPECT_EQ(reports_[23][0][40], "3");
    EXPECT_EQ(reports_[23][1][40], "-1");
}

TEST_F(RemindersTest, OnlyAGameThatKnowsItsRestaurantsCancelsTheReminderOfANewOne) {
    std::vector<std::string> cancelled;
    HostCalls::Get().Register("NotificationManager", "cancelNoticfy", [&](const HostCalls::Arguments& all) {
        cancelled.push_back(all[0].AsText());
        return Value();
    });
    EXPECT_FALSE(User().CheckNewChapterNotification());
    EXPECT_THAT(cancelled, testing::IsEmpty()) << "as when the player leaves the title screen";
    // Both calls return false, so only the cancelled ids tell them apart: before this flag is set
    // nothing may be cancelled.
    User().is_game_initialized_ = true;
    EXPECT_FALSE(User().CheckNewChapterNotification());
    EXPECT_THAT(cancelled, testing::ElementsAre("3"));
}

using TutorialsTest = PlayerFixture;

TEST_F(TutorialsTest, PassOnceAndAreKept) {
    EXPECT_TRUE(User().FulfilTutor(62));
    EXPECT_FALSE(User().FulfilTutor(62));
    EXPECT_TRUE(User().FulfilTutor(33));
    EXPECT_TRUE(User().FulfilTutor(33)) << "this one repeats";
    EXPECT_EQ(reports_[24].size(), 3u);
    // This is the report of the first pass, that of tutorial 62. Its 33 isn't the id of the
    // tutorial passed after it.
    EXPECT_EQ(reports_[24][0][42], "33");

    Restart();
    User().ReadPassTutorIds();
    EXPECT_TRUE(User().IsPassTutor(62));
    // The id 33 is in the stored list twice and still doesn't count as passed, which is what lets
    // it repeat.
    EXPECT_FALSE(User().IsPassTutor(33));
    EXPECT_EQ(User().pass_tutor_ids_, (std::vector<int>{62, 33, 33}));
}

using DevSettingsTest = PlayerFixture;

TEST_F(DevSettingsTest, LastAsLongAsDeveloperMode) {
    User().is_dev_ = true;
    User().is_debug_ = true;
    User().dev_area_code_ = "u,s";
    User().test_archive_id_ = 9;
    // The lines above only set fields, and this is the one call before the restart, so it has to
    // store all of them and not just the position.
    User().RecordDevBtnPos({12.5f, -3});

    Restart();
    User().is_dev_ = true;
    User().ReadDevInfo();
    EXPECT_TRUE(User().is_debug_);
    EXPECT_FALSE(User().is_auto_);
    EXPECT_EQ(User().dev_area_code_, "u s");
    EXPECT_EQ(User().test_archive_id_, 9);
    EXPECT_EQ(User().dev_button_position_.x, 12.5f);

    Restart();
    // Without is_dev_ the stored settings are not taken over. The record itself is set back to
    // defaults, including the button's position of 100 and 100.
    User().ReadDevInfo();
    EXPECT_FALSE(User().is_debug_);
    EXPECT_EQ(Records().GetStringRecord(42),
              "{1,1,1,1,1,1,1,1,1,0,(100.000000|100.000000),1,1,1,1,1,,,1,1,1,,1,1,0,1,1,1}");
}

TEST_F(DevSettingsTest, TheLogForgetsItsOldestLines) {
    User().is_dev_ = true;
    // These lines hold at least 10000 characters. The upper limit shows that old text is dropped,
    // the lower one that the log isn't simply emptied when it is full.
    for (int i = 0; i < 100; ++i) User().WriteDevLogInfo("step", std::string(100, 'x'));
    EXPECT_LE(User().dev_log_.size(), 4000u);
    EXPECT_GE(User().dev_log_.size(), 3000u);
}

}  // namespace

/*
 * Checks how a player's days are counted and how record 30 keeps them. Its dates are the year, the
 * day of the year from 0 and the time, so 2024000120000 is noon on 1 January 2024. Several tests
 * write the record, read it into UserInfo and call CheckUsrGameInfo, which weighs the stored last
 * login against the clock. On a new day the finished day is reported with the values it had before
 * its counters are cleared.
 */
#include "Implementary/SaveRecords/RecordLists.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

using GameDaysTest = PlayerFixture;

TEST_F(GameDaysTest, TheFirstLoginIsNoNewDay) {
    User().CheckUsrGameInfo();
    EXPECT_TRUE(User().IsGame1stLogin());
    EXPECT_EQ(User().first_game_date_, "2024000120000");
    EXPECT_TRUE(reports_.empty());

    Restart();
    User().ReadUsrGameInfo();
    User().CheckUsrGameInfo();
    EXPECT_EQ(User().today_login_times_, 2);
    EXPECT_EQ(User().game_login_days_, 1);
    EXPECT_TRUE(reports_.empty());
}

TEST_F(GameDaysTest, ANewDayReportsTheFinishedOneAndClearsIt) {
    // After the two dates come 9 login days, 4 of them in a row, 2 logins on the last day and 7
    // levels played. Day 364 of 2023 is 31 December, one day before the fixture's clock, so 9
    // becomes 10, 4 becomes 5, the logins start again at 1 and the levels at 0.
    Records().SetStringRecord(30, "{2023010080000,2023364200000,9,4,2,7}");
    User().ReadUsrGameInfo();
    // Adds one key before the day changes: it is reported as the finished day's, then leaves the
    // day's count but stays in the total.
    User().UpdateGameLevelKeys();
    User().CheckUsrGameInfo();
    EXPECT_EQ(User().game_login_days_, 10);
    EXPECT_EQ(User().continuous_login_days_, 5) << "31 December and 1 January are two days in a row";
    EXPECT_EQ(User().today_login_times_, 1);
    EXPECT_EQ(User().day_level_times_, 0);
    EXPECT_EQ(User().day_level_keys_, 0);
    EXPECT_EQ(User().total_level_keys_, 1);

    ASSERT_EQ(reports_[2].size(), 1u);
    EXPECT_EQ(reports_[2][0][7], "2");
    EXPECT_EQ(reports_[2][0][63], "9");
    EXPECT_EQ(reports_[2][0][8], "7");
    EXPECT_EQ(reports_[2][0][123], "1");
    EXPECT_EQ(reports_[1][0][6], "5");
    EXPECT_EQ(reports_[74][0][133], "1");
}

TEST_F(GameDaysTest, AGapEndsTheRowAndAClockSetBackChangesNothing) {
    struct Case {
        const char* last;
        int days, in_a_row, logins;
    };
    // Day 362 of 2023 is 29 December, so days are missing and the row starts again at 1. Day 1 of
    // 2024 is 2 January, ahead of the clock, so even the logins stay at 2.
    for (const Case& c : {Case{"2023362120000", 10, 1, 1}, Case{"2024001120000", 9, 4, 2}}) {
        reports_.clear();
        Records().SetStringRecord(30, std::string("{2023010080000,") + c.last + ",9,4,2}");
        User().ReadUsrGameInfo();
        User().CheckUsrGameInfo();
        EXPECT_EQ(User().game_login_days_, c.days) << c.last;
        EXPECT_EQ(User().continuous_login_days_, c.in_a_row) << c.last;
        EXPECT_EQ(User().today_login_times_, c.logins) << c.last;
        // This counts features, not single reports: a new day reaches features 1, 2 and 74.
        EXPECT_EQ(reports_.size(), c.days == 9 ? 0u : 3u) << c.last;
    }

    Records().SetStringRecord(30, "{2023010080000,2025001120000,9,4,2}");
    User().ReadUsrGameInfo();
    User().CheckUsrGameInfo();
    EXPECT_EQ(User().game_login_days_, 9);
    // The clock now shows 2 January 2024, still a year before the stored login, yet the day
    // counts. Counting must not wait until the clock has caught up with such a date.
    Clock::Get().Advance(24 * 3600);
    User().CheckUsrGameInfo();
    EXPECT_EQ(User().game_login_days_, 10) << "nor does a clock that was a year ahead end the counting";
}

TEST_F(GameDaysTest, OutsideTextsCannotShiftTheFieldsBehindThem) {
    // The comma and both braces would end or open fields in the record. Each becomes one space,
    // which gives three spaces before the 10 and one after it.
    HostCalls::Get().Register("Common", "GetSystemDevice", [](const auto&) { return Value("Phone, {10}"); });
    User().ReadUsrGameInfo();
    User().UpdateLevelTaskkiller(7);
    User().is_guild_joined_ = true;
    User().SaveUsrGameInfo();

    Restart();
    User().ReadUsrGameInfo();
    EXPECT_EQ(User().system_device_, "Phone   10 ");
    EXPECT_EQ(User().level_task_killer_, 7);
    EXPECT_TRUE(User().is_guild_joined_);
}

TEST_F(GameDaysTest, AnOldShortRecordFillsOnlyItsFields) {
    User().transfer_user_id_ = "u1";
    // The number n is in field 8 + n, so the 20 read as the referral count is the 28th field. The
    // record has no field for transfer_user_id_, which keeps the value set above.
    Records().SetStringRecord(
        30,
        "{2023010080000,2023364200000,9,4,2,7,de,,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18,19,20,21,}");
    User().ReadUsrGameInfo();
    EXPECT_EQ(User().total_referral_count_, 20);
    EXPECT_EQ(User().user_area_code_, "de");
    EXPECT_TRUE(User().is_guild_joined_) << "an empty flag is set";
    EXPECT_EQ(User().transfer_user_id_, "u1");
}

TEST_F(GameDaysTest, WhatAnswersBeforeTheNextStartUpKeepsTheRecord) {
    for (const bool is_other_save : {false, true}) {
        User().game_login_days_ = 4;
        User().SaveUsrGameInfo();
        if (is_other_save) {
            Records().SetStringRecord(30, "{2023010080000,2023364200000,9}");
            RecordLists::Get().Clear();
        } else {
            User().Clear();
        }
        // This change comes before the record is read. If it were stored, it would replace the
        // record with cleared values in the first round, or with the older 4 days in the second.
        User().UpdateClickAds();
        User().ReadUsrGameInfo();
        EXPECT_EQ(User().game_login_days_, is_other_save ? 9 : 4);
        User().UpdateGameNormalEnd(true);
        Restart();
        User().ReadUsrGameInfo();
        EXPECT_TRUE(User().is_game_normal_end_) << "once it is read, changes are stored again";
    }
}

TEST(GrowthRange, CountsTheStartsThatAreReached) {
    const std::pair<int, int> cases[] = {{-1, 0}, {0, 0}, {1, 1}, {10, 1}, {11, 2}, {41, 3}, {999, 3}};
    // The result is the number of starts not above the count: 10 reaches only 1, while 11 reaches
    // 1 and 11.
    for (const auto& [count, range] : cases) EXPECT_EQ(GrowthRange(count, {1, 11, 41}), range) << count;
}

TEST_F(GameDaysTest, PlayingTimeEndsAfterHalfAnHourInTheBackground) {
    User().GameBegin();
    EXPECT_EQ(User().GetGamePlayingHour(), 0);
    EXPECT_FALSE(User().IsTimeToSharePhoto());
    const int64_t start = User().game_start_time_;
    for (const int secs : {1799, 1800}) {
        // Each round sets the background time anew, so the pauses are 1799 and 1800 seconds and
        // don't add up.
        User().UpdateGameEnterBackgroundTime();
        Clock::Get().Advance(secs);
        User().UpdateGameStartTime();
        EXPECT_EQ(User().game_start_time_ != start, secs == 1800) << secs;
    }
}

}  // namespace

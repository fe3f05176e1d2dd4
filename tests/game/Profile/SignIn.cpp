/*
 * Checks the daily gifts, the subscriber's gift and the monthly milestones against a clock that
 * crosses midnight, the New Year, and jumps forwards or backwards. The tests store a dated record,
 * restart so that the lists read it, and ask what is due. The clock stands on 26 December 2026,
 * which is day 359 in the records, as they count days from zero. A restart or a save may not
 * change by itself what is due.
 */
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class SignIn : public Profile {
protected:
    // Writing all records and reading them back shows whether a mere load or save alters what is
    // due.
    static void SaveAllAndRestart() {
        User().is_game_initialized_ = true;
        RecordLists::Get().SaveAll();
        Start();
    }
};

TEST_F(SignIn, TheNextDayIsDueAfterOneNightOnly) {
    // A 0 marks a collected gift, and the result is the index of the one due or -1. Day 358 is
    // yesterday, so the row goes on at index 3. Day 359 is today and day 361 lies ahead, so
    // nothing is due. After the gap since day 357, or with all seven collected, the row begins
    // again at 0.
    const std::pair<const char*, int> kCases[] = {{"", 0},
                                                  {"{202635805,0,0,0,1,1,1,1}", 3},
                                                  {"{202635906,0,0,0,1,1,1,1}", -1},
                                                  {"{202635704,0,0,0,1,1,1,1}", 0},
                                                  {"{202635805,0,0,0,0,0,0,0}", 0},
                                                  {"{202636102,0,1,1,1,1,1,1}", -1}};
    for (const auto& [text, due] : kCases) {
        StartWith(RecordId::kDaySign, text);
        EXPECT_EQ(SignInWeek().GetCurActiveDaySign(), due) << text;
        SaveAllAndRestart();
        EXPECT_EQ(SignInWeek().GetCurActiveDaySign(), due) << text << " after saving all records";
    }
}

TEST_F(SignIn, AGiftIsCollectedOnceAndTheRowGoesOnOverTheNewYear) {
    // Index 3 is the fourth day. Collecting clears its flag and moves the date to today, which is
    // why the second call gets nothing.
    StartWith(RecordId::kDaySign, "{202635805,0,0,0,1,1,1,1}");
    EXPECT_EQ(SignInWeek().GetDaySignGift()->GetName(), "Day 4");
    EXPECT_FALSE(SignInWeek().GetDaySignGift());
    EXPECT_EQ(Stored(RecordId::kDaySign), "{202635906,0,0,0,0,1,1,1}");

    // The first pass is 27 December. Day 7 is followed by day 1 on the 30th, and the year changes
    // between days 2 and 3, where the day of the year falls back to 0 and yet mustn't count as a
    // gap.
    for (int day : {5, 6, 7, 1, 2, 3, 4}) {
        Clock::Get().Advance(kDay);
        SignInWeek().ReadDaySignInfo();
        const DaySignInfo* collected = SignInWeek().GetDaySignGift();
        ASSERT_TRUE(collected && collected->GetRewardInfo());
        EXPECT_EQ(collected->day(), day);
    }
}

TEST_F(SignIn, MidnightBringsTheNextGiftToAGameThatRuns) {
    ASSERT_TRUE(SignInWeek().CheckCurDaySign());
    SignInWeek().GetDaySignGift();
    EXPECT_FALSE(SignInWeek().CheckCurDaySign());
    // No restart or read follows here, so CheckCurDaySign has to notice the new day by itself.
    Clock::Get().Advance(kDay);
    EXPECT_TRUE(SignInWeek().CheckCurDaySign());
    EXPECT_EQ(SignInWeek().GetCurActiveDaySign(), 1);
}

TEST_F(SignIn, AClockThatWasAYearAheadHoldsDailyGiftsBackForADayOnly) {
    User().first_game_date_ = "2027350100000";  // the clock was ahead from the first day on
    Store(RecordId::kDaySign, "{202735906,0,1,1,1,1,1,1}");
    Store(RecordId::kContinuousLoginGift, "{2027359100000,1}");
    Store(RecordId::kMonthCard, "{2026350100000,2027359100000}");
    Store(RecordId::kVipDaySign, "{202735906,0,2}");
    // The passes fall at 10:00 and 22:00 on the 26th and at 10:00 on the 27th. Dates a year ahead
    // block all four gifts for the rest of this day, and not until the clock catches up with them.
    for (const bool is_due : {false, false, true}) {
        Start();
        User().ReadMonthCardInfo();
        EXPECT_EQ(SignInWeek().GetCurActiveDaySign(), is_due ? 1 : -1);
        EXPECT_EQ(Gifts().CanGetContinuousLoginGiftReward(), is_due);
        EXPECT_EQ(User().CanGetGoldMonthCardGift(), is_due);
        EXPECT_EQ(PlayerLists::GetVipDaySignInfo()->GetVipDaySignInfo()->is_active, is_due);
        Clock::Get().Advance(kDay / 2.0);
    }
}

TEST_F(SignIn, AClockThatBeganAnewLeavesTheRowAsItWas) {
    User().first_game_date_ = "2026300120000";
    Store(RecordId::kDaySign, "{202635805,0,0,0,1,1,1,1}");
    // A clock in 1970 makes nothing due, but it may not rewrite the row either: once the time is
    // right again, the gift at index 3 is still there.
    for (const auto& [now, due] : {std::pair("1970-01-01 00:10:00", -1), {"2026-12-26 11:00:00", 3}}) {
        Clock::Get().Fix(now);
        Start();
        EXPECT_EQ(SignInWeek().GetCurActiveDaySign(), due) << now;
    }
}

TEST_F(SignIn, ASaveAfterMidnightDoesntTakeTheSubscribersGift) {
    VipDaySignInfo& vip = *PlayerLists::GetVipDaySignInfo();
    vip.GetDaySubGift();
    vip.UpdateVipChangeDayWorkCount();
    SaveAllAndRestart();
    EXPECT_FALSE(vip.GetVipDaySignInfo()->is_active);
    EXPECT_EQ(vip.VipChangeDayWorkCount(), 2);

    // 15 hours from 10:00 lead to 01:00 on the next day. The save runs before the restart reads
    // anything, so it must not date yesterday's gift with the new day.
    Clock::Get().Advance(15 * kHour);
    SaveAllAndRestart();
    EXPECT_TRUE(vip.GetVipDaySignInfo()->is_active);
    EXPECT_EQ(vip.VipChangeDayWorkCount(), 3);
    EXPECT_FALSE(vip.GetCurSubActive()) << "this player doesn't subscribe";
}

TEST_F(SignIn, MilestonesWaitUntilCollectedAndThenBeginAnew) {
    DaySignLongTermList& month = SignInMilestones();
    // The count goes from 13 to 14, which reaches nothing, and then to 15, which returns the
    // second milestone.
    StartWith(RecordId::kDaySignLongTerm, "{13,0,1,1,1}");
    EXPECT_FALSE(month.increaseOneProgress());
    EXPECT_EQ(month.increaseOneProgress(), month.long_sign_info(1));

    // In this record a 1 marks a milestone that still waits, here the one of 22 days. Once it is
    // collected none is left, so the count returns to 0 and the milestones can be earned again.
    StartWith(RecordId::kDaySignLongTerm, "{31,0,0,1,0}");
    ASSERT_TRUE(month.noGetRewardInfo());
    EXPECT_EQ(month.noGetRewardInfo()->days, 22);
    month.GetDaySignLongTermReward();
    month.SaveDaySignLongTermInfo();
    Start();
    EXPECT_EQ(month.count(), 0);
    EXPECT_FALSE(month.long_sign_info(0)->is_collected);
}

}  // namespace

/*
 * Checks the play-time trial of unregistered players, the sum paid in a month and the decision
 * whether a player counts as being in China. The trial is driven by the clock: each
 * SaveAntiAddictionTimeInfos takes off the time since the one before. The region is decided from
 * three sources, where the developer's area outweighs the store's currency and the currency
 * outweighs the stored area.
 */
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

// A player in China who hasn't registered. A trial lasts 10 minutes.
class MinorsLimitsTest : public PlayerFixture {
protected:
    MinorsLimitsTest() {
        SetConstant(65, 2);
        SetConstant(66, 10);
        User().user_area_code_ = "cn";
        User().today_login_times_ = 2;
        // Reading comes last, when the constants and the player's area are in place. The first
        // test then needs two finished levels, the value of constant 65, before the menu may
        // appear.
        User().ReadAntiAddictionTimeInfos();
    }
};

TEST_F(MinorsLimitsTest, TheTrialBeginsAfterSomeLevelsAndCountsPlayedTimeOnce) {
    EXPECT_FALSE(User().CanPopAntiAddictionMenu());
    User().DecreaseAntiAddictionMenuPopLevels();
    User().DecreaseAntiAddictionMenuPopLevels();
    EXPECT_TRUE(User().CanPopAntiAddictionMenu());
    Clock::Get().Advance(100);
    User().SaveAntiAddictionTimeInfos();
    Clock::Get().Advance(10);
    // Only the 10 new seconds are taken off: 600 - 100 - 10 = 490. Counting from the start again
    // would leave 390.
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 490);
    Clock::Get().Advance(600);
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 0);

    // The next trial comes 60 hours after the first one began: 6 hours for each of its 10 minutes.
    Clock::Get().Advance(60 * 3600 - 711);
    // So far 100 + 10 + 600 = 710 seconds had been played, so the clock is now at 215999 seconds,
    // one short of 60 hours.
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 0);
    Clock::Get().Advance(1);
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 600);
}

TEST_F(MinorsLimitsTest, AClockSetBackDoesNotLengthenTheTrial) {
    User().anti_addiction_menu_pop_levels_ = 0;
    ASSERT_TRUE(User().CanPopAntiAddictionMenu());
    Clock::Get().Fix("2024-01-01 10:00:00");
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 600);
    // The save at 10:00 must have moved the reference time back as well. Measured from noon, this
    // minute would not count at all.
    Clock::Get().Advance(60);
    User().SaveAntiAddictionTimeInfos();
    EXPECT_EQ(User().left_play_experience_time_, 540);
}

TEST_F(MinorsLimitsTest, APaymentAfterTheMonthsEndBelongsToTheNewMonth) {
    User().ReadThisMonthPayToalInfos();
    User().UpdateMonthPayTotal(30);
    Clock::Get().Fix("2024-02-02 10:00:00");
    // No new read happens between the payments, so the change of month must be noticed here;
    // otherwise the sum would be 35.5.
    User().UpdateMonthPayTotal(5.5f);
    EXPECT_EQ(Records().GetStringRecord(90), "{2024_2,5.5}");

    Restart();
    User().ReadThisMonthPayToalInfos();
    EXPECT_FLOAT_EQ(User().month_pay_total_, 5.5f);
}

using RegionTest = PlayerFixture;

TEST_F(RegionTest, TheStoresCurrencyOutweighsThePlace) {
    PurchaseList& purchases = Purchases();
    User().user_area_code_ = "cn";
    EXPECT_TRUE(User().IsCnAreaUser());
    purchases.currency_code_ = "USD";
    EXPECT_FALSE(User().IsCnAreaUser());
    purchases.currency_code_ = "CNY";
    User().user_area_code_ = "us";
    EXPECT_TRUE(User().IsCnAreaUser());
    // The answer by currency is also written back over the stored "us".
    EXPECT_EQ(User().user_area_code_, "cn");

    User().is_dev_ = true;
    User().dev_area_code_ = "us";
    EXPECT_FALSE(User().IsCnAreaUser());
    // The purchase list is shared and the fixture doesn't reset it, so a currency left here would
    // decide the region in later tests.
    purchases.currency_code_.clear();
}

}  // namespace

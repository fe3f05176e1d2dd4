/*
 * Covers two kinds of timed gifts, month cards and the churn gift, whose state must outlast a
 * restart. Month cards follow calendar days for their gifts and a length of thirty days for their
 * end. The churn gift counts down by ticks while the game runs, and after a restart its time left
 * is worked out again from the stored date and the clock.
 */
#include "tests/game/User/PlayerFixture.h"

namespace {

using MonthCardsTest = PlayerFixture;
constexpr int kDay = 86400;

TEST_F(MonthCardsTest, ACardGivesOneGiftADayForThirtyDays) {
    User().UpdateMonthPayInfo(MonthCards::EMonthCardType_Gold, "");
    EXPECT_TRUE(User().CanGetGoldMonthCardGift());
    User().UpdateGetMonthCardGiftInfo(MonthCards::EMonthCardType_Gold);
    EXPECT_FALSE(User().CanGetGoldMonthCardGift());
    User().SaveMonthCardInfo();

    Restart();
    User().ReadMonthCardInfo();
    // The clock started at noon, so 12 hours lead just to midnight, and the next gift is due after
    // half a day. With 29 more days the card is 29.5 days old and still runs with 0 days left; at
    // 30.5 it has ended.
    Clock::Get().Advance(12 * 3600);
    EXPECT_TRUE(User().CanGetGoldMonthCardGift()) << "the next calendar day";
    EXPECT_FALSE(User().IsSilverMonthCardPurchased());
    Clock::Get().Advance(29 * kDay);
    EXPECT_TRUE(User().IsGoldMonthCardPurchased());
    EXPECT_EQ(User().GetMonthCardDaysReamain(1), 0);
    Clock::Get().Advance(kDay);
    EXPECT_FALSE(User().IsGoldMonthCardPurchased());
}

TEST_F(MonthCardsTest, ACardThatSupportRestoresEndsNoneThatLastsLonger) {
    for (int card = 0; card < 2; ++card) User().AddMonthCard(MonthCards::EMonthCardType_Gold);
    // The two cards add up to 60 days. A payment that simply started a new card here would cut
    // them to 30.
    User().UpdateMonthPayInfo(MonthCards::EMonthCardType_Gold, "");
    EXPECT_EQ(User().GetMonthCardDaysReamain(MonthCards::EMonthCardType_Gold), 60);
}

TEST_F(MonthCardsTest, ATimeThatNoDateCanHoldIsNow) {
    const std::string now = "2024000120000";
    const std::pair<const char*, std::string> cases[] = {
        {"1704000000000", now}, {"-5", now}, {"1620809567", now}, {"1704024000", "2023364120000"}};
    for (const auto& [time, date] : cases) {
        // A date left by the previous case could outweigh the new one, so each case starts without
        // a card.
        User().silver_month_card_pay_date_.clear();
        User().UpdateMonthPayInfo(MonthCards::EMonthCardType_Silver, time);
        EXPECT_EQ(User().silver_month_card_pay_date_, date) << time;
    }
}

class ChurnGiftTest : public PlayerFixture {
protected:
    ChurnGiftTest() {
        SetOnline(42, OnlineParamBool, "true");
        SetOnline(48, OnlineParamInt, "600");
        SetOnline(49, OnlineParamInt, "1");
    }
};

TEST_F(ChurnGiftTest, RunsOnAfterARestartAndEndsOnce) {
    User().cur_active_reward_id_ = 4;
    User().GetChurnGift();
    EXPECT_EQ(reports_[91][0][161], "1");
    User().TickChurnGift(100);
    EXPECT_FLOAT_EQ(User().churn_gift_left_time_, 500);

    // Ticks don't move the fixed clock, so only these 200 seconds count after the restart: 600 -
    // 200 = 400, not 500 - 200.
    Clock::Get().Advance(200);
    Restart();
    User().ReadChurnGiftInfo();
    EXPECT_FLOAT_EQ(User().churn_gift_left_time_, 400);
    EXPECT_EQ(User().cur_active_reward_id_, 4) << "who came back is still owed a gift";
    User().TickChurnGift(401);
    EXPECT_TRUE(User().churn_gift_date_.empty());
    EXPECT_FALSE(User().CanGetChurnGift()) << "one was allowed";
}

TEST_F(ChurnGiftTest, ComesAlongOnAFlightWestwards) {
    User().GetChurnGift();
    // The clock is now before the gift's start. The time left stays at the full 600 seconds and
    // doesn't grow by the 8 hours.
    Clock::Get().Advance(-8 * 3600);
    Restart();
    User().ReadChurnGiftInfo();
    EXPECT_FLOAT_EQ(User().churn_gift_left_time_, 600);
}

TEST_F(ChurnGiftTest, IsOverWhenItsTimePassedWhileTheGameWasAway) {
    User().GetChurnGift();
    Clock::Get().Advance(600);
    Restart();
    User().ReadChurnGiftInfo();
    EXPECT_TRUE(User().churn_gift_date_.empty());
    EXPECT_EQ(Records().GetStringRecord(85), "{,1,1,0}");
}

}  // namespace

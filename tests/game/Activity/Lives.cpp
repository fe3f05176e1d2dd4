// The days on which events run, and their values that outlast a restart.
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

using EventLife = EventsFixture;

TEST_F(EventLife, PlayersMeetNoEventButThePiggyBankOnAnyDay) {
    ClosePiggyBank();
    PlayUpTo(15);
    for (int day = 0; day < 7; ++day) {
        Away(kDay);
        EXPECT_THAT(Events().GetUIActivities(), testing::IsEmpty());
        EXPECT_THAT(Events().CheckLifeRunningActivities(), testing::IsEmpty());
        EXPECT_FALSE(Events().GetRunningGiftActivity(-1));
        EXPECT_FALSE(Events().HasLife(ActivityType::kAny, false));
    }
}

TEST_F(EventLife, GoodsAreCollectedStoredAndPaid) {
    PlayUpTo(8);
    ChangeRow(kGoodsRow, R"("IsOpen": 0, "DateType": 0, "Date": "1|5")");
    Start();
    ActivityInfo& goods = Event(kGoodsRow);
    const std::string pond = "{4,,0,0,1,1,0,0,0,0,0,1,0,0,0,0,(),()};";  // this event is always stored
    EXPECT_EQ(goods.life_left_secs(), 136800);
    // The stamp is the year, the day of the year counted from 0 and the time: day 358 of 2026 is
    // Friday 25 December, at midnight.
    EXPECT_EQ(Stored(RecordId::kActivities),
              "[" + pond + "{7,2026358000000,0,0,1,1,1,0,0,0,0,1,0,0,0,0,(),()}]");

    EXPECT_FALSE(Events().AddActivityProgress(ActivityType::kGoods, ActivitySubType::kDishes, 25))
        << "not started";
    ASSERT_TRUE(goods.StartActivity());
    EXPECT_FALSE(Events().AddActivityProgress(ActivityType::kGoods, ActivitySubType::kCombos, 9));
    EXPECT_TRUE(Events().AddActivityProgress(ActivityType::kGoods, ActivitySubType::kDishes, 25));
    EXPECT_EQ(Stored(RecordId::kActivities),
              "[" + pond + "{7,2026358000000,0,25,1,0,1,0,0,0,0,1,0,0,0,0,(),()}]");
    // Of three stages two are full, and the third, from 20 to 40, holds 5 of 20: (2 + 5/20) / 3 =
    // 0.75.
    EXPECT_FLOAT_EQ(goods.GetProgressRatio(), 0.75f);
    EXPECT_EQ(goods.GetCurProgressStr() + " " + goods.GetCurProgressStrExt(), "25/40 5/20");
    EXPECT_EQ(goods.GetObjectiveTips(), "Play levels for more dishes");
    EXPECT_TRUE(goods.GetReward());
    // The 25 dishes filled two stages. One reward is taken before the restart and one after it, so
    // the count of those taken must be stored too.
    Start();
    EXPECT_TRUE(Event(kGoodsRow).GetReward());
    EXPECT_FALSE(Event(kGoodsRow).GetReward());
}

TEST_F(EventLife, WindowsFollowTheCalendarAcrossItsEnds) {
    const struct {
        // Type 0 goes by weekday, 2 by day of the month, 3 by month and day, 4 by one full date.
        // Type 5 and an empty date give no window.
        int type;
        const char* date;
        int days;
        const char* now;
        // Seconds to the midnight that ends the window, which is itself already outside. Saturday
        // 26 December and 3 days end at 00:00 on the 29th, so 10:00 on the 28th leaves 14 hours.
        // The 30th and 5 days reach over the new year to 4 January.
        int left;
    } cases[] = {
        {0, "1|6", 3, "2026-12-28 10:00:00", 14 * kHour},
        {0, "1|6", 3, "2026-12-29 00:00:00", 0},
        {0, "", 3, "2026-12-26 10:00:00", 0},
        {2, "1|30", 5, "2027-01-02 10:00:00", kDay + 14 * kHour},
        {2, "1|30", 5, "2027-03-02 10:00:00", 0},  // February has no such day
        {2, "1|28", 5, "2027-03-01 00:00:00", 4 * kDay},
        {3, "12|20", 20, "2027-01-05 10:00:00", 3 * kDay + 14 * kHour},
        {3, "12|20", 20, "2027-12-19 23:59:59", 0},
        {4, "2026|12|26", 1, "2026-12-26 10:00:00", 14 * kHour},
        {4, "2026|12|26", 1, "2027-12-26 10:00:00", 0},
        {5, "1|6", 7, "2026-12-26 10:00:00", 0},
    };
    for (const auto& c : cases) {
        ChangeRow(kGoodsRow, "\"DateType\": " + std::to_string(c.type) + ", \"Date\": \"" + c.date +
                                 "\", \"Duration\": " + std::to_string(c.days * kDay));
        Clock::Get().Fix(c.now);
        EXPECT_EQ(Event(kGoodsRow).GetLifeLeftSecs(), c.left) << c.date << " at " << c.now;
    }
}

TEST_F(EventLife, ARotaKeepsItsWeekOverTheNewYear) {
    Read(*StaticActivityTbl::SharedStaticActivityTbl(),
         R"([{"ID": 1, "Type": 1, "DateType": 1, "Date": "1|1", "Duration": 604800, "Objectives": "{50}"},
             {"ID": 2, "Type": 1, "DateType": 1, "Date": "2|1", "Duration": 604800, "Objectives": "{50}"},
             {"ID": 3, "Type": 1, "DateType": 1, "Date": "3|1", "Duration": 604800, "Objectives": "{50}"}])");
    Clock::Get().Fix("2026-12-28 00:00:00");
    Start();
    ASSERT_TRUE(Event(2).StartActivity());
    Gain(2, 7);
    for (int frame = 0; frame < 3600; ++frame) Frame(1.0 / 60);
    // 3600 frames of 1/60 second are a minute: 604800 - 60 = 604740. The tolerance of 1 is for
    // rounding in the small steps.
    EXPECT_NEAR(Event(2).life_left_secs(), 604740, 1);

    AwayUntil("2027-01-01 10:00:00");
    // Two days and 14 hours to Monday 4 January are 223200 seconds. The new year falls inside the
    // week and mustn't hand the turn to row 1.
    EXPECT_EQ(Event(2).life_left_secs(), 223200);
    EXPECT_EQ(Event(2).progress(), 7);
    EXPECT_FALSE(Event(1).IsAlive());

    AwayUntil("2027-01-04 00:00:00");
    // The following week is row 2's again, and it counts as a second life, not as a longer first
    // one.
    EXPECT_TRUE(Event(2).CheckNewActivity());
    EXPECT_EQ(Event(2).life_count(), 2);
}

TEST_F(EventLife, ADueRewardOutlastsTheTimeButNotAClockSetBack) {
    Running(kGoodsRow);
    Gain(kGoodsRow, 10);
    Frame(2 * kDay);
    EXPECT_TRUE(Event(kGoodsRow).IsRunningTimeOut());
    EXPECT_TRUE(Event(kGoodsRow).GetReward());
    EXPECT_FALSE(Event(kGoodsRow).IsAlive());

    AwayUntil("2027-01-02 10:00:00");
    Running(kGoodsRow);
    Gain(kGoodsRow, 10);
    // Time running out leaves a due reward to be taken, as above. Going back three days, from 2
    // January to 30 December, ends the life outright, even with the reward due.
    AwayUntil("2026-12-30 10:00:00");
    EXPECT_FALSE(Event(kGoodsRow).IsAlive());
}

TEST_F(EventLife, AFlightWestwardsNeitherEndsNorRepeatsIt) {
    const ActivityInfo& goods = Running(kGoodsRow);
    Gain(kGoodsRow, 10);
    // This is 14 hours before the event began, near enough to keep it. Its end stays at 00:00 on
    // the 28th, so the time left grows to 3 days and 14 hours.
    AwayUntil("2026-12-24 10:00:00");
    EXPECT_TRUE(goods.IsRunning()) << "it began on the 25th";
    EXPECT_EQ(goods.life_left_secs(), 3 * kDay + 14 * kHour);
    EXPECT_TRUE(Event(kGoodsRow).GetReward());
    AwayUntil("2026-12-26 10:00:00");
    EXPECT_EQ(std::pair(goods.progress(), goods.reward_got_count()), std::pair(10, 1));

    AwayUntil("2026-12-28 09:00:00");
    EXPECT_FALSE(goods.IsAlive());
    // The 27th is inside the window again, but a life that has ended must not come back, or its
    // rewards could be won twice.
    AwayUntil("2026-12-27 10:00:00");
    EXPECT_FALSE(goods.IsAlive()) << "its gifts were paid";
}

TEST_F(EventLife, WhatPopsUpOnceADayStaysCountedWhenThePlayerReturns) {
    ActivityInfo& goods = Running(kGoodsRow);
    User().today_login_times_ = 1;
    goods.TriggerDayPop();
    Away(60);
    EXPECT_FALSE(goods.CanDayPop());
}

TEST_F(EventLife, OnePlanForEachReminderAndNoneWithoutAnythingToWin) {
    const auto rewards = [] {
        return std::pair(Event(kGoodsRow).GetNotification().first, Event(kLevelsRow).GetNotification().first);
    };
    for (const int id : {kGoodsRow, kLevelsRow}) Running(id);
    const int reminder = Event(kGoodsRow).static_activity()->reward_notify_id();
    EXPECT_EQ(rewards(), std::pair(reminder, reminder));
    // Both rows use the same reminder. The reward taken at 7 ends the levels event, which then has
    // nothing to win and gives 0; the goods keep theirs.
    Gain(kLevelsRow, 7);
    ASSERT_TRUE(Event(kLevelsRow).GetReward());
    EXPECT_EQ(rewards(), std::pair(reminder, 0));
}

TEST_F(EventLife, AnEventsGuestsTakeThePlacesOfTheirTwinsAndOthersJoin) {
    constexpr int kDressed = 5, kStranger = 6;
    // Role 5 now has the RoleID 2 and so is the twin of guest 2, whose place it takes. Role 6 has
    // no twin among the guests and goes to the end. The list is changed in place.
    Change(*StaticRoleTbl::SharedStaticRoleTbl(), R"("ID": 5, "RoleID": 2)");
    ChangeRow(kGoodsRow, R"("RoleIds": "{5,6}")");
    std::vector<int> guests{1, 2, 3};
    Events().GetActivityRoleIds(guests);
    EXPECT_THAT(guests, testing::ElementsAre(1, 2, 3)) << "it doesn't run yet";
    Running(kGoodsRow);
    Events().GetActivityRoleIds(guests);
    EXPECT_THAT(guests, testing::ElementsAre(1, kDressed, 3, kStranger));
}

TEST_F(EventLife, ABoughtPassOutlastsAClockThatBeganAnew) {
    User().first_game_date_ = "2026300120000";
    ActivityInfo& road = Running(kGrandRoadRow);
    Gain(kGrandRoadRow, 12);
    GiftInfo& pass = *road.GetGift(0);
    pass.AddPurchaseGiftID(pass.static_gift()->gift_purchase_id(0));
    // The clock falls back to 1970 and is then put right. A goods event without a purchase ends
    // when the clock is set back by days; a bought pass has to keep the life, the progress and
    // itself through both jumps.
    for (const char* now : {"1970-01-01 00:10:00", "2026-12-26 11:00:00"}) {
        AwayUntil(now);
        EXPECT_TRUE(road.IsRunning()) << now;
        EXPECT_EQ(road.progress(), 12) << now;
        EXPECT_EQ(road.GetActivityVipGot(), 1) << now;
    }
}

TEST_F(EventLife, EventsThatShareTheCounterTakeTurns) {
    for (const int id : {kGoodsRow, kChefRow, kChefRaceRow, kDiningRow, kHeartRow}) OpenRow(id);
    Events().CheckActivityLife();
    std::vector<int> ids;
    for (const ActivityInfo* event : Events().GetNewRunningActivities())
        ids.push_back(event->GetActivityID());
    EXPECT_EQ(ids, (std::vector<int>{kDiningRow, kGoodsRow, kChefRaceRow}));
}

TEST_F(EventLife, ItIsAnnouncedSomeLevelsOrDaysAhead) {
    ClosePiggyBank();
    ChangeRow(kGoodsRow, R"("IsOpen": 0, "DateType": 0, "Date": "1|5")");
    ChangeRow(kPhotoRow, R"("IsOpen": 0)");
    EXPECT_THAT(Events().GetUIActivities(), testing::IsEmpty());
    PlayUpTo(3);
    EXPECT_THAT(Events().GetUIActivities(), testing::ElementsAre(&Event(kGoodsRow)));
    PlayUpTo(8);
    EXPECT_THAT(Events().GetUIActivities(), testing::ElementsAre(&Event(kPhotoRow)));
    // 38 hours are more than 24, so by hours it isn't coming yet, while by calendar days its start
    // is 2 days off.
    EXPECT_EQ(Event(kPhotoRow).BigPartyComingSecs(), kDay + 14 * kHour);
    EXPECT_FALSE(Event(kPhotoRow).IsBigPartyComing(24));
    EXPECT_EQ(ActivityCalendar::DaysToAnnouncedStart(*Event(kPhotoRow).static_activity()), 2);

    Clock::Get().Fix("2026-12-28 00:30:00");
    EXPECT_EQ(Events().GetComingBigParty(), &Event(kPhotoRow));
    EXPECT_TRUE(Event(kPhotoRow).IsAlive());
}

TEST_F(EventLife, OldAndBrokenRowsOfTheRecordAreReadAsFarAsTheyGo) {
    // Damage stays within its row: the unknown 999 and the row whose date has 12 digits, not 13,
    // don't stop the last from being read. Its 5000000000 needs more than 32 bits.
    Store(RecordId::kActivities,
          "[{,1,20,1,0};{};{2,202635800000,0,9,1,0};{999,,0,9,1,0};"
          "{3,,0,4,1,1,2,7,0,0,0,1,0,0,0,5000000000,(3|4),(5)}]");
    Events().ReadActivities();
    EXPECT_EQ(Event(1).progress(), 20);
    EXPECT_TRUE(Event(1).is_started());
    EXPECT_EQ(Event(2).progress(), 0) << "its date is too short";
    EXPECT_EQ(Event(3).time_stamp, 5000000000);
    EXPECT_EQ(Event(3).custom_list2, (std::vector{3, 4}));

    const std::string stored = Stored(RecordId::kActivities);
    Events().Clear();
    // Saving right after Clear() must not overwrite the record with an empty list.
    Events().SaveActivities();
    EXPECT_EQ(Stored(RecordId::kActivities), stored);
}

TEST_F(EventLife, KillingALevelInTheBackgroundWarnsOnceAndThenCostsTheStreak) {
    Running(kLevelsRow);
    Gain(kLevelsRow, 2);
    // Marks the level, tells how the game ended, starts again and reads what is left. True is a
    // kill in the background, false a crash. The first kill warns, the crash costs nothing, and
    // the second kill takes the progress of 2.
    const auto progress_after_kill = [](bool in_background) {
        Event(kLevelsRow).SetIsTaskkiller(true);
        User().UpdateGameNormalEnd(in_background);
        Start();
        return Event(kLevelsRow).progress();
    };
    EXPECT_EQ(progress_after_kill(true), 2);
    EXPECT_EQ(User().level_task_killer_, 1);
    EXPECT_EQ(progress_after_kill(false), 2) << "a crash";
    EXPECT_EQ(progress_after_kill(true), 0);
}

}  // namespace

/*
 * Checks the stock of energy: how it returns, what an interrupted level costs, and when unlimited
 * energy stands in for it. Most tests build a player record with Record, let Start or
 * ReadPlayerInfo settle it against a clock that begins at 10:00 on day 359 of 2026, and then
 * compare the record or the time left. One energy returns every 480 seconds up to a stock of five,
 * and a full stock is saved without a start time. Times are written as year, day of the year,
 * hours, minutes and seconds.
 */
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class Energy : public Profile {
protected:
    // The argument since is the moment from which the next energy is counted. no_limit fills two
    // fields, the start of unlimited energy and its length in seconds, so it has to contain its
    // own comma.
    static std::string Record(int energy, const std::string& since, const std::string& no_limit = ",0") {
        return "{1,0,1," + std::to_string(energy) + "," + since + ",1,," + no_limit + ",1,0,5,}";
    }
};

TEST_F(Energy, ALostOneReturnsByTheClockHoweverLongTheFrames) {
    ASSERT_TRUE(Player().ConsumeEnergy());
    Pass(100);
    ASSERT_TRUE(Player().ConsumeEnergy());
    EXPECT_EQ(Player().GetUIEnergyDifferNum(), 2) << "the home screen still has to show the loss";
    // The second loss doesn't restart the wait: 480 - 100 leaves 380 seconds, or 06:20. The other
    // missing energy adds a full 480, which makes 860.
    EXPECT_EQ(Player().GetRecorverEnergyTimeStr(), "06:20");
    EXPECT_EQ(Player().GetFullEnergyRecoverTime(), 860);

    Pass(379);
    EXPECT_EQ(Player().energy(), 3);
    // One second was left, so this long step overshoots by 30. They count towards the next energy,
    // which is why 450 seconds remain after the restart.
    Pass(31);
    EXPECT_EQ(Player().energy(), 4);
    EXPECT_EQ(reports.count(FeatureId::kEnergyGot), 1u);

    Start();
    EXPECT_EQ(Player().GetEnergySecsLeft(), 450);
    Pass(kDay);
    EXPECT_EQ(Stored(RecordId::kPlayerInfo), Record(5, ""));
}

TEST_F(Energy, ADamagedRecordThatHoldsLessThanNoneStillRecovers) {
    StartWith(RecordId::kPlayerInfo, Record(-7, "2026359100000"));
    Pass(480);
    // One wait gives 1 and not -6, so the damaged value is taken as 0 before anything is added.
    EXPECT_EQ(Player().energy(), 1);
}

TEST_F(Energy, AGameKilledInALevelCostsOneOnce) {
    User().unfinished_level_date_ = "2026359095000";
    StartWith(RecordId::kPlayerInfo, Record(1, "2026359093800"));
    // From 09:38 to 10:00 are 1320 seconds: two energies return and 360 seconds are left over. 1 +
    // 2 - 1 for the level gives 2, with the clock at 09:54. The second reading must find the
    // unfinished level already cleared, or it would charge again.
    for (int read = 0; read < 2; ++read) {
        EXPECT_EQ(Stored(RecordId::kPlayerInfo), Record(2, "2026359095400"));
        EXPECT_EQ(Player().GetUIEnergyNum(), 2);
        EXPECT_EQ(Player().GetEnergySecsLeft(), 120);
        User().ReadUsrGameInfo();
        Player().ReadPlayerInfo(false);
    }
}

TEST_F(Energy, AnUnfinishedLevelIsChargedUnlessSomethingCoversIt) {
    const struct {
        const char* why;
        std::string record;
        bool in_level;
        int energy;
        std::string left_at = "2026359095500";
    } kCases[] = {
        {"it is still being played", Record(3, "2026359095900"), true, 3},
        {"it would be back by now", Record(3, "2026359093200"), false, 5},
        {"so it would in a full stock", Record(5, ""), false, 5, "2026359095200"},
        {"unlimited now", Record(5, "", "2026359095800,600"), false, 5},
        {"unlimited since this second", Record(5, "", "2026359100000,600"), false, 5},
        {"unlimited when it began", Record(5, "", "2026359094600,600"), false, 5},
        {"unlimited only before", Record(5, "", "2026359094000,600"), false, 4},
    };
    for (const auto& given : kCases) {
        User().unfinished_level_date_ = given.left_at;
        Store(RecordId::kPlayerInfo, given.record);
        // The record is read directly because Start has no way to say whether the level is still
        // being played.
        Player().ReadPlayerInfo(given.in_level);
        EXPECT_EQ(Player().energy(), given.energy) << given.why;
        EXPECT_EQ(User().ExistGameUnfinishedLevel(), given.in_level) << given.why;
    }
}

TEST_F(Energy, APropStopsTheSpendingFromItsFirstSecond) {
    int one = 1;
    PlayerLists::GetFunctionPropList()
        ->function_prop_info_for_id(BoosterId::kEnergy30Min)
        ->RewardProp(0, one, 0, -1, 0);
    Player().ReadPlayerInfo(false);
    EXPECT_EQ(Player().GetNolimitEnergySecsLeft(), 1800);
    EXPECT_FALSE(Player().ConsumeEnergy());
    EXPECT_TRUE(Player().ConsumeActivityEnergy());

    Pass(55);
    EXPECT_EQ(Player().GetNolimitEnergyTimeStr(), "29:05");
    // After 55 seconds 1745 remain, so this tops them up to exactly two hours, where the text
    // changes from minutes and seconds to hours and minutes.
    Player().AddNoLimitEnergy(7200 - 1745);
    EXPECT_EQ(Player().GetNolimitEnergyTimeStr(), "02h 00m");
    Player().AddNoLimitEnergy(kDay);
    EXPECT_EQ(Player().GetNolimitEnergyTimeStr(), "01d 02h");
    Pass(kDay + 7200);
    EXPECT_TRUE(Player().ConsumeEnergy());
}

TEST_F(Energy, AClockSetBackCostsOneWaitAndEndsUnlimitedEnergy) {
    // One start time lies eight hours ahead and the other in the next year. Both are reset to the
    // present, which costs one full wait, and unlimited energy that would begin a day from now is
    // dropped.
    for (const std::string ahead : {"2026359180000", "2027004100000"}) {
        StartWith(RecordId::kPlayerInfo, Record(2, ahead, "2026360100000,600"));
        EXPECT_EQ(Player().GetEnergySecsLeft(), 480);
        EXPECT_EQ(Stored(RecordId::kPlayerInfo), Record(2, "2026359100000"));
    }
}

TEST_F(Energy, AFlightWestwardsTakesNoneThatIsUnlimited) {
    // A start eight hours ahead is still accepted as a change of time zone, unlike the full day in
    // the test above. The 600 seconds are counted from now, so they are over after 601.
    StartWith(RecordId::kPlayerInfo, Record(5, "", "2026359180000,600"));
    EXPECT_EQ(Player().GetNolimitEnergySecsLeft(), 600);
    Start();
    Pass(601);
    EXPECT_FALSE(Player().IsEnergyNoLimit());
}

TEST_F(Energy, NoneWithAStandingClockIsRepaired) {
    StartWith(RecordId::kPlayerInfo, Record(0, ""));
    EXPECT_FALSE(Player().ConsumeEnergy());
    // An empty stock without a start time would wait for ever, so the next second gives one energy
    // at once and reports it.
    Pass(1);
    EXPECT_EQ(Player().energy(), 1);
    EXPECT_EQ(reports.count(FeatureId::kEnergyTimerMissing), 1u);
}

TEST_F(Energy, AGiftKeepsTheClockAndARefillStopsIt) {
    StartWith(RecordId::kPlayerInfo, Record(2, "2026359095900"));
    Player().RecoverEnergy(1);
    EXPECT_EQ(Stored(RecordId::kPlayerInfo), Record(3, "2026359095900"));
    // 3 + 5 is cut to five, and the start time is cleared because nothing is left to wait for.
    Player().RecoverEnergy(5);
    EXPECT_EQ(Stored(RecordId::kPlayerInfo), Record(5, ""));
    EXPECT_FALSE(Player().RecoverEnergy(1));
}

TEST_F(Energy, AWeekOfABoosterRunsDownFrameByFrame) {
    FunctionPropInfo& guard =
        *PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kNoBurnKeep);
    guard.AddAttachKeepTime(7 * kDay + 1);
    EXPECT_EQ(guard.GetCurLeftAttachKeepTimeStr(), "8d");
    // Two seconds pass in steps of 1/60. Near 604801 a float can't hold steps finer than 1/16 of a
    // second, so taking each frame off such a value would change nothing. The text rounds up to
    // whole days, which makes the lost seconds visible as 8d turning into 7d.
    for (int frame = 0; frame < 120; ++frame) guard.Tick(1.f / 60);
    EXPECT_EQ(guard.GetCurLeftAttachKeepTimeStr(), "7d");
}

}  // namespace

// Games of luck and the season pass: what they store, draw and count.
#include <gmock/gmock.h>

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Activity/MagicRun.h"
#include "Implementary/Data/Static/Function/MagicalBoxTbl.h"
#include "engine/base/Random.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

constexpr int kMagicRow = 18;

using Luck = EventsFixture;

// Rate 0 keeps the clown out of the box that is picked, 101 puts him there for certain, and -1
// leaves it to the chance that rises by rounds.
void Round(int round, int rate, const char* rewards) {
    EventsWorld::Change(*MagicalBoxTbl::SharedMagicalBoxTbl(),
                        "\"ID\": " + std::to_string(round) + ", \"Clown_rate\": " + std::to_string(rate) +
                            ", \"reward_id\": \"" + rewards + "\"");
}

TEST_F(Luck, AMagicRunIsFoundAgainAfterARestartWithItsClownAndPrizes) {
    for (const int round : {1, 2}) Round(round, 0, "{321001,321011,321013}");
    Round(3, 101, "{321001,321011,321013}");
    MagicRun run(&Running(kMagicRow));
    EXPECT_TRUE(run.IsJoinFree());
    run.Join(true);
    for (const int prize : {321001, 321011}) {
        EXPECT_THAT(run.Draw(1), testing::Contains(0).Times(1)) << "he waits in another box";
        run.Win(prize);
    }
    EXPECT_EQ(run.Draw(2)[2], 0);

    Start();
    Away(kHour);  // reads the stored events again, an hour later
    MagicRun again(&Event(kMagicRow));
    // The run was left in round 3 with the clown found in box 2 and no choice made, so it has to
    // come back just there.
    EXPECT_EQ(std::tuple(again.round(), again.clown_box(), again.PlaysOn(), again.IsJoinFree()),
              std::tuple(3, 2, false, false));
    EXPECT_EQ(again.prizes(), (std::vector{321001, 321011}));
    EXPECT_EQ(again.DrawBesideClown()[2], 0);
    again.PlayOn(true);
    EXPECT_FALSE(again.IsPlayingOnFree());

    AwayUntil("2027-02-01 10:00:00");
    EXPECT_TRUE(Event(kMagicRow).IsAlive()) << "a run is played to its end";
    again.End();
    EXPECT_FALSE(Event(kMagicRow).IsAlive());
}

TEST_F(Luck, TheClownsChanceRisesSinceHeCameLast) {
    Change(Constants(), R"("ID": 144, "Type": 1, "Value": "{10,5}")");
    for (int round = 1; round <= 30; ++round) Round(round, round < 5 ? 0 : -1, "{321001,321011,321013}");
    MagicRun run(&Running(kMagicRow));
    run.Join(true);
    // Plays a given round and returns the chance left in custom_data4. With {10,5} it is 10, plus
    // 5 for each round after the first in which he may come. Round 5 is that first, so round 9
    // gives 10 + 5 * 4 = 30. Once he came in 9, round 10 is a first again and gives 10.
    const auto chance_in = [](MagicRun& run, int round) {
        Event(kMagicRow).SetCustomData2(round);
        run.Draw(0);
        run.Win(0);
        return Event(kMagicRow).custom_data4();
    };
    EXPECT_EQ(chance_in(run, 9), 30);
    Event(kMagicRow).SetCustomData2(9);
    // The draw is random, so it is repeated until the clown sits in box 0.
    while (run.Draw(0)[0] != 0) {
    }
    EXPECT_EQ(chance_in(run, 10), 10);
    MagicRun restarted(&Event(kMagicRow));
    // A new MagicRun doesn't know when the clown last came and counts from round 5: 10 + 5 * 7 =
    // 45.
    EXPECT_EQ(chance_in(restarted, 12), 45);
}

TEST_F(Luck, TheRoadCountsWhatIsNewGradeByGrade) {
    ActivityInfo& road = Running(kRoadRow);
    ChefRoadList& list = ChefRoad();
    Gain(kRoadRow, 4);
    list.SynChefRoadData(&road);
    Gain(kRoadRow, 26);
    // A stage holds the grade, where the climb starts and ends in it, and its size. The climb goes
    // on from the last SynChefRoadData: 4 to 30 fills 10 and 15 and leaves 5 in grade 3, and the
    // next 7 run from 5 to 12.
    EXPECT_THAT(list.GetClimb(&road),
                testing::ElementsAre(ChefRoadStage{1, 4, 10, 10}, ChefRoadStage{2, 0, 15, 15},
                                     ChefRoadStage{3, 0, 5, 20}));
    list.SynChefRoadData(&road);
    EXPECT_TRUE(Records().GetStringRecord(RecordId::kChefRoad).starts_with("[{-1,3,30};"));
    Gain(kRoadRow, 7);
    EXPECT_THAT(list.GetClimb(&road), testing::ElementsAre(ChefRoadStage{3, 5, 12, 20}));
}

TEST_F(Luck, OnlyOneRoadLivesAtATime) {
    OpenRow(kRoadRow);
    OpenRow(kGrandRoadRow);
    Events().CheckActivityLife();
    // Either road may be the one that lives, so the test asks for exactly one.
    EXPECT_NE(Event(kRoadRow).IsAlive(), Event(kGrandRoadRow).IsAlive());
}

}  // namespace

/*
 * Checks a points pass whose event row is put into the static table by Begin and whose steps are
 * refreshed by Reach. Data goes from the row through Start into the event, then from its points
 * into the grade, the step states and the boxes past the last goal. The tests set points or a
 * purchase, refresh, and compare states, claimable boxes or piggy gems. Begin has to come first,
 * since the other helpers look up event 7 on every call. Several tests save and call Start again
 * to prove that the result survives a reload.
 */
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

// The pass has goals of 100 and 300 points, then a box for every 50. Gifts 44 and 45 open the paid tracks.
class ChefRoadPass : public Profile {
protected:
    // The row must be in the table before Start, which builds the event from it. The ASSERT leaves
    // just this helper when it fails, and the calling test goes on.
    static void Begin(EActivityType type, const char* rewards, const char* gifts = "{44,45}") {
        const std::string row =
            R"([{"ID":7,"Name":"road","SubType":6,"DateType":4,"Date":"2026|12|25","Duration":864000,
                                    "Objectives":"{100,300}","Values":"{50}","Type":)" +
            std::to_string(type) + R"(,"RewardIds":")" + rewards + R"(","GiftIds":")" + gifts + "\"}]";
        Read(*StaticActivityTbl::SharedStaticActivityTbl(), row.c_str());
        Start();
        ASSERT_TRUE(Event()->StartActivity());
    }
    // Nine rewards make three tracks of three steps: the free one in steps 0 to 2, then one track
    // for each gift.
    static void BeginThirdForm() { Begin(ActivityType::kChefRoad3, "{63,63,63,63,63,63,63,63,63}"); }
    static ActivityInfo* Event() { return Events().activity(7); }

    // Sets the points, and refreshes the steps as the pass's view does when it opens.
    static void Reach(int points) {
        // The points go in first, and the grade derived from them is kept as the event's custom
        // data. Tests that skip this helper after adding points therefore check a pass whose steps
        // are out of date.
        Event()->SetProgress(points);
        Event()->SetCustomData(ChefRoadList::getGrade(Event(), points));
        ChefRoad().SynChefRoadData(Event());
        ChefRoad().RefreshChefRoadInfo(Event());
        ChefRoad().RefreshChefRoadInfoVipState(Event());
    }
    static GiftInfo& FirstPaidTrack() { return *Gifts().gift(44); }
    static std::string States() {
        std::string states;
        for (const ChefRoadInfo& step : ChefRoad().steps()) states += std::to_string(step.state);
        return states;
    }
};

TEST_F(ChefRoadPass, OnlyTheThirdFormGoesOnBeyondItsLastGoal) {
    BeginThirdForm();
    const struct {
        int points, grade, within;
    } kCases[] = {{0, 1, 0}, {99, 1, 99}, {100, 2, 0}, {300, 3, 0}, {349, 3, 49}, {350, 4, 0}, {420, 5, 20}};
    // Beyond 300 each full 50 adds a grade: 420 is 120 past the goal, which gives grade 3 + 2 = 5
    // with 20 points left over. 349 is one point short of the first extra grade.
    for (const auto& given : kCases) {
        Reach(given.points);
        EXPECT_EQ(ChefRoad().last_grade(), given.grade) << given.points;
        EXPECT_EQ(ChefRoadList::getCurExp(Event()), given.within) << given.points;
        EXPECT_EQ(ChefRoad().getLastExp(Event()), given.within) << given.points;
    }
    // The stage from grade 2 spans 300 - 100 = 200 points, while stages past the last goal take
    // their 50 from Values.
    EXPECT_EQ(ChefRoadList::getGradeStageExt(Event(), 2), 200);
    EXPECT_EQ(ChefRoadList::getGradeStageExt(Event(), 4), 50);

    // Both events have ID 7, so the saved record is replaced before the second one begins.
    // Otherwise its Start would read back the first event's state.
    Store(RecordId::kActivities, "");
    Begin(ActivityType::kChefRoad, "{63,63,63,63,63,63}");
    Reach(420);
    EXPECT_EQ(ChefRoad().last_grade(), 3);
    EXPECT_EQ(ChefRoadList::getCurExp(Event()), 0);
    EXPECT_EQ(ChefRoad().NextClaimableBox(Event()), -1);
}

TEST_F(ChefRoadPass, APaidTrackIsOpenWhileItsPurchaseIsHeld) {
    BeginThirdForm();
    Reach(100);
    // One digit stands for each step, three to a track. At 100 points the free track has two steps
    // to collect (3) and the next one under way (2), and both paid tracks are locked (1).
    EXPECT_EQ(States(), "332111111");
    EXPECT_EQ(ChefRoad().GetRewardNums(false), 4);

    FirstPaidTrack().AddPurchaseGiftID(149);
    EXPECT_EQ(ChefRoad().GetRewardNums(true), 4) << "a late payment, before the road is shown again";
    Reach(100);
    // Step 3 is the first step of the track that gift 44 opens. Its state 4 has to come back from
    // the save, which leaves steps 0, 1 and 4 to collect.
    ChefRoad().GetChefRoadInfo(3)->state = ChefRoadInfo::kCollected;
    ChefRoad().SaveChefRoadInfo();
    Start();
    EXPECT_EQ(States(), "332432111");
    EXPECT_EQ(ChefRoad().GetRewardNums(true), 3);

    FirstPaidTrack().ClearPurchaseGiftIds();
    Reach(100);
    EXPECT_EQ(States().substr(3, 2), "11");
}

TEST_F(ChefRoadPass, EachOpenTrackHasABoxForEachGradeBeyondTheLastGoal) {
    BeginThirdForm();
    const auto claim_all = [] {
        std::vector<int> tracks;
        // The track is read before the claim because claiming changes which one is next. A
        // negative track, or a refused claim, ends the loop.
        for (int track;
             (track = ChefRoad().NextClaimableBox(Event())) >= 0 && ChefRoad().ClaimNextBox(Event());)
            tracks.push_back(track);
        ChefRoad().SaveChefRoadInfo();
        Start();
        return tracks;
    };
    Reach(349);
    EXPECT_EQ(claim_all(), std::vector<int>{});
    Reach(420);
    EXPECT_EQ(claim_all(), (std::vector{0, 0}));
    FirstPaidTrack().AddPurchaseGiftID(149);
    Reach(450);
    // 450 points give each open track three boxes. The free track has had two and the paid one
    // none, so the paid track is served until both have two; the tie goes to track 0, and the last
    // box to track 1.
    EXPECT_EQ(claim_all(), (std::vector{1, 1, 0, 1}));
}

TEST_F(ChefRoadPass, TheLastLevelsBoxOutlastsTheTimeAlsoUnseen) {
    BeginThirdForm();
    Reach(300);
    for (int step = 0; step < 3; ++step) ChefRoad().GetChefRoadInfo(step)->state = ChefRoadInfo::kCollected;
    // These points take the pass from 300 to 360, past the first box at 350, without a call of
    // Reach. The steps are thus still those of 300 points when time runs out.
    ASSERT_TRUE(Event()->AddProgress(ActivitySubType::kBadges, 60, false));
    // Ten days are the row's whole Duration of 864000 seconds. The unclaimed box keeps the event
    // alive, and once it is claimed the event can end.
    Pass(10 * kDay);
    EXPECT_TRUE(Event()->IsAlive());
    EXPECT_TRUE(ChefRoad().ClaimNextBox(Event()));
    EXPECT_TRUE(Event()->EndLife(false));
}

TEST_F(ChefRoadPass, ABoxHoldsNoCoinsAndEachContentCountsOnce) {
    constexpr int kCoins = 314001, kGem = 314002;
    BeginThirdForm();
    Read(Constants(), R"([{"ID":165,"Type":1,"Value":"[{0,314001,314002,-5,63,314002}]"}])");
    // The coins have an amount of their own, so they are missing from the box because they are
    // coins and not because they are worth nothing.
    EXPECT_GT(ChefRoadList::GetRewwardNumByRewardId(kCoins), 0);
    EXPECT_EQ(ChefRoadList::GetBoxRewards(Event(), 0), (std::vector{kGem, 63}));
    EXPECT_EQ(ChefRoadList::SelectBoxReward(Event(), 1), -1);
}

TEST_F(ChefRoadPass, ThePiggyFillsOnlyWhileAnEventSellsItAndStopsAtTwiceItsCapacity) {
    PlayerInfo& player = Player();
    BeginThirdForm();
    player.AddCurPiggyProgress();
    EXPECT_EQ(player.piggy_gems(), 0);

    Store(RecordId::kActivities, "");
    Begin(ActivityType::kChefRoad, "{63,63}", "{42}");
    // The piggy stops at 200 gems and pays out 100 of them, so the cap is twice what the player
    // can get.
    for (int wins = 0; wins < 30; ++wins) player.AddCurPiggyProgress();
    EXPECT_EQ(player.piggy_gems(), 200);
    EXPECT_EQ(player.GetCurPiggyRealGetGem(), 100);
}

}  // namespace

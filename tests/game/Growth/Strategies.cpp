/*
 * Checks the life of a strategy's tag: it runs for a number of times or a span of time, pauses,
 * and begins again or ends. The tests drive it with Handle(), LevelPass(), reported levels and the
 * fixed clock, and restart in between to show that the state comes back from the records.
 * OnlyGems() reduces the player to one strategy so that the stored text can be compared whole; a
 * Start() must follow before tags are built from its cells.
 */
#include "Core/ZREventDispatcher.h"
#include "tests/game/Growth/GrowthFixture.h"

namespace {

constexpr int kGems = StrategyId::kFreeGemVideo, kHour = 3600;

class GrowthStrategies : public GrowthFixture {
protected:
    // Gives the player's labels strategy 4 alone, with these cells.
    static void OnlyGems(const std::string& cells) {
        Change("GrowthLabelTbl", R"([{"ID": 1, "StrategiesIds": "{4}", "SolutionsIndexes": "{0}"},
                                     {"ID": 5, "StrategiesIds": "{}", "SolutionsIndexes": "{}"}])");
        Change("GrowthStrategyTbl", R"([{"ID": 4, )" + cells + "}]");
    }
    static std::string Tags() { return Stored(RecordId::kGrowthStrategies); }
    // Only for a strategy that has a tag at the moment, since the pointer is dereferenced
    // unchecked.
    static StrategyTag& Tag(int strategy = kGems) { return *Strategies().GetStrategyTag(strategy); }
};

TEST_F(GrowthStrategies, RunPauseAndReturnAcrossARestart) {
    // Two runs make a round, followed by a pause of 600 seconds.
    OnlyGems(R"("ActiveData": 2, "IntervalType": 3, "IntervalData": 600)");
    Start();
    EXPECT_EQ(Tags(), "[{4,40,-1,0,0,0,,-1}]");
    EXPECT_TRUE(Handle(kGems));
    EXPECT_TRUE(Handle(kGems));
    // The stored time is the year, the day of the year counted from 0, and the clock: 2026, 359,
    // 10:00:00. The 26th of December is day 360 when counted from 1.
    EXPECT_EQ(Tags(), "[{4,40,-1,2,0,2,2026359100000,-1}]");
    int state = -1;
    // The callback is told the reason even when the call is refused.
    EXPECT_FALSE(Strategies().HandleStrategyTag(kGems, [&](int told, int) { state = told; }));
    EXPECT_EQ(state, StrategyList::kInterval);

    At("2026-12-26 10:09:59");
    Start();
    EXPECT_FALSE(Can(kGems));
    EXPECT_TRUE(Strategies().CheckStrategyTagInCD(kGems, false));
    // 10:00:00 plus 600 seconds. The question itself begins the new round, so the stored counts
    // and the time are cleared right after it.
    At("2026-12-26 10:10:00");
    EXPECT_TRUE(Can(kGems));
    EXPECT_EQ(Tags(), "[{4,40,-1,0,0,0,,-1}]");
}

TEST_F(GrowthStrategies, APauseCountsFromTheEndOfItsWindow) {
    // The window lasts two hours, from 10:00 to 12:00. The pause of five hours counts from 12:00,
    // not from 15:00 when somebody first asks, so two hours are left then and it ends at 17:00.
    OnlyGems(R"("ActiveType": 2, "ActiveData": 2, "IntervalType": 2, "IntervalData": 5)");
    Start();
    // Adding up the ids shows both which strategy ended and how often: a second event would make 8
    // instead of 4.
    int ended = 0;
    const auto listener = ZREventDispatcher::AddEventListener(
        StrategyList::kActiveEndEvent, [&](void* id) { ended += *static_cast<int*>(id); });
    At("2026-12-26 11:30:00");
    EXPECT_EQ(Tag().GetActiveLeftSecs(), 1800);
    At("2026-12-26 15:00:00");
    EXPECT_FALSE(IsOpen(kGems));
    EXPECT_EQ(Tag().GetIntervalLeftSecs(), 2 * kHour);
    At("2026-12-26 17:00:00");
    EXPECT_TRUE(IsOpen(kGems));
    EXPECT_EQ(ended, kGems) << "once";
    // The listener refers to the local `ended`, so it has to be gone before the test returns.
    ZREventDispatcher::RemoveEventListener(listener);

    // The new window began at 17:00 on the 26th, which now lies six days ahead. After the restart
    // the two hours count from the present, so one hour later one hour is left.
    At("2026-12-20 17:00:00");
    Start();
    Pass(kHour);
    EXPECT_EQ(Tag().GetActiveLeftSecs(), kHour) << "a clock set back doesn't lengthen it";
}

TEST_F(GrowthStrategies, ASolutionsPauseIsCountedAndStoredInItsOwnUnit) {
    OnlyGems(R"("ActiveData": 1)");
    // The solution's pause takes the place of the strategy's and is counted in levels. One level
    // before the restart and one after it make the two, so the count must have been stored.
    Rows("GrowthSolutionTbl", R"j([{"ID": 40, "SolutionID": 40, "Conditions": "[{(1)}]", "Data": 7,
                                    "IntervalType": 4, "IntervalData": 2}])j");
    Start();
    int data = 0;
    EXPECT_TRUE(Strategies().HandleStrategyTag(kGems, [&](int, int told) { data = told; }));
    EXPECT_EQ(data, 7);
    Strategies().LevelPass();
    Start();
    EXPECT_FALSE(Can(kGems));
    Strategies().LevelPass();
    EXPECT_TRUE(Can(kGems));
}

TEST_F(GrowthStrategies, OneThatEndsWithItsRunLeavesATagWithoutTime) {
    OnlyGems(R"("ActiveData": 1, "IntervalData": 0, "LoopCount": 1, "TriggerType": 5, "TriggerData": 1)");
    Start();
    EXPECT_FALSE(Handle(kGems)) << "its trigger waits for a login";
    Start();
    // Keeps the tag alive after the list has dropped it. With LoopCount 1 the single run ends the
    // strategy, and a holder of the old tag must still get a plain no.
    const Ref<StrategyTag> held = &Tag();
    EXPECT_TRUE(Handle(kGems));
    EXPECT_EQ(Tags(), "[]");
    EXPECT_FALSE(held->CheckActive());

    OnlyGems(R"("ActiveData": 0, "LoopCount": -1)");
    Start();
    EXPECT_FALSE(Can(kGems)) << "a window of no length";
}

TEST_F(GrowthStrategies, TagsSurviveListsThatKnowNoSolutionsYet) {
    Start();
    Handle(kGems);
    const std::string tags = Tags();
    // Emptied lists have no tags to write; saving them must not replace the stored ones.
    Strategies().Clear();
    Strategies().SaveStrategies();
    EXPECT_EQ(Tags(), tags);

    FindTable("GrowthSampleTbl")->Load("data/growth_sample_tbl.json");
    FindTable("GrowthSolutionTbl")->Load("data/growth_solution_tbl.json");
    BuildLists();
    EXPECT_FALSE(Can(kGems));
    Strategies().SaveStrategies();
    EXPECT_EQ(Tags(), tags);
}

TEST_F(GrowthStrategies, OnlyProtectedOnesOutliveTheirConditionsAndOthersWaitForThem) {
    using namespace StrategyId;
    Start();
    // At 109 wins both gifts are open. At 140 the conditions have changed: the unprotected one
    // closes at once, while the protected one stays until its time is up and keeps
    // kConventionalGift2 waiting, through its pause as well.
    EndLevel(109);
    EXPECT_TRUE(IsOpen(kConventionalGift1));
    EXPECT_TRUE(IsOpen(kEconomyGift2Pop));
    EndLevel(140);
    EXPECT_FALSE(IsOpen(kEconomyGift2Pop));
    EXPECT_TRUE(IsOpen(kConventionalGift1));
    EXPECT_FALSE(IsOpen(kConventionalGift2));
    Pass(49 * kHour);
    EXPECT_FALSE(IsOpen(kConventionalGift1));
    EXPECT_FALSE(IsOpen(kConventionalGift2)) << "nor during the other's pause";
    Pass(72 * kHour);
    EXPECT_FALSE(IsOpen(kConventionalGift1));
    EXPECT_TRUE(IsOpen(kConventionalGift2));
}

TEST_F(GrowthStrategies, ANewPlayerMeetsVideosButNoOfferAndNoInterstitial) {
    using namespace StrategyId;
    Start();
    for (int result : {0, 1, 1, 1}) EndLevel(4, result);
    Start();
    Pass(kHour);
    // The whole set is compared, so a strategy that opens unexpectedly fails the test just like
    // one that is missing.
    std::set<int> open;
    for (int id = 1; id <= GrowthStrategy::kCount; ++id)
        if (IsOpen(id)) open.insert(id);
    const std::set<int> videos_and_presents = {
        kSignInVideo,    kLevelRewardVideo, kFreeGemVideo,         kEnergyVideo,         kDayWorkVideo,
        kLevelDecrease,  kDaySignPop,       kFreeGemDoubleVideo,   kLevelReplayVideo,    kLevelPropVideo,
        kFreePropVideo,  kLevelChanceVideo, kKitchenLevelUpVideo,  kLevelsGiftPop,       kSurpriseChestPop,
        kUpgradeTip,     kDayGift,          kConventionalCoolDown, kActivityEnergyVideo, kLevelReviveVideo,
        kEventPacksFirst};
    EXPECT_EQ(open, videos_and_presents);
    EXPECT_TRUE(GrowthSamples().GetRevenueSample()->GetCurLabel()->ExistAdStrategy())
        << "or no video is ever loaded";
}

TEST_F(GrowthStrategies, TheNewUserGiftPopsEveryFortyLevelsAndNeverReturnsOnceRunOut) {
    using namespace StrategyId;
    Start();
    EndLevel(9);
    ASSERT_TRUE(IsOpen(kNewUserGift));
    EXPECT_EQ(Tag(kNewUserGift).GetActiveLeftSecs(), 72 * kHour);
    EXPECT_TRUE(Handle(kNewUserGiftPop));
    // These are 39 passes, one short of the forty; the next call completes them.
    for (int level = 1; level < 40; ++level) Strategies().LevelPass();
    EXPECT_FALSE(Can(kNewUserGiftPop));
    Strategies().LevelPass();
    EXPECT_TRUE(Can(kNewUserGiftPop));
    // The first step uses up the 72 hours, the second looks again 400 days later.
    for (int days : {3, 400}) {
        Pass(days * 24 * kHour);
        Start();
        EXPECT_FALSE(IsOpen(kNewUserGift)) << days;
    }
}

TEST_F(GrowthStrategies, AdRevenueHoldsEveryInterstitialBack) {
    using namespace StrategyId;
    Start();
    EndLevel(10);
    // The tenth win only prepares the label that allows interstitials; this start makes it
    // current, and the 180 seconds count from here.
    Start();
    Pass(179);
    EXPECT_FALSE(Can(kSuccessInterstitial));
    Pass(1);
    EXPECT_TRUE(Can(kSuccessInterstitial));
    // Begins the 180 seconds anew for both interstitials, including the one that was just allowed.
    Strategies().ResertADInterStrategy();
    Pass(179);
    EXPECT_FALSE(Can(kSuccessInterstitial));
    EXPECT_FALSE(Can(kReturnInterstitial));
    Pass(1);
    EXPECT_TRUE(Handle(kReturnInterstitial));
    EXPECT_FALSE(Can(kReturnInterstitial));
}

TEST_F(GrowthStrategies, DescribeThemselvesForTheEditor) {
    // ActiveData isn't set here, so the 3 in "3 days" is the delivered value; type 1 makes it
    // days. The text comes from the table row alone and needs no Start().
    OnlyGems(R"("Name": "gems", "ActiveType": 1, "IntervalData": 12)");
    EXPECT_EQ(
        GrowthStrategyTbl::SharedGrowthStrategyTbl()->growth_strategy(kGems)->GetConfigStrategyInfoStr(),
        "gems\n\nlife_count : -1\nlife_protected : 0\nloop_count : -1\nactive_type : 3 days\n"
        "trigger_type : moment\ninverval_type : 12 hours");
}

}  // namespace

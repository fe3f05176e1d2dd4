/*
 * Checks how a player gets a label for each kind of sample, when a label moves on, and how online
 * texts override table rows. A win count reported by EndLevel() can put a next label beside the
 * current one; a later login or CheckSamples() makes it current, and the current labels decide
 * which strategies are open. Overrides are set before the start, are kept in the player's records
 * and still apply when the online text is gone. Tests recognise the source of a strategy's cells
 * by Runs(), since the override's number differs from the table's.
 */
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "tests/game/Growth/GrowthFixture.h"

namespace {

constexpr int kRevenue = GrowthSample::kRevenue;

class Samples : public GrowthFixture {
protected:
    // Each pair of braces holds the current label, then the next one or 0, then the waiting state:
    // "{5,6,-1}" is label 5 about to become 6. The text stays empty until there is a move to
    // store.
    static std::string Labels() { return Stored(RecordId::kGrowthSamples); }
    void SetOnlineTable(EOnlineParamId id, const std::string& text) { SetOnline(id, OnlineParamTable, text); }
    // Also sets the online tables' version to the game's: with another one, SetOnlineTable() has no effect.
    void StartOnline() {
        // The same steps as Start(), with the version set in between: it is computed from the
        // version code that User() has after the restart, and must be there before the growth data
        // is initialized.
        Restart();
        SetOnline(OnlineId::kGrowthConfigVersion, OnlineParamText,
                  std::to_string(User().GetGrowthConfigMainVersion(User().version_code_)));
        User().InitializeGrowth();
    }
    // The solution's id is ten times the strategy's, so strategy 4 gets "{40}". `more` ends the
    // row and must begin with a comma: it can add cells, or leave out IntervalData when it is
    // empty.
    static std::string OnlineStrategy(int id, const std::string& more = R"(, "IntervalData": 0)") {
        return R"({"StrategyID": )" + std::to_string(id) + R"(, "SolutionsIds": "{)" +
               std::to_string(id * 10) +
               R"(}", "SolutionsWeights": "{}", "ExcludeStrategyIds": "{}", "IsOpen": 0, "LifeCount": -1,
               "LifeProtected": 0, "LoopCount": -1, "ActiveType": 0, "ActiveData": 9, "TriggerType": 0,
               "TriggerData": 0, "IntervalType": 0)" +
               more + "}";
    }
    // Reads the value in force, after any override: 9 comes from OnlineStrategy(), while the
    // delivered tables have 3 for strategies 4 and 5 and 1 for strategy 3.
    static int Runs(int strategy) { return Strategies().strategy(strategy)->real().active_data(); }
};

TEST_F(Samples, TheTenthWinMovesTheRevenueLabelAtTheNextLogin) {
    Start();
    // Nine wins store nothing. With the tenth, label 6 is noted as next to 5, but interstitials
    // stay closed until the samples are initialized again.
    EndLevel(9);
    EXPECT_EQ(Labels(), "");
    EndLevel(10);
    EndLevel(11);
    EXPECT_EQ(Labels(), "[{1,0,}.{5,6,-1}.{14,0,}.{17,0,}]");
    EXPECT_FALSE(IsOpen(StrategyId::kSuccessInterstitial));

    // Does the login's part for the samples without a restart. The move is reported exactly once.
    GrowthSamples().Initialize();
    EXPECT_EQ(Labels(), "[{1,0,}.{6,0,}.{14,0,}.{17,0,}]");
    ASSERT_EQ(reports_[FeatureId::kRevenueLabel].size(), 1u);
    EXPECT_EQ(reports_[FeatureId::kRevenueLabel][0][ParamId::kRevenueLabel], "1");
    EXPECT_TRUE(IsOpen(StrategyId::kSuccessInterstitial));
    EXPECT_EQ(GrowthSamples().GetCampaignMinigames(), std::vector<int>{1});

    EndLevel(0);
    EXPECT_EQ(LabelOf(kRevenue), 6) << "nobody moves back";
}

TEST_F(Samples, AMoveWaitsForItsTimeAndForItsConditions) {
    // The wait begins at 10:59:00. Type 1 is due five minutes later, type 2 on the full hour at
    // 13:00:00 and type 4 at midnight, here across the end of the year.
    const struct {
        int timing;
        const char *too_early, *due;
    } cases[] = {{1, "2026-12-31 11:03:59", "2026-12-31 11:04:00"},
                 {2, "2026-12-31 12:59:59", "2026-12-31 13:00:00"},
                 {4, "2026-12-31 23:59:59", "2027-01-01 00:00:00"}};
    for (const auto& c : cases) {
        Change("GrowthLabelTbl", R"([{"ID": 6, "TriggerType": )" + std::to_string(c.timing) + "}]");
        // The round before left label 6 in the records; without clearing them this one wouldn't
        // begin at label 5.
        Records().SetStringRecord(RecordId::kGrowthSamples, "");
        Records().SetStringRecord(RecordId::kGrowthFeatures, "");
        At("2026-12-31 01:00:00");
        Start();
        // The ninth win after the tenth takes the condition away again, and with it the next
        // label. The tenth win at 10:59 then starts a new wait, so the due times don't count from
        // 01:00.
        EndLevel(10);
        EndLevel(9);
        EXPECT_FALSE(GrowthSamples().GetRevenueSample()->GetNextLabel());
        At("2026-12-31 10:59:00");
        EndLevel(10);
        At(c.too_early);
        Start();
        EXPECT_EQ(LabelOf(kRevenue), 5) << c.timing;
        At(c.due);
        // No restart is needed once the time has come; checking the samples is enough.
        EXPECT_TRUE(GrowthSamples().CheckSamples());
        EXPECT_EQ(LabelOf(kRevenue), 6) << c.timing;
    }
}

TEST_F(Samples, ACampaignRaisesTheLabelAndARunningPauseTakesItsSolution) {
    Start();
    // Three runs use up the round and start the pause. After two hours it still holds under label
    // 5. The campaign's label 9 brings another solution, whose shorter pause is already over when
    // measured from the same start.
    for (int run = 0; run < 3; ++run) Handle(StrategyId::kFreeGemVideo);
    Pass(2 * 3600);
    EXPECT_FALSE(Can(StrategyId::kFreeGemVideo));
    User().revenue_label_id_ = 9;
    GrowthSamples().CheckSamples();
    EXPECT_EQ(LabelOf(kRevenue), 9);
    EXPECT_TRUE(Can(StrategyId::kFreeGemVideo));
}

TEST_F(Samples, AnAreaGetsTheRowsOfItsGroup) {
    // The first start is needed for the area code that goes into the row below, the second to
    // build the lists from the new rows.
    Start();
    Rows("GrowthAreaTbl", R"([{"ID": 1, "RevenueGroupType": 2, "LevelConfigGroupType": 0, "AreaCode": ")" +
                              User().GetUserAreaCode() + "\"}]");
    // The rows have ids of their own, such as 202 and 205, but keep the shared ids: sample 2,
    // label 5, strategy 4, solution 40. The values 8 and 5 show that the rows of group 2 are in
    // use, and label 6 doesn't exist because that group has no row for it.
    Rows("GrowthSampleTbl", R"([{"ID": 202, "SampleID": 2, "GroupType": 2, "Priority": 9, "DefaultLabelID": 5,
                                 "LabelsIds": "{205}"}])");
    Rows(
        "GrowthLabelTbl",
        R"([{"ID": 205, "LabelID": 5, "SampleID": 2, "StrategiesIds": "{204}", "SolutionsIndexes": "{0}"}])");
    Rows("GrowthStrategyTbl", R"([{"ID": 204, "StrategyID": 4, "SolutionsIds": "{2040}", "ActiveData": 8}])");
    Rows("GrowthSolutionTbl", R"j([{"ID": 2040, "SolutionID": 40, "Conditions": "[{(1)}]", "Data": 5}])j");
    Start();
    EXPECT_EQ(GrowthSamples().GetRevenueSample()->GetCurLabel()->growth_label()->id(), 205);
    EXPECT_EQ(Runs(4), 8);
    EXPECT_EQ(Strategies().GetStrategyTag(4)->solution().real().modify_data(), 5);
    EXPECT_FALSE(GrowthLabels().label(6));
}

TEST_F(Samples, AStoredOverrideHoldsOnlyForWhatItNamed) {
    online_[GrowthStrategyTbl::kOnlineName] = "[" + OnlineStrategy(4) + "]";
    SetOnlineTable(
        OnlineId::kSamples,
        R"([{"SampleID": 3, "GroupType": 0, "Priority": 8, "DefaultLabelID": 14, "LabelsIds": "{14}"}])");
    SetOnlineTable(OnlineId::kLabels,
                   R"j([{"LabelID": 6, "TriggerType": 0, "Conditions": "[{(2;-1;-1;2;-1)}]",
                                            "StrategiesIds": "{7}", "SolutionsIndexes": "{0}"}])j");
    SetOnlineTable(OnlineId::kSolutions,
                   R"j([{"SolutionID": 520, "Conditions": "[{(2;-1;-1;2;-1)}]", "Data": -2,
                                               "IntervalType": 0, "IntervalData": 0}])j");
    StartOnline();
    // There is one entry per sample. Only the third was named in the online table; the others are
    // stored as empty entries and so leave their rows untouched.
    EXPECT_EQ(Stored(RecordId::kOnlineSamples), "<+0*0*{}-|+0*0*{}-|+8*14*{14}-|+0*0*{}->");
    EXPECT_NE(Stored(RecordId::kOnlineStrategies).find("|+{40}*{}*0*-1*1*-1*0*9*0*0*0*0*{}-|"),
              std::string::npos);
    EXPECT_NE(Stored(RecordId::kOnlineSolutions).find("|+[{(2;-1;-1;2;-1)}]*-2*0*0-|"), std::string::npos);

    // With nothing online any more, whatever still differs from the tables comes from the records.
    online_.clear();
    Start();
    EXPECT_EQ(Runs(4), 9);
    EXPECT_FALSE(Strategies().strategy(4)->real().label_protected()) << "isn't stored: the row's";
    EXPECT_TRUE(Can(StrategyId::kEnergyVideo));
    EXPECT_EQ(GrowthSamples().GetReferralSample()->real().priority(), 8);
    // Two wins satisfy the overridden condition of label 6, which the table ties to the tenth win,
    // and its TriggerType 0 moves the label at once instead of at the next login.
    EndLevel(2);
    EXPECT_EQ(LabelOf(kRevenue), 6);
    EXPECT_TRUE(IsOpen(StrategyId::kEndlessLevels));
    EXPECT_TRUE(IsOpen(StrategyId::kSuccessInterstitial));
    EXPECT_FALSE(IsOpen(StrategyId::kFailedInterstitial));

    User().is_growth_sample_ = true;
    BuildLists();
    EXPECT_EQ(Runs(4), 3) << "the editor works on the tables";
}

TEST_F(Samples, AnEndlesslyNestedTextIsNoOverrideAndNoRecord) {
    // A parser that calls itself for each bracket would go 200,000 calls deep and could exhaust
    // the stack. The text has to be dropped so that the start completes with the table's 3 runs.
    const std::string deep(200'000, '[');
    online_[GrowthStrategyTbl::kOnlineName] = deep;
    for (const ERecordId record : {RecordId::kAdjustEvents, RecordId::kGravityEvents})
        Records().SetStringRecord(record, R"({"1":)" + deep);
    Start();
    EXPECT_EQ(Runs(4), 3);
}

TEST_F(Samples, AnOverrideAppliesWhollyOrNotAtAllAndOnlyToItsPlayers) {
    // Strategy 5 is meant for another player id and keeps the table's 3, while strategy 4 from the
    // same text applies.
    online_[GrowthStrategyTbl::kOnlineName] =
        "[" + OnlineStrategy(4) + "," + OnlineStrategy(5, R"(, "IntervalData": 0, "UIDs": "{somebody}")") +
        "]";
    Start();
    EXPECT_EQ(Runs(4), 9);
    EXPECT_EQ(Runs(5), 3);

    // Strategy 5 now lacks IntervalData, which rejects the whole text: strategy 3 keeps the
    // table's 1 although its own row is complete. Strategy 4 still has 9 because the override
    // stored at the first start remains.
    online_[GrowthStrategyTbl::kOnlineName] =
        "[" + OnlineStrategy(3) + "," + OnlineStrategy(4) + "," + OnlineStrategy(5, "") + "]";
    Start();
    EXPECT_EQ(Runs(3), 1);
    EXPECT_EQ(Runs(4), 9);
    EXPECT_EQ(Strategies().strategy(4)->real().solution_cls_ids(), IntList{40});
}

}  // namespace

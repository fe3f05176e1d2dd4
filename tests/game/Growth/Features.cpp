/*
 * Reports events to the growth features and checks what they store, count and conclude. Tests that
 * need their own features write the table rows before Start; events then go in through Report, and
 * conditions are asked through ConditionGroups. A second Start shows what survives in the record.
 * Days come from the user's login counter, which tests set directly.
 */
#include "Implementary/Data/Dynamic/Growth/ConditionList.h"
#include "tests/game/Growth/GrowthFixture.h"

namespace {

class GrowthFeatures : public GrowthFixture {
protected:
    // Replaces the game's features by two: 1 keeps two events, 2 keeps none.
    void UseSmallFeatures() {
        FindTable("GrowthFeatureTbl")->Clear();
        Rows("GrowthFeatureTbl", R"([{"ID": 1, "Params": "{6}", "SaveEntryMax": 2}, {"ID": 2}])");
    }
    void AddFeature(const std::string& cells) { Rows("GrowthFeatureTbl", R"([{"ID": 3, )" + cells + "}]"); }

    // Writes condition 9 for feature 3 and reloads the list so that the new row is used. The
    // ranges follow the id in the text: "-1;-1;33;33" becomes "[{(9;-1;-1;33;33)}]".
    static bool Holds(int logic, const std::string& pairs, const std::string& ranges) {
        Rows("GrowthConditionTbl",
             R"([{"ID": 9, "FeatureID": 3, "LogicType": )" + std::to_string(logic) + ", " + pairs + "}]");
        PlayerLists::GetGrowthConditionList()->Initialize();
        return ConditionGroups("[{(9;" + ranges + ")}]").Hold(ConditionGroups::kLabel);
    }
};

TEST_F(GrowthFeatures, StoreTheirNewestEventsByPosition) {
    UseSmallFeatures();
    Start();
    User().game_login_days_ = 3, User().today_login_times_ = 2;
    for (int value : {4, 5, 6}) EXPECT_TRUE(Growth().Report(1, {{6, value}}));
    EXPECT_TRUE(Growth().Report(2, {}));
    EXPECT_FALSE(Growth().Report(7, {}));
    // An event is stored as day, login of that day, amount and then its values. With room for two,
    // the event with value 4 has dropped out, and feature 2 keeps an empty place so that positions
    // still match.
    EXPECT_EQ(Stored(RecordId::kGrowthFeatures), "[{(3|2|0|5),(3|2|0|6)}.{}]");
    // The limit applies to what is stored; in memory the three events still count.
    EXPECT_EQ(Growth().feature(1)->GetFeatureDataParamCount({}, {}), 3);

    // The last argument holds back the write, so the record stays as it was. The amount 2.75 is
    // cut to 2 when the next report stores it.
    Growth().Collect(1, {}, 2.75, true, false);
    EXPECT_EQ(Stored(RecordId::kGrowthFeatures), "[{(3|2|0|5),(3|2|0|6)}.{}]");
    Growth().Report(2, {});
    EXPECT_EQ(Stored(RecordId::kGrowthFeatures), "[{(3|2|0|6),(3|2|2)}.{}]") << "with the next that saves";

    Start();
    EXPECT_EQ(Growth().feature(1)->Save(), "{(3|2|0|6),(3|2|2)}");
    // The event with value 6 does not match 9. The other one has no value at all and is counted.
    EXPECT_EQ(Growth().feature(1)->GetFeatureDataParamCount({3, 3}, {{6, 9}}), 1) << "what it lacks matches";
    // The limits apply to a loaded text as well: feature 1 keeps its newest two and feature 2
    // none, while the third block has no feature here and stays untouched.
    std::string longer = "[{(1|1|0|1),(2|1|0|2),(3|1|0|3)}.{(1|1|0)}.{x}]";
    Growth().CheckRecordString(longer);
    EXPECT_EQ(longer, "[{(2|1|0|2),(3|1|0|3)}.{}.{x}]");

    Growth().Clear();
    Growth().SaveFeatures();
    EXPECT_NE(Stored(RecordId::kGrowthFeatures), "[]") << "a list that was cleared writes nothing";
}

TEST_F(GrowthFeatures, NoTapOnAShareButtonIsForgottenThatDay) {
    const GrowthValues first{{ParamId::kShareScene, 9}}, others{{ParamId::kShareScene, 10}};
    Start();
    Growth().Report(FeatureId::kStreakShare, first);
    // These eleven come after the first tap, so the feature must store at least twelve events for
    // the first to outlive the next Start.
    for (int tap = 0; tap < 11; ++tap) Growth().Report(FeatureId::kStreakShare, others);
    Start();
    const int today = User().game_login_days_;
    EXPECT_EQ(Growth().feature(FeatureId::kStreakShare)->GetFeatureDataParamCount({today, today}, first), 1);
}

TEST_F(GrowthFeatures, ATypedTextCannotCutAHistory) {
    UseSmallFeatures();
    AddFeature(R"("Params": "{303,305,999,313}", "SaveEntryMax": 5, "UpdateSampleID": 9)");
    Start();
    // The typed text holds the signs that separate fields, events and features. They are dropped
    // together with the space, which leaves abcd; otherwise reading the record back would split it
    // in the wrong places. Of "7 days" the number remains.
    Growth().ReportTexts(3, {{ParamId::kGiftCode, "a}.{b|c) d]"}, {ParamId::kMagicAction, "7 days"}});
    Growth().ReportTexts(3, {{ParamId::kGiftCode, "second"}});
    Start();
    EXPECT_EQ(Growth().feature(3)->GetFeatureDataList().size(), 2u);
    // What an event lacks keeps its place, as -1 for a number and as nothing for a text.
    EXPECT_EQ(Stored(RecordId::kGrowthFeatures), "[{}.{}.{(1|1|0|abcd|7|),(1|1|0|second|-1|)}]");
    EXPECT_EQ(Growth().feature(3)->Save(), "{(1|1|0|abcd|7|),(1|1|0|second|-1|)}");
}

TEST_F(GrowthFeatures, ConditionsJudgeTheEventsOfTheirDays) {
    UseSmallFeatures();
    AddFeature(R"("Params": "{6}", "SumType": 2, "Online": 1)");
    Start();
    const struct {
        int day, value;
        double amount;
    } events[] = {{1, 9, 100}, {8, 2, 3.9}, {9, 2, 4}, {10, 3, 10}, {10, 3, 20}, {10, 3, 1}};
    for (const auto& event : events) {
        // The last event leaves the player on day 10, from which days such as "2;-1" are counted
        // back.
        User().game_login_days_ = event.day;
        Growth().Report(3, {{6, event.value}}, true, event.amount);
    }

    const struct {
        int logic, value;
        const char* days;
        int result;
        // Two of six events have value 2, so logic 1 gives 33. "2;-1" covers days 8 to 10 with
        // five events. Logic 6 adds 3 and 4, because 3.9 is cut first. Logic 7 counts the amounts
        // 10 and 20, which are at least 5, and logic 8 gives their share of three, 66.
        const char* second = "";
    } numbers[] = {{1, 2, "-1;-1", 33}, {1, -1, "-1;-1", 0},         {2, -1, "-1;-1", 6},
                   {2, -1, "0;0", 3},   {2, -1, "2;-1", 5},          {2, -1, "7;1", 2},
                   {2, 2, "1;8", 1},    {3, -1, "-1;-1", 3},         {3, 2, "-1;-1", 0},
                   {3, 2, "-1;9", 2},   {4, -1, "-1;-1", 22},        {4, 3, "-1;-1", 9},
                   {6, 2, "-1;-1", 7},  {7, 3, "-1;-1", 2, ";5;-1"}, {8, 3, "-1;-1", 66, ";5;-1"},
                   {9, -1, "-1;-1", 3}, {11, -1, "-1;9", 2},         {12, 2, "-1;-1", 4}};
    for (const auto& c : numbers) {
        const std::string pairs = R"("ParamIds": "{6}", "ParamValues": "{)" + std::to_string(c.value) + "}\"";
        // Asks for a range of one number. That it holds for the result and not for the next number
        // pins down the value.
        const auto is = [&](int x) {
            return Holds(c.logic, pairs,
                         c.days + (";" + std::to_string(x) + ";" + std::to_string(x)) + c.second);
        };
        EXPECT_TRUE(is(c.result)) << "logic " << c.logic << ", days " << c.days;
        EXPECT_FALSE(is(c.result + 1)) << "logic " << c.logic << ", days " << c.days;
    }

    const std::string any = R"("ParamIds": "{6}", "ParamValues": "{-1}")";
    EXPECT_TRUE(Holds(5, any, "-1;-1;9;-1"));
    // The same condition no longer holds once the event of day 1 falls outside the days.
    EXPECT_FALSE(Holds(5, any, "5;-1;9;-1"));
    EXPECT_TRUE(Holds(10, any, "-1;-1;0;3"));
    EXPECT_FALSE(Holds(10, any, "-1;-1;4;-1"));
    EXPECT_FALSE(Holds(2, any, "15;10")) << "days before the first";
    EXPECT_FALSE(Holds(7, any, "-1;-1")) << "it needs the second range";
    EXPECT_FALSE(Holds(2, any, "-1;-1;-1;-1;0;-1")) << "it can't use one";
    EXPECT_FALSE(Holds(4, R"("ParamIds": "{}")", "-1;-1"));
}

TEST_F(GrowthFeatures, SharesAreCutInSinglePrecisionAndAWinEndsARunOfFailures) {
    Start();
    for (int i = 0; i < 100; ++i) EndLevel(0, i < 47 ? 0 : 2);
    const FeatureInfo& ends = *Growth().feature(FeatureId::kLevelEnd);
    // 53 of the 100 ends have result 2. The fraction 0.53 has no exact form in single precision
    // and comes out slightly low, so cutting gives 52 and not 53.
    EXPECT_EQ(ends.GetFeatureDataParamCountRatio({}, ParamId::kLevelResult, 2), 52);

    const ConditionGroups two_failures("[{(4;-1;-1;2;2)}]"), none("[{(4;-1;-1;0;0)}]");
    // Only the two ends with result 1 make up the run; the 0 before them does not add to it. The 2
    // that follows sets it back to zero.
    for (int result : {0, 1, 1}) EndLevel(0, result);
    EXPECT_TRUE(two_failures.Hold(ConditionGroups::kSolution));
    EndLevel(0, 2);
    EXPECT_TRUE(none.Hold(ConditionGroups::kSolution));
}

TEST_F(GrowthFeatures, GroupsAreAlternativesThatLabelsAndSolutionsReadDifferently) {
    Start();
    EndLevel(5);
    const struct {
        const char* text;
        // Dots separate alternatives and commas join conditions that must hold together. The fifth
        // case fails on its second condition, and the sixth is saved by its second group. An empty
        // group satisfies a label but not a solution, condition 1 alone does the opposite, and the
        // unknown 77 fails for both.
        bool for_label, for_solution;
    } cases[] = {{"[]", false, false},
                 {"[{}]", true, false},
                 {"[{(1)}]", false, true},
                 {"[{(77)}]", false, false},
                 {"[{(2;-1;-1;5;-1),(4;-1;-1;1;-1)}]", false, false},
                 {"[{(4;-1;-1;1;-1)}.{(2;-1;-1;5;-1),(3)}]", true, true}};
    for (const auto& c : cases) {
        EXPECT_EQ(ConditionGroups(c.text).Hold(ConditionGroups::kLabel), c.for_label) << c.text;
        EXPECT_EQ(ConditionGroups(c.text).Hold(ConditionGroups::kSolution), c.for_solution) << c.text;
    }

    Rows("GrowthConditionTbl", R"([{"ID": 2, "Describe": "# times ?", "LogicType": 7}])");
    const ConditionGroups described("[{(2;3;4;5;-1;0;9),(77)}.{(1)}]");
    // The text for the whole leaves the signs as they are and skips the unknown 77. The text for
    // one group puts the first range after the days, (5, -1), in place of # and the second, (0,
    // 9), in place of ?.
    EXPECT_EQ(described.GetConditionsInfoStr(), "# times ?\n-----------------\nAlways\n-----------------\n");
    EXPECT_EQ(described.GetConditionInfoStr(0), "2. (5, -1) times (0, 9)\n--------&--------\n");
}

}  // namespace

/*
 * Checks what the growth engine passes on to the host when an event is reported. The fixture
 * registers a handler for seven methods of "AnalyticsManager", which files the arguments of each
 * call in told_ under the method's name. Tests load their table rows, call Start(), report events
 * or end levels, and then read told_ directly or through Tokens() and LastEvent(). The area test
 * at the end needs none of this: it asks a table row directly.
 */
#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "tests/game/Growth/GrowthFixture.h"

namespace {

class GrowthForwarding : public GrowthFixture {
protected:
    GrowthForwarding() {
        for (const char* method :
             {"AnalyticEventForAdjust", "AnalysisParmsEvent", "AnalysisSumParmsEvent", "AnalyticCoinProduct",
              "AnalyticPropBuy", "AnalyticPropReward", "AnalyticResourceProduct"})
            HostCalls::Get().Register("AnalyticsManager", method,
                                      [this, method](const Value::List& arguments) {
                                          // The comma operator stores the arguments first and then
                                          // yields an empty Value as the host's answer.
                                          return told_[method].push_back(arguments), Value();
                                      });
    }
    // The tokens sent since the last call.
    std::string Tokens() {
        // The exchange empties the stored list, so a second call without new reports gives "".
        // Codes are joined without a separator, which is why the tests use one-letter ones: "abc"
        // means three calls in that order.
        std::string tokens;
        for (const Value::List& call : std::exchange(told_["AnalyticEventForAdjust"], {}))
            tokens += call[0].AsText();
        return tokens;
    }
    // The parameters of the last event, by key.
    std::map<std::string, std::string> LastEvent() {
        // Argument 1 of the call is the text of a JSON array of objects with "key" and "value". At
        // least one event must have been told before, since back() on an empty list is undefined.
        // Unlike Tokens(), this leaves the calls stored.
        rapidjson::Document json;
        json.Parse(told_["AnalysisParmsEvent"].back()[1].AsText().c_str());
        std::map<std::string, std::string> params;
        for (const auto& param : json.GetArray())
            params[param["key"].GetString()] = param["value"].GetString();
        return params;
    }

    std::map<std::string, std::vector<Value::List>> told_;
};

TEST_F(GrowthForwarding, AnEventsOwnParametersWinOverTheGlobalOnes) {
    using namespace ParamId;
    Start();
    // Chapter 1, level 3 and grade 2 are joined to "1_3_2". The reported player level 77 must
    // displace the engine's own value, while tracker_state and local_time are added although the
    // report doesn't name them. The fixed time 10:00:00 is told without padding, as "10:0:0".
    Growth().Report(FeatureId::kLevelStart, {{kChapter, 1}, {kLevel, 3}, {kGrade, 2}, {kPlayerLevel, 77}});
    auto params = LastEvent();
    EXPECT_EQ(params["level_name"], "1_3_2");
    EXPECT_EQ(params["player_level"], "77");
    EXPECT_EQ(params["tracker_state"], "unknown");
    EXPECT_EQ(params["local_time"], "2026-12-26 10:0:0");

    // With false as the third argument the global parameters stay out, so the whole map is
    // compared.
    Growth().Report(FeatureId::kRate, {{kRateChoice, 1}}, false);
    EXPECT_EQ(LastEvent(), (std::map<std::string, std::string>{{"rate_choice", "1"}}));

    // Once feature 9, kRate, has Online 1, Report() still returns true but none of the registered
    // methods is called. The earlier events have to be cleared first for that to show.
    Change("GrowthFeatureTbl", R"([{"ID": 9, "Online": 1}])");
    told_.clear();
    EXPECT_TRUE(Growth().Report(FeatureId::kRate, {}));
    EXPECT_TRUE(told_.empty());
}

TEST_F(GrowthForwarding, AmountsAreToldAsGoodsAndAsResources) {
    using namespace ParamId;
    // The row matches only coins whose source is 4. Of the two reports below, source 3 matches
    // nothing and source 4 does, hence one resource call. The amount 12.9 reaches the host as 12.
    Rows("GrowthResourceTbl",
         R"([{"ID": 1, "FlowType": 1, "ResourceType": 1, "AttributeType": 5, "FeatureID": 19,
                                   "ParamsIds": "{36}", "ParamsValues": "{4}"}])");
    Start();
    Growth().Report(FeatureId::kCoinsGot, {{kCoinSource, 3}}, true, 5);
    Growth().Report(FeatureId::kCoinsGot, {{kCoinSource, 4}}, true, 12.9);
    EXPECT_EQ(told_["AnalyticCoinProduct"].back(), (Value::List{12, 4}));
    ASSERT_EQ(told_["AnalyticResourceProduct"].size(), 1u);
    EXPECT_EQ(told_["AnalyticResourceProduct"][0][2].AsText(), "AchievemntReward");

    // Source 3 is told as bought and source 1 as a reward: one and two calls for these three
    // reports.
    for (int source : {3, 1, 1})
        Growth().Report(FeatureId::kPropGot, {{kProp, 6}, {kPropSource, source}}, true, 2);
    EXPECT_EQ(told_["AnalyticPropBuy"].size(), 1u);
    EXPECT_EQ(told_["AnalyticPropReward"].size(), 2u);
}

TEST_F(GrowthForwarding, EveryGainSaysWhyAndIsToldOnce) {
    using namespace ParamId;
    ASSERT_TRUE(FindTable("GrowthResourceTbl")->Load("data/growth_resource_tbl.json"));
    Start();
    auto& told = told_["AnalyticResourceProduct"];
    // Reports one gain and returns the reason the host was told, which is the third argument. If
    // the host wasn't called exactly once, the result begins with "told", so the loop below
    // recognises both a source without a row and one with several.
    const auto why = [&](int feature, int param, int source) {
        told.clear();
        Growth().Report(feature, {{param, source}, {kProp, 6}}, true, 5);
        return told.size() == 1 ? told[0][2].AsText() : "told " + std::to_string(told.size()) + " times";
    };
    EXPECT_EQ(why(FeatureId::kGemsGot, kGemSource, 4), "Purchase");
    EXPECT_EQ(why(FeatureId::kGemsGot, kGemSource, 5), "ADReward");
    EXPECT_EQ(why(FeatureId::kCoinsGot, kCoinSource, 0), "SigninReward");
    // The range begins below zero and runs to 79, so each of the three features is tried with 81
    // sources.
    for (int source = -1; source < 80; ++source)
        for (const auto& [feature, param] : {std::pair{FeatureId::kCoinsGot, kCoinSource},
                                             {FeatureId::kGemsGot, kGemSource},
                                             {FeatureId::kPropGot, kPropSource}})
            EXPECT_FALSE(why(feature, param, source).starts_with("told")) << feature << " " << source;
}

TEST_F(GrowthForwarding, SimpleEventsMatchTheirValuesAndLinksEndInACircle) {
    // Row 1 needs the value 2, so a rating of 1 sends nothing. A rating of 2 sends "a" and follows
    // the links from feature 112 ("b") to 133 ("c"). That one links back to 112, where the chain
    // must stop instead of sending "b" again.
    Rows("GrowthAdjustEventTbl", R"([
        {"ID": 1, "AdjustEventCode": "a", "FeatureID": 9, "ParamsIds": "{19}", "ParamsValues": "{2}", "FirebaseLink": 112},
        {"ID": 2, "AdjustEventCode": "b", "FeatureID": 112, "FirebaseLink": 133},
        {"ID": 3, "AdjustEventCode": "c", "FeatureID": 133, "FirebaseLink": 112}])");
    Start();
    Growth().Report(FeatureId::kRate, {{ParamId::kRateChoice, 1}});
    EXPECT_EQ(Tokens(), "");
    Growth().Report(FeatureId::kRate, {{ParamId::kRateChoice, 2}});
    EXPECT_EQ(Tokens(), "abc");
}

TEST_F(GrowthForwarding, CompositeEventsCountAcrossRestartsUntilTheyAreDone) {
    // Two groups must both be fulfilled: feature 12 twice, with parameter 2 at least 3 and
    // parameter 24 equal to 0, and feature 9 once, with no condition on its parameters.
    const std::string cells =
        R"("FeatureIDs": "{12,9}", "GroupParamsIds": "[{2,24}.{}]", "TriggerCount": "{2,1}",
        "GroupParamsValues": "[{>=3,0}.{}]", "BehaviorPeriod": 24)";
    Rows("GrowthAdjustEventTbl",
         R"([{"ID": 12, "AdjustEventCode": "a", "Platform": "{android}", "ReportCount": 2, )" + cells +
             R"(}, {"ID": 13, "AdjustEventCode": "b", "Platform": "{ios}", "ReportCount": 2, )" + cells +
             "}]");
    Rows("GrowthGravityEventTbl", R"([{"ID": 5, "GravityEventCode": "g", "ReportCount": 9, )" + cells + "}]");
    Start();
    // Two wins are too few and the second call has the wrong result, so only the third counts for
    // feature 12. With the rating, the counts are 1 of 2 and 1 of 1, and nothing is sent yet. The
    // row for ios leaves no progress in the record.
    EndLevel(2);
    EndLevel(3, 1);
    EndLevel(3);
    Growth().Report(FeatureId::kRate, {});
    EXPECT_EQ(Tokens(), "");
    EXPECT_EQ(Stored(RecordId::kAdjustEvents),
              R"({"12":{"report_count":0,"feature_trigger_count":{"9":1,"12":1}}})");

    Start();
    // The fourth win completes the stored count and sends "a", the fifth sends it again, and the
    // sixth finds ReportCount 2 used up. The group counts therefore aren't started over after a
    // report.
    for (int wins : {4, 5, 6}) EndLevel(wins);
    EXPECT_EQ(Tokens(), "aa");
    Start();
    EndLevel(7);
    EXPECT_EQ(Tokens(), "");
    // The gravity row allows 9 reports and has made 4, for the wins 4 to 7. Win 8 comes after the
    // 24 hours of BehaviorPeriod and adds none.
    Pass(24 * 3600);
    EndLevel(8);
    EXPECT_EQ(PlayerLists::GetGrowthGravityEventList()->progress().at(5).report_count, 4);
}

TEST_F(GrowthForwarding, AnAreaThatIsLeftOutStaysOut) {
    // An empty list admits any area, a list of exclusions admits those it doesn't name, and a list
    // of areas admits only these. Where an area is both named and excluded, as in "{US,!US}", the
    // exclusion wins.
    const struct {
        const char *geo, *area;
        bool is_for;
    } cases[] = {{"{}", "CN", true},      {"{!CN,!US}", "US", false}, {"{!CN,!US}", "GB", true},
                 {"{US,GB}", "GB", true}, {"{US,GB}", "DE", false},   {"{US,!US}", "US", false}};
    for (const auto& c : cases) {
        Rows("GrowthAdjustEventTbl", std::string(R"([{"ID": 1, "Geo": ")") + c.geo + "\"}]");
        EXPECT_EQ(
            GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->growth_adjust_event(1)->IsForArea(c.area),
            c.is_for)
            << c.geo << " " << c.area;
    }
}

}  // namespace

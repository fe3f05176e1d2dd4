// The growth engine on the tables that the game is delivered with, or on rows of the test's own, on a
// Saturday at 10:00.
#pragma once

#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "tests/game/User/PlayerFixture.h"

// Gives each test a fixed clock and seven loaded tables before its body runs. A test that needs
// other cells calls Rows() or Change() and then Start(), which builds the player's growth state
// from the tables as they are at that moment.
class GrowthFixture : public PlayerFixture {
protected:
    GrowthFixture() {
        Clock::Get().Fix("2026-12-26 10:00:00");
        // The second name completes the path: "param" is read from data/growth_param_tbl.json. The
        // check below is an EXPECT because a constructor can't use the fatal ASSERT macros.
        const std::pair<const char*, const char*> tables[] = {
            {"GrowthParamTbl", "param"},         {"GrowthFeatureTbl", "feature"},
            {"GrowthLabelTbl", "label"},         {"GrowthSampleTbl", "sample"},
            {"GrowthConditionTbl", "condition"}, {"GrowthStrategyTbl", "strategy"},
            {"GrowthSolutionTbl", "solution"}};
        for (const auto& [table, file] : tables)
            EXPECT_TRUE(FindTable(table)->Load(std::string("data/growth_") + file + "_tbl.json")) << table;
    }

    // Starts the game anew, up to the end of the login.
    void Start() {
        Restart();
        User().InitializeGrowth();
    }
    // Builds the growth lists again without the restart and the login that Start() goes through.
    static void BuildLists() {
        BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->InitializeGrowthList();
    }

    // Rows() loads whole rows, Change() changes cells of existing ones.
    static void Rows(const char* table, const std::string& rows) { Load(*FindTable(table), rows); }
    // A failed ASSERT here leaves only this function; the calling test goes on.
    static void Change(const char* table, const std::string& rows) {
        rapidjson::Document json;
        ASSERT_FALSE(json.Parse(rows.c_str()).HasParseError()) << rows;
        FindTable(table)->LoadTblFunc(json, true);
    }

    // At() sets the time outright and may go backwards; Pass() moves on from the current time.
    static void At(const char* time) { Clock::Get().Fix(time); }
    static void Pass(int64_t secs) { Clock::Get().Advance(static_cast<double>(secs)); }
    // `wins` is the total that the report states, not an increase, so a test can jump to 109 or go
    // back to 9.
    static void EndLevel(int wins, int result = 0) {
        Growth().Report(FeatureId::kLevelEnd,
                        {{ParamId::kLevelPasses, wins}, {ParamId::kLevelResult, result}});
    }

    static std::string Stored(ERecordId record) { return Records().GetStringRecord(record); }
    // This is the label's own id, which rows for different area groups share, not the id of the
    // row.
    static int LabelOf(int kind) {
        return GrowthSamples().sample(kind)->GetCurLabel()->growth_label()->label_id();
    }
    // Asking isn't free of effects: when a pause has run out, Can() begins the next round and the
    // stored tag changes. Handle() also counts a run, with no callback to be told the outcome.
    static bool Can(int strategy) { return Strategies().CanHandleStrategyTag(strategy, false, false); }
    static bool IsOpen(int strategy) { return Strategies().CheckStrategyTagActive(strategy, false); }
    static bool Handle(int strategy) { return Strategies().HandleStrategyTag(strategy, {}); }
};

// The rules for when the player may get a video, an interstitial, an offer or an easier level. A strategy
// runs in loops: a window, in which it may act whenever its trigger has fired, then a pause ("interval").
#pragma once

#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthStrategy final : public Row<GrowthStrategy, GroupRow> {
    COLUMN(int, id, "ID");
    COLUMN(int, strategy_id, "StrategyID");
    COLUMN(std::string, name, "Name");
    COLUMN(IntList, solution_cls_ids, "SolutionsIds");            // the player's label picks one
    COLUMN(IntList, solution_weights, "SolutionsWeights");        // without effect
    COLUMN(IntList, exclude_strategy_ids, "ExcludeStrategyIds");  // waits while one of these runs or pauses
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, life_count, "LifeCount");  // -1: FinishStrategyTag ends only the current loop
    // On: while a loop runs, the strategy keeps its solution, and ignores conditions and exclusions.
    COLUMN(OnUnlessSet, life_protected, "LifeProtected");
    COLUMN(int, loop_count, "LoopCount");    // 0 and 1: one loop. On purpose, any other count is endless.
    COLUMN(int, active_type, "ActiveType");  // StrategySpan::Unit, like trigger_type and interval_type
    COLUMN(int, active_data, "ActiveData");
    COLUMN(int, trigger_type, "TriggerType");
    COLUMN(int, trigger_data, "TriggerData");
    COLUMN(int, interval_type, "IntervalType");
    COLUMN(int, interval_data, "IntervalData");
    COLUMN(OnUnlessSet, label_protected, "LabelProtected");  // runs on when no label lists it any more

public:
    static constexpr int kCount = 87;

    bool is_ads_strategy() const;
    std::string GetConfigStrategyInfoStr() const;  // for the growth editor

    void SetGroupFlag();
    void OnlineFields(RecordFields& fields);
};

class GrowthStrategyTbl final : public GrowthTable<GrowthStrategy> {
public:
    static constexpr char kOnlineName[] = "growth_strategy_tbl_online";

    GrowthStrategyTbl() : GrowthTable({.tag = "GrowthStrategyTbl", .online_name = kOnlineName}) {}
    static GrowthStrategyTbl* SharedGrowthStrategyTbl();

    const Rows& growth_strategies() const { return rows(); }
    const GrowthStrategy* growth_strategy(int id) const { return Find(id); }
    GrowthStrategy* growth_strategy_modify(int id) { return Find(id); }
    const GrowthStrategy* GetUsedGrowthStrategy(int strategy) const {
        return FindUsed([=](const GrowthStrategy& row) { return row.strategy_id() == strategy; });
    }
};

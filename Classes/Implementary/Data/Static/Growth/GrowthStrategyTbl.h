// The rules that say when a video, an interstitial, an offer or an easier level may be met. A strategy runs
// in loops: a window, in which it may act whenever its trigger has fired, and then a pause (the "interval").
#pragma once

#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthStrategy final : public Row<GrowthStrategy, GroupRow> {
    COLUMN(int, id, "ID");
    COLUMN(int, strategy_id, "StrategyID");
    COLUMN(std::string, name, "Name");
    COLUMN(IntList, solution_cls_ids, "SolutionsIds");            // the player's label picks one
    COLUMN(IntList, solution_weights, "SolutionsWeights");        // choose nothing
    COLUMN(IntList, exclude_strategy_ids, "ExcludeStrategyIds");  // not while one of them is open or pauses
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, life_count, "LifeCount");  // -1: finishing it ends only the loop
    // Once it runs, it keeps its solution and minds neither conditions nor exclusions until its loop ends.
    COLUMN(OnUnlessSet, life_protected, "LifeProtected");
    COLUMN(int, loop_count, "LoopCount");    // 0 and 1: one loop. Any other count is endless, which is meant.
    COLUMN(int, active_type, "ActiveType");  // the three types are StrategySpan::Unit
    COLUMN(int, active_data, "ActiveData");
    COLUMN(int, trigger_type, "TriggerType");
    COLUMN(int, trigger_data, "TriggerData");
    COLUMN(int, interval_type, "IntervalType");
    COLUMN(int, interval_data, "IntervalData");
    COLUMN(OnUnlessSet, label_protected, "LabelProtected");  // runs on when no label lists it any more

public:
    static constexpr int kCount = 87;

    bool is_ads_strategy() const;
    std::string GetConfigStrategyInfoStr() const;  // for the editor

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

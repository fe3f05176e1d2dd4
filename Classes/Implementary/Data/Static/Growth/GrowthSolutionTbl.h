// The ways in which a strategy can run: for whom, and perhaps with a pause of their own.
#pragma once

#include "Implementary/Data/Static/Growth/ConditionGroups.h"
#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthSolution final : public Row<GrowthSolution, GroupRow> {
    COLUMN(int, id, "ID");
    COLUMN(int, solution_id, "SolutionID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, strategy_id, "StrategyID");  // unused: the strategy lists its solutions
    COLUMN(ConditionGroups, conditions, "Conditions");
    COLUMN(int, modify_data, "Data");            // a value for the code that runs the strategy
    COLUMN(int, interval_type, "IntervalType");  // 0: the strategy's pause
    COLUMN(int, interval_data, "IntervalData");

public:
    void SetGroupFlag() { group_flag_ = true; }
    void OnlineFields(RecordFields& fields);
};

class GrowthSolutionTbl final : public GrowthTable<GrowthSolution> {
public:
    GrowthSolutionTbl()
        : GrowthTable({.tag = "GrowthSolutionTbl",
                       .channel_files = {"_gp"},
                       .online_name = "growth_solution_tbl_online"}) {}
    static GrowthSolutionTbl* SharedGrowthSolutionTbl();

    bool Load(const std::string& path) override;
    // Overrides of this table are for every player, and set the cells that they lack to 0.
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

    const Rows& growth_solutions() const { return rows(); }
    const GrowthSolution* growth_solution(int id) const { return Find(id); }
    GrowthSolution* growth_solution_modify(int id) { return Find(id); }
    const GrowthSolution* GetUsedGrowthSolution(int solution) const {
        return FindUsed([=](const GrowthSolution& row) { return row.solution_id() == solution; });
    }
    static std::string GetEditorGrowthSolutionPath();

private:
    bool KeepsDocument() const override;
};

// One strategy of the growth engine, with the rules that hold for this player.
#pragma once

#include "Implementary/Data/Dynamic/Growth/Overrides.h"
#include "Implementary/Data/Static/Growth/GrowthStrategyTbl.h"

class SolutionInfo;

class StrategyInfo : public OverridableRow<GrowthStrategy> {
public:
    using OverridableRow::OverridableRow;
    const GrowthStrategy* growth_strategy() const { return row(); }
    int id() const { return row() ? row()->strategy_id() : 0; }

    bool IsOpen() const { return row() && real().is_open(); }
    SolutionInfo* GetSolutionInfo(int position) const;
    SolutionInfo* GetSampleSolutionInfo() const;  // the solution that the player's labels pick
    bool IsCondition() const;                     // the labels pick a solution, and its conditions hold now
    bool CheckExcludeCurStrategyIds() const;      // a strategy that excludes this one runs or pauses

    void WriteDevLog(const std::string& step, const std::string& detail) const;
};

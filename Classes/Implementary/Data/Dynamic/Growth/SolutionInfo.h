// One way of running a strategy, with the rules that hold for this player.
#pragma once

#include "Implementary/Data/Dynamic/Growth/Overrides.h"
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"

class SolutionInfo : public OverridableRow<GrowthSolution> {
public:
    using OverridableRow::OverridableRow;
    const GrowthSolution* growth_solution() const { return row(); }

    bool SolutionConditionFulfil(bool report) const {
        return real().conditions().Hold(ConditionGroups::kSolution, report);
    }
};

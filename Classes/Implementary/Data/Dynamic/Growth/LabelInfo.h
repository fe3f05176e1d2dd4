// One label of the growth engine: who gets it, and which solutions it picks for strategies.
#pragma once

#include "Implementary/Data/Dynamic/Growth/Overrides.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"

class SolutionInfo;

class LabelInfo : public OverridableRow<GrowthLabel> {
public:
    using OverridableRow::OverridableRow;
    const GrowthLabel* growth_label() const { return row(); }

    bool LabelConditionFulfil() const { return real().conditions().Hold(ConditionGroups::kLabel); }
    bool CheckStrategy(int strategy_cls_id) const { return real().strategy_index(strategy_cls_id) >= 0; }
    SolutionInfo* GetSolution(int position) const;  // of the strategy at `position` in the label's list
    // Asks the table's row, even if an override has changed the strategies.
    bool ExistAdStrategy() const { return row() && row()->exist_ads_strategy(); }
};

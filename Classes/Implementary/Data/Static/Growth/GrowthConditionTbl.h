// Questions about what a player has done. Labels and solutions add the days and the limits.
#pragma once

#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthCondition final : public Row<GrowthCondition> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, describe, "Describe");  // "#" stands for the limits, "?" for the second limits
    COLUMN(int, logic_type, "LogicType");       // ConditionInfo::Logic
    COLUMN(int, feature_id, "FeatureID");
    COLUMN(IntList, param_ids, "ParamIds");
    COLUMN(IntList, param_values, "ParamValues");  // -1: any
};

class GrowthConditionTbl final : public GrowthTable<GrowthCondition> {
public:
    GrowthConditionTbl()
        : GrowthTable({.tag = "GrowthConditionTbl", .online_name = "growth_condition_tbl_online"}) {}
    static GrowthConditionTbl* SharedGrowthConditionTbl();

    const Rows& growth_conditions() const { return rows(); }
    const GrowthCondition* growth_condition(int id) const { return Find(id); }
};

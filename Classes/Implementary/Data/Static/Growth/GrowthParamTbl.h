// The parameters with which events are reported to the growth engine.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthParam final : public Row<GrowthParam> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, key, "Key");                      // name in analytics
    COLUMN(std::string, brl_param_name, "BrlParamName");  // name in the publisher's analytics
    COLUMN(TextList, values, "Value");

public:
    std::string value(int index) const {
        return index >= 0 && index < static_cast<int>(values().size()) ? values()[index] : "error";
    }
};

class GrowthParamTbl final : public RowTable<GrowthParam> {
public:
    GrowthParamTbl() : RowTable({.tag = "GrowthParamTbl"}) {}
    static GrowthParamTbl* SharedGrowthParamTbl();

    const GrowthParam* growth_param(int id) const { return Find(id); }
};

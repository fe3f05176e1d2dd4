// The parameters with which events are reported to the growth engine.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthParam final : public Row<GrowthParam> {
    COLUMN(int, id, "ID");
    COLUMN(OnUnlessSet, is_global, "Global");
    COLUMN(int, sub_type, "SubType");  // 0 an index, 1 a number, 2 a choice, 3 a text; only 3 matters
    COLUMN(std::string, key, "Key");   // name in analytics
    COLUMN(std::string, brl_param_name, "BrlParamName");  // name in the publisher's analytics
    COLUMN(TextList, values, "Value");

public:
    bool is_type_text() const { return sub_type() == 3; }
    void set_values(TextList values) { values_ = std::move(values); }  // for the servers of ParamId::kCdn
    std::string value(int index) const {
        return index >= 0 && index < static_cast<int>(values().size()) ? values()[index] : "error";
    }
};

class GrowthParamTbl final : public RowTable<GrowthParam> {
public:
    GrowthParamTbl() : RowTable({.tag = "GrowthParamTbl"}) {}
    static GrowthParamTbl* SharedGrowthParamTbl();

    const Rows& growth_params() const { return rows(); }
    const GrowthParam* growth_param(int id) const { return Find(id); }
    GrowthParam* growth_param_modify(int id) { return Find(id); }
};

inline const GrowthParam* FindGrowthParam(int id) {
    return GrowthParamTbl::SharedGrowthParamTbl()->growth_param(id);
}

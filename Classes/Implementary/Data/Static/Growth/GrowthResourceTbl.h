// What players gain and spend, as it's reported to analytics.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthResource final : public Row<GrowthResource> {
    COLUMN(int, id, "ID");
    COLUMN(int, flow_type, "FlowType");            // 1 gained, 2 spent
    COLUMN(int, resource_type, "ResourceType");    // 1 to 6
    COLUMN(int, attribute_type, "AttributeType");  // 1 to 12
    COLUMN(std::string, attribute_code, "AttributeCode");
    COLUMN(int, feature_id, "FeatureID");           // the event that reports it
    COLUMN(IntList, param_ids, "ParamsIds");        // parameters that the event must have
    COLUMN(IntList, param_values, "ParamsValues");  // the values that param_ids must have

public:
    bool is_flow_source() const { return flow_type() == 1; }
    bool is_flow_sink() const { return flow_type() == 2; }
};

class GrowthResourceTbl final : public RowTable<GrowthResource> {
public:
    GrowthResourceTbl() : RowTable({.tag = "GrowthResourceTbl"}) {}
    static GrowthResourceTbl* SharedGrowthResourceTbl();

    const Rows& growth_resources() const { return rows(); }
    const GrowthResource* growth_resource(int id) const { return Find(id); }

    void CheckResource(int feature, std::vector<const GrowthResource*>& out) const {
        FindAll(&GrowthResource::feature_id, feature, out);
    }

    // "null" for an unknown type.
    static std::string GetResourceTypeName(int type);
    static std::string GetAttributeTypeName(int type);
    static const std::vector<std::string>& GetResourceTypeList();
    static const std::vector<std::string>& GetAttributeTypeList();
};

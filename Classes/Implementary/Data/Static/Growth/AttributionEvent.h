// An event that is reported to an attribution service. A simple one is sent with each fitting event of its
// feature. A composite one counts events of several features first, and is sent `report_count` times at most.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// A condition for a parameter's value: "5", ">=5" or "<=5".
struct ParamTest {
    enum Kind { kAtLeast, kEqual, kAtMost } kind = kEqual;
    int value = 0;

    bool Passes(int given) const {
        return kind == kAtLeast ? given >= value : kind == kAtMost ? given <= value : given == value;
    }
};
using ParamTests = std::vector<std::vector<ParamTest>>;
bool ReadCell(const rapidjson::Value& cell, ParamTests& value);

class AttributionEvent final : public Row<AttributionEvent> {
    COLUMN(int, id, "ID");
    // Each service's table has only its own codes.
    COLUMN(std::string, usual_code, "AdjustEventCode");
    COLUMN(std::string, amazon_code, "AdjustEventCodeForAmazon");
    COLUMN(std::string, gravity_code, "GravityEventCode");
    // For simple events
    COLUMN(int, feature_id, "FeatureID");
    COLUMN(IntList, param_ids, "ParamsIds");
    COLUMN(IntList, param_values, "ParamsValues");
    COLUMN(int, firebase_link, "FirebaseLink");  // a feature that is reported with the event
    // For composite events. The first four lists have one entry for each feature.
    COLUMN(IntList, feature_ids, "FeatureIDs");
    COLUMN(IntLists, group_param_ids, "GroupParamsIds");
    COLUMN(ParamTests, group_param_tests, "GroupParamsValues");
    COLUMN(IntList, trigger_counts, "TriggerCount");
    COLUMN(int, behavior_period, "BehaviorPeriod");  // hours from the first login
    COLUMN(TextList, geo, "Geo");                    // area codes; "!CN" excludes CN
    COLUMN(TextList, platforms, "Platform");         // "android", "ios"
    COLUMN(int, report_count, "ReportCount");

public:
    const std::string& event_code() const;
    bool is_composite() const { return !feature_ids_.empty(); }
    bool IsForArea(const std::string& area_code) const;
};

class AttributionTable : public RowTable<AttributionEvent> {
public:
    const Rows& events() const { return rows(); }

protected:
    using RowTable::RowTable;
};

// The kinds of event that the game reports to the growth engine. Stored histories refer to them by position:
// add rows and "Params" only at the end.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthFeature final : public Row<GrowthFeature> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");  // in analytics
    COLUMN(IntList, params, "Params");
    COLUMN(std::string, brl_event_name, "BrlEventName");  // in the publisher's analytics
    COLUMN(int, sum_type, "SumType");                     // 0: its amounts aren't summed
    COLUMN(OnUnlessSet, is_online, "Online");             // off: it isn't sent to any service
    COLUMN(int, save_entry_max, "SaveEntryMax");
    COLUMN(int, update_sample_id, "UpdateSampleID");  // this sample looks for a new label after each event
    COLUMN(IntList, platform, "Platform");            // 0 for each service that it is meant for

public:
    static constexpr int kSumOfCoins = 1, kSumOfProps = 7;

    bool is_sum() const { return sum_type() != 0; }
    bool to_facebook() const { return IsFor(0); }
    bool to_umeng() const { return IsFor(1); }
    bool to_ga() const { return IsFor(2); }

private:
    bool IsFor(size_t service) const { return service >= platform().size() || platform()[service] == 0; }
};

class GrowthFeatureTbl final : public RowTable<GrowthFeature> {
public:
    GrowthFeatureTbl() : RowTable({.tag = "GrowthFeatureTbl"}) {}
    static GrowthFeatureTbl* SharedGrowthFeatureTbl();

    const Rows& growth_features() const { return rows(); }
    const GrowthFeature* growth_feature(int id) const { return Find(id); }
};

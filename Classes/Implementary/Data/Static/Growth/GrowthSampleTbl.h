// The four ways in which players are sorted, each with its labels; a row for each area group.
#pragma once

#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthSample final : public Row<GrowthSample, GroupRow> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, sample_id, "SampleID");    // Kind
    COLUMN(int, group_type, "GroupType");  // 0: any area
    COLUMN(int, priority, "Priority");     // the sample with the highest priority picks a strategy's solution
    COLUMN(int, default_label_id, "DefaultLabelID");
    COLUMN(IntList, label_cls_ids, "LabelsIds");  // rows of labels; players only move to earlier ones

public:
    enum Kind { kActivation = 1, kRevenue, kReferral, kCampaign };

    int label_index(int label_cls_id) const;  // -1: not listed

    void SetGroupFlag();
    void OnlineFields(RecordFields& fields);
};

class GrowthSampleTbl final : public GrowthTable<GrowthSample> {
public:
    GrowthSampleTbl() : GrowthTable({.tag = "GrowthSampleTbl", .online_name = "growth_sample_tbl_online"}) {}
    static GrowthSampleTbl* SharedGrowthSampleTbl();

    const Rows& growth_samples() const { return rows(); }
    const GrowthSample* growth_sample(int id) const { return Find(id); }

    static int GetGrowthSampleGroupType(int kind, const std::string& area_code);
    const GrowthSample* GetCurGrowthSample(int kind, const std::string& area_code) const;
    void SetGrowthGroupFlag(const std::string& area_code);
    bool HasGroupFlags() const;  // false until the player's area is known
    const GrowthSample* GetUsedGrowthSample(int kind) const;
};

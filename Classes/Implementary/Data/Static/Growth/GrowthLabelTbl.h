// Labels by which the growth engine treats players differently.
#pragma once

#include "Implementary/Data/Static/Growth/ConditionGroups.h"
#include "Implementary/Data/Static/Growth/GrowthTable.h"

class GrowthLabel final : public Row<GrowthLabel, GroupRow> {
    COLUMN(int, id, "ID");               // id / 100: the area group that the label is for
    COLUMN(int, label_id, "LabelID");    // 1 to 18
    COLUMN(int, sample_id, "SampleID");  // GrowthSample::Kind
    COLUMN(std::string, name, "Name");
    COLUMN(int, trigger_type, "TriggerType");  // Timing
    COLUMN(ConditionGroups, conditions, "Conditions");
    COLUMN(IntList, strategy_cls_ids, "StrategiesIds");     // the rows of the label's strategies
    COLUMN(IntList, solution_indexes, "SolutionsIndexes");  // the index of each strategy's solution, from 0
    COLUMN(IntList, minigame_ids, "MinigameIds");

public:
    static constexpr int kCount = 18;
    // When a player who qualifies gets the label.
    enum Timing { kAtOnce, kAfter300Secs, kAfter3Hours, kNextLogin, kNextDay };

    int strategy_index(int strategy_cls_id) const;  // -1: not listed
    bool is_label_with_ads() const { return label_id() >= 6 && label_id() <= 12 && label_id() != 9; }
    bool is_no_ad_free_tips() const { return label_id() >= 9 && label_id() <= 13; }
    bool exist_ads_strategy() const;

    void SetGroupFlag();
    void OnlineFields(RecordFields& fields);
};

class GrowthLabelTbl final : public GrowthTable<GrowthLabel> {
public:
    GrowthLabelTbl() : GrowthTable({.tag = "GrowthLabelTbl", .online_name = "growth_label_tbl_online"}) {}
    static GrowthLabelTbl* SharedGrowthLabelTbl();

    const Rows& growth_labels() const { return rows(); }
    const GrowthLabel* growth_label(int id) const { return Find(id); }
    GrowthLabel* growth_label_modify(int id) { return Find(id); }
    const GrowthLabel* GetUsedGrowthLabel(int label_id) const;
    static std::string GetEditorGrowthLabelPath();

private:
    bool KeepsDocument() const override;
};

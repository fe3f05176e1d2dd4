// One feature with its history: all events of this run, and the last "SaveEntryMax" of earlier ones.
#pragma once

#include "Implementary/Data/Dynamic/Growth/GrowthFeatureData.h"
#include "Implementary/Data/Dynamic/Growth/ValueRange.h"
#include "Implementary/Data/Static/Growth/GrowthFeatureTbl.h"

class FeatureInfo : public Object {
public:
    explicit FeatureInfo(const GrowthFeature* row) : row_(row) {}
    const GrowthFeature* growth_feature() const { return row_.get(); }

    void Add(const GrowthFeatureData& event) { entries_.push_back(event); }
    const std::vector<GrowthFeatureData>& GetFeatureDataList() const { return entries_; }  // oldest first
    void Read(const std::string& text);
    std::string Save() const;
    std::string GetFeatureDataStr() const;  // for the editor

    // --- About the events of some game days. Unless said otherwise, a `value` of -1 stands for any.
    int GetFeatureDataCount(int days_ago) const;  // from that day until today
    // Counts the events with these parameter values. A parameter that an event lacks doesn't matter.
    int GetFeatureDataParamCount(ValueRange days, const GrowthValues& values) const;
    // Counts back from the newest event, up to the first that doesn't match. A value of -1 stands for the
    // newest event's own.
    int GetFeatureDataParamContinuousCount(ValueRange days, GrowthValues values) const;
    // In percent. Here, -1 is a value like any other.
    int GetFeatureDataParamCountRatio(ValueRange days, int param, int value) const;
    int GetFeatureDataParamAloneCount(ValueRange days, int param) const;  // how many different values
    int GetFeatureDataParamValueTotal(ValueRange days, int param, int value) const;
    bool ExsitFeatureDataParamValue(ValueRange days, int param, ValueRange values) const;
    bool ExsitFeatureDataParamLastValue(ValueRange days, int param, ValueRange values) const;

    // --- About the amounts of these events; 0 for a feature that isn't summed
    int GetFeatureDataParamValueSum(ValueRange days, int param, int value) const;
    int GetFeatureDataParamValueAvgSum(ValueRange days, int param, int value) const;
    int GetFeatureDataParamValueSumCount(ValueRange days, int param, int value, ValueRange sums) const;
    int GetFeatureDataParamValueSumRatio(ValueRange days, int param, int value, ValueRange sums) const;

private:
    std::vector<int> Values(ValueRange days, int param) const;  // of the events that have the parameter
    std::vector<int> Amounts(ValueRange days, int param, int value) const;

    Ref<const GrowthFeature> row_;
    std::vector<GrowthFeatureData> entries_;
};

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

    // --- Of the events of some game days. A `value` of -1 is any, unless said.
    int GetFeatureDataCount(int days_ago) const;  // from then until today
    // Those whose parameters, as far as they have them, are these.
    int GetFeatureDataParamCount(ValueRange days, const GrowthValues& values) const;
    // The same in a row, back from the newest. Where -1 is wanted they must agree with that one.
    int GetFeatureDataParamContinuousCount(ValueRange days, GrowthValues values) const;
    int GetFeatureDataParamCountRatio(ValueRange days, int param, int value) const;  // percent; -1 is itself
    int GetFeatureDataParamAloneCount(ValueRange days, int param) const;             // different values
    int GetFeatureDataParamValueTotal(ValueRange days, int param, int value) const;
    bool ExsitFeatureDataParamValue(ValueRange days, int param, ValueRange values) const;
    bool ExsitFeatureDataParamLastValue(ValueRange days, int param, ValueRange values) const;

    // --- Of their amounts; 0 for a feature that isn't summed
    int GetFeatureDataParamValueSum(ValueRange days, int param, int value) const;
    int GetFeatureDataParamValueAvgSum(ValueRange days, int param, int value) const;
    int GetFeatureDataParamValueSumCount(ValueRange days, int param, int value, ValueRange sums) const;
    int GetFeatureDataParamValueSumRatio(ValueRange days, int param, int value, ValueRange sums) const;

private:
    std::vector<int> Values(ValueRange days, int param) const;  // of the events that have it
    std::vector<int> Amounts(ValueRange days, int param, int value) const;

    Ref<const GrowthFeature> row_;
    std::vector<GrowthFeatureData> entries_;
};

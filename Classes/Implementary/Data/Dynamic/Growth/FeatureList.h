// Records everything that the player does, for the growth engine. An event joins its feature's history, goes
// out to analytics and attribution, and may give the player another label.
#pragma once

#include <functional>
#include <string>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"

class FeatureInfo;
struct GrowthFeatureData;

class FeatureList : public StoredList {
public:
    FeatureList();
    ~FeatureList() override;

    // Records one event, asking `answer` for each parameter that the feature has; -1 means none. False: there
    // is no such feature.
    bool Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                 bool with_global_params, bool save);
    bool CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer, double amount,
                           bool with_global_params, bool save);

    // Records one event with these parameter values, and saves. The feature's other parameters get no value.
    bool Report(int feature, const GrowthValues& values, bool with_global_params = true, double amount = 0);
    bool ReportTexts(int feature, const GrowthTexts& values, double amount = 0);

    // Gets each event of Report and ReportTexts before it is recorded. For tests.
    inline static std::function<void(int feature, const GrowthTexts& values)> on_event;

    FeatureInfo* feature(int id) const;
    const IdMap<FeatureInfo>& features() const { return features_; }
    void SaveFeatures();
    void CheckRecordString(std::string& record) const;  // cuts each history to the events that are kept

private:
    using AddParam = std::function<void(GrowthFeatureData& event, ParamInfo* param)>;

    void Load() override;
    void Forget() override;
    bool Record(int feature, const AddParam& add, double amount, bool with_global_params, bool save);

    IdMap<FeatureInfo> features_;
    bool is_changed_ = false;  // a stored history has grown since the last save; most features store none
};

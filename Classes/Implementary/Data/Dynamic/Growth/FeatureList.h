// Growth features: the intake of everything that the player does.
#pragma once

#include <functional>
#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"

class FeatureInfo;

class FeatureList : public RuntimeList {
public:
    // Records one event, asking `answer` for each parameter that the feature has; -1 means none. False: there
    // is no such feature.
    bool Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                 bool with_global_params, bool save);
    bool CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer, double amount,
                           bool with_global_params, bool save);

    // The same for an event that happens once, saved at once, with what its parameters are. Others have none.
    bool Report(int feature, const GrowthValues& values, bool with_global_params = true, double amount = 0);
    bool ReportTexts(int feature, const GrowthTexts& values, double amount = 0);

    // Sees each of these before it is recorded. For tests.
    inline static std::function<void(int feature, const GrowthTexts& values)> on_event;
    FeatureInfo* feature(int id) const;
};

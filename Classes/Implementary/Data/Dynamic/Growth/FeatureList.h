// Growth features: the intake of everything that the player does.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"

class FeatureList : public RuntimeList {
public:
    // Records one event, asking `answer` for each parameter that the feature has; -1 means none. False: there
    // is no such feature.
    bool Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                 bool with_global_params, bool save);
    bool CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer, double amount,
                           bool with_global_params, bool save);
    // What the player did in a menu: values by the parameter's id; the others have none.
    bool Report(int feature, const std::map<int, int>& values);
};

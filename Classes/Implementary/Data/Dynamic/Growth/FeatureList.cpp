#include "Implementary/Data/Dynamic/Growth/FeatureList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FeatureList)

bool FeatureList::Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                          bool with_global_params, bool save) {
    NOT_BUILT("the growth engine");
    return false;
}

bool FeatureList::CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer,
                                    double amount, bool with_global_params, bool save) {
    NOT_BUILT("the growth engine");
    return false;
}

bool FeatureList::Report(int feature, const std::map<int, int>& values) {
    const auto answer = [&values](const ParamInfo* param) {
        const auto value = values.find(param->growth_param()->id());
        return value == values.end() ? -1 : value->second;
    };
    return Collect(feature, answer, 0, true, true);
}

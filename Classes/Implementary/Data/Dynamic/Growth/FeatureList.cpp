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

#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"

#include "engine/base/Log.h"

int FeatureInfo::GetFeatureDataCount(int days_ago) const {
    NOT_BUILT("the growth engine");
    return 0;
}

int FeatureInfo::GetFeatureDataParamCount(ValueRange days, const GrowthValues& values) const {
    NOT_BUILT("the growth engine");
    return 0;
}

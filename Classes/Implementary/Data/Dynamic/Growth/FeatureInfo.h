// One feature with what was recorded of it.
#pragma once

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/ValueRange.h"
#include "engine/base/Object.h"

class FeatureInfo : public Object {
public:
    int GetFeatureDataCount(int days_ago) const;
    // Entries of those game days whose parameters, as far as they have them, are these.
    int GetFeatureDataParamCount(ValueRange days, const GrowthValues& values) const;
};

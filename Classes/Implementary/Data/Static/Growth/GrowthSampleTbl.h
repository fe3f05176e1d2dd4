// The groups of labels, by area.
#pragma once

#include <string>

class GrowthSampleTbl {
public:
    static GrowthSampleTbl* SharedGrowthSampleTbl();

    void SetGrowthGroupFlag(const std::string& area_code);
};

#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"

#include "engine/base/Log.h"

GrowthSampleTbl* GrowthSampleTbl::SharedGrowthSampleTbl() {
    static GrowthSampleTbl table;
    return &table;
}

void GrowthSampleTbl::SetGrowthGroupFlag(const std::string& area_code) { NOT_BUILT("growth samples"); }

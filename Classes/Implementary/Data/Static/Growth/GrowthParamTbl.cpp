#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

REGISTER_TABLE(GrowthParamTbl)

GrowthParamTbl* GrowthParamTbl::SharedGrowthParamTbl() {
    static GrowthParamTbl table;
    return &table;
}

/*
 * Rebuilds the event parameters from the table, one entry for each row, under the row's id.
 */
#include "Implementary/Data/Dynamic/Growth/ParamList.h"

#include "Core/Built.h"

REGISTER_BUILT(ParamList)

void ParamList::Initialize() {
    Clear();
    for (const auto& [id, row] : GrowthParamTbl::SharedGrowthParamTbl()->growth_params())
        params_.Put(id, Make<ParamInfo>(row.get()));
}

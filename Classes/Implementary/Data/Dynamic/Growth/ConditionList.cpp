/*
 * Builds one ConditionInfo for each table row, under the row's id, after dropping the earlier
 * ones.
 */
#include "Implementary/Data/Dynamic/Growth/ConditionList.h"

#include "Core/Built.h"

REGISTER_BUILT(ConditionList)

void ConditionList::Initialize() {
    Clear();
    for (const auto& [id, row] : GrowthConditionTbl::SharedGrowthConditionTbl()->growth_conditions())
        conditions_.Put(id, Make<ConditionInfo>(row.get()));
}

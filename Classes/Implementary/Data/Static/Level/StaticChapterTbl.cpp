/*
 * Records in ABTestGroupTbl whether a test group's chapters took effect: reading them sets
 * is_worked_, a lacking file clears it.
 */
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"

#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticChapterTbl)

void StaticChapterTbl::OnTestGroupRead(int id, TestSource) {
    ABTestGroupTbl* groups = ABTestGroupTbl::SharedABTestGroupTbl();
    ABTestGroup* group = groups->ab_test_group_infos(id);
    // A group already marked returns here, so it's saved only when the mark changes.
    if (!group || group->is_worked_) return;
    group->is_worked_ = true;
    groups->SaveAbTestGroupInfo();
}

void StaticChapterTbl::OnTestGroupLacksFile(int id) {
    if (ABTestGroup* group = ABTestGroupTbl::SharedABTestGroupTbl()->ab_test_group_infos(id))
        group->is_worked_ = false;
}

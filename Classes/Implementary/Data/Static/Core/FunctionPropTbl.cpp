/*
 * Looks up texts, animations and loading tips for props by delegating to the string table and the
 * id lists of each row.
 */
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(FunctionPropTbl)

std::string FunctionProp::describe() const {
    return GameStringTbl::SharedGameStringTbl()->str(describe_id_, false);
}

int FunctionProp::ani_id(EFunctionPropAniType kind) const { return EntryOr0(ani_ids_, kind); }
int FunctionProp::tips_res_id(EFunctionPropTipsResIndex index) const {
    return EntryAt(tips_res_ids_, index, "FunctionProp tips_res_id");
}

// Appends without clearing `out` first. The pointers are to the table's own rows, so the caller
// must not delete them.
void FunctionPropTbl::GetFunctionPropsForTipsRes(std::vector<const FunctionProp*>& out) const {
    for (const auto& [id, prop] : rows())
        if (prop->tips_res_ids_size() > 0) out.push_back(prop);
}

/*
 * Fills the list with one FunctionPropInfo for each row of the static prop table, stored under the
 * row's id. The queries for tips, sounds and numbers left don't look at these props and return
 * empty vectors or 0.
 */
#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FunctionPropList)

void FunctionPropList::Initialize() {
    // Empties the map first, so that a repeated Initialize doesn't keep props of an earlier run.
    Clear();
    for (const auto& [id, row] : FunctionPropTbl::SharedFunctionPropTbl()->function_props())
        props_.Put(id, Make<FunctionPropInfo>(row));
}

void FunctionPropList::CheckCurLeftAttachKeepTime() { NOT_BUILT("boosters"); }

std::vector<int> FunctionPropList::GetUnlockPropsTipsIds() const {
    NOT_BUILT("boosters");
    return {};
}

void FunctionPropList::SavePropsInfo() { NOT_BUILT("the list's records"); }

std::vector<int> FunctionPropList::GetPropsAudioRes() const {
    NOT_BUILT("boosters");
    return {};
}

int FunctionPropList::GetMainPropsLeftNum() const {
    NOT_BUILT("boosters");
    return 0;
}

int FunctionPropList::GetRevivePropsLeftNum() const {
    NOT_BUILT("boosters");
    return 0;
}

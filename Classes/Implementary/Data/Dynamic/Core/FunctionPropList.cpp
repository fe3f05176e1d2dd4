#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FunctionPropList)

void FunctionPropList::CheckCurLeftAttachKeepTime() { NOT_BUILT("boosters"); }

std::vector<int> FunctionPropList::GetUnlockPropsTipsIds() const {
    NOT_BUILT("boosters");
    return {};
}

void FunctionPropList::SavePropsInfo() { NOT_BUILT("the list's records"); }

FunctionPropInfo* FunctionPropList::function_prop_info_for_id(int id) const {
    NOT_BUILT("boosters");
    return nullptr;
}

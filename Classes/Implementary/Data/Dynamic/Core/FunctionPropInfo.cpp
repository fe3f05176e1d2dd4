#include "Implementary/Data/Dynamic/Core/FunctionPropInfo.h"

#include "engine/base/Log.h"

const FunctionProp* FunctionPropInfo::function_prop() const {
    NOT_BUILT("boosters");
    return nullptr;
}

bool FunctionPropInfo::CheckActive() const {
    NOT_BUILT("boosters");
    return false;
}

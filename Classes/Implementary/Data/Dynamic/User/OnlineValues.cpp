#include "Implementary/Data/Dynamic/User/OnlineValues.h"

#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"

namespace {

template <class Value>
std::optional<Value> Ask(EOnlineParamId id, EOnlineParamSubType kind,
                         Value (OnlineParamTbl::*get)(EOnlineParamId)) {
    OnlineParamTbl* params = OnlineParamTbl::SharedOnlineParamTbl();
    if (!params->CheckOnlineParam(id, kind)) return std::nullopt;
    return (params->*get)(id);
}

}  // namespace

std::optional<bool> OnlineBool(EOnlineParamId id) {
    return Ask(id, OnlineParamBool, &OnlineParamTbl::GetOnlineParamBool);
}
std::optional<int> OnlineInt(EOnlineParamId id) {
    return Ask(id, OnlineParamInt, &OnlineParamTbl::GetOnlineParamInt);
}
std::optional<std::string> OnlineText(EOnlineParamId id) {
    return Ask(id, OnlineParamText, &OnlineParamTbl::GetOnlineParamStr);
}

int OnlineOrConstant(EOnlineParamId id, EConstantID constant) {
    return OnlineInt(id).value_or(ConstantTbl::SharedConstantTbl()->constant_value(constant));
}

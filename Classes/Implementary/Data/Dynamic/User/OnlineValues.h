// Values that the live team can set from outside; nullopt while it hasn't.
#pragma once

#include <optional>
#include <string>

#include "Core/Ids.h"

std::optional<bool> OnlineBool(EOnlineParamId id);
std::optional<int> OnlineInt(EOnlineParamId id);
std::optional<std::string> OnlineText(EOnlineParamId id);

inline bool IsOnline(EOnlineParamId id) { return OnlineBool(id).value_or(false); }
// The constant is used while nobody sets the value.
int OnlineOrConstant(EOnlineParamId id, EConstantID constant);

// Calls of the host's classes that are silent when the method is missing. Each signature follows from the
// types of the arguments and of the result.
#pragma once

#include <string>
#include <vector>

#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/Bridge/HostClasses.h"
#include "engine/base/HostCalls.h"

namespace host_facts {

using namespace host_classes;

// Returns false if the host has no such method.
template <class... Arguments>
bool Tell(const std::string& class_path, const std::string& method, const Arguments&... arguments) {
    return host_call::Try(class_path, method, Value::Kind::None, {Value(arguments)...}).has_value();
}

template <class Result, class... Arguments>
Result AskOr(Result missing, const std::string& class_path, const std::string& method,
             const Arguments&... arguments) {
    const auto answer =
        host_call::Try(class_path, method, host_call::KindOf<Result>(), {Value(arguments)...});
    return answer ? host_call::As<Result>(*answer) : missing;
}

template <class... Arguments>
std::string AskText(const std::string& class_path, const std::string& method, const Arguments&... arguments) {
    return AskOr(std::string(), class_path, method, arguments...);
}

template <class... Arguments>
bool AskFlag(const std::string& class_path, const std::string& method, const Arguments&... arguments) {
    return AskOr(false, class_path, method, arguments...);
}

template <class... Arguments>
int AskNumber(const std::string& class_path, const std::string& method, const Arguments&... arguments) {
    return AskOr(0, class_path, method, arguments...);
}

// "a;b;", as the host's classes take lists. Nothing is escaped, because the host doesn't know escapes.
inline std::string Listed(const std::vector<std::string>& items) {
    std::string text;
    for (const std::string& item : items) text += item + ";";
    return text;
}

}  // namespace host_facts

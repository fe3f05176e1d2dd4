#include "Platform/Native/QORNativeScheme.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/AndroidCallStaticMethod.h"

namespace {

using Host = AndroidCallStaticMethod;

const char kScheme[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeSchemeBridge";

}  // namespace

void QORNativeScheme::GetPathes(std::vector<std::string>& parts) {
    for (const Value& part :
         ZRJSONUtils::JSONStringToValueVector(Host::callStringWithVoid(kScheme, "getPathes")))
        parts.push_back(part.AsText());
}

std::string QORNativeScheme::GetParam(const std::string& key) {
    return Host::callStringWithString(kScheme, "getParam", key);
}
void QORNativeScheme::Clean() { Host::callVoidWithVoid(kScheme, "clean"); }

#include "Platform/QOROstrelRemoteConfig.h"

#include "Platform/Bridge/HostFacts.h"

namespace {

const char kClass[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelRemoteConfig";

}  // namespace

bool QOROstrelRemoteConfig::IsActivated() {
    return AndroidCallStaticMethod::isValidBoolWithVoid(kClass, "isActivated");
}

std::string QOROstrelRemoteConfig::GetConfigValue(const std::string& key) {
    return host_facts::AskText(kClass, "getConfigValue", key);
}

std::string QOROstrelRemoteConfig::GetOptValueForKey(const std::string& key) {
    return host_facts::AskText(kClass, "getOptConfigValue", key);
}
